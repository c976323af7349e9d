/** The buttons that start and end editing, each in the extended style that it is given. */
export const editActions = {
  edit: (xStyle: object) => ({ action: { id: '#edit', type: 'button', 'x-style': xStyle } }),

  save: (xStyle: object) => ({
    action: {
      id: '#save',
      type: 'button',
      tooltip: 'Ctrl + Enter',
      hotkey: {
        eventType: 'keydown',
        eventCodes: [
          { key: 'ctrlKey', value: true },
          { key: 'keyCode', value: 13 },
        ],
      },
      'x-style': xStyle,
    },
  }),

  cancel: (xStyle: object) => ({
    action: {
      id: '#cancel',
      type: 'button',
      tooltip: 'Esc',
      hotkey: { eventType: 'keydown', eventCodes: [{ key: 'keyCode', value: 27 }] },
      'x-style': { ...xStyle, buttonType: 'secondary' },
    },
  }),
};
