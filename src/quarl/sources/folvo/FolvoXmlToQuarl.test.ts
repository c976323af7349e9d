/*
 * Checks the whole conversion from Folvo markup to a Quarl document. `convert` runs one converter,
 * `find` throws its error or picks nodes out of the result with a JSONata path, and `boxOf` gives
 * the path to a box by its `folvoId`. The layout tests measure pages, grids, cells, scrolling and
 * the footer; the control tests put one control in a cell of known size, so that places can be
 * worked out by hand. The last tests cover markup that gives an error or nothing at all.
 */
import jsonata from 'jsonata';
import { cell, form, grid, page, rgb, xml } from '@test/fixtures/folvoMarkup';
import { FolvoXmlToQuarl } from './FolvoXmlToQuarl';

/**
 * The PUM flag is shared by all converters, so it is set on every call; otherwise a test with PUM
 * on would change the ones after it.
 */
function convert(markup: string, isPUM = false) {
  FolvoXmlToQuarl.setClientIsPUM(isPUM);
  const converter = new FolvoXmlToQuarl();
  converter.perform(markup, 'orders');
  return converter;
}

/**
 * Throws the converter's error, so that a failed conversion shows its own message instead of an
 * empty match. The result is used without waiting, which needs `evaluate` to return a value and
 * not a promise.
 */
function find(path: string, markup: string, isPUM?: boolean) {
  const { quarl, errorString } = convert(markup, isPUM);
  if (errorString) throw new Error(errorString);
  const found = jsonata(path).evaluate(quarl);
  // JSONata marks the sequences it returns with a property of its own; spreading copies just the
  // items into a plain array.
  return Array.isArray(found) ? [...found] : found;
}

const boxOf = (id: string) => `**.box[style.folvoId = "${id}"]`;
const red = rgb(255, 0, 0);
const redText = 'rgba(255, 0, 0, 1)';
const painted = { BackgroundColor: red };

