/*
 * Builds the handlers of the document editor around one dialog store and one editor store. Text
 * that parses is shown on the page through the dialog store. Saving also sends it to the editor
 * store, and saving an empty text deletes the document of that name. Text that cannot be parsed
 * puts its message in the editor, while failed loads, saves and deletions go to `onError` as soft
 * errors.
 */
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { QuarlEditorStore } from '@/core/stores/QuarlEditorStore';
import type { EditedDialog } from '@/core/stores/UiValueTypes';
import { Log, messageOf } from '@/sdk';
import type * as wire from '@/sdk/wire';

/** A second press while one is saving would create the document twice. */
const saving = new WeakSet<QuarlEditorStore>();

/** What the fields and buttons of the editor do. After a failure it stays open, with its text. */
export function editorCommands(
  { dialogStore, quarlEditorStore: editor }: EditedDialog,
  hide: () => void,
  onError: OnError,
) {
  const { errors } = serviceFactory.lang.quarl.editor;
  // The engine tells what is wrong with a document that is JSON, but no tree of nodes.
  const showOnPage = (document: wire.Json) => dialogStore.setQuarlDocument(document as object);

  async function attempt(title: string, work: () => Promise<void>) {
    try {
      await work();
    } catch (err) {
      onError({ title, err, type: 'SOFT' });
    }
  }

  // Undefined stands for failure alone, since JSON has no such value. A text of `null` parses and
  // goes on, so callers compare with undefined.
  function parseText(): wire.Json | undefined {
    try {
      return JSON.parse(editor.activeDocumentString);
    } catch (err) {
      editor.setEditorError(messageOf(err));
      Log.error(err);
      return undefined;
    }
  }

  function test() {
    const document = parseText();
    if (document === undefined) return;
    showOnPage(document);
    // Replaces the typed text by the same document, indented by two spaces.
    editor.setActiveDocumentString(JSON.stringify(document, null, 2));
  }

  async function save() {
    const name = editor.activeDocumentName;
    if (!name) return editor.setEditorError(errors.nameEmpty);
    // The mark hangs on the editor store, so it also holds for commands built anew for the same
    // editor while a save is under way.
    if (saving.has(editor)) return;
    saving.add(editor);
    if (editor.activeDocumentString) await attempt(errors.saveFailed, () => store(name));
    else await attempt(errors.deleteFailed, () => remove(name));
    // `attempt` catches what the work throws, so a failed save gets here too and can be tried
    // again.
    saving.delete(editor);
  }

  async function store(name: string) {
    const document = parseText();
    if (document === undefined) return;
    // Has to succeed before the page changes and the editor closes: a rejection skips both and
    // leaves the text open.
    await editor.saveOrUpdateDocument(document, name);
    showOnPage(document);
    hide();
  }

  async function remove(name: string) {
    await editor.deleteDocument(name);
    // Follows the deletion, so a document that could not be deleted is not forgotten.
    dialogStore.forgetStoredDocument(name);
    restore();
  }

  function restore() {
    dialogStore.setQuarlDocument(undefined);
    editor.resetStore();
    hide();
  }

  function close() {
    editor.clearEditorError();
    hide();
  }

  return {
    onTest: test,
    onSave: save,
    onRestore: restore,
    onClose: close,
    onSelectDocument: (name: string) =>
      attempt(errors.loadFailed, async () => showOnPage(await editor.loadQuarlDocument(name))),
    onDocumentChange: (text: string) => editor.setActiveDocumentString(text),
    onDocumentNameChange: (name: string) => editor.setActiveDocumentName(name),
  };
}
