/*
 * Holds the logic of two kinds of filter: named groups of predicates in a panel, and property
 * filters edited in a modal. In both, a row or group builds a changed copy and tells its owner,
 * which puts the copy into its list. The panel passes that list straight on, while the modal keeps
 * it in its state until it is submitted. Handlers that change state return just the part that
 * changed.
 */
import { chevronOf, foldStyleOf, type CoreContext } from '../context';
import { replaceAtIndex, toggleInArray } from '../utilities';
import {
  pavFilterServiceCore,
  type FilterOperator,
  type PropertyDefinition,
  type PropertyFilter,
} from '../logic/filterService';

/** A named group of predicates. Those that are switched on are listed by their texts. */
interface PredicateFilter {
  name: string;
  activePredicates?: readonly string[];
}

/**
 * Stands in for a missing filter, so the handlers can read a name without a check.
 */
const noFilter: PredicateFilter = { name: '' };

type Filter = CoreContext<{
  filter: PredicateFilter;
  isOpen: boolean;
  onIsOpenChange: (filter: PredicateFilter) => void;
  onPredicateChange: (filter: PredicateFilter) => void;
}> & { predicate?: { text: string } };

export const pavFilterCore = {
  getText: ({ props }: Filter) => props?.filter?.name ?? '',
  getGlyphIconName: ({ props }: Filter) => chevronOf(props?.isOpen),
  getCheckboxesStyle: ({ props }: Filter) => foldStyleOf(props?.isOpen),
  getIsPredicateActive: ({ props, predicate }: Filter) =>
    !!props?.filter?.activePredicates?.includes(predicate?.text ?? ''),
  handleHeaderClick: ({ props }: Filter) => props?.onIsOpenChange?.(props.filter ?? noFilter),
  handlePredicateIsActiveChange({ props, predicate }: Filter) {
    const filter = props?.filter ?? noFilter;
    // The switched-on texts are the whole record of what is active, so two predicates with one
    // text in a group could not be told apart.
    const activePredicates = toggleInArray(predicate?.text ?? '', filter.activePredicates ?? []);
    props?.onPredicateChange?.({ ...filter, activePredicates });
  },
};

type Panel = CoreContext<
  {
    filters: readonly PredicateFilter[];
    isExpandedByDefault: boolean;
    isOpen: boolean;
    onFiltersChange: (filters: PredicateFilter[]) => void;
  },
  { filters: Record<string, { isOpen: boolean }> }
> & { filter?: PredicateFilter };

/**
 * An entry in the state wins, then the owner's default, then open. `??` matters here: a stored
 * `false` must not fall through to the default.
 */
const getIsFilterOpen = ({ props, state, filter = noFilter }: Panel) =>
  state?.filters?.[filter.name]?.isOpen ?? props?.isExpandedByDefault ?? true;

export const pavFilterPanelCore = {
  getClassMap: ({ props }: Panel) => ({ 'pav-filter-panel--open': !!props?.isOpen }),
  getIsFilterOpen,
  // The flip starts from what is shown, not from what is stored. A group without an entry that is
  // open by default is therefore stored as closed on its first click.
  handleFilterIsOpenChange: ({ props, state, filter = noFilter }: Panel) => ({
    filters: { ...state?.filters, [filter.name]: { isOpen: !getIsFilterOpen({ props, state, filter }) } },
  }),
  // Filters are matched by name, so each one with that name is replaced by the same object. A name
  // that is not in the list changes nothing, though the owner is still told.
  handleFilterPredicateChange: ({ props, filter = noFilter }: Panel) =>
    props?.onFiltersChange?.((props.filters ?? []).map((old) => (old.name === filter.name ? filter : old))),
};

type Properties = Record<string, PropertyDefinition>;

