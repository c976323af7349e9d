import { Choices } from './Choices';

type Step = (choices: Choices, enter: ReturnType<Choices['begin']>[], write: (value: string) => () => void) => void;

const begin: Step = (choices, enter) => enter.push(choices.begin('photo'));
const first: Step = (_, enter, write) => enter[0]?.(write('first'));
const second: Step = (_, enter, write) => enter[1]?.(write('second'));

test.each<[string, string[], Step[]]>([
  ['one that is read in time', ['first'], [begin, first]],
  ['two that are read in their order', ['first', 'second'], [begin, begin, first, second]],
  ['two of which the older is slower', ['second'], [begin, begin, second, first]],
  ['one that the user has cancelled after another', ['first'], [begin, begin, first]],
  ['one that something else has replaced', [], [begin, (choices) => choices.noteEntry('photo'), first]],
  ['one beside which something else was entered', ['first'], [begin, (choices) => choices.noteEntry('note'), first]],
  ['one whose editing has ended', [], [begin, (choices) => choices.end(), first]],
])('of %s, %j is written', (_, written, steps) => {
  const choices = new Choices();
  const enter: ReturnType<Choices['begin']>[] = [];
  const values: string[] = [];
  for (const step of steps)
    step(choices, enter, (value) => () => {
      choices.noteEntry('photo');
      values.push(value);
    });
  expect(values).toEqual(written);
});
