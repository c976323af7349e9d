/** The labels with which subsystems mark their log lines. */
export const LogLabels = { QUARL: 'quarl:engine', ROUTENAV: 'route:nav' } as const;
