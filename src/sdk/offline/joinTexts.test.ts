import { joinTexts } from './joinTexts';

test.each([
  { before: 'Leaks.', theirs: 'Leaks. Seal ordered.', ours: 'Leaks. Painted.', both: 'Leaks. Seal ordered. Painted.' },
  { before: 'Leaks.\nDry.', theirs: 'Leaks.\nKey at desk.\nDry.', ours: 'Dry.', both: 'Key at desk.\nDry.' },
  { before: 'Call 555.', theirs: 'Call 556.', ours: 'Call 555.\nPainted.', both: 'Call 556.\nPainted.' },
  { before: 'Call 555.', theirs: 'Call 555. Urgent.', ours: 'Bob: Call 555.', both: 'Bob: Call 555. Urgent.' },
  { before: '', theirs: 'Seal ordered.', ours: 'Painted.', both: 'Seal ordered.\nPainted.' },
  { before: 'Valve 1 ok', theirs: 'Valve 2 ok', ours: 'Valve 3 ok', both: undefined },
  // The server has what went out before, and something that was added to it.
  { before: 'Leaks.', theirs: 'Dry.', ours: 'Dry. Clean.', both: 'Dry. Clean.' },
  { before: '', theirs: 'Seal ordered. Painted.', ours: 'Painted.', both: 'Seal ordered. Painted.' },
])('"$before" is "$both" after "$theirs" and "$ours"', ({ before, theirs, ours, both }) => {
  expect(joinTexts([before], theirs, ours)).toBe(both);
});
