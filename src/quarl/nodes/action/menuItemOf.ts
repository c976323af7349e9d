import { serviceFactory } from '@/core/services/serviceFactory';
import { type ClientActionId, engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionProps } from '@/quarl/platform/elementProps';
import type { DialogView } from '@/sdk';

/** The label and the modes of an action. One that is neither the client's nor in the view's menu has none. */
export function menuItemOf(id: string, view: DialogView): ActionProps['menuItem'] {
  if (!engineConstants.isClientAction(id)) return view.menu?.findAtActionId(id);
  const { generic, quarl } = serviceFactory.lang;
  const particulars: Partial<Record<ClientActionId, ActionProps['menuItem']>> = {
    '#save': { label: view.commitButtonText || generic.save, modes: ['WRITE'] },
    '#cancel': { label: view.cancelButtonText || generic.cancel, modes: ['WRITE'] },
    '#edit': { label: quarl.edit, modes: ['READ'] },
    '#refresh': { label: quarl.refresh },
    '#close': { label: generic.close },
    '#home': { label: quarl.mainMenu },
    '#search': { label: generic.search },
  };
  return { id, actionId: id, label: id, modes: ['READ', 'WRITE'], ...particulars[id] };
}
