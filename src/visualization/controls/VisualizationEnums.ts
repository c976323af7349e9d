/**
 * Values for mainMenuStyle; VisualizationControls draws the side bar for 1, on wide screens only.
 */
export const VisualizationEnums = {
  MainMenuStyles: { FLOATING_BUTTONS_LEFT: 0, SIDEBAR_FLOATING_BUTTONS_LEFT: 1 },
} as const;
