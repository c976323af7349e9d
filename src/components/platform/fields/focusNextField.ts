import { tabSequence } from '@/builders/contract';
import { nearWindow } from '@/components/platform/nearWindow/nearWindow';
import { type FocusableField, uiHelper } from '@/core/uiHelper';

/** Moves the focus to the next field of the dialog, also to one that is too far from the window to be drawn. */
export function focusNextField(field: FocusableField, sequence: FocusableField[]) {
  const columns = nearWindow.shownColumns();
  if (columns.length === 0) return uiHelper.focusNextOrFireButton(field, tabSequence.fieldsOf(sequence));

  // The fields of a long form appear in the order in which the user scrolls, so their places must tell the order.
  const drawnFields = () => tabSequence.fieldsOf(sequence).sort(byPlaceInDocument);
  const focusNext = () => uiHelper.focusNextOrFireButton(field, drawnFields());
  const fields = drawnFields();
  const next = fields[fields.indexOf(field) + 1];
  if (columns.some((column) => column.hasGapBetween(topOf(field), topOf(next))))
    void nearWindow.withEverythingDrawn(focusNext);
  else focusNext();
}

const topOf = (field?: FocusableField) => field?.getInput?.()?.getBoundingClientRect().top ?? Infinity;

const DOCUMENT_POSITION_FOLLOWING = 4;

function byPlaceInDocument(one: FocusableField, other: FocusableField) {
  const [first, second] = [one.getInput?.(), other.getInput?.()];
  if (!first || !second) return 0;
  return first.compareDocumentPosition(second) & DOCUMENT_POSITION_FOLLOWING ? -1 : 1;
}
