import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { isNumberBegun } from '@/core/utilities/isNumberBegun';

/** A lone sign or separator would be sent as empty, and wipe a stored number that the user never meant to give up. */
export function requireFinishedNumbers({ dialog, edits }: DialogStore) {
  for (const { name, value, storedValue, label } of edits) {
    const definition = dialog.propDefAtName(name);
    if (!definition || !isNumberBegun(value, definition) || (storedValue ?? '') === '') continue;
    const { lang } = serviceFactory;
    const message = lang.formatString(lang.dialog.errors.unfinishedNumberMsg, label);
    // The error panel would offer the stack, as for a fault of the program.
    throw Object.assign(new Error(message), { stack: undefined });
  }
}
