/*
 * Pins down how the choosing controls answer keys, pointers and typed text: the autocomplete, the
 * toggles and choices, and the slider. Each row of `testCases` names a rule, runs core functions
 * on hand-built contexts, and lists what they return under `gives` and what their callbacks report
 * under `tells`, in order. The cores get props and state as plain arguments, so a row needs no
 * rendering. The small builders above the tables fill in a usual context, and a row states what
 * differs from it.
 */
import { e, element, key, tell, testCases } from '@test/fixtures/coreCases';
import {
  pavAutocompleteCore as complete,
  pavAutocompleteItemCore as suggestion,
  pavCheckboxCore,
  pavDropdownChoiceCore,
  pavIconButtonCore,
  pavRadioButtonCore,
  pavRadioGroupCore as group,
  pavSliderCore as slider,
  pavSwitchCore,
} from '..';

/**
 * Shared by the three groups below; a call shows up in `tells` as the word 'value' followed by
 * what was passed.
 */
const onValueChange = tell('value');
/**
 * The names follow the rising key codes, so the order of the four must not change.
 */
const [left, up, right, down] = [key(37), key(38), key(39), key(40)];

// A typed text matches when its letters occur in an item in the same order, whatever lies between.
// 'PST' is found in 'Pump Station' and in 'pst', while 'ppp' fails because no item has three of
// that letter.
describe('autocomplete', () => {
  // Chosen so that 'p' matches all three and 'pst' the first and last, which makes index 1 the
  // last suggestion for 'pst'.
  const items = ['Pump Station', 'Pipe', 'pst'];
  // The focus defaults to the first suggestion. Leaving the field with 'pst' therefore tells 'Pump
  // Station', whereas Enter with focus 1 meets the equal text 'pst' and tells nothing.
  const typed = (value: string, focusedIndex = 0) => ({
    props: { items, value, onValueChange },
    state: { focusedIndex },
    e,
  });
  // The part of the state that leaving, Enter, Escape and an emptied text are expected to return.
  const closed = { focusedIndex: -1, isOpen: false };
  // The arrow keys report these two for each press, even when the focus stays where it is.
  const stopped = [['prevented'], ['stopped']];
  // The match has to be found in the raw text and the pieces escaped afterwards. Searching escaped
  // text for 'a&' would cut `&amp;` in two and leave 'amp;' outside the strong element.
  const marked = (text: string, value: string) => suggestion.getTextHTML({ props: { suggestion: text, value } });

  testCases([
    [
      'letters match in their order, in any case',
      () => ['PST', 'tsp', 'ppp', ''].map((text) => complete.getSuggestions(typed(text))),
      { gives: [['Pump Station', 'pst'], [], [], []] },
    ],
    [
      'no filter passes an item while nothing is typed',
      () => [
        complete.beginsWithFilter('a', ''),
        complete.containsFilter('a', ''),
        complete.endsWithFilter('a', ''),
        complete.endsWithFilter('Pump', 'MP'),
      ],
      { gives: [false, false, false, true] },
    ],
    [
      'given suggestions are not filtered',
      () => complete.getSuggestions({ props: { items, suggestions: ['x'], value: 'p' } }),
      { gives: ['x'] },
    ],
    [
      'the focused row stands one below the top',
      () => [-1, 0, 2].map((index) => complete.getItemsScrollTop(typed('p', index))),
      { gives: [0, -48, 48] },
    ],
    [
      'down stops at the last suggestion, and does nothing without a focus',
      () => [-1, 0, 1].map((index) => complete.handleInputDownArrowKeyDown(typed('pst', index)).focusedIndex),
      { gives: [-1, 1, 1], tells: [...stopped, ...stopped, ...stopped] },
    ],
    [
      'up stops at the first',
      () => complete.handleInputUpArrowKeyDown(typed('p')),
      { gives: { focusedIndex: 0 }, tells: stopped },
    ],
    [
      'leaving takes the focused suggestion',
      () => complete.handleInputBlur(typed('pst')),
      { gives: closed, tells: [['value', 'Pump Station']] },
    ],
    [
      'Enter on what is typed already only closes',
      () => complete.handleInputEnterKeyDown(typed('pst', 1)),
      { gives: closed },
    ],
    ['Enter without a match keeps the text', () => complete.handleInputEnterKeyDown(typed('zz')), { gives: closed }],
    [
      'Escape empties the text',
      () => complete.handleInputEscapeKeyDown(typed('p')),
      { gives: closed, tells: [['value', '']] },
    ],
    [
      'only a changed text opens or closes',
      () => ['p', 'pu', ''].map((value) => complete.handleInputValueChange({ ...typed('p'), value })),
      {
        gives: [{}, { focusedIndex: 0, isOpen: true }, closed],
        tells: [
          ['value', 'pu'],
          ['value', ''],
        ],
      },
    ],
    [
      'the highlight keeps the case and forms no markup',
      () => [marked('<b>A&B</b>', 'a&'), marked('<i>', 'x'), marked('Pump', '')],
      {
        gives: [
          '<span>&lt;b&gt;<strong>A&amp;</strong>B&lt;/b&gt;</span>',
          '<span>&lt;i&gt;</span>',
          '<span><strong></strong>Pump</span>',
        ],
      },
    ],
    [
      'only a row without the focus asks for it',
      () =>
        [0, 1].forEach((index) =>
          suggestion.handleMouseMove({ props: { index, focusedIndex: 0, onMouseEnter: tell('enter') } }),
        ),
      { tells: [['enter', 1]] },
    ],
  ]);
});

