const meanings = new Map([
  ['barcode-scan', 'Scan bar code'],
  ['bell-alert', 'New notifications'],
  ['bell-outline', 'Notifications'],
  ['chevron-left', 'Back'],
  ['chevron-right', 'Next'],
  ['close-circle', 'Clear'],
  ['close-circle-outline', 'Close'],
  ['dots-vertical', 'More actions'],
  ['exit-to-app', 'Exit'],
  ['magnify', 'Search'],
  ['magnify-minus', 'Zoom out'],
  ['magnify-plus', 'Zoom in'],
]);

/** What a screen reader says for a control that shows only this icon and was given no `aria-label`. */
export const describeIcon = (name: string) =>
  meanings.get(name) ?? name.replace(/[-_]/g, ' ').replace(/^./, (letter) => letter.toUpperCase());
