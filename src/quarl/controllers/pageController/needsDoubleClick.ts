import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';

/** One click then only selects a record, on purpose. */
export const needsDoubleClick = ({ dialogStore }: Pick<DialogPageProps, 'dialogStore'>) =>
  dialogStore.sessionStore.session?.tenantProperties?.doubleClickForDefaultAction === 'true';
