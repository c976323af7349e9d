/**
 * Holds the names that the engine's parts agree on: ids of client actions, types of actions and
 * events, and names of components. The id type and the set behind `isClientAction` both derive
 * from one table, so an id added there is known to both.
 */
const clientActions = {
  close: '#close',
  save: '#save',
  edit: '#edit',
  cancel: '#cancel',
  refresh: '#refresh',
  search: '#search',
  notificationsAction: '#notificationsAction',
  home: '#home',
  toggleExpand: '#toggleExpand',
  toggleSelectMode: '#toggleSelectMode',
  changeDefaultAction: '#changeDefaultAction',
  select: '#select',
  expr: '#expr',
  copyToClipboard: '#copyToClipboard',
  openImage: '#openImage',
  calculateStatistics: '#calculateStatistics',
  editQuarl: '#editQuarl',
} as const;

export type ClientActionId = (typeof clientActions)[keyof typeof clientActions];

/**
 * Typed as `unknown` so that `has` accepts whatever a document gives as an id.
 */
const clientActionIds = new Set<unknown>(Object.values(clientActions));

export const engineConstants = {
  action: { type: { button: 'button', text: 'text', custom: 'custom' }, clientActions },
  event: { type: { layout: 'layout' } },
  component: {
    name: {
      action: 'Action',
      box: 'Box',
      calendar: 'Calendar',
      text: 'Text',
      image: 'Image',
      iterator: 'Iterator',
      label: 'Label',
      list: 'List',
      menu: 'Menu',
      property: 'Property',
      ref: 'Ref',
      quarl: 'Quarl',
      table: 'Table',
      view: 'View',
      when: 'When',
      viz: 'Viz',
      graph: 'Graph',
      barcode: 'Barcode',
      map: 'Map',
      powerbi: 'PowerBI',
      imagePicker: 'ImagePicker',
    },
  },
  // Only the exact text counts: `#save` passes, but `save` and undefined do not.
  isClientAction: (id: unknown): id is ClientActionId => clientActionIds.has(id),
} as const;