describe('the layout', () => {
  test('pages grow with their grids and stand one below the other, each over its separator', () => {
    // A page is at least 800 high: the first grid needs 700 and gets 800, the second reaches 100 +
    // 500 + 300 = 900, and the empty page gets 800. With a separator of 30 after each, the form is
    // 2500 + 90 = 2590 high.
    const markup = form([page(grid([10], [700])), page(grid([10], [500, 300], [], { Y: 100 })), page()]);
    expect(find(`${boxOf('form')}.style`, markup)).toMatchObject({ width: 620, height: 2590 });
    // The separators are listed before the pages, though each one's top is the bottom of its page,
    // as in 830 + 900 = 1730.
    expect(find(`${boxOf('form')}.children.box.style`, markup)).toMatchObject([
      ...[800, 1730, 2560].map((top) => ({ top, left: 0, width: 620, height: 30 })),
      { top: 0, left: 10, width: 600, height: 800 },
      { top: 830, height: 900 },
      { top: 1760, height: 800 },
    ]);
    expect(find(`${boxOf('form')}.children[1].**.source`, markup)).toEqual([
      'icon:lens',
      'icon:arrow_drop_up',
      'icon:lens',
    ]);
  });

  // One icon for each page still holds at 10 pages; at 11 the separator shows 2 instead.
  test.each([
    [10, 10],
    [11, 2],
  ])('a separator of %i pages shows %i icons', (pages, icons) => {
    expect(find(`${boxOf('form')}.children[0].box.children`, form(Array(pages).fill(page())))).toHaveLength(icons);
  });

  test('a form without pages is one page of its grids', () => {
    expect(find(boxOf('form'), form([grid([10], [10]), grid([20], [20])]))).toMatchObject({
      style: { height: 800 },
      children: [{ box: { children: [{ box: { style: { width: 10 } } }, { box: { style: { width: 20 } } }] } }],
    });
  });

  // Percentages are taken of a page 600 wide, so 25 percent is 150. Columns without a usable size
  // share what is left: '' and `FillParent` get (600 - 100) / 2 = 250 each, and `Other` gets 600 -
  // 300 - 150 = 150. Beside 700 nothing is left, so the blank column is 0 wide.
  test.each([
    { widths: [100, 50, { PercentOfParent: 25 }], lefts: [0, 100, 150], total: 300 },
    { widths: [[{ PercentOfParent: 50 }, { Other: 1 }, { PercentOfParent: 25 }]], lefts: [0, 300, 450], total: 600 },
    { widths: ['', '100px', { FillParent: '' }], lefts: [0, 250, 350], total: 600 },
    { widths: [700, '', 10], lefts: [0, 700, 700], total: 710 },
    { widths: [40], lefts: [0, 40, 40], total: 40 },
  ])('columns begin at $lefts of $total', ({ widths, lefts, total }) => {
    // The cells are written out of order but expected in column order, and painted because empty
    // ones would be left out. With the single width 40, columns 1 and 2 do not exist, and their
    // cells begin at the grid's end.
    const cells = [2, 0, 1].map((column) => cell(column, 0, [], painted));
    expect(find(boxOf('grid'), form([grid(widths, [20], cells)]))).toMatchObject({
      style: { top: 0, left: 0, width: total },
      children: lefts.map((left) => ({ box: { style: { left } } })),
    });
  });

  test('a cell holds its inner grid, then its borders centred on its outline; an empty cell is left out', () => {
    const inner = grid([{ PercentOfParent: 50 }], [{ PercentOfParent: 50 }], [], { X: 3, Y: 4 });
    const borders = { BorderWidths: { Right: 4, Bottom: 1, Left: 0, Top: 2 } };
    const cells = [cell(0, 0), cell(2, 1, [inner], borders)];
    // The inner grid matches the same path, so `[0]` picks the outer one.
    const [only, ...others] = find(`(${boxOf('grid')})[0].children`, form([grid([100, 50, 150], [20, 30], cells)]));
    expect(others).toEqual([]);
    // The cell begins at 100 + 50 = 150, and half its 150 by 30 gives the inner grid 75 by 15. The
    // right border, 4 thick, has left 150 - 2 = 148, top -2 and height 30 + 4 = 34. The left one
    // is 0 thick and draws nothing.
    expect(only.box).toMatchObject({
      style: { left: 150, top: 20, width: 150, height: 30 },
      children: [
        { left: 3, top: 4, width: 75, height: 15 },
        { left: -1, top: -1, width: 152, height: 2, backgroundColor: 'black' },
        { left: -0.5, top: 29.5, width: 151, height: 1 },
        { left: 148, top: -2, width: 4, height: 34 },
      ].map((style) => ({ box: { style } })),
    });
  });

  test.each([
    { isPUM: false, style: { overflow: 'scroll', minWidth: 620, minHeight: 800, defaultScale: 1, maximumScale: 3 } },
    { isPUM: true, style: { overflow: 'auto' } },
  ])('the scrolling box with PUM $isPUM', ({ isPUM, style }) => {
    const markup = form([], { Scale: { Default: 1, Maximum: 3 } });
    // Strict equality also refuses keys that hold undefined, so the absent minimum scale must have
    // been dropped.
    expect(find(`${boxOf('scrolling')}.style`, markup, isPUM)).toStrictEqual({
      folvoId: 'scrolling',
      display: 'flex',
      flexDirection: 'column',
      flexShrink: 1,
      flexGrow: 1,
      ...style,
    });
  });

  // 'yes' does not count as true, so cancel and save stay. 'true' hides just those two: edit is
  // still there while reading.
  test.each([
    { hide: 'yes', editable: true, isReadMode: true, buttons: ['#edit'] },
    { hide: 'yes', editable: true, isReadMode: false, buttons: ['#cancel', '#save'] },
    { hide: '', editable: false, isReadMode: true, buttons: [] },
    { hide: 'true', editable: true, isReadMode: true, buttons: ['#edit'] },
    { hide: 'true', editable: true, isReadMode: false, buttons: [] },
  ])('hide "$hide", editable $editable, reading $isReadMode: $buttons', ({ hide, editable, isReadMode, buttons }) => {
    const dialog = { isReadMode, isWriteMode: !isReadMode, view: { editable } };
    let node = find(`${boxOf('footer')}.children[0]`, form([], { HideSaveCancelButtons: hide }));
    // Follows the nested conditions to the branch that holds for this dialog. A missing or empty
    // branch leaves `node` undefined, which counts as no buttons.
    while (node?.when) {
      const holds = jsonata(node.when.assert.expr).evaluate({}, { dialog });
      node = node.when[holds ? 'children' : 'else-children']?.[0];
    }
    expect(node?.box.children ?? []).toMatchObject(buttons.map((id) => ({ action: { id } })));
  });
});

