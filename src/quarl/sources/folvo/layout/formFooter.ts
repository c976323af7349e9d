import type { QuarlNodeData } from '@/quarl/document/types';
import { when } from '../when';

/** Edit while reading, Cancel and Save while writing. A form that hides those two saves by buttons of its own. */
export const formFooter = (hideSaveCancelButtons: boolean) =>
  when(
    `${hideSaveCancelButtons} != true`,
    when(
      '$dialog.view.editable',
      when('$dialog.isWriteMode and $dialog.view.editable', buttonBox(cancel, save), buttonBox(edit)),
    ),
    when('$dialog.isReadMode and $dialog.view.editable', buttonBox(edit)),
  );

const buttonBox = (...children: QuarlNodeData[]): QuarlNodeData => ({
  box: { style: { backgroundColor: '#fff', 'flex-direction': 'row' }, children },
});

const margins = { marginLeft: 5, marginRight: 5, marginBottom: 10 };

const edit: QuarlNodeData = {
  action: { id: '#edit', type: 'button', 'x-style': { button: { ...margins, flexGrow: 1 } } },
};

const cancel: QuarlNodeData = {
  action: {
    id: '#cancel',
    type: 'button',
    tooltip: 'Esc',
    hotkey: { eventType: 'keydown', eventCodes: [{ key: 'keyCode', value: 27 }] },
    'x-style': { buttonType: 'secondary', button: margins },
  },
};

const save: QuarlNodeData = {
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
    'x-style': { button: margins },
  },
};
