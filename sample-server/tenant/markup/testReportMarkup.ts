/*
 * Draws the three pages of the test report and turns them into markup text. Small helpers build
 * the cells, grids place the cells by position, column widths and row heights, and each page
 * stacks its grids by hand-computed offsets. Controls carry only the names of fields, never
 * values, so the result is built once on loading and serves every report. A renamed field of the
 * dialog must be renamed in the bindings here too.
 */
import { xml } from '../../declare/xml';
import { allSides, control, grid, page, percent, rgb } from './folvoParts';

const navy = rgb(0, 78, 114);
/**
 * Spread into each boxed cell; the bar charts take their border colour from here as well.
 */
const ruled = { BorderWidths: allSides(1), BorderColor: rgb(150, 165, 175) };

const plain = (...Children: object[]) => ({ Children });
const boxed = (...Children: object[]) => ({ Children, ...ruled });
const text = (Text: string, settings?: object) => control('Label', { Text, ...settings });
/**
 * The settings come after the binding, so a Binding among them would replace the one passed in.
 */
const bound = (kind: string, Binding: string, settings?: object) => boxed(control(kind, { Binding, ...settings }));
const caption = (words: string) => ({
  ...boxed(text(words, { TextAlignment: 'Right', Bold: '' })),
  BackgroundColor: rgb(232, 240, 245),
});

/**
 * A heading is 32 high, so the grid below it starts at y + 32: a heading at 96 is followed by a
 * grid at 128.
 */
const heading = (y: number, words: string) =>
  grid(
    [20, y],
    [560],
    [32],
    [[{ ...plain(text(words, { Bold: '', TextColor: rgb(255, 255, 255) })), BackgroundColor: navy }]],
  );

/**
 * The box is 28 high with 8 above it, which leaves 8 below in a row of 44. In a 400 wide cell its
 * column of 10 percent is 40 wide, enough for 8 + 28.
 */
const tickBox = (Binding: string) =>
  control('CheckBox', {
    Binding,
    Layout: { Origin: { X: 8, Y: 8 }, Size: { Width: 28, Height: 28 } },
    Padding: allSides(0),
    CheckedColor: rgb(200, 230, 210),
    UncheckedColor: rgb(255, 255, 255),
    LineColor: navy,
  });

/** Two tick boxes with their words, as a grid inside one cell. */
const tickBoxes = (...boxes: [binding: string, words: string][]) =>
  boxed(
    grid(
      [0, 0],
      boxes.flatMap(() => [percent(10), percent(40)]),
      [percent(100)],
      [boxes.flatMap(([binding, words]) => [plain(tickBox(binding)), plain(text(words))])],
    ),
  );

/**
 * The name must be the id of an action in the dialog, and it also picks the picture: 'print' loads
 * print.png.
 */
const button = (action: string, settings?: object) =>
  plain(control('Button', { Binding: `brisvane:action:name:${action}`, URL: `res:${action}.png`, ...settings }));

/**
 * The value is taken as a percentage from 0 to 100. The format stands in plain quotes, not
 * backticks, so ${0} reaches the markup as it is.
 */
const bar = (Binding: string, Orientation: string, ForeColor: object) =>
  bound('BarChart', Binding, {
    Layout: {},
    Padding: allSides(12),
    Orientation,
    ForeColor,
    DrawBack: true,
    BackColor: rgb(240, 243, 245),
    BorderThickness: 1,
    BorderColor: ruled.BorderColor,
    MinValue: 0,
    MaxValue: 100,
    ValueFormat: '${0} %',
    ValuePlacement: 'center',
    ValueTextSize: 14,
  });

/**
 * The font id must match one that the form declares under Design.
 */
const title = text('Pressure Test Report', {
  Design: { Font: { Id: 'title' } },
  TextAlignment: 'Right',
  TextColor: navy,
});

/**
 * The row heights and the rows must agree in number, here eight of each. They end at 128 + 8 * 44
 * = 480, within the form's height of 500.
 */
