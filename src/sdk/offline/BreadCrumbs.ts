import type * as wire from '@/sdk/wire';

/** One step on the way to a form, told so that it can be taken again in another session. */
export interface BreadCrumb {
  /** The form that the step opened; empty in the steps of a download. */
  dialogId: string;
  breadcrumb: {
    type: 'wbAction' | 'menuAction';
    wbId: string;
    actionId: string;
    /** Of the dialog on which a menu action was performed. Older steps on a details dialog name the form around it. */
    persistentId: string;
    recordId: string[];
    /** How many forms stood above that dialog's: "Edit" on a record's page acts on the list that led there. */
    formsAbove?: number;
    /** The record of that dialog, if it has one. */
    sourceRecordId?: string;
    /** The record of the form around that dialog. A launcher may have opened it, so no step before has picked it. */
    formRecordId?: string;
  };
}

/** The user's way to the page on show. A form may stand on it twice, because a download links circles. */
export class BreadCrumbs {
  private steps: readonly BreadCrumb[] = [];
  /** How each form was last reached. A save may still be under way when the user has left the pages beneath, too. */
  private readonly ways = new Map<string, readonly BreadCrumb[]>();
  private readonly openedForms: { persistentId: string; dialogId: string }[] = [];

  /** The steps taken offline. It is replaced and never changed, so an edit can keep it. */
  get breadCrumb() {
    return this.steps;
  }

  set breadCrumb(steps) {
    this.steps = steps;
    const formId = steps.at(-1)?.dialogId;
    if (formId) this.ways.set(formId, steps);
  }

  /** The persistent ids of the forms that actions have opened, without circles: a list is the same on each round. */
  get explicitBreadCrumb() {
    const way: typeof this.openedForms = [];
    for (const form of this.openedForms) {
      const index = way.findIndex(({ dialogId }) => dialogId === form.dialogId);
      if (index >= 0) way.length = index;
      way.push(form);
    }
    return way.map(({ persistentId }) => persistentId);
  }

  explicitAddBreadCrumb(redirection: wire.DialogRedirection) {
    const { persistentId, dialogId, dialogAlias, referringObject: source } = redirection;
    const hasEnded = source?.sourceDestroyed || source?.dialogMode === 'DESTROYED';
    const leadsBack = hasEnded && this.openedForms.at(-2)?.dialogId === dialogId;
    if (persistentId && opensAnotherForm(redirection) && !leadsBack && !dialogAlias?.startsWith('Briefcase'))
      this.openedForms.push({ persistentId, dialogId });
  }

  explicitUpdateBreadCrumb(formId: string) {
    const index = this.openedForms.map(({ dialogId }) => dialogId).lastIndexOf(formId);
    if (index >= 0) this.openedForms.splice(index, 1);
  }

  /** Cuts the path before the form that the user has left. */
  updateBreadCrumbs(formId: string) {
    const index = this.lastIndexOf(formId);
    if (index >= 0) this.breadCrumb = this.breadCrumb.slice(0, index);
  }

  /** The steps that lead to a form, also while the close of a form above it is still to come, or after its own. */
  pathTo(formId = '') {
    const index = this.lastIndexOf(formId);
    return index < 0 ? [...(this.ways.get(formId) ?? this.breadCrumb)] : this.breadCrumb.slice(0, index + 1);
  }

  private lastIndexOf(formId: string | undefined) {
    return formId ? this.breadCrumb.map(({ dialogId }) => dialogId).lastIndexOf(formId) : -1;
  }
}

export const opensAnotherForm = ({ dialogId, referringObject }: wire.DialogRedirection) =>
  dialogId !== referringObject?.rootDialogId;

export const launcherCrumb = (wbId: string, actionId: string, dialogId = ''): BreadCrumb => ({
  dialogId,
  breadcrumb: { type: 'wbAction', wbId, actionId, persistentId: '', recordId: [] },
});

export const menuCrumb = (
  persistentId: string,
  actionId: string,
  recordId: string[],
  dialogId = '',
  source: Pick<BreadCrumb['breadcrumb'], 'formsAbove' | 'sourceRecordId' | 'formRecordId'> = {},
): BreadCrumb => ({
  dialogId,
  breadcrumb: { type: 'menuAction', wbId: '', actionId, persistentId, recordId, ...source },
});
