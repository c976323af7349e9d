import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { UiValues } from '@/core/utilities/UiValues';
import type { Session } from '@/sdk';
import { addFocusableField, focusNextOrFireButton } from './focus';
import {
  binaryDataAsUri,
  formatForRead,
  formatForWrite,
  formatPropertyForRead,
  formatPropertyForWrite,
  getDateFormatString,
  getIs24HourFormat,
  parse,
} from './formatting';
import { asGenericMenu, assignMenuKeys, findDialogStoreWithMenu, isMenuVisible } from './menus';

export type { FocusableField } from './focus';

export const uiHelper = {
  addFocusableField,
  asGenericMenu,
  assignMenuKeys,
  binaryDataAsUri,
  findDialogStoreWithMenu,
  focusNextOrFireButton,
  formatForRead,
  formatForWrite,
  formatPropertyForRead,
  formatPropertyForWrite,
  getClientInformation,
  getDateFormatString,
  getIs24HourFormat,
  isMenuVisible,
  parse,
  referenceTheUnreferenced,
  setShortTitle,
};

/** The versions of client and server and who is logged in, as labelled values. */
function getClientInformation({ session }: { session?: Session | null }) {
  const labels = serviceFactory.lang.applicationInfo;
  return [
    { name: labels.ClientReleaseVersion, value: BuildGlobals.getClientReleaseVersion() ?? '' },
    { name: labels.ClientSemanticVersion, value: BuildGlobals.getClientSemanticVersion() ?? '' },
    { name: labels.DialogServerVersion, value: session?.dialogServerVersion ?? '' },
    { name: labels.CloudServerVersion, value: session?.serverVersion ?? '' },
    { name: labels.TenantId, value: session?.tenantId ?? '' },
    { name: labels.UserId, value: session?.userId ?? '' },
  ];
}

/** Keeps what stands before the title's first colon as the title of the dialog's page. */
function setShortTitle(uiStore: UiValues, dialogId: string, title?: string | null) {
  const shortTitle = title?.match(/^([^:]+):/)?.[1];
  if (shortTitle) uiStore.setValueForUIObject(dialogId, constants.ui.DIALOG_PAGE_TITLE, shortTitle);
}

/** Marks store values that an observer reads only to be drawn again when they change. */
function referenceTheUnreferenced(..._values: unknown[]) {}
