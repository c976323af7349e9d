/*
 * Checks the grid, its cells, the resize bars and the pager. The main concern is counting: row 0
 * is the header, the grid's own columns stand before the owner's, and pages start at 1. Rows call
 * the cores with plain props and state and compare both the results and the recorded callbacks.
 */
import { e, element, tell, testCases } from '@test/fixtures/coreCases';
import {
  pavDataPagerCore as pager,
  pavGridCellBodyContentCore as bodyCell,
  pavGridCellHeaderContentCore as headerCell,
  pavGridCore as grid,
  pavPropertyCore,
  pavResizeBarCore as bar,
} from '..';

/**
 * `name` has a width but no text, and `maker` the reverse. That covers the header's fallback to
 * the name and the width of 0 for a column that has none.
 */
const [name, maker] = [
  { name: 'name', width: 60 },
  { name: 'maker.name', text: 'Maker' },
];
/**
 * `tank` lacks a maker, so the path 'maker.name' breaks off halfway and must give an empty text.
 */
const [pump, tank] = [
  { id: 0, name: 'Pump', maker: { name: 'Acme' } },
  { id: 1, name: 'Tank' },
];
/**
 * With both flags on, indexes 0 and 1 are the grid's own columns and the owner's start at 2. A
 * resize at index 2 thus replaces `name`, and index 4 lies past the end.
 */
const props = { columns: [name, maker], items: [pump, tank], showCheckboxes: true, showValidationTicks: true };

// Limits work in two ways here. A body cell dragged too far is held at 48, but a property refuses
// the change: of 300, a name column of 253 would leave 47 for the value, so nothing is told. The
// deltas 152 and -52 just reach the two bounds, 252 and 48.
describe('grid', () => {
  // Dragged by -20, the width of 60 would become 40; the body cell raises it to 48, and the header
  // cell passes it on.
  const cell = { column: name, columnIndex: 2, item: pump, onColumnResize: tell('resize') };

  // In the row about the bar, the same move from 30 to 25 is tried while dragging and after
  // stopping. The event's default is prevented both times, but the distance of -5 is told once.
  testCases([
    [
      'its own columns come first',
      () => [0, 1, 2, 3, 4].map((columnIndex) => grid.getColumnWidth({ props, columnIndex })),
      { gives: [48, 8, 60, 0, 0] },
    ],
    [
      'row 0 is the header',
      () => [0, 1, 3].map((rowIndex) => grid.getItem({ props, rowIndex })),
      { gives: [{}, pump, {}] },
    ],
    [
      'an empty grid keeps one row below the header',
      () => [grid.getRowCount({}), grid.getRowCount({ props })],
      { gives: [2, 3] },
    ],
    [
      "a resized column is found among the owner's",
      () =>
        grid.handleColumnResize({
          props: { ...props, onColumnsChange: tell('columns') },
          index: 2,
          column: { width: 9 },
        }),
      { tells: [['columns', [{ width: 9 }, maker]]] },
    ],
    [
      "only the owner's columns are validated",
      () => [1, 2].map((columnIndex) => grid.validate({ props, columnIndex, rowIndex: 2, validator: (cell) => cell })),
      { gives: [false, { column: name, item: tank }] },
    ],
    [
      'scrolling ends the hover',
      () => grid.handleGridScroll({ props: { onScroll: tell('scroll') }, e }),
      { gives: { hoveredRowIndex: -1 }, tells: [['scroll', e]] },
    ],
    [
      'no row is no hovered row',
      () => [-1, 1].map((rowIndex) => grid.getIsHovered({ rowIndex, state: { hoveredRowIndex: rowIndex } })),
      { gives: [false, true] },
    ],
    [
      "a cell follows its column's path",
      () => [pump, tank].map((item) => bodyCell.getText({ props: { column: maker, item } })),
      { gives: ['Acme', ''] },
    ],
    [
      'a click selects, then toggles',
      () => bodyCell.handleClick({ props: { item: pump, onSelect: tell('select'), onToggle: tell('toggle') } }),
      {
        tells: [
          ['select', pump],
          ['toggle', pump],
        ],
      },
    ],
    [
      'only a body cell has a least width',
      () => [bodyCell, headerCell].forEach((core) => core.handleResizeBarDrag({ props: cell, delta: -20 })),
      {
        tells: [
          ['resize', { ...name, width: 48 }, 2],
          ['resize', { ...name, width: 40 }, 2],
        ],
      },
    ],
    [
      'a header without a text shows its name',
      () => [name, maker].map((column) => headerCell.getText({ props: { column } })),
      { gives: ['name', 'Maker'] },
    ],
    [
      'a bar tells the way since its last report, only while dragged',
      () =>
        [bar.startDragging({ e: { ...e, pageX: 30 } }), bar.stopDragging()].map((state) =>
          bar.handleDrag({ props: { onDrag: tell('drag') }, state, e: { ...e, pageX: 25 } }),
        ),
      { gives: [{ previousX: 25 }, {}], tells: [['prevented'], ['drag', -5], ['prevented']] },
    ],
    [
      'both cells of a property keep 48',
      () =>
        [153, 152, -52, -53].forEach((delta) =>
          pavPropertyCore.handleResizeBarDrag({
            props: { nameColumnWidth: 100, onNameColumnWidthChange: tell('width') },
            delta,
            el: element({ width: 300 }),
          }),
        ),
      {
        tells: [
          ['width', 252],
          ['width', 48],
        ],
      },
    ],
  ]);
});

