import { constants } from '@/core/zucore';
import type { PageProps } from '@/pages/navigation/PageProps';
import { pathTo } from '@/pages/navigation/paths';
import { SettingsForm } from './SettingsForm';

const loginPath = pathTo(constants.routes.LOGIN);

export function SettingsPage({ navigator }: Pick<PageProps, 'navigator'>) {
  return (
    <SettingsForm onCommit={() => navigator.history.replace(loginPath)} onCancel={() => navigator.replace(loginPath)} />
  );
}