// The row about zero compares equal values on purpose: 0 against 0 still counts as not chosen, and
// 1 against 1 as chosen. Its results come in pairs, radio button before dropdown choice.
describe('toggles and choices', () => {
  // The first value is `false`, so a group that took a falsy value for a missing one would fail
  // the arrow rows.
  const choices = [
    { value: false, text: 'No' },
    { value: true, text: 'Yes' },
  ];
  // Takes any value, so that a row can also start from one that is not among the choices, such as
  // 'other'. Down then lands on the first choice and tells `false`.
  const among = (value: unknown) => ({ props: { value, onValueChange }, choices });
  const on = tell('on');

  testCases([
    [
      'a checkbox passes on what its toggle says, a switch flips itself',
      () => {
        // The new state arrives as `value` and is told unchanged.
        pavCheckboxCore.handleToggleCoreIsActiveChange({ props: { onIsActiveChange: on }, value: true });
        // No `value` is given here: the switch derives `false` from its own `isOn`.
        pavSwitchCore.handleToggleCoreIsActiveChange({ props: { isOn: true, onIsOnChange: on } });
      },
      {
        tells: [
          ['on', true],
          ['on', false],
        ],
      },
    ],
    [
      'disabled ones tell nothing',
      () => {
        // Holds the callbacks of four cores under their different names, so a call by any of them
        // would be recorded.
        const props = { isDisabled: true, onIsActiveChange: on, onIsOnChange: on, onSelect: on, onClick: on };
        [pavCheckboxCore, pavSwitchCore, pavRadioButtonCore].forEach((core) =>
          core.handleToggleCoreIsActiveChange({ props }),
        );
        // Stands apart because its handler has another name than the three toggles.
        pavIconButtonCore.handleClick({ props });
      },
      {},
    ],
    [
      'zero is no value for a single choice',
      () =>
        [0, 1].flatMap((value) =>
          [pavRadioButtonCore.getIsActive, pavDropdownChoiceCore.getIsSelected].map((get) =>
            get({ props: { value, selectedValue: value } }),
          ),
        ),
      { gives: [false, false, true, true] },
    ],
    [
      'the arrows step through a group',
      () => {
        // `false` is the first choice, so down moves to `true`.
        group.handleKeyUp({ ...among(false), e: down });
        group.handleKeyUp({ ...among(true), e: up });
      },
      {
        tells: [
          ['value', true],
          ['value', false],
        ],
      },
    ],
    [
      'but not past its ends',
      () => {
        // `true` is the last choice; stepping on does not wrap round to the first.
        group.handleKeyUp({ ...among(true), e: down });
        group.handleKeyUp({ ...among(false), e: up });
        // With neither choices nor a value there is nowhere to step, and nothing may be told.
        group.handleKeyUp({ props: { onValueChange }, e: down });
      },
      {},
    ],
    [
      'from no choice only down leads anywhere',
      () => [up, down].forEach((e) => group.handleKeyUp({ ...among('other'), e })),
      { tells: [['value', false]] },
    ],
  ]);
});