// 120 items by 25 make five pages, the last with 20 items. Page 9 is shown as page 5, so the
// previous button leads to 4 and the next button tells nothing.
describe('pager', () => {
  const told = { onActivePageChange: tell('page'), onItemsPerPageChange: tell('size') };
  // Has no `activePage`, so the last step of the row on changed props differs from it in the page
  // alone and must tell nothing.
  const paged = { ...told, itemCount: 120, itemsPerPage: 25 };
  // Returns the text, then whether the previous and the next button are disabled. The loose type
  // of `props` lets a row pass a string as the formatter.
  const lookOf = (props: object) => [
    pager.getOfTotalText({ props }),
    pager.getPreviousButtonDisabled({ props }),
    pager.getNextButtonDisabled({ props }),
  ];

  testCases([
    ['a page in the middle', () => lookOf({ ...paged, activePage: 2 }), { gives: ['26-50 of 120', false, false] }],
    ['a page beyond the last', () => lookOf({ ...paged, activePage: 9 }), { gives: ['101-120 of 120', false, true] }],
    ['no items', () => lookOf({ itemsPerPage: 25 }), { gives: ['0-0 of 0', true, true] }],
    ['all on one page', () => lookOf({ itemCount: 120, activePage: 3 }), { gives: ['1-120 of 120', true, true] }],
    ['a formatter that is no function', () => lookOf({ ofTotalTextFormatter: 'x' })[0], { gives: '' }],
    [
      'turning starts from the page that is shown',
      () =>
        [pager.handleNextButtonClick, pager.handlePreviousButtonClick].forEach((turn) =>
          turn({ props: { ...paged, activePage: 9 } }),
        ),
      { tells: [['page', 4]] },
    ],
    [
      '"All" can be left out',
      () => [false, true].map((isAllChoiceDisabled) => pager.getDropdownChoices({ props: { isAllChoiceDisabled } })),
      {
        gives: [
          [25, 50, 100, 'All'],
          [25, 50, 100],
        ],
      },
    ],
    [
      'a chosen size is a number or "All"',
      () => ['50', 'All'].forEach((value) => pager.handleDropdownChange({ props: told, value })),
      {
        tells: [
          ['size', 50],
          ['size', 'All'],
        ],
      },
    ],
    [
      'anything else is refused',
      () =>
        expect(() => pager.handleDropdownChange({ props: told, value: 'many' })).toThrow(
          'PavDataPager items-per-page choice: NaN. Should be an integer or "All".',
        ),
      {},
    ],
    [
      'another count or size leads to page 1',
      () =>
        [{ itemCount: 1 }, { itemsPerPage: 50 }, { activePage: 2 }].forEach((more) =>
          pager.handlePropsChange({ props: paged, prevProps: { ...paged, ...more } }),
        ),
      {
        tells: [
          ['page', 1],
          ['page', 1],
        ],
      },
    ],
  ]);
});
