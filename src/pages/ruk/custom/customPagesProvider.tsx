import { observer } from 'mobx-react-lite';
import { type DialogPageProps, type DialogProvider, engine, engineUtils } from '@/core/zucore';
import salesQuotes from './salesQuotes.json';

/** The documents that the app itself holds, by the persistent id of their view. */
const customPageDocuments: { views: Record<string, object> } = { views: { SalesQuotes: salesQuotes } };

/** Gives chosen views the app's document in place of the server's. It counts only in a list of providers that has it. */
export const customPagesProvider = {
  provideDialogStoreInstance: () => null,

  provideDialogPageComponent({ view }) {
    const { views } = customPageDocuments;
    const id = view.persistentId ?? '';
    if (Object.hasOwn(views, id)) view.quarlDocument = engineUtils.camelCase(views[id]);
    return view.quarlDocument ? CustomQuarlPage : null;
  },
} satisfies DialogProvider;

/** Draws the view's document as it is, without the editor. */
export const CustomQuarlPage = observer(function CustomQuarlPage(page: DialogPageProps) {
  return engine.render(page.dialogStore.dialog.view.quarlDocument, page);
});