const job = page(
  grid([20, 20], [180, 380], [56], [[plain(control('Image', { URL: 'res:logo.png' })), plain(title)]]),
  heading(96, '1  Job'),
  grid([20, 128], [160, 400], Array(8).fill(44), [
    [caption('Report'), bound('TextField', 'number')],
    [caption('Customer'), bound('TextField', 'customer')],
    [caption('Machine'), bound('TextField', 'machine')],
    [caption('Date'), bound('DatePicker', 'day')],
    [caption('Start'), bound('TimePicker', 'start')],
    [caption('Medium'), bound('ValuePicker', 'medium')],
    [caption('Made safe'), tickBoxes(['isIsolated', 'Isolated'], ['isVented', 'Vented'])],
    [caption('State'), bound('TextField', 'state')],
  ]),
);

/**
 * The degrees fall while the value rises, over a sweep of 230. On an even scale, 12.4 of 20 is 62
 * percent, which puts the pointer at 205 - 142.6 = 62.4 degrees.
 */
const gauge = {
  MinValue: 0,
  MaxValue: 20,
  MinDegrees: 205,
  MaxDegrees: -25,
  PointerColor: rgb(200, 60, 50),
  ValueFormat: '${0} bar',
  ValueTextSize: 14,
  Animate: true,
};

/**
 * Pressure, load and level each appear twice, as a text field and as a chart bound to the same
 * field. The offsets follow from the heights: 52 + 3 * 44 + 20 = 204, and 204 + 220 = 424.
 */
const readings = page(
  heading(20, '2  Readings'),
  grid(
    [20, 52],
    [160, 400],
    [44, 44, 44],
    [
      [caption('Pressure (bar)'), bound('TextField', 'pressure', { TextAlignment: 'Right' })],
      [caption('Motor load (%)'), bound('TextField', 'load', { TextAlignment: 'Right' })],
      [caption('Oil level (%)'), bound('TextField', 'level', { TextAlignment: 'Right' })],
    ],
  ),
  grid(
    [20, 204],
    [440, 120],
    [220],
    [[bound('GaugeChart', 'pressure', gauge), bar('level', 'vertical', rgb(232, 170, 80))]],
  ),
  grid([20, 424], [160, 400], [56], [[caption('Load'), bar('load', 'horizontal', rgb(120, 185, 220))]]),
);

/**
 * Passed and Failed bind to the one field result, told apart by the word in brackets; the starting
 * value 'open' is neither. The buttons begin at 260 so that their 320 end at 580, flush with the
 * grid above.
 */
const verdict = page(
  heading(20, '3  Verdict'),
  grid(
    [20, 52],
    [160, 400],
    [96, 44, 130, 100],
    [
      [caption('Remarks'), bound('TextArea', 'remarks', { NumberOfLines: 4 })],
      [caption('Result'), tickBoxes(['result[passed]', 'Passed'], ['result[failed]', 'Failed'])],
      [
        caption('Photo'),
        bound('Image', 'photo', { AllowPicker: true, AllowPickOptions: true, AllowAnnotations: true }),
      ],
      [
        caption('Signature'),
        bound('SignatureCapture', 'signature', { LineColor: navy, BackgroundColor: rgb(255, 252, 235) }),
      ],
    ],
  ),
  grid([260, 434], [160, 160], [52], [[button('print', { EnabledInReadMode: true }), button('approve')]]),
);

/**
 * The width of 600 leaves a margin of 20 on both sides of the 560 that the grids fill.
 */
export const testReportMarkup = xml({
  Form: {
    Layout: { Size: { Width: 600, Height: 500 } },
    Scale: { Minimum: 0.5, Maximum: 4 },
    BackgroundColor: rgb(255, 255, 252),
    Design: [{ Font: { Id: 'body', Size: 17 } }, { Font: { Id: 'title', Size: 28 } }],
    Children: [job, readings, verdict],
  },
});
