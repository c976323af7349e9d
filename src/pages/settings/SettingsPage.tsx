import { useLayoutEffect } from 'react';
import { constants } from '@/core/zucore';
import { focus } from '@/device/focus';
import type { PageProps } from '@/pages/navigation/PageProps';
import { pathTo } from '@/pages/navigation/paths';
import { SettingsForm } from './SettingsForm';

const loginPath = pathTo(constants.routes.LOGIN);

export function SettingsPage({ navigator }: Pick<PageProps, 'navigator'>) {
  useLayoutEffect(() => focus.remember(), []);
  return (
    <SettingsForm onCommit={() => navigator.history.replace(loginPath)} onCancel={() => navigator.replace(loginPath)} />
  );
}
