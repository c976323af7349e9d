import type { ComponentType } from 'react';
import {
  DetailsDialogStore,
  type DialogPageProps,
  type DialogProvider,
  type DialogStore,
  ListDialogStore,
  type SessionStore,
} from '@/core/zucore';
import * as alias from './aliases';
import { BriefcaseDetailsStore, BriefcaseFormStore } from './briefcase/briefcaseStores';
import { BriefcaseManagerPage } from './briefcase/BriefcaseManagerPage';
import { OfflinePasswordPage } from './briefcase/OfflinePasswordPage';
import { notAvailablePage } from './NotAvailablePage';
import { CreateObservationPage, ReadOnlyObservationPage } from './observations/observationPages';
import * as stores from './stores';
import { TagDetailsPage } from './workPackages/TagDetailsPage';
import { WorkPackageDocumentsPage, WorkPackageTagsPage } from './workPackages/workPackageContentsPages';
import { WorkPackageListPage } from './workPackages/WorkPackageListPage';

export * from './aliases';

/** Answers for the product's dialogs, which it knows by the aliases of their views alone. */
export const rukDialogProvider = {
  provideDialogStoreInstance: ({ view }, sessionStore, parentDialogStore) =>
    rukAliasTable.stores.get(view.alias)?.create(sessionStore, parentDialogStore) ?? null,

  provideDialogPageComponent: ({ view }) => rukAliasTable.pages.get(view.alias) ?? null,
} satisfies DialogProvider;

type Owners = [sessionStore: SessionStore, parentDialogStore?: DialogStore];

interface StoreFactory {
  create(...owners: Owners): DialogStore;
}

const storeOf = (Store: new (...owners: Owners) => DialogStore): StoreFactory => ({
  create: (...owners) => new Store(...owners),
});

const selectorOf = (detailSelector: string): StoreFactory => ({
  create: (sessionStore, parent) => new stores.SelectorFormStore(sessionStore, parent, detailSelector),
});

const details = storeOf(DetailsDialogStore);
const list = storeOf(ListDialogStore);
const rukList = storeOf(stores.RukListStore);

const rukAliasTable = {
  stores: new Map<string | undefined, StoreFactory>([
    [alias.WORKPACKAGE_FORM_ALIAS, storeOf(stores.WorkPackageFormStore)],
    [alias.WORKPACKAGE_LIST_ALIAS, rukList],
    [alias.WORKPACKAGE_DOCUMENTS_FORM_ALIAS, storeOf(stores.WorkPackageDocumentsFormStore)],
    [alias.WORKPACKAGE_DOCUMENTS_DETAILS_ALIAS, details],
    [alias.WORKPACKAGE_DOCUMENTS_LIST_ALIAS, list],
    [alias.WORKPACKAGE_TAGS_FORM_ALIAS, storeOf(stores.WorkPackageTagsFormStore)],
    [alias.WORKPACKAGE_TAGS_DETAILS_ALIAS, details],
    [alias.WORKPACKAGE_TAGS_LIST_ALIAS, list],
    [alias.BRIEFCASE_ENTER_OFFLINE_MODE_FORM_ALIAS, storeOf(stores.OfflinePasswordFormStore)],
    [alias.BRIEFCASE_ENTER_OFFLINE_MODE_DETAILS_ALIAS, details],
    [alias.BRIEFCASE_FORM_ALIAS, storeOf(BriefcaseFormStore)],
    [alias.BRIEFCASE_DETAILS_ALIAS, storeOf(BriefcaseDetailsStore)],
    [alias.BRIEFCASE_WORKPACKAGE_LIST_ALIAS, rukList],
    [alias.BRIEFCASE_MOBILE_COMMENT_LIST_ALIAS, rukList],
    [alias.FILES_FILE_NOT_AVAILABLE_FORM_ALIAS, selectorOf(alias.FILES_FILE_NOT_AVAILABLE_DETAILS_ALIAS)],
    [alias.FILES_FILE_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [alias.MOBILE_COMMENT_FORM_ALIAS, storeOf(stores.ObservationFormStore)],
    [alias.MOBILE_COMMENT_DETAILS_ALIAS, details],
    [
      alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_FORM_ALIAS,
      selectorOf(alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_ALIAS),
    ],
    [alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [
      alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_FORM_ALIAS,
      selectorOf(alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_ALIAS),
    ],
    [alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [alias.DOCUMENTS_CREATE_COMMENT_FORM_ALIAS, storeOf(stores.DocumentCommentFormStore)],
    [alias.DOCUMENTS_CREATE_COMMENT_DETAILS_ALIAS, details],
    [alias.TAG_CREATE_COMMENT_FORM_ALIAS, storeOf(stores.TagCommentFormStore)],
    [alias.TAG_CREATE_COMMENT_DETAILS_ALIAS, details],
    [alias.TAG_DETAILS_FORM_ALIAS, storeOf(stores.TagDetailsFormStore)],
    [alias.TAG_DETAILS_DETAILS_ALIAS, details],
    [alias.TAG_DETAILS_DOCUMENTS_LIST_ALIAS, list],
  ]),

  pages: new Map<string | undefined, ComponentType<DialogPageProps>>([
    [alias.WORKPACKAGE_FORM_ALIAS, WorkPackageListPage],
    [alias.WORKPACKAGE_DOCUMENTS_FORM_ALIAS, WorkPackageDocumentsPage],
    [alias.WORKPACKAGE_TAGS_FORM_ALIAS, WorkPackageTagsPage],
    [alias.BRIEFCASE_ENTER_OFFLINE_MODE_FORM_ALIAS, OfflinePasswordPage],
    [alias.BRIEFCASE_FORM_ALIAS, BriefcaseManagerPage],
    [alias.FILES_FILE_NOT_AVAILABLE_FORM_ALIAS, notAvailablePage('file')],
    [alias.MOBILE_COMMENT_FORM_ALIAS, ReadOnlyObservationPage],
    [alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_FORM_ALIAS, notAvailablePage('observation')],
    [alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_FORM_ALIAS, notAvailablePage('image')],
    [alias.DOCUMENTS_CREATE_COMMENT_FORM_ALIAS, CreateObservationPage],
    [alias.TAG_CREATE_COMMENT_FORM_ALIAS, CreateObservationPage],
    [alias.TAG_DETAILS_FORM_ALIAS, TagDetailsPage],
  ]),
};
