/*
 * Gives pages the child stores of a form by role. Each getter hands an alias to childAt, which
 * looks through the form's childDialogStores and gives null if no dialog has that alias. The
 * getters keep no reference of their own, so each read goes by the children the form has then. The
 * store types are asserted and not checked, so an alias and the type beside it must be changed
 * together.
 */
import { computed } from 'mobx';
import {
  type DetailsDialogStore,
  type DialogStore,
  FormDialogStore,
  ListDialogStore,
  type SessionStore,
} from '@/core/zucore';
import * as alias from './aliases';

/**
 * Adds no members to its base; it only gives these lists a class of their own.
 */
export class RukListStore extends ListDialogStore {}

/** A form whose page needs its children by their roles, not by their places. */
export class RukFormStore extends FormDialogStore {
  /** The provider makes the store of that alias, and so decides its class. */
  protected childAt<Store extends DialogStore>(childAlias?: string) {
    // The alias is tested first, so that a missing one matches no child, not even a child whose
    // own alias is undefined. The first match wins if two children share an alias.
    const find = () => this.childDialogStores.find(({ dialog }) => childAlias && dialog.view.alias === childAlias);
    // Computed, so that a page is not drawn again for each new model of a child.
    return (computed(find).get() ?? null) as Store | null;
  }
}

export class WorkPackageFormStore extends RukFormStore {
  get workpackageListStore() {
    return this.childAt<RukListStore>(alias.WORKPACKAGE_LIST_ALIAS);
  }
}

export class WorkPackageDocumentsFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.WORKPACKAGE_DOCUMENTS_DETAILS_ALIAS);
  }

  get documentsListStore() {
    return this.childAt<ListDialogStore>(alias.WORKPACKAGE_DOCUMENTS_LIST_ALIAS);
  }
}

export class WorkPackageTagsFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.WORKPACKAGE_TAGS_DETAILS_ALIAS);
  }

  get tagsListStore() {
    return this.childAt<ListDialogStore>(alias.WORKPACKAGE_TAGS_LIST_ALIAS);
  }
}

export class TagDetailsFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.TAG_DETAILS_DETAILS_ALIAS);
  }

  get listStore() {
    return this.childAt<ListDialogStore>(alias.TAG_DETAILS_DOCUMENTS_LIST_ALIAS);
  }
}

export class ObservationFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.MOBILE_COMMENT_DETAILS_ALIAS);
  }
}

export class DocumentCommentFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.DOCUMENTS_CREATE_COMMENT_DETAILS_ALIAS);
  }
}

export class TagCommentFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.TAG_CREATE_COMMENT_DETAILS_ALIAS);
  }
}

export class OfflinePasswordFormStore extends RukFormStore {
  get detailsStore() {
    return this.childAt<DetailsDialogStore>(alias.BRIEFCASE_ENTER_OFFLINE_MODE_DETAILS_ALIAS);
  }
}

/** A form that is told the aliases of its children. */
export class SelectorFormStore extends RukFormStore {
  /**
   * The two selectors are assigned only after super returns, so code run by the base constructor
   * would not yet see them through the getters.
   */
  constructor(
    sessionStore: SessionStore,
    parentDialogStore: DialogStore | undefined,
    readonly detailSelector: string,
    readonly listSelector?: string,
  ) {
    super(sessionStore, parentDialogStore);
  }

  get detailsStore() {
    return this.childAt<DetailsDialogStore>(this.detailSelector);
  }

  /**
   * Null if the form was made without a listSelector, as well as when no child has that alias.
   */
  get listStore() {
    return this.childAt<ListDialogStore>(this.listSelector);
  }
}
