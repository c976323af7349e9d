import { launcher, open } from '../../declare';
import { createSites, siteMap } from './sites';

export type PlanningData = ReturnType<typeof createPlanningData>;

export const createPlanningData = () => ({ sites: createSites() });

export const planningLaunchers = ({ sites }: PlanningData) => [launcher('Site Map', () => open(siteMap(sites)))];

/** What the sample documents of these views are shown on, by the id of their view node. */
export const sampleViews = { SampleMap: () => siteMap(createSites()) };
