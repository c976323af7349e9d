/*
 * Joins the route tables into one list and picks from it the route for a request's method and path
 * parts. The parts that stand under "*" come back in path order as the ids that the route's
 * handler takes.
 */
import { found } from '../found';
import { dialogRoutes } from './dialogRoutes';
import { documentRoutes } from './documentRoutes';
import { peopleRoute } from './peopleRoute';
import { recordRoutes } from './recordRoutes';
import { sessionRoutes } from './sessionRoutes';
import { signInRoutes } from './signInRoutes';
import { standInRoutes } from './standInRoutes';
import { workbenchRoutes } from './workbenchRoutes';

const routes = [
  sessionRoutes,
  signInRoutes,
  workbenchRoutes,
  dialogRoutes,
  recordRoutes,
  documentRoutes,
  standInRoutes,
  peopleRoute,
].flat();

export function findRoute(method: string, parts: string[]) {
  const fits = (pattern: string[]) =>
    pattern.length === parts.length && pattern.every((part, index) => part === '*' || part === parts[index]);
  // The first fit wins, so the order of `routes` decides between patterns that fit the same path.
  const match = routes.find((route) => route.method === method && fits(route.pattern));
  const route = found(match, `${method} ${parts.join('/')}`);
  return { route, ids: parts.filter((_, index) => route.pattern[index] === '*') };
}
