/*
 * Shows sites on a map and lets the user add one at a chosen position. The map and the dialog for
 * a new site share the array that the caller passes in: saving appends to it, and the map reads it
 * again when its rows are next asked for.
 */
import { tag } from '../../tag';
import { action, close, details, field, list, open, openUnseen, type Row, rowAction } from '../../declare';

export const createSites = (): Row[] => [
  { id: 'S-1', name: 'Harbour Refinery', description: 'Crude unit', latitude: 53.4512, longitude: -3.0208 },
  { id: 'S-2', name: 'North Water Works', description: 'Filter beds', latitude: 53.5437, longitude: -2.7894 },
  { id: 'S-3', name: 'Valley Power Station', description: 'Two turbines', latitude: 53.3318, longitude: -2.6875 },
  { id: 'S-4', name: 'East Depot', description: 'Not surveyed yet', latitude: null, longitude: null },
];

const fields = {
  name: field.text('Name'),
  description: field.text('Description'),
  latitude: field.decimal('Latitude', { definition: { scale: 4 } }),
  longitude: field.decimal('Longitude', { definition: { scale: 4 } }),
};

export const siteMap = (sites: Row[]) =>
  list({
    name: 'SiteMap',
    title: 'Sites',
    fields,
    rows: () => sites,
    view: { type: tag('Map') },
    // Only S-3 gets its own colour; an empty object leaves the others as they are.
    annotate: ({ id }): Record<string, string> => (id === 'S-3' ? { FGND_COLOR: '#e8963a' } : {}),
    actions: [
      rowAction('open', 'Open', (row) => open(details({ name: 'Site', title: 'Site', fields, row }))),
      action('addSite', 'Add a site here', () => openUnseen(newSite(sites))),
    ],
  });

/**
 * Stays unseen, so its single required field has to be filled by the client and not by the user.
 */
const newSite = (sites: Row[]) =>
  details({
    name: 'NewSite',
    mode: 'WRITE',
    view: { type: tag('MapLocation') },
    fields: { GEOLOCATION_PROP: field.text('Position', { isRequired: true }) },
    row: { id: 'new' },
    // The position is text with a colon between the numbers: '53.4:-2.9' gives latitude 53.4 and
    // longitude -2.9. A missing second half leaves the longitude null, like that of a site not yet
    // surveyed.
    onSaved({ GEOLOCATION_PROP: position }) {
      const [latitude = null, longitude = null] = (position as string).split(':').map(Number);
      // Four sites make the next one S-5. This relies on sites never being removed from the array.
      const number = sites.length + 1;
      sites.push({ id: `S-${number}`, name: `Site ${number}`, description: 'Added on the map', latitude, longitude });
      return close();
    },
  });