describe('the controls', () => {
  /** One control in a cell of 200 by 40. */
  const control = (kind: string, members: object, isPUM?: boolean) => {
    // The members come last, so a test may replace the layout or the design as a whole.
    // `FillParent` counts by being there, even with the text 'false': the label below is 200 - 2 -
    // 2 = 196 wide.
    const element = { [kind]: { Layout: { FillParent: 'false' }, Design: { Font: { Id: 'f10' } }, ...members } };
    const markup = form([grid([200], [40], [cell(0, 0, [element], { Id: 'cell' })])]);
    return find(`${boxOf('cell')}.children[0]`, markup, isPUM);
  };
  const inner = (kind: string, members: object) => control(kind, members).box.children[0];
  const Padding = { Top: 2, Left: 2, Bottom: 2, Right: 2 };

  test('a label', () => {
    // `Bold` works by being there, though its value is empty, while the absent `Italic` must leave
    // no `fontStyle` key.
    expect(control('Label', { Text: 'R & D', TextAlignment: 'Right', Bold: '', Padding })).toStrictEqual({
      box: {
        style: {
          position: 'absolute',
          top: 2,
          left: 2,
          width: 196,
          height: 36,
          overflow: 'hidden',
          flexDirection: 'row',
          alignItems: 'center',
          pointerEvents: 'none',
        },
        children: [
          {
            text: {
              children: 'R & D',
              style: {
                display: 'flex',
                flexGrow: 1,
                flexDirection: 'row',
                overflow: 'visible',
                whiteSpace: 'nowrap',
                color: 'black',
                fontSize: 10,
                fontFamily: 'arial',
                fontWeight: 'bold',
                textAlign: 'right',
                numberOfLines: 1,
              },
              xStyle: { layout: {}, container: { folvoId: 'property', justifyContent: 'flex-end' } },
            },
          },
        ],
      },
    });
  });

  // The sizes are 9 * 0.85 = 7.65 and 15 * 0.95 = 14.25. The id 'constructor' would find something
  // on a plain object, but not in the map of sizes.
  test.each([
    { Id: 'f9', HorizontalJustification: 'None', expected: [expect.closeTo(7.65), undefined] },
    { Id: 'f15', HorizontalJustification: 'Center', expected: [14.25, 'center'] },
    { Id: 'constructor', HorizontalJustification: '', expected: [undefined, undefined] },
  ])('the font $Id, justified "$HorizontalJustification"', ({ Id, HorizontalJustification, expected }) => {
    const { style } = inner('Label', { Design: { Font: { Id }, HorizontalJustification } }).text;
    expect([style.fontSize, style.textAlign]).toEqual(expected);
  });

  test('a control may fill the cell one way only', () => {
    // The width fills the cell, so left is the padding 2 without the origin's 5. The height is
    // given, so top is 7 + 2 = 9 and the 20 is not cut by the padding.
    const Layout = { Origin: { X: 5, Y: 7 }, Size: { Width: { FillParent: '' }, Height: 20 } };
    const { style } = control('TextField', { Layout, Padding }).box;
    expect(style).toMatchObject({ left: 2, top: 9, width: 196, height: 20 });
  });

  // 'Slider' has no converter. An image with a URL is drawn as a picture even when bound, while a
  // bound signature stays a property. The icon size 40 is the smaller side of the cell.
  test.each([
    ['Slider', {}, { text: { children: 'Unknown', style: { backgroundColor: 'magenta', fontSize: 12 } } }],
    ['TextField', { Binding: 'a' }, { property: { name: 'a', xStyle: { autoGrow: false } } }],
    ['TextArea', { NumberOfLines: 3 }, { property: { style: { whiteSpace: 'pre-wrap', overflow: 'scroll' } } }],
    ['ValuePicker', {}, { property: { xStyle: { container: { folvoId: 'property', borderWidth: 0 } } } }],
    ['CheckBox', { Binding: 'flag' }, { property: { name: 'flag', xStyle: { folvoCheckbox: { showLines: false } } } }],
    ['Image', { Binding: 'photo', URL: 'a.png' }, { image: { source: 'a.png', xStyle: { icon: { fontSize: 40 } } } }],
    ['Button', {}, { image: { source: expect.stringMatching(/^data:image\/gif;base64,/) } }],
    [
      'SignatureCapture',
      { Binding: 'signed', URL: 'a.png', LineColor: red },
      { property: { xStyle: { signatureStyle: { lineColor: redText }, actionOverrides: { signature: 'true' } } } },
    ],
  ])('%s with %j', (kind, members, node) => {
    expect(inner(kind, members)).toMatchObject(node);
  });

  test('a check box takes its value from the binding and its padding from its size; unbound it is left out', () => {
    // A size of its own is cut by the padding here: 20 - 2 - 2 = 16.
    const Layout = { Size: { Width: 20, Height: 20 } };
    const folvoCheckbox = { checkedValue: 'Done', width: 16, height: 16, showLines: true };
    expect(control('CheckBox', { Binding: 'Status[Done]', Layout, Padding, LineColor: red }).box).toMatchObject({
      style: { width: 16, height: 16 },
      children: [{ property: { name: 'Status', xStyle: { folvoCheckbox } } }],
    });
    expect(control('CheckBox', {})).toBeUndefined();
  });

  test('an image switches off what the markup does not allow', () => {
    // Picking is allowed, so its override is absent rather than 'true'.
    const { actionOverrides } = inner('Image', { Binding: 'photo', AllowPicker: true }).property.xStyle;
    expect(actionOverrides).toStrictEqual({ display: 'true', annotate: 'false', takePhoto: 'false' });
  });

  test('a button acts while reading only where the markup says so', () => {
    const Binding = 'brisvane:action:name:Approve';
    const button = { box: { children: [{ action: { id: 'Approve', type: 'custom', children: [{ image: {} }] } }] } };
    expect(control('Button', { Binding, EnabledInReadMode: true })).toMatchObject(button);
    expect(control('Button', { Binding }).when).toMatchObject({
      assert: { expr: '$dialog.isReadMode' },
      children: [{ box: { children: [{ image: {} }] } }],
      'else-children': [button],
    });
  });

  // At font size 10 the box is lifted by 0.28 * 10 = 2.8 and grows by half of that, to 41.4.
  test.each([
    { isPUM: false, top: 0, height: 40 },
    { isPUM: true, top: -2.8, height: 41.4 },
  ])('the editing box of a date with PUM $isPUM', ({ isPUM, top, height }) => {
    const { when } = control('DatePicker', { Binding: 'due' }, isPUM);
    expect(when.children[0].box.style).toMatchObject({ top: 0, height: 40 });
    expect(when['else-children'][0].box.style).toMatchObject({
      top: expect.closeTo(top),
      height: expect.closeTo(height),
    });
  });

  // Pasted in as they are, the quotes and the backslash would end or damage the text. `propDef`
  // says read-only for the exact name alone, so true shows that the name came through unchanged.
  test.each(['due', 'a") or $setProp("b', 'back\\'])('the name %s enters an expression as a text', (Binding) => {
    const { expr } = control('TimePicker', { Binding }).when.assert;
    const propDef = (name: string) => ({ isReadOnly: name === Binding });
    expect(jsonata(expr).evaluate({}, { dialog: { isReadMode: false }, propDef })).toBe(true);
  });

  // Equal limits give no range, whether 0 or 5, but a minimum of 0 is kept beside 100. The text
  // size is dropped without a format, and a width of 0 counts as unset, while 0 degrees is a real
  // value.
  test.each([
    [{ MinValue: 0, MaxValue: 0, ValueTextSize: 9 }, {}],
    [{ MinValue: 5, MaxValue: 5 }, {}],
    [
      { MinValue: 0, MaxValue: 100, ValueFormat: '${0} t', ValueWidth: 0, MinDegrees: 0 },
      { minValue: 0, maxValue: 100, valueFormat: '${0} t', minDegrees: 0 },
    ],
  ])('a gauge with %j', (members, expected) => {
    const { gaugeChartProp } = inner('GaugeChart', members).property.xStyle;
    expect(gaugeChartProp).toStrictEqual({ animate: false, reverse: false, ...expected });
  });

  // A thickness of 0 gives no border, and the back colour needs `DrawBack`.
  test.each([
    [{ BorderThickness: 0, BackColor: red }, {}],
    [
      { BorderThickness: 2, BackColor: red, DrawBack: true },
      { borderWidth: 2, borderStyle: 'solid', backgroundColor: redText },
    ],
  ])('a bar with %j', (members, container) => {
    const { box } = control('BarChart', { ...members, Padding });
    expect(box.style).toMatchObject({ top: 0, left: 0, paddingLeft: 2 });
    expect(box.children[0].property.xStyle.container).toStrictEqual(container);
  });
});

