import { Content, download, launcher, Refusal } from '../declare';

/** Launchers that show by hand how the app takes a slow or failing server. */
export const drillLaunchers = () => [
  launcher('Slow Report', async () => {
    await new Promise((resolve) => setTimeout(resolve, 4000));
    return download('availability.csv', Content.ofText('Plant,Availability\nHarbour Refinery,98.2\n', 'text/csv'));
  }),
  launcher('Failing Report', () => {
    const children = [new Refusal('The meter archive does not answer').body];
    throw new Refusal('The report could not be made', { status: 500, children });
  }),
];
