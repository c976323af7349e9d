/*
 * Runs a text box with a list of suggestions, and the drawing of one suggestion. The owner holds
 * the text and hears of changes through onValueChange, while the box's handlers return the parts
 * of the state, focusedIndex and isOpen, that are to change. Typing opens the list, arrows move
 * the focus, and Enter, blur and a mouse press share select, which takes the focused suggestion
 * and closes.
 */
import { ROW_HEIGHT, stopEvent, type CoreContext, type WithEvent } from '../context';
import { scrollTopFor } from '../logic/dropdown';

type Filter = (item: string, typed: string) => boolean;

type Autocomplete = CoreContext<
  {
    filter: Filter;
    items: readonly string[];
    maxItemsVisible: number;
    /** Offered as they are, in place of the items that pass the filter. */
    suggestions: readonly string[];
    /** The text typed so far. */
    value: string;
    onValueChange: (text: string) => void;
  },
  { focusedIndex: number; isOpen: boolean }
> &
  WithEvent;

const NONE = -1;

/** No filter heeds case, and none lets anything pass while nothing is typed. */
const filterOf =
  (matches: Filter): Filter =>
  (item, typed) =>
    !!typed && matches(item.toLowerCase(), typed.toLowerCase());

const fuzzyFilter = filterOf((item, typed) => {
  let found = 0;
  // Walks the item once and takes the typed characters in order: 'bnn' passes for 'banana', 'nb'
  // does not. Adding character.length keeps found in step with typed.length for characters of two
  // code units.
  for (const character of item) if (typed.startsWith(character, found)) found += character.length;
  return found === typed.length;
});

const open = () => ({ focusedIndex: 0, isOpen: true });
const close = () => ({ focusedIndex: NONE, isOpen: false });

export const pavAutocompleteCore = {
  beginsWithFilter: filterOf((item, typed) => item.startsWith(typed)),
  containsFilter: filterOf((item, typed) => item.includes(typed)),
  endsWithFilter: filterOf((item, typed) => item.endsWith(typed)),
  fuzzyFilter,
  getIsMatch,
  getSuggestions,
  getItemsMaxHeight: ({ props }: Autocomplete) => `${ROW_HEIGHT * (props?.maxItemsVisible ?? 5)}px`,
  getItemsScrollTop: ({ state }: Autocomplete) => scrollTopFor(state?.focusedIndex ?? NONE),
  open,
  close,
  select,
  handleInputValueChange({ props, value = '' }: Autocomplete & { value?: string }) {
    // Text the owner already has changes nothing, so the list does not reopen.
    if (value === (props?.value ?? '')) return {};
    props?.onValueChange?.(value);
    return value ? open() : close();
  },
  handleInputDownArrowKeyDown(context: Autocomplete) {
    stopEvent(context.e);
    const index = context.state?.focusedIndex ?? NONE;
    // The focus stops at the last suggestion and does not wrap: of three, index 1 goes to 2, and 2
    // stays. NONE stays NONE.
    const canMove = index !== NONE && index < getSuggestions(context).length - 1;
    return { focusedIndex: canMove ? index + 1 : index };
  },
  handleInputUpArrowKeyDown({ state, e }: Autocomplete) {
    stopEvent(e);
    const index = state?.focusedIndex ?? NONE;
    return { focusedIndex: index > 0 ? index - 1 : index };
  },
  handleInputEnterKeyDown: select,
  handleInputBlur: select,
  handleInputEscapeKeyDown({ props }: Autocomplete) {
    props?.onValueChange?.('');
    return close();
  },
  handleItemMouseDown: select,
  handleItemMouseEnter: ({ index = NONE }: { index?: number }) => ({ focusedIndex: index }),
};

function getIsMatch({ props }: Autocomplete) {
  // A filter from the props gets both texts in their own case; the built-in ones lower them first.
  return (item: string) => (props?.filter ?? fuzzyFilter)(item, props?.value ?? '');
}

function getSuggestions({ props }: Autocomplete) {
  // An empty suggestions array counts as none given, and the items are filtered instead.
  return props?.suggestions?.length ? props.suggestions : (props?.items ?? []).filter(getIsMatch({ props }));
}

function select({ props, state }: Autocomplete) {
  const suggestion = getSuggestions({ props })[state?.focusedIndex ?? NONE];
  // With no focus the lookup gives undefined, so only the closing happens. A suggestion equal to
  // the present text is not reported again.
  if (suggestion !== undefined && suggestion !== props?.value) props?.onValueChange?.(suggestion);
  return close();
}

type Suggestion = CoreContext<{
  focusedIndex: number;
  getItemComponent: (suggestion: string, isFocused: boolean) => unknown;
  index: number;
  suggestion: string;
  value: string;
  onMouseDown: () => void;
  onMouseEnter: (index: number) => void;
}>;

/**
 * Without the check for NONE, two missing indexes, or two of -1, would count as a match.
 */
const getIsFocused = ({ props }: Suggestion) =>
  (props?.focusedIndex ?? NONE) !== NONE && props?.focusedIndex === props?.index;

export const pavAutocompleteItemCore = {
  getIsFocused,
  getClassMap: (context: Suggestion) => ({ 'pav-autocomplete-item--focused': getIsFocused(context) }),
  getCustomComponent: ({ props }: Suggestion) =>
    props?.getItemComponent?.(props.suggestion ?? '', getIsFocused({ props })),
  getTextHTML({ props }: Suggestion) {
    const [suggestion, typed] = [props?.suggestion ?? '', props?.value ?? ''];
    const start = suggestion.toLowerCase().indexOf(typed.toLowerCase());
    // A fuzzy match need not be one unbroken run, so there may be nothing to embolden.
    if (start < 0) return `<span>${escapeMarkup(suggestion)}</span>`;
    const end = start + typed.length;
    // Cuts the original text and only then escapes each part, so the positions stay right:
    // 'Banana' with 'an' typed gives 'B', 'an' and 'ana'.
    const part = (from: number, to?: number) => escapeMarkup(suggestion.slice(from, to));
    return `<span>${part(0, start)}<strong>${part(start, end)}</strong>${part(end)}</span>`;
  },
  handleMouseDown: ({ props }: Suggestion) => props?.onMouseDown?.(),
  handleMouseMove({ props }: Suggestion) {
    if (!getIsFocused({ props })) props?.onMouseEnter?.(props.index ?? NONE);
  },
};

const entities: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/**
 * Replaces in one pass, so the ampersands it writes are not escaped again.
 */
const escapeMarkup = (text: string) => text.replace(/[&<>"']/g, (character) => entities[character]!);
