/*
 * Runs the whole table, from measuring to scrolling, and looks at which cells are drawn. No real
 * layout takes place here, so the tests fire the layout events themselves: first a width for each
 * column, without which the table does not appear, then the size of the scroll view. The cell
 * renderer notes each text it draws in a shared list, which tells a cell that was drawn again from
 * one that merely stayed on the screen.
 */
import '@test/app/strings';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { ScrollView, Text } from 'react-native';
import { Property, Record } from '@/sdk';
import { DataTable, type DataTableProps } from './DataTable';
import type { TableCell } from './tableRenderers';

const columns = [{ propertyName: 'name' }, { propertyName: 'hall' }];
/**
 * Each call makes new objects with equal content, so rendering the same rows again tests the
 * comparison by content.
 */
const record = (number: number, hall = `Hall ${number}`, annotations: Record['annotations'] = []) =>
  new Record(`r${number}`, [new Property('name', `Item ${number}`), new Property('hall', hall)], annotations);
const records = (count: number) => Array.from({ length: count }, (_, index) => record(index));

let drawn: string[] = [];
const renderTableHeader = () => null;
/**
 * Renderers stay outside the table helper because a cell compares this function by identity: a new
 * one at each render would draw every cell again.
 */
function renderTableCell({ record, column, showLoadingPlaceholder }: TableCell) {
  const text = showLoadingPlaceholder ? 'Loading...' : (record.propAtName(column.propertyName)?.value as string);
  drawn.push(text);
  return <Text>{text}</Text>;
}

const table = (rows: Record[], props?: Partial<DataTableProps>) => (
  <DataTable
    data={{ columns, rows }}
    onDataForMeasure={() => rows.slice(0, 1)}
    {...{ renderTableHeader, renderTableCell }}
    {...props}
  />
);

const reportWidth = (name: string, width: number) =>
  fireEvent(screen.getByTestId(`measured-${name}`, { includeHiddenElements: true }), 'layout', {
    nativeEvent: { layout: { width } },
  });
const scrollViews = () => screen.UNSAFE_getAllByType(ScrollView);
const scrollTo = (y: number) => fireEvent.scroll(scrollViews().at(-1)!, { nativeEvent: { contentOffset: { y } } });

/** With room for nearly four rows under the headings. */
function show(rows: Record[], props?: Partial<DataTableProps>) {
  // The widths must come first, as the scroll views exist only once the columns are measured.
  render(table(rows, props));
  for (const { propertyName } of columns) reportWidth(propertyName, 80);
  // Measuring draws cells with the same renderer, and those do not count.
  drawn = [];
  fireEvent(scrollViews()[0]!, 'layout', { nativeEvent: { layout: { width: 400, height: 249 } } });
}
const items = () => screen.queryAllByText(/^Item/).map((text) => text.props.children as string);

// A second report for "name" must not pass for the missing one of "hall", and a width of 0 does
// not count as a width. The new rows in between must not lose what "name" has reported, as it is
// not reported again.
test('the table shows once every column has a width, however often some report, and not during a refresh', () => {
  render(table(records(2), { isRefreshing: true }));
  expect(screen.queryByTestId('measured-name', { includeHiddenElements: true })).toBeNull();
  screen.rerender(table(records(2)));
  reportWidth('name', 70);
  reportWidth('name', 80);
  reportWidth('hall', 0);
  screen.rerender(table(records(3)));
  expect(screen.queryByTestId('pull-to-refresh')).toBeNull();
  reportWidth('hall', 90.2);
  expect(screen.getByTestId('pull-to-refresh')).toBeTruthy();
});

