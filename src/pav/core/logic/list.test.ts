/*
 * Checks how the list core recognises, selects and toggles rows, and at which width it turns
 * compact. The selection cases share one set of listeners and add the props that each needs.
 */
import { element, tell, testCases } from '@test/fixtures/coreCases';
import { pavListCore as list } from '..';

/**
 * The id is 0 on purpose: a check for truthiness would take it for a missing id.
 */
const pump = { id: 0, name: 'Pump' };
const selection = {
  idAccessor: 'id',
  onSelectedIdChange: tell('id'),
  onSelectedItemChange: tell('item'),
  onSelectedIdsChange: tell('ids'),
  onSelectedItemsChange: tell('items'),
};

// A copy of the item is not selected, because items are compared by identity. With the accessor
// "missing" there is no id, and that must not match the selection props that are unset. Toggling 0
// in [0, 1] leaves [1], while the item joins an empty list.
testCases([
  [
    'a row is selected by id or by identity',
    () =>
      [
        { selectedId: 0 },
        { selectedIds: [0] },
        { selectedItem: pump },
        { selectedItems: [pump] },
        { selectedItem: { ...pump } },
        { idAccessor: 'missing' },
      ].map((more) => list.getIsSelected({ props: { ...selection, ...more }, item: pump })),
    { gives: [true, true, true, true, false, false] },
  ],
  [
    'selecting tells the id and the item',
    () => list.handleSelect({ props: selection, item: pump }),
    {
      tells: [
        ['id', 0],
        ['item', pump],
      ],
    },
  ],
  [
    'toggling tells the new lists',
    () => list.handleToggle({ props: { ...selection, selectedIds: [0, 1] }, item: pump }),
    {
      tells: [
        ['ids', [1]],
        ['items', [pump]],
      ],
    },
  ],
  [
    'a list is compact up to 768, unless it is told',
    () =>
      (
        [
          ['auto', 768],
          ['auto', 769],
          ['wide', 1],
          ['compact', 999],
        ] as const
      ).map(
        ([displayMode, width]) => list.handleResize({ props: { displayMode }, element: element({ width }) }).isCompact,
      ),
    { gives: [true, false, false, true] },
  ],
]);
