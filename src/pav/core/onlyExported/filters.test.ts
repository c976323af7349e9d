/*
 * Checks the filter cores from a single predicate up to the list edited in the modal. Handlers are
 * called with plain contexts; what they return is the changed part of the state, and what the
 * owner would hear is recorded by `tell`. The fixtures are shared between the rows, so a handler
 * that altered its input would disturb later ones.
 */
import { tell, testCases } from '@test/fixtures/coreCases';
import {
  pavFilterCore,
  pavFilterModalCore as modal,
  pavFilterPanelCore as panel,
  pavFilterServiceCore as service,
  pavPropertyFilterCore as row,
} from '..';
import type { FilterOperator, PropertyFilter } from '../logic/filterService';

/**
 * `name` stands first because a new filter takes the first property. `maker` shares its type and
 * `flow` does not, which separates keeping the operator from resetting it. The key `maker` also
 * differs from the property's own name.
 */
const properties = {
  name: { name: 'name', type: 'text' },
  maker: { name: 'maker.name', type: 'text' },
  flow: { name: 'flow', type: 'number' },
  isOn: { name: 'isOn', type: 'boolean' },
};
const filterOf = (name: keyof typeof properties, operator: FilterOperator, value: unknown): PropertyFilter => ({
  property: properties[name],
  operator,
  value,
});

/**
 * Both toggles start from this one object: 'late' is appended after 'open', while 'open' leaves an
 * empty list rather than none.
 */
const status = { name: 'Status', activePredicates: ['open'] };
/**
 * Put into one list twice, to show that removal goes by index and not by equality.
 */
const first = service.createPropertyFilter(properties.name);
/**
 * 'startsWith' is not the first operator for text, so a reset to 'contains' would be noticed.
 */
const edited = filterOf('name', 'startsWith', 'P');
/**
 * The index 2 must come back as the second argument of the callback. The value 'P' is kept even
 * when the new property is a number.
 */
const choose = (propertyKey: string) =>
  row.handlePropertyChange({
    props: { filter: edited, index: 2, properties, onFilterChange: tell('change') },
    propertyKey,
  });

// In the row about the first click, Status has no entry and counts as open by default, so the
// click has to store `false`. The entry for Kind must survive.
testCases([
  [
    'a predicate is switched on and off',
    () =>
      ['late', 'open'].forEach((text) =>
        pavFilterCore.handlePredicateIsActiveChange({
          props: { filter: status, onPredicateChange: tell('change') },
          predicate: { text },
        }),
      ),
    {
      tells: [
        ['change', { ...status, activePredicates: ['open', 'late'] }],
        ['change', { ...status, activePredicates: [] }],
      ],
    },
  ],
  [
    'the first click closes one group only',
    () => panel.handleFilterIsOpenChange({ state: { filters: { Kind: { isOpen: true } } }, filter: status }),
    { gives: { filters: { Kind: { isOpen: true }, Status: { isOpen: false } } } },
  ],
  [
    'a group without an entry follows the default',
    () => panel.getIsFilterOpen({ props: { isExpandedByDefault: false }, filter: status }),
    { gives: false },
  ],
  [
    'a change replaces every filter of that name',
    () =>
      panel.handleFilterPredicateChange({
        props: {
          filters: [{ name: 'Status' }, { name: 'Kind' }, { name: 'Status' }],
          onFiltersChange: tell('filters'),
        },
        filter: status,
      }),
    { tells: [['filters', [status, { name: 'Kind' }, status]]] },
  ],
  [
    'a new filter is on the first property',
    () => modal.handleAddFilterClick({ props: { properties }, state: { filters: [edited] } }),
    { gives: { filters: [edited, filterOf('name', 'contains', '')] } },
  ],
  ['without properties there is none', () => modal.handleAddFilterClick({}), { gives: { filters: [] } }],
  [
    'one of two equal filters is removed',
    () => modal.handleFilterRemove({ state: { filters: [first, edited, first] }, index: 0 }),
    { gives: { filters: [edited, first] } },
  ],
  [
    'submitting hands over the list first',
    () =>
      modal.handleSubmit({
        props: { onFiltersChange: tell('filters'), onSubmit: tell('submit') },
        state: { filters: [first] },
      }),
    { gives: { previousFilters: [first] }, tells: [['filters', [first]], ['submit']] },
  ],
  [
    'cancelling returns to what was submitted',
    () =>
      [[first], undefined].map((previousFilters) =>
        modal.handleCancel({ state: { filters: [edited], previousFilters } }),
      ),
    { gives: [{ filters: [first] }, { filters: [] }] },
  ],
  [
    'a property of the same type keeps the operator',
    () => choose('maker'),
    { tells: [['change', filterOf('maker', 'startsWith', 'P'), 2]] },
  ],
  [
    'one of another type takes its first',
    () => choose('flow'),
    { tells: [['change', filterOf('flow', 'equals', 'P'), 2]] },
  ],
  ['the same property changes nothing', () => choose('name'), {}],
  [
    'operators have no texts of their own',
    () => row.getOperatorObjects({ props: { filter: filterOf('isOn', 'equals', '') } }),
    { gives: [{ text: '', value: 'equals' }] },
  ],
]);
