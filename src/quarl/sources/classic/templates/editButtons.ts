/** Edit, Save and Cancel, each shown in its mode. The box needs the style's reference in the same document. */
export const editButtons = {
  style: () => ({ ref: { name: 'button_style', value: { button: { 'margin-left': 2, 'margin-right': 2 } } } }),

  box: () => ({
    box: {
      style: { 'flex-direction': 'column' },
      children: [
        { action: { id: '#edit', type: 'button', 'x-style': { $ref: 'button_style' } } },
        { box: { style: { 'flex-direction': 'row' }, children: [save(), cancel()] } },
      ],
    },
  }),
};

const save = () => ({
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
    'x-style': { $ref: 'button_style' },
  },
});

const cancel = () => ({
  action: {
    id: '#cancel',
    type: 'button',
    tooltip: 'Esc',
    hotkey: { eventType: 'keydown', eventCodes: [{ key: 'keyCode', value: 27 }] },
    'x-style': { $ref: 'button_style', buttonType: 'secondary' },
  },
});
