/*
 * Checks classic documents from the wire answer to the finished tree. Each case writes an answer
 * as JSON, turns it into an initialized dialog and looks up parts of the generated document by
 * path expression, so the dialog model, the generators and the templates are tested together.
 */
import { QuarlDocument } from '@/quarl/document/QuarlDocument';
import { type Dialog, type DialogFacade, TypeNames } from '@/sdk';
import { toDialog } from '@/sdk/models/dialogs/toDialog';
import type * as wire from '@/sdk/wire';
import { classicTranspiler } from './classicTranspiler';

/**
 * The defaults come before the spread, so a case can replace the id, as `formOf` does to give each
 * list its own.
 */
const json = (kind: string, view: object = {}, dialog: object = {}) =>
  ({ ...dialog, view: { type: `mokt.api.dialog.${kind}`, id: 'I', ...view } }) as wire.Dialog;

function opened(answer: wire.Dialog) {
  const dialog = toDialog(answer);
  dialog.initialize({} as DialogFacade);
  return dialog;
}

/**
 * A lookup without a result becomes null, since JSON.parse would throw on undefined. The round
 * trip leaves plain data without undefined members.
 */
const find = (dialog: Dialog, path: string) =>
  JSON.parse(JSON.stringify(QuarlDocument.evalExpression(path, classicTranspiler.generateQuarl(dialog)) ?? null));

// An empty or absent persistentId leaves the view's own id in use. The alias marker turns details
// and lists into a viz, wherever it stands in the alias; a graph keeps its own node.
test.each([
  { kind: 'Calendar', persistentId: 'P', node: 'calendar', id: 'P' },
  { kind: 'ImagePicker', persistentId: '', node: 'imagePicker', id: 'I' },
  { kind: 'Details', dialogAlias: 'a_ViewerMiroTasken_b', node: 'viz', id: 'I' },
  { kind: 'List', dialogAlias: 'ViewerMiroTasken', node: 'viz', id: 'I' },
  { kind: 'Graph', dialogAlias: 'ViewerMiroTasken', node: 'graph', id: 'I' },
])('$kind ($dialogAlias) shows a $node', ({ kind, persistentId, dialogAlias, node, id }) => {
  const dialog = opened(json(kind, { persistentId }, { dialogAlias }));
  expect(find(dialog, '**.view.id')).toBe(id);
  // The component's style must refer to the name that the same document defines.
  expect(find(dialog, `**.${node}.style`)).toEqual({ $ref: find(dialog, '**.ref.name') });
});

test('a view type without a template is refused', () => {
  expect(() => classicTranspiler.generateQuarl(opened(json('Other')))).toThrow(
    'No transpiler found for view type mokt.api.dialog.Other',
  );
});

const formOf = (styles: string[], isMaintainableQuery = true) =>
  opened(
    json('Form', { isMaintainableQuery }, { children: styles.map((style) => json('List', { id: style, style })) }),
  );

// The data list gets the plain style only beside a footer; alone, it gets the one for no footer,
// as does a list of another style.
test.each([
  { styles: ['HEADER', 'DATA', 'FOOTER', 'OTHER'], names: ['header_footer_', '', 'header_footer_', 'with_no_footer_'] },
  { styles: ['DATA'], names: ['with_no_footer_'] },
])('the lists $styles of a maintainable query take their styles', ({ styles, names }) => {
  expect(formOf(styles).children?.map((list) => find(list, '**.view.style').$ref)).toEqual(
    names.map((name) => `maintainable_grid_${name}style`),
  );
  expect(find(formOf(styles, false).children![0]!, '**.view.style').$ref).toBeUndefined();
});

test('only a maintainable form has one panel, named after its data list', () => {
  // The ids of the lists are their styles, so 'DATA' is the data list's view and 'I' the form's
  // own.
  expect(find(formOf(['HEADER', 'DATA']), '[**.panel.`view-id`, **.layout.`view-id`]')).toEqual(['DATA', 'I']);
  expect(find(formOf(['HEADER']), '**.panel')).not.toHaveProperty('view-id');
  expect(find(formOf(['DATA'], false), '**.view.children')).toEqual([{ layout: { 'no-panel': false } }]);
});

test('details read downwards in portrait and keep their cells in landscape', () => {
  const rows = [
    [{ values: [{ type: TypeNames.LabelCellValue, value: 'Pump', style: 'HEADING_1' }] }],
    null,
    [
      { values: [{ type: TypeNames.AttributeCellValue, propertyName: 'name', toolTip: 'Tip' }] },
      { values: [{ type: TypeNames.ForcedLineCellValue }] },
    ],
  ];
  const label = { label: { value: 'Pump', style: [{ $ref: 'label_style' }, { $ref: 'heading1_style' }] } };
  const property = { property: { name: 'name', style: [{ $ref: 'property_style' }, {}], toolTip: 'Tip' } };
  const cell = (...children: object[]) => ({ box: { children } });

  const when = find(opened(json('Details', { rows })), '**.when');
  expect(when.children[0].box.children).toEqual([label, property]);
  // The forced line leaves an empty box here, though portrait drops it, and the null row comes out
  // as an empty row. Rows of one, no and two cells make two columns, of which the last wraps.
  expect(when['else-children'][0].table).toMatchObject({
    rows: [[cell(label)], [], [cell(property), cell()]],
    layout: { column: [{ wrap: false }, { wrap: true }] },
  });
  // Without rows there is still one column. The layout proves that the normal path ran, as the
  // fallback after an error has none.
  expect(find(opened(json('Details')), '**.table')).toMatchObject({ rows: [], layout: { column: [{ wrap: true }] } });
});
