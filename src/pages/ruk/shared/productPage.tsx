import { observer } from 'mobx-react-lite';
import { type FunctionComponent, useEffect, useLayoutEffect } from 'react';
import {
  type DetailsDialogStore,
  type DialogPageProps,
  type DialogStore,
  type ListDialogStore,
  type OnError,
  pageController,
  serviceFactory,
  uiHelper,
} from '@/core/zucore';
import { whenStale } from '@/quarl/nodes/view/whenStale';
import type { OnRowAction } from './BriefcaseControls';

type Present<Children> = { [Role in keyof Children]: NonNullable<Children[Role]> };

export type ProductPageProps<Form, Children> = DialogPageProps & { dialogStore: Form } & Present<Children>;

/** A page whose body is given the children of its form that it needs. Without one of them it reports a hard error. */
export function productPage<Form extends DialogStore, Children extends Record<string, DialogStore | null>>(
  childrenOf: (form: Form) => Children,
  body: FunctionComponent<ProductPageProps<Form, Children>>,
) {
  const Body = observer(body);
  return observer(function ProductPage(page: DialogPageProps) {
    const { onError } = page;
    // The provider pairs each page with the class of its store.
    const form = page.dialogStore as Form;
    const children = childrenOf(form);
    const missing = Object.keys(children).find((role) => !children[role]);

    useEffect(() => {
      if (!missing) return;
      const err = new Error(`The form ${form.dialog.view.alias} has no child for its ${missing}`);
      onError({ title: serviceFactory.lang.dialog.errors.errorReadingRecordTitle, err, type: 'HARD' });
    }, [form, missing, onError]);

    return missing ? null : <Body {...page} dialogStore={form} {...(children as Present<Children>)} />;
  });
}

/**
 * Reads a page's record: with "whenStale" if there is none yet and whenever it is flagged, with "always" also each
 * time that the page is shown, with "once" only if it is missing or flagged at that time.
 */
export function useRecord(
  dialogStore: DetailsDialogStore,
  onError: OnError,
  reading: 'always' | 'whenStale' | 'once' = 'always',
) {
  useEffect(() => {
    const title = serviceFactory.lang.dialog.errors.errorReadingRecordTitle;
    const read = () => void pageController.performReadRecord({ dialogStore, title, onError });
    if (!dialogStore.isRefreshNeeded && (reading === 'always' || !dialogStore.record)) read();
    const stop = whenStale(dialogStore, read);
    return reading === 'once' ? stop() : stop;
  }, [dialogStore, onError, reading]);
}

/** Cuts the page's title at its first colon. */
export function useShortTitle({ dialogStore, uiStore }: DialogPageProps) {
  const { description } = dialogStore.dialog;
  useLayoutEffect(
    () => uiHelper.setShortTitle(uiStore, dialogStore.getRootDialogId(), description),
    [dialogStore, uiStore, description],
  );
}

/** Connects a list to its page: a tap on a row performs the list's default action. */
export function listPropsOf(page: DialogPageProps, dialogStore: ListDialogStore) {
  const onPress = ({ objectId }: { objectId: string }) =>
    void pageController.performDefaultAction({ ...page, dialogStore, objectId });
  return { dialogStore, uiStore: page.uiStore, onError: page.onError, onPress };
}

/** Performs the action of a row's button on that row's record alone. */
export const rowActionsOf =
  (page: DialogPageProps, dialogStore: ListDialogStore): OnRowAction =>
  ({ actionId, record }) =>
    pageController.performAction({ ...page, dialogStore, actionId, selectedArray: [record.id] });
