/*
 * Checks the log's order, what a row shows, and when the list draws again. The message is a nested
 * field, so the tests also cover accessors with a full stop.
 */
import { render, screen } from '@testing-library/react-native';
import { shownTexts } from '@test/drawing/shownTexts';
import { VisualizationLogList } from './VisualizationLogList';

const accessors = { timestampAccessor: 'at', statusAccessor: 'status', messageAccessor: 'told.text' };
const entry = (text: string, at?: number, status?: string) => ({ at, status, told: { text } });
/**
 * Joins the one-letter messages in the order drawn; times and other longer texts do not match the
 * pattern.
 */
const messages = () =>
  screen
    .getAllByText(/^[a-z]$/)
    .map(({ props }) => props.children)
    .join('');

// Only the time follows the direction. With equal times, 'error' stands before 'warning' both
// ways, and the entry without a time comes last in 'asc' and first in 'desc'.
test.each([
  { by: 'time', items: [entry('a', 30), entry('b', 4), entry('c', 20)], asc: 'bca', desc: 'acb' },
  { by: 'status', items: [entry('a', 1, 'warning'), entry('b', 1, 'error')], asc: 'ba', desc: 'ba' },
  { by: 'message', items: [entry('b', 1), entry('a', 1)], asc: 'ab', desc: 'ab' },
  { by: 'a missing time', items: [entry('a', 0), entry('b'), entry('c', 1)], asc: 'acb', desc: 'bca' },
])('the order by $by', ({ items, asc, desc }) => {
  render(<VisualizationLogList {...accessors} items={items} />);
  expect(messages()).toBe(desc);
  screen.rerender(<VisualizationLogList {...accessors} items={items} sortOrder="asc" />);
  expect(messages()).toBe(asc);
});

test('a row shows the local time, the icon of a known status and the message', () => {
  const at = Date.UTC(2026, 0, 2);
  // The second entry adds neither a time nor an icon: 0 is drawn as no time, and 'Error' differs
  // in case from the known status.
  render(<VisualizationLogList {...accessors} items={[entry('a', at, 'error'), entry('b', 0, 'Error')]} />);
  expect(shownTexts()).toEqual([new Date(at).toLocaleString(), 'a', 'b']);
  expect(screen.getAllByLabelText(/error/i)).toHaveLength(1);
});

test('the log is drawn again when the number of its entries changes, and equal entries are kept apart', () => {
  // React reports repeated keys through console.error, so the spy would catch two equal entries
  // sharing one.
  const complaints = jest.spyOn(console, 'error');
  render(<VisualizationLogList {...accessors} items={[entry('a')]} />);
  screen.rerender(<VisualizationLogList {...accessors} items={[entry('b')]} />);
  // One entry took the place of another, so the count is the same and the old row stays.
  expect(messages()).toBe('a');

  screen.rerender(<VisualizationLogList {...accessors} items={[entry('b'), entry('b')]} />);
  expect(messages()).toBe('bb');
  expect(complaints).not.toHaveBeenCalled();
});
