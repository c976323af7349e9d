import type { Navigator } from './Navigator';
import type { RouteParams } from './paths';

/** A place that the user can go to, as the side menu offers it. */
export interface Target {
  route: string;
  title: string;
  params?: { workbenchId: string };
}

/** By workbench id or route name, in the order of the menu. */
export type Targets = ReadonlyMap<string, Target>;

/** What every page gets from the routes. */
export interface PageProps extends RouteParams {
  navigator: Navigator;
  targets: Targets;
}
