/** Where the page is that has asked, by the time the answer or the error comes. What is covered can be returned to. */
export type Whereabouts = 'shown' | 'covered' | 'left' | 'loggedOut';

/** What becomes of each answer and error. Nothing else decides that. */
export const fates = {
  dialog: { shown: 'follow', covered: 'release', left: 'release', loggedOut: 'drop' },
  /** The user has asked for them, and gets them anywhere. */
  fileOrAddress: { shown: 'follow', covered: 'follow', left: 'follow', loggedOut: 'drop' },
  /** The server's call to read all other dialogs again. */
  reload: { shown: 'follow', covered: 'follow', left: 'follow', loggedOut: 'drop' },
  /** The end of the page itself, and what a component on it takes. */
  ownMatter: { shown: 'follow', covered: 'drop', left: 'drop', loggedOut: 'drop' },
  /** What ends with its page, although a save had taken it along. */
  unsaved: { shown: 'drop', covered: 'drop', left: 'alert', loggedOut: 'drop' },

  refusedSave: { shown: 'page', covered: 'alert', left: 'alert', loggedOut: 'alert' },
  failedAction: { shown: 'page', covered: 'alert', left: 'alert', loggedOut: 'alert' },
  failedOpening: { shown: 'alert', covered: 'alert', left: 'alert', loggedOut: 'drop' },
  /** Such as that of a read. The server may use the id of a dialog that has gone for the next one. */
  otherError: { shown: 'page', covered: 'page', left: 'drop', loggedOut: 'drop' },
} as const satisfies Record<string, Record<Whereabouts, string>>;
