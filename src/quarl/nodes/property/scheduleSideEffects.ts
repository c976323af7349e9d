import { when } from 'mobx';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { isNumberBegun } from '@/core/utilities/isNumberBegun';

const PAUSE_IN_MILLIS = 500;

/** By store and property, not by field: turning the device replaces every field in the middle of the typing. */
const timersByStore = new WeakMap<DetailsDialogStore, Map<string, ReturnType<typeof setTimeout>>>();

/** Has the server work out what follows from an edit, once the user has paused on that property. */
export function scheduleSideEffects(store: DetailsDialogStore, name: string, onError: OnError) {
  const definition = store.dialog.propDefAtName(name);
  if (!definition?.canCauseSideEffects) return;
  const value = store.getProperty(name)?.value;

  async function send() {
    // A save decides: an edit that it has refused, or that came too late for it, still needs its side effects.
    const isUnsaved = () => !store.isDestroyed && store.propBuffer.has(name);
    await when(() => !store.writeInProgress && (store.dialog.isWriteMode || !isUnsaved()));
    if (!isUnsaved()) return;
    try {
      await store.processSideEffects(name, value);
    } catch (err) {
      onError({ title: serviceFactory.lang.dialog.errors.errorProcessingPropertyChange, err });
    }
  }

  const timers = timersByStore.get(store) ?? new Map<string, ReturnType<typeof setTimeout>>();
  timersByStore.set(store, timers);
  clearTimeout(timers.get(name));
  if (!isNumberBegun(value, definition)) timers.set(name, setTimeout(send, PAUSE_IN_MILLIS));
}
