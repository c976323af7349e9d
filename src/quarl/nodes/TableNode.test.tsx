/*
 * Draws tables from a sample document and from bare attributes, and checks the texts shown as well
 * as the `rows` list handed to the platform's table. The identity of that list matters as much as
 * its content, because a new list has the columns measured again.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import type { TableProps } from '@/quarl/platform/elementProps';
import { drawDocument, drawNodes } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { TableNode } from './TableNode';
import sample from './TableNode.sample.json';

const pass = controlClock();

/**
 * Reads the props of the first thing that TableNode rendered, which is the platform's table.
 */
function givenRows() {
  const [table] = screen.UNSAFE_getByType(TableNode).children;
  return typeof table === 'object' ? (table.props as TableProps).rows : undefined;
}

test('a template is repeated for each selected property', async () => {
  await drawDocument(sample);
  expect(shownTexts()).toEqual(['Part', 'Gasket', 'Quantity', '2', 'Total', '25.00', 'Edit']);
  expect(givenRows()?.map((row) => row.length)).toEqual([2, 2, 2]);
});

test.each([
  { table: { rows: [{ label: { value: 'A' } }, { label: { value: 'B' } }] }, texts: ['A', 'B'] },
  { table: { rowIterator: { match: ['nothing'] }, rows: [[{ label: {} }]] }, texts: [] },
  { table: {}, texts: [] },
])('a table of $table', async ({ table, texts }) => {
  await drawNodes({ table });
  expect(shownTexts()).toEqual(texts);
});

test('the rows are new after a change of mode, and stay while typing and through side effects', async () => {
  await drawDocument(sample);
  const whileReading = givenRows();
  await press('Edit');
  const whileEditing = givenRows();
  expect(whileEditing).not.toBe(whileReading);

  // The sample's 2 pieces cost 25.00, so 3 cost 37.50. That total proves the side effect has run
  // before the identity of the rows is compared.
  fireEvent.changeText(screen.getByDisplayValue('2'), '3');
  await pass(500);
  expect(shownTexts()).toContain('37.50');
  expect(givenRows()).toBe(whileEditing);
});