/** The modal edits a list of its own. `previousFilters` is that list as it was last submitted. */
type Modal = CoreContext<
  {
    properties: Properties;
    onCancel: () => void;
    onFiltersChange: (filters: readonly PropertyFilter[]) => void;
    onSubmit: () => void;
  },
  { filters: readonly PropertyFilter[]; previousFilters: readonly PropertyFilter[] }
> & { filter?: PropertyFilter; index?: number };

export const pavFilterModalCore = {
  getIsEmptyStateVisible: ({ state }: Modal) => !state?.filters?.length,
  getIsClearFiltersVisible: ({ state }: Modal) => !!state?.filters?.length,
  handleAddFilterClick({ props, state }: Modal) {
    // The first property in the order of `Object.values`: insertion order, except that keys that
    // look like whole numbers come first.
    const [property] = Object.values(props?.properties ?? {});
    // Without properties the list is returned unchanged in content.
    const added = property ? [pavFilterServiceCore.createPropertyFilter(property)] : [];
    return { filters: [...(state?.filters ?? []), ...added] };
  },
  handleFilterFilterChange: ({ state, filter, index = -1 }: Modal) => ({
    filters: replaceAtIndex(index, (old) => filter ?? old, state?.filters ?? []),
  }),
  // Goes by place, so one of two equal filters can be removed. Without an index no place matches
  // and the list stays complete.
  handleFilterRemove: ({ state, index }: Modal) => ({
    filters: (state?.filters ?? []).filter((_, place) => place !== index),
  }),
  handleClearFiltersClick: () => ({ filters: [] }),
  // The owner gets the list before `onSubmit` runs, so a submit handler can rely on having it.
  handleSubmit({ props, state }: Modal) {
    const filters = state?.filters ?? [];
    props?.onFiltersChange?.(filters);
    props?.onSubmit?.();
    // Becomes the list that a later cancel returns to.
    return { previousFilters: filters };
  },
  // Edits since the last submit are dropped; if nothing was submitted yet, the list becomes empty.
  handleCancel({ props, state }: Modal) {
    props?.onCancel?.();
    return { filters: state?.previousFilters ?? [] };
  },
};

type Row = CoreContext<{
  filter: PropertyFilter;
  getOperatorText: (operator: FilterOperator) => string;
  index: number;
  properties: Properties;
  onFilterChange: (filter: PropertyFilter, index: number) => void;
  onRemove: (index: number) => void;
}>;

export const pavPropertyFilterCore = {
  getOperatorObjects: ({ props }: Row) =>
    pavFilterServiceCore
      .getOperatorsByPropertyType(props?.filter?.property.type)
      .map((operator) => ({ text: props?.getOperatorText?.(operator) ?? '', value: operator })),
  handleOperatorChange: ({ props, operator }: Row & { operator: FilterOperator }) => change({ props }, { operator }),
  // `propertyKey` is the key in `properties`, which may differ from the property's name; the
  // comparison below uses the names.
  handlePropertyChange({ props, propertyKey }: Row & { propertyKey: string }) {
    const present = props?.filter?.property;
    const property = props?.properties?.[propertyKey];
    if (!property || property.name === present?.name) return;
    const [operator] = pavFilterServiceCore.getOperatorsByPropertyType(property.type);
    // An operator is kept within one type, since the choices depend on the type alone. Going from
    // text to number, 'startsWith' gives way to the first number operator. The value is carried
    // over in both cases.
    change({ props }, property.type === present?.type ? { property } : { property, operator });
  },
  handleValueChange: ({ props, value }: Row & { value: unknown }) => change({ props }, { value }),
  handleRemoveButtonClick: ({ props }: Row) => props?.onRemove?.(props.index ?? -1),
};

/**
 * Sends a copy with the changes laid over the present filter, and does nothing without one. An
 * index of -1 tells the owner that none was given.
 */
function change({ props }: Row, changes: Partial<PropertyFilter>) {
  if (props?.filter) props.onFilterChange?.({ ...props.filter, ...changes }, props.index ?? -1);
}