/**
 * `[^]` matches line breaks too, so the formatted error in the middle may span several lines.
 */
const unreadable = /^Error parsing Folvo Forms XML\.\n[^]+\nThe offending line may be before or after this line\.$/;
/**
 * The word character requires a message that is not empty; the end stays open for the stack that
 * may follow.
 */
const unconvertible = /^Error converting Folvo Forms XML to QUARL: \w/;

// The first two fail while the markup is read; the others are well-formed and fail while the form
// is converted.
test.each([
  ['a tag left open', '<Form><Children></Form>', unreadable],
  ['an entity', '<!DOCTYPE Form [<!ENTITY a "b">]><Form><Id>&a;</Id><Children/></Form>', unreadable],
  ['another root', xml({ Report: { Children: '' } }), unconvertible],
  ['a form without children', '<Form/>', unconvertible],
  ['a page without children', form([{ Page: '' }]), unconvertible],
  ['a cell without children', form([grid([1], [1], [{ Cell: '' }])]), unconvertible],
  ['a grid without rows', form([grid([1], [])]), unconvertible],
])('%s gives an error and no document', (_, markup, message) => {
  // `toEqual` ignores undefined fields, so this also requires `quarl` to be unset after an error.
  expect(convert(markup)).toEqual({ errorString: expect.stringMatching(message) });
});

test('a blank markup gives neither', () => {
  expect(convert(' \n ')).toEqual({});
});