// A typed text is parsed but not fitted to the step: '7 m' tells 7 although the step is 2. '11'
// and '-1' lie outside 0 to 10 and are dropped, not moved to the nearest limit.
describe('slider', () => {
  // With limits 0 and 10 the width of 200 makes 20 pixels per unit, counted from x 100. The y of
  // 81 is just above the tooltip's bound of 80, which the other element in that row sits on.
  const sliderEl = element({ x: 100, y: 81, width: 200 });
  // A result of 6 equals the present value and stays untold, as for a pointer at 220.
  const props = { minValue: 0, maxValue: 10, stepSize: 2, value: 6, onValueChange };
  // At 150 the raw value is 2.5; rounding gives 3, then 1.5 steps become 2, hence 4. Rounding
  // once, straight to the step, would give 2. Below zero, 140 gives -3 between -5 and 5, and -1.5
  // steps round up to -1, hence -2.
  const dragTo = (clientX: number, more = {}) =>
    slider.handleSliderThumbDragStart({ props: { ...props, ...more }, sliderEl, e: { ...e, clientX } });
  // The parameter hides the imported `e`: here it is one of the key events.
  const press = (e: typeof left, more = {}) => slider.handleKeyUp({ props: { ...props, ...more }, e });

  testCases([
    [
      'equal limits stand at the start',
      () => [slider.getSliderThumbStyle({}), slider.getSliderLeftTrackStyle({}), slider.getSliderRightTrackStyle({})],
      { gives: [{ left: '0%' }, { right: '100%' }, { left: '6px' }] },
    ],
    [
      'a value outside the limits stands at an end',
      () => [-5, 5, 50].map((value) => slider.getSliderThumbStyle({ props: { ...props, value } }).left),
      { gives: ['0%', '50%', '100%'] },
    ],
    [
      'a pointer is rounded twice, halves upwards; the present value is not told',
      () => [170, 150, 220].forEach((x) => dragTo(x)),
      {
        tells: [
          ['value', 4],
          ['value', 4],
        ],
      },
    ],
    [
      'also below zero',
      () => [140, 190].forEach((x) => dragTo(x, { minValue: -5, maxValue: 5 })),
      {
        tells: [
          ['value', -2],
          ['value', 0],
        ],
      },
    ],
    ['the end need not be a step', () => dragTo(999, { maxValue: 9, stepSize: 4 }), { tells: [['value', 9]] }],
    [
      'a step of 0 frees the pointer and stops the keys',
      () => {
        // Without a step there is no rounding at all, so 2.5 is told as it is.
        dragTo(150, { stepSize: 0 });
        press(right, { stepSize: 0 });
      },
      { tells: [['value', 2.5]] },
    ],
    [
      'a finger counts as the pointer',
      () => slider.handleSliderThumbDrag({ props, sliderEl, e: { ...e, touches: [{ clientX: 140 }] } }),
      { tells: [['prevented'], ['value', 2]] },
    ],
    ['a drag needs the element', () => slider.handleSliderThumbDrag({ props, e }), {}],
    [
      'the keys step, within the limits',
      () => {
        press(left);
        // Already at the upper limit, so there is nothing new to tell.
        press(right, { value: 10 });
        // Up is not a key the slider answers to.
        press(up);
      },
      { tells: [['value', 4]] },
    ],
    [
      'a typed text must begin with a number in the range',
      () =>
        ['7 m', 'abc', '11', '-1'].forEach((value) =>
          slider.handleInputChange({ props, e: { ...e, target: { value } } }),
        ),
      { tells: [['value', 7]] },
    ],
    [
      'the tooltip stands above where more than 80 are free',
      () =>
        [sliderEl, element({ y: 80 })].map((sliderEl) => [
          slider.getTooltipPopupVertical({ sliderEl }),
          slider.getTooltipTargetVertical({ sliderEl }),
        ]),
      {
        gives: [
          ['bottom', 'top'],
          ['top', 'bottom'],
        ],
      },
    ],
  ]);
});
