import type { QuarlNodeData } from '@/quarl/document/types';
import { editActions } from '@/quarl/sources/editActions';
import { when } from '@/quarl/sources/folvo/when';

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

const edit = editActions.edit({ button: { ...margins, flexGrow: 1 } });
const cancel = editActions.cancel({ button: margins });
const save = editActions.save({ button: margins });
