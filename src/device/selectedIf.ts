/** A phone's button or menu item can be selected. A browser's cannot: the one is pressed, the other current. */
export const selectedIf = (selected?: boolean, role: 'button' | 'menuitem' = 'button') => ({
  [role === 'button' ? 'aria-pressed' : 'aria-current']: selected || undefined,
  accessibilityState: { selected },
});
