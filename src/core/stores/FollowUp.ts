/** The actions of a session that the workbench page performs by itself. */
export const FollowUp = { INITIAL_ACTION: 1, NOTIFICATIONS_ACTION: 2 } as const;

/** How far such an action has come. Only a notification can be pending: it was opened before the login. */
export const FollowUpState = { RUNNING: 1, DONE: 2, PENDING: 3 } as const;
