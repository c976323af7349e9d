/*
 * Plays sequences of choosing, reading, typing, cancelling and ending against one `Choices`, and
 * compares what got written. The steps share the list `enter`, in which each `begin` leaves its
 * function, so that a step can finish the first or second choice in either order.
 */
import { Choices } from './Choices';

type Step = (choices: Choices, enter: ReturnType<Choices['begin']>[], write: (value: string) => () => void) => void;

const begin: Step = (choices, enter) => enter.push(choices.begin());
const first: Step = (_, enter, write) => enter[0]?.('photo', write('first'));
const itsName: Step = (_, enter, write) => enter[0]?.('name', write('its name'));
const second: Step = (_, enter, write) => enter[1]?.('photo', write('second'));

test.each<[string, string[], Step[]]>([
  ['one that is read in time', ['first'], [begin, first]],
  ['two that are read in their order', ['first', 'second'], [begin, begin, first, second]],
  ['two of which the older is slower', ['second'], [begin, begin, second, first]],
  ['one that the user has cancelled after another', ['first'], [begin, begin, first]],
  ['one that something else has replaced', [], [begin, (choices) => choices.noteEntry('photo'), first]],
  ['one with a name', ['first', 'its name'], [begin, first, itsName]],
  ['one that was given another name', ['first'], [begin, (choices) => choices.noteEntry('name'), first, itsName]],
  ['one that was given up', [], [begin, (choices) => choices.giveUp(), (choices) => choices.end(), first]],
  ['one whose editing has ended', ['no photo'], [begin, (choices) => choices.end(), first, itsName]],
])('of %s, %j is written', (_, written, steps) => {
  const values: string[] = [];
  const choices = new Choices((place) => values.push(`no ${place}`));
  const enter: ReturnType<Choices['begin']>[] = [];
  for (const step of steps)
    step(choices, enter, (value) => () => {
      // A write counts as an entry too, with a newer turn, which the choice then sets back to its
      // own. With two choices in order, the first write notes turn 3 and returns to 1; otherwise
      // the second, with turn 2, would be refused.
      choices.noteEntry('photo');
      values.push(value);
    });
  expect(values).toEqual(written);
});
