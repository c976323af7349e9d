/*
 * Checks edits of the settings record by path: what is copied, what is shared, and how missing
 * steps are filled in. Each test compares the returned record with the one passed in, by value and
 * by identity, as an owner would to find what changed.
 */
import { pathText, withValueAt, type VisualizationSettings } from './settingsRecord';

test('an edit copies what lies along its path, shares the rest and leaves the old record alone', () => {
  const make = () => ({
    visual: { shadows: { children: [{ value: 1 }, { value: 2 }] }, outline: { value: true } },
    projection: { isOrthographic: { value: false } },
  });
  const before = make();
  const after = withValueAt(before, ['visual', 'shadows', 'children', 1, 'value'], 3);

  expect(after.visual.shadows.children).toEqual([{ value: 1 }, { value: 3 }]);
  expect(before).toEqual(make());
  expect(after.projection).toBe(before.projection);
  expect(after.visual.outline).toBe(before.visual.outline);
  expect(after.visual.shadows.children[0]).toBe(before.visual.shadows.children[0]);
});

test('a setting object stays one, with its key, and takes the value through its own field', () => {
  // The value lives in a field behind an accessor on the prototype. A plain spread would lose the
  // accessor and the class, while a copy with the same prototype sends the assignment through the
  // setter.
  class Aspect {
    key = 'INSULATION';
    private kept = false;
    get value() {
      return this.kept;
    }
    set value(value) {
      this.kept = value;
    }
  }
  const before = { 'No. 1': new Aspect() };
  const after = withValueAt(before, ['No. 1', 'value'], true)['No. 1'];

  expect(after).toBeInstanceOf(Aspect);
  expect(after).toEqual({ key: 'INSULATION', kept: true });
  expect(before['No. 1'].value).toBe(false);
});

// The type of the next key decides what is made: 0 as a number makes a list, "7" as text makes an
// object with that key.
test.each([
  { path: ['currentViewName'], text: 'currentViewName', record: { currentViewName: 'x' } },
  { path: ['visual', '7', 'value'], text: 'visual.7.value', record: { visual: { 7: { value: 'x' } } } },
  {
    path: ['visual', 'a', 'children', 0, 'value'],
    text: 'visual.a.children[0].value',
    record: { visual: { a: { children: [{ value: 'x' }] } } },
  },
])('the missing steps of $text are made', ({ path, text, record }) => {
  expect(withValueAt<VisualizationSettings>({}, path, 'x')).toStrictEqual(record);
  expect(pathText(path)).toBe(text);
});
