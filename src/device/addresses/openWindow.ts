/** Opens a tab of the browser that cannot reach back into the app. */
export function openWindow(address: string) {
  // With "noopener" the browser would not tell a blocked window from an opened one.
  const opened = window.open(address, '_blank');
  if (!opened) throw new Error('The browser blocked the new window. Allow pop-ups for this site and try again.');
  opened.opener = null;
  return opened;
}
