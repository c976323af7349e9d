/*
 * Checks how the drop-down list opens, closes and finds its chosen row, and how a field's outline
 * makes room for its label. Each case pairs a call with the value it gives and, where listeners
 * matter, with what they are told.
 */
import { key, tell, testCases } from '@test/fixtures/coreCases';
import { pavDropdownListCore as dropdown, pavInputCore } from '..';

const [enter, escape] = [key(13), key(27)];
const on = tell('on');

// Escape on a closed list gives undefined, so nothing changes. In the outline case the start moves
// from x = 9 to 50, a gap of 41: a label measured as 33 plus 8 of spacing.
testCases([
  [
    'a drop-down list without a listener opens and closes itself',
    () => [enter, escape].flatMap((e) => [false, true].map((isOpen) => dropdown.handleKeyUp({ state: { isOpen }, e }))),
    { gives: [{ isOpen: true }, { isOpen: false }, undefined, { isOpen: false }] },
  ],
  [
    'with one it only asks, and not while disabled',
    () => [false, true].map((isDisabled) => dropdown.open({ props: { isDisabled, onIsOpenChange: on } })),
    { gives: [undefined, undefined], tells: [['on', true]] },
  ],
  ['a list without a value has no chosen row', () => dropdown.getSelectedChoice({ choices: [{ text: 'None' }] }), {}],
  [
    'the outline of a field has a gap only for a raised label',
    () =>
      ['', 'x'].map(
        (value) =>
          pavInputCore
            .getOutlinePathData({ props: { label: 'Depth', value }, width: 106.4, height: 46.4, outlineEl: {} })
            .split('a')[0],
      ),
    { gives: ['M9,1h94.2', 'M50,1h53.2'] },
  ],
]);
