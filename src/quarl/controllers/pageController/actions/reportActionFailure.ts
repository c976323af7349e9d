import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { hasMembers } from '@/sdk';

/** A session that has ended is no failure of the action: the user is on the way to the login page. */
export function reportActionFailure(actionId: string | undefined, err: unknown, onError: OnError) {
  if (hasMembers(err) && Reflect.get(err, 'type') === 'InvalidSession') throw err;
  const { lang } = serviceFactory;
  const failure = { title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, actionId), err };
  onError({ ...failure, type: 'SOFT' });
  return failure;
}
