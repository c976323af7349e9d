import * as builders from './builders';
import * as ids from './ids';
import * as predicates from './predicates';
import * as stateStorage from './stateStorage';
import { createOfflineLoginHash, verifyOfflineLoginHash } from './verifier';

export { GenericDialogDelegate } from './GenericDialogDelegate';
export { DownloadManagerVisitor } from './visitors/DownloadManagerVisitor';
export { GenericDialogDelegateStateVisitor } from './visitors/GenericDialogDelegateStateVisitor';
export { OfflineItemsVisitor } from './visitors/OfflineItemsVisitor';
export {
  OfflineItemsRecordSetVisitor,
  QueuedItemsRecordSetVisitor,
  SelectedOfflineItemsState,
} from './visitors/recordSetVisitors';
export { SelectedOfflineItemsVisitor } from './visitors/SelectedOfflineItemsVisitor';

/** The briefcase's ids, predicates, answers and stored values, for those outside this folder. */
export const GenericDialogDelegateTools = {
  ...ids,
  ...predicates,
  ...builders,
  ...stateStorage,
  createOfflineLoginHash,
  verifyOfflineLoginHash,
};
