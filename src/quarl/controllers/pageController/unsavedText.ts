import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { uiHelper } from '@/core/uiHelper';
import type { Record } from '@/sdk';

const captured: readonly string[] = Object.values(constants.captured);

/** A code that the server has refused is scanned again, not kept. */
export const ownEditsOf = (part: DialogStore) => part.edits.filter(({ name }) => !captured.includes(name));

/** For whoever must enter it again: page by page. Of pictures, files and passwords there is only the name. */
export const unsavedTextOf = (forms: Iterable<DialogStore>) =>
  [...forms]
    .map((form) => {
      const parts = form.storesWithUnsavedChanges.map(textsOf).filter((texts) => texts.length > 0);
      return parts.length > 0 ? `\n\n${[form.dialog.description, ...parts.flat()].join('\n')}` : '';
    })
    .join('');

/** Many parts, and all rows, may have the same fields. */
function textsOf(part: DialogStore) {
  const { dialog, parentDialogStore } = part;
  const entries = ownEditsOf(part).map(({ name, label, value, row }) => {
    const definition = dialog.propDefAtName(name);
    const shown = definition?.isPasswordType ? '' : uiHelper.formatPropertyForRead({ value }, definition);
    return [row && nameOf(row, dialog), label, shown].filter(Boolean).join(': ');
  });
  const hasNeighbours = parentDialogStore && parentDialogStore.childDialogStores.length > 1;
  const title = hasNeighbours ? dialog.view.findTitle() || dialog.view.name : '';
  return title && entries.length > 0 ? [title, ...entries] : entries;
}

/** Its first texts, by which the user finds it in the list. */
const nameOf = (row: Record, { view, recordDef }: DialogStore['dialog']) =>
  view.columns
    .map(({ propertyName }) => uiHelper.formatForRead(row, recordDef, propertyName))
    .filter(Boolean)
    .slice(0, 3)
    .join(', ');
