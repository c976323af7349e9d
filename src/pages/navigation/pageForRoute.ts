/*
 * Ties each known route name to the component that draws it, in a table built once when the module
 * loads. A route without an entry here has no page.
 */
import type { ComponentType } from 'react';
import { constants } from '@/core/zucore';
import { AboutPage } from '@/pages/about/AboutPage';
import { DialogPage } from '@/pages/dialog/DialogPage';
import { LoginLayout } from '@/pages/login/LoginLayout';
import { SettingsPage } from '@/pages/settings/SettingsPage';
import { GoOfflinePage, GoOnlinePage } from '@/pages/transition/TransitionPage';
import { WorkbenchPage } from '@/pages/workbench/WorkbenchPage';
import type { PageProps } from './PageProps';

const pages = new Map<string, ComponentType<PageProps>>([
  [constants.routes.LOGIN, LoginLayout],
  [constants.routes.SETTINGS, SettingsPage],
  [constants.routes.WORKBENCH, WorkbenchPage],
  [constants.routes.DIALOG, DialogPage],
  [constants.routes.ABOUT, AboutPage],
  [constants.routes.GO_OFFLINE, GoOfflinePage],
  [constants.routes.GO_ONLINE, GoOnlinePage],
]);

/**
 * Gives undefined for a name that is not in the table, so the caller must cope with having no
 * component to render.
 */
export const pageForRoute = (route = '') => pages.get(route);
