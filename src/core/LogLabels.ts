/** The labels with which subsystems mark their log lines. */
export const LogLabels = { QUARL: 'quarl:engine' } as const;
