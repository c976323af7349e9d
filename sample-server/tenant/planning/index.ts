/*
 * Gathers the calendar, the map, the graphs and an embedded report into launchers. The data is
 * created once by createPlanningData and passed in, so repeated openings work on the same rows.
 * The sample views take no data and make their own.
 */
import { form, launcher, open } from '../../declare';
import { tag } from '../../tag';
import { createMachineFigures, graphs, machineGraph } from './graphs';
import { createSites, siteMap } from './sites';
import { createVisits, visitCalendar } from './visits';

/**
 * Derived from the function, so a new member there needs no second declaration.
 */
export type PlanningData = ReturnType<typeof createPlanningData>;

export const createPlanningData = () => ({
  visits: createVisits(),
  sites: createSites(),
  figures: createMachineFigures(),
});

/**
 * The keys of graphs serve as titles, so a new entry there gets its launcher without a change
 * here.
 */
export const planningLaunchers = ({ visits, sites, figures }: PlanningData) => [
  launcher('Visits', () => open(visitCalendar(visits))),
  launcher('Site Map', () => open(siteMap(sites))),
  ...Object.entries(graphs).map(([title, members]) =>
    launcher(title, () => open(machineGraph(title, members, figures))),
  ),
  launcher('Downtime Report', () => open(form({ name: 'DowntimeForm', title: 'Downtime', children: [report()] }))),
];

/**
 * Has no title of its own; the Downtime launcher wraps it as the only child of a titled form.
 */
export const report = (embedId = 'downtime') =>
  form({
    name: 'Downtime',
    children: [],
    view: { type: tag('PowerBI'), accessToken: 'sample-token', embedUrl: 'https://reports.example/embed', embedId },
  });

/** What the sample documents of these views are shown on, by the id of their view node. */
export const sampleViews = {
  // New rows for each call keep changes made here apart from the launchers' data.
  SampleCalendar: () => visitCalendar(createVisits()),
  SampleGraph: () => machineGraph('Hours', graphs.Bars),
  SampleMap: () => siteMap(createSites()),
  SamplePowerBI: () => report(),
};