test('of 10,000 rows it draws those in sight, a few more once it moves, and after a jump only those in sight', () => {
  show(records(10_000));
  expect(items()).toEqual(['Item 0', 'Item 1', 'Item 2', 'Item 3']);
  scrollTo(10);
  expect(items().length).toBeGreaterThan(5);
  expect(items().length).toBeLessThan(30);
  // Rows are 50 high, so this puts row 9996 at the top, with only the last four in sight.
  scrollTo(9996 * 50);
  expect(items()).toEqual(['Item 9996', 'Item 9997', 'Item 9998', 'Item 9999']);

  // The old offset lies far beyond three rows, and no scroll event follows, so the table has to
  // find its way back by itself.
  screen.rerender(table(records(3)));
  expect(items()).toEqual(['Item 0', 'Item 1', 'Item 2']);
});

test('a change draws only the cells that show it', () => {
  const recordsSelectionState = observable<{ [id: string]: boolean }>({});
  show(records(3), { recordsSelectionState });
  // Empties the list before the change, so that it returns only what the change has drawn.
  const drawnBy = (change: () => void) => {
    drawn = [];
    change();
    return drawn;
  };
  const replace = (rows: Record[]) => () => screen.rerender(table(rows, { recordsSelectionState }));
  const select = () => act(() => runInAction(() => void (recordsSelectionState.r1 = true)));

  expect(drawnBy(replace(records(3)))).toEqual([]);
  // Selection belongs to the row, so both cells of r1 are drawn and no others.
  expect(drawnBy(select)).toEqual(['Item 1', 'Hall 1']);
  expect(drawnBy(replace([record(0), record(1), record(2, 'Yard')]))).toEqual(['Yard']);
  // The colour is an annotation of the record, which each of its cells compares, so the whole row
  // is drawn although its values are the same.
  const red = record(0, 'Hall 0', [{ name: 'BGND_COLOR', value: '#f00' }]);
  expect(drawnBy(replace([red, record(1), record(2, 'Yard')]))).toEqual(['Item 0', 'Hall 0']);
});

test('it asks for more within two heights of the end, and again if the page that came is not enough', () => {
  const props = { hasMoreRecords: true, onRequestMore: jest.fn() };
  show(records(20), props);
  // Rows 8 to 11 fill the view and at least eight more follow, just over two heights, so it is too
  // early to ask. From row 14 it is not.
  scrollTo(8 * 50);
  expect(props.onRequestMore).not.toHaveBeenCalled();
  scrollTo(14 * 50);
  // The first request is still open, so this short move must not send another.
  scrollTo(15.5 * 50);
  expect(props.onRequestMore).toHaveBeenCalledTimes(1);
  // One placeholder for each of the two columns, in the single row that stands for what is to
  // come.
  expect(screen.getAllByText('Loading...')).toHaveLength(2);

  // Only two rows came, and the end is still within two heights, so the table must ask again
  // without waiting for a scroll. Item 19 shows that the position was kept.
  screen.rerender(table(records(22), props));
  expect(items()).toContain('Item 19');
  expect(props.onRequestMore).toHaveBeenCalledTimes(2);

  // That request may have failed.
  scrollTo(18 * 50);
  expect(props.onRequestMore).toHaveBeenCalledTimes(3);
});

test('the row that stands for records to come takes no touches', () => {
  // Multiple selection gives the rows their "Select" buttons, the last of which belongs to the
  // last row.
  const props = { onPress: jest.fn(), onLongPress: jest.fn(), multiSelectMode: true };
  const touchLastRow = (text: string) => {
    fireEvent.press(screen.getAllByText(text)[0]!);
    fireEvent(screen.getAllByText(text)[0]!, 'longPress');
    fireEvent.press(screen.getAllByRole('button', { name: 'Select' }).at(-1)!);
  };
  show(records(3), { ...props, hasMoreRecords: true });
  touchLastRow('Loading...');
  expect([props.onPress.mock.calls, props.onLongPress.mock.calls]).toEqual([[], []]);

  // The same touches on a real row prove that they do arrive: r2 is pressed twice, once on its
  // cell and once by its button, and long-pressed once.
  screen.rerender(table(records(3), props));
  touchLastRow('Item 2');
  expect([props.onPress.mock.calls, props.onLongPress.mock.calls]).toEqual([[['r2'], ['r2']], [['r2']]]);
});
