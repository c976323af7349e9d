/*
 * True only for the text 'true'; without a session it is false.
 */
import type { ListPage } from './ListPage';

export const needsDoubleClick = ({ dialogStore }: ListPage) =>
  dialogStore.sessionStore.session?.tenantProperties?.doubleClickForDefaultAction === 'true';
