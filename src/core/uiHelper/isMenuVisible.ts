/**
 * Only `false` itself hides a menu; a `visible` that is absent, undefined or null counts as
 * visible.
 */
export const isMenuVisible = (menu: object) => !('visible' in menu) || menu.visible !== false;
