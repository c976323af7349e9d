/*
 * Pins down how two texts that grew from a common one are put together again. The table feeds
 * `joinTexts` the known versions, their text and ours, and expects the changes of both sides,
 * theirs before ours where both added at the same place. One case covers `joinCorrection` where no
 * joined text results, and the last ones run a long log through `joinTexts` to show that shared
 * lines are not doubled.
 */
import { joinCorrection, joinTexts } from './joinTexts';

// A second entry in `known` decides whether equal words count once. With "Painted." known, their
// "Seal ordered. Painted." and our "Painted." keep one "Painted."; with only "Ate." known, "Drank
// 1 l." from both sides stands twice.
test.each([
  { known: ['Leaks.'], theirs: 'Leaks. Seal ordered.', ours: 'Leaks. Painted.', both: 'Leaks. Seal ordered. Painted.' },
  { known: ['Leaks.'], theirs: 'Leaks. Call Bob', ours: 'Leaks. Painted.', both: 'Leaks. Call Bob\nPainted.' },
  { known: ['Leaks'], theirs: 'Leaks. Call Bob', ours: 'Leaks. Painted', both: 'Leaks. Call Bob\nPainted' },
  { known: ['Leaks.\nDry.'], theirs: 'Leaks.\nKey at desk.\nDry.', ours: 'Dry.', both: 'Key at desk.\nDry.' },
  { known: ['Call 555.'], theirs: 'Call 556.', ours: 'Call 555.\nPainted.', both: 'Call 556.\nPainted.' },
  { known: ['Call 555.'], theirs: 'Call 555, Bob.', ours: 'Now call 555.', both: 'Call 555, Bob.\nNow call 555.' },
  { known: [''], theirs: 'Seal ordered.', ours: 'Painted.', both: 'Seal ordered.\nPainted.' },
  { known: ['Filter'], theirs: 'Filter\nCalls at 5', ours: 'Filter - done', both: 'Filter - done\nCalls at 5' },
  { known: ['Oil.'], theirs: 'Oil. Call when done.', ours: 'Oil. Done.', both: 'Oil. Call when done. Done.' },
  {
    known: ['A. B. C.'],
    theirs: 'New. A. B. C. Last.',
    ours: 'A. Bee. C. More.',
    both: 'New.\nA. Bee. C. Last. More.',
  },
  {
    known: ['Pump 1 ok. Dry.'],
    theirs: 'Pump 2 ok. Dry.',
    ours: 'Pump 3 ok. Dry.',
    both: 'Pump 2 ok.\nPump 3 ok. Dry.',
  },
  { known: ['Pump ok'], theirs: 'Pump not ok', ours: 'Pump replaced', both: 'Pump not ok\nPump replaced' },
  // What the user has written before may be there already, also in capitals, and with something added.
  { known: ['Leaks.', 'Leaks. Panted.'], theirs: 'LEAKS. PANTED.', ours: 'Leaks. Painted.', both: 'Leaks. Painted.' },
  { known: ['Leaks.', 'Leaks. Panted.'], theirs: 'Leaks. Key. Panted.', ours: 'Leaks. Dry.', both: 'Leaks. Key. Dry.' },
  { known: ['', 'Painted.'], theirs: 'Seal ordered. Painted.', ours: 'Painted.', both: 'Seal ordered.\nPainted.' },
  { known: ['A. B.', 'A. B. Sent.'], theirs: 'A. Bee. Sent.', ours: 'A. B. Sent.', both: 'A. Bee. Sent.' },
  // Two nurses have given as much.
  { known: ['Ate.'], theirs: 'Ate. Drank 1 l.', ours: 'Ate. Drank 1 l.', both: 'Ate. Drank 1 l. Drank 1 l.' },
  { known: ['Ate. Ill.'], theirs: 'Ate. Ill. Ate.', ours: 'Ate. Ill. Ate.', both: 'Ate. Ill. Ate. Ate.' },
  { known: ['A. B.', 'A. B. Sent.'], theirs: 'A, O. B. Sent.', ours: 'A. Bee. Sent.', both: 'A, O. Bee. Sent.' },
  // Two versions of one sentence stand below each other.
  { known: ['Dry. Seal'], theirs: 'Dry. Seal sent', ours: 'Dry. Seal, paint', both: 'Dry. Seal sent\nSeal, paint' },
])('the note $known is "$both" after "$theirs" and "$ours"', ({ known, theirs, ours, both }) => {
  // `toBe` compares the exact string, so a blank in place of a line break fails too. After "Call
  // Bob", which has no full stop, the break keeps "Painted." from running into it.
  expect(joinTexts(known, theirs, ours)).toBe(both);
});

// One text has kept only "Fine", the other only "Loose". Applying both removals would leave
// neither word, so the result is `undefined`, which a caller has to tell apart from a text.
test('a correction that takes out the very words which a later text has kept leaves that as it is', () => {
  expect(joinCorrection('Fine / Loose', 'Fine', 'Loose')).toBeUndefined();
});

test.each([
  { place: 'its end', add: (log: string, line: string) => `${log}\n${line}` },
  { place: 'its top', add: (log: string, line: string) => `${line}\n${log}` },
])('a log of years to which two people add at $place stands once', ({ add }) => {
  // The number makes each of the 1500 lines distinct, which the count by `Set` below relies on.
  const log = Array.from({ length: 1500 }, (_line, index) => `Visit ${index}`).join('\n');
  const both = joinTexts([log], add(log, 'Seal ordered'), add(log, 'Painted')).split('\n');
  // 1500 shared lines and two additions make 1502. The length catches a doubled log, which the set
  // would hide; the set catches a lost or altered line. Order is not checked, as sets are equal in
  // any order.
  expect([both.length, new Set(both)]).toEqual([1502, new Set([...log.split('\n'), 'Painted', 'Seal ordered'])]);
});
