import { addFocusableField } from './addFocusableField';
import { asGenericMenu } from './asGenericMenu';
import { assignMenuKeys } from './assignMenuKeys';
import { binaryDataAsUri } from './binaryDataAsUri';
import { findDialogStoreWithMenu } from './findDialogStoreWithMenu';
import { focusNextOrFireButton } from './focusNextOrFireButton';
import { formatForRead } from './formatForRead';
import { formatForWrite } from './formatForWrite';
import { formatPropertyForRead } from './formatPropertyForRead';
import { formatPropertyForWrite } from './formatPropertyForWrite';
import { getClientInformation } from './getClientInformation';
import { getDateFormatString } from './getDateFormatString';
import { getIs24HourFormat } from './getIs24HourFormat';
import { isMenuVisible } from './isMenuVisible';
import { parse } from './parse';
import { referenceTheUnreferenced } from './referenceTheUnreferenced';
import { setShortTitle } from './setShortTitle';

export type { FocusableField } from './focusNextOrFireButton';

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
