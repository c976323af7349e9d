/*
 * Maps the alias of a view to the store that backs its dialog and, for forms, to the page that
 * draws it. Both provider methods look into rukAliasTable and answer null for an alias it lacks.
 * Stores are made through small factories, which give each dialog a new instance with its session
 * and parent, while pages are handed out as ready components. A form with a page of its own is
 * entered in both maps, its lists and details in the store map alone.
 */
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
  // Builds a new store at each call, so a caller has to keep the one it gets. The table is
  // declared further down, which works because it is read only when the method is called.
  provideDialogStoreInstance: ({ view }, sessionStore, parentDialogStore) =>
    rukAliasTable.stores.get(view.alias)?.create(sessionStore, parentDialogStore) ?? null,

  // Gives the same component for the same alias each time. React would unmount a page and lose its
  // state if the component type changed between renders.
  provideDialogPageComponent: ({ view }) => rukAliasTable.pages.get(view.alias) ?? null,
} satisfies DialogProvider;

/**
 * The constructor arguments that the stores have in common, in order. The parent is optional.
 */
type Owners = [sessionStore: SessionStore, parentDialogStore?: DialogStore];

class StoreClassFactory {
  /**
   * Holds the class itself, not its name.
   */
  constructor(readonly factoryClassName: new (...owners: Owners) => DialogStore) {}

  create(...owners: Owners) {
    return new this.factoryClassName(...owners);
  }
}

/**
 * For form stores that serve several dialogs: the selector is the alias of the details child, and
 * it goes to SelectorFormStore as a third argument that StoreClassFactory has no place for.
 */
class SelectorStoreFactory {
  constructor(readonly detailSelector: string) {}

  create(...[sessionStore, parent]: Owners) {
    return new stores.SelectorFormStore(sessionStore, parent, this.detailSelector);
  }
}

/**
 * These three factories keep nothing but a class, so many aliases can share one of them and still
 * get separate stores.
 */
const details = new StoreClassFactory(DetailsDialogStore);
const list = new StoreClassFactory(ListDialogStore);
const rukList = new StoreClassFactory(stores.RukListStore);

/**
 * Maps, unlike plain objects, have no inherited keys, so an alias such as 'constructor' finds
 * nothing. The key type admits undefined for views without an alias, which find nothing either. To
 * add a form, enter its store, the stores of its children and its page. If the same alias is
 * entered twice in one map, the later entry wins. The calls of notAvailablePage run once, when the
 * table is built, and their components are then reused.
 */
const rukAliasTable = {
  stores: new Map<string | undefined, StoreClassFactory | SelectorStoreFactory>([
    [alias.WORKPACKAGE_FORM_ALIAS, new StoreClassFactory(stores.WorkPackageFormStore)],
    [alias.WORKPACKAGE_LIST_ALIAS, rukList],
    [alias.WORKPACKAGE_DOCUMENTS_FORM_ALIAS, new StoreClassFactory(stores.WorkPackageDocumentsFormStore)],
    [alias.WORKPACKAGE_DOCUMENTS_DETAILS_ALIAS, details],
    [alias.WORKPACKAGE_DOCUMENTS_LIST_ALIAS, list],
    [alias.WORKPACKAGE_TAGS_FORM_ALIAS, new StoreClassFactory(stores.WorkPackageTagsFormStore)],
    [alias.WORKPACKAGE_TAGS_DETAILS_ALIAS, details],
    [alias.WORKPACKAGE_TAGS_LIST_ALIAS, list],
    [alias.BRIEFCASE_ENTER_OFFLINE_MODE_FORM_ALIAS, new StoreClassFactory(stores.OfflinePasswordFormStore)],
    [alias.BRIEFCASE_ENTER_OFFLINE_MODE_DETAILS_ALIAS, details],
    [alias.BRIEFCASE_FORM_ALIAS, new StoreClassFactory(BriefcaseFormStore)],
    [alias.BRIEFCASE_DETAILS_ALIAS, new StoreClassFactory(BriefcaseDetailsStore)],
    [alias.BRIEFCASE_WORKPACKAGE_LIST_ALIAS, rukList],
    [alias.BRIEFCASE_MOBILE_COMMENT_LIST_ALIAS, rukList],
    [alias.FILES_FILE_NOT_AVAILABLE_FORM_ALIAS, new SelectorStoreFactory(alias.FILES_FILE_NOT_AVAILABLE_DETAILS_ALIAS)],
    [alias.FILES_FILE_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [alias.MOBILE_COMMENT_FORM_ALIAS, new StoreClassFactory(stores.ObservationFormStore)],
    [alias.MOBILE_COMMENT_DETAILS_ALIAS, details],
    [
      alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_FORM_ALIAS,
      new SelectorStoreFactory(alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_ALIAS),
    ],
    [alias.MOBILE_COMMENT_COMMENT_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [
      alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_FORM_ALIAS,
      new SelectorStoreFactory(alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_ALIAS),
    ],
    [alias.MOBILE_COMMENT_IMAGE_NOT_AVAILABLE_DETAILS_ALIAS, details],
    [alias.DOCUMENTS_CREATE_COMMENT_FORM_ALIAS, new StoreClassFactory(stores.DocumentCommentFormStore)],
    [alias.DOCUMENTS_CREATE_COMMENT_DETAILS_ALIAS, details],
    [alias.TAG_CREATE_COMMENT_FORM_ALIAS, new StoreClassFactory(stores.TagCommentFormStore)],
    [alias.TAG_CREATE_COMMENT_DETAILS_ALIAS, details],
    [alias.TAG_DETAILS_FORM_ALIAS, new StoreClassFactory(stores.TagDetailsFormStore)],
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
