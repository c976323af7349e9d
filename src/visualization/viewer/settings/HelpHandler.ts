import { clipboard } from '@/device/clipboard';
import type { View3D } from '@/device/view3d/types';
import { hasMembers } from '@/sdk';
import type { InformationGroup } from '@/visualization/controls';

interface Item {
  key: string;
  value: unknown;
}

/** Fills the information page with what the 3D view tells of itself, the model and the device. */
export class HelpHandler {
  constructor(private readonly view: Pick<View3D, 'information'>) {}

  async getEnvInformation() {
    const { information } = this.view;
    return [
      { title: 'Product Information', items: convertJsonToKeyValue(await information.getProductInformation()) },
      { title: 'Document Information', items: convertJsonToKeyValue(await information.getDocumentInformation()) },
      { title: 'System Information', items: convertJsonToKeyValue(await information.getSystemInformation()) },
    ];
  }

  async copyInformationDataToClipboard(groups?: readonly InformationGroup[]) {
    if (!groups) return;
    const lines = (items: readonly Item[]) => items.map(({ key, value }) => `${key} \n${String(value)} \n`).join('');
    await clipboard.setText(
      groups.map(({ title, items = [] }) => `\n${title} \n \n${lines(items as Item[])}`).join(''),
    );
  }
}

/** Opens records one level deep, and leaves out what is empty. */
function convertJsonToKeyValue(record?: object | null): Item[] {
  const itemsOf = (source: object) => Object.entries(source).map(([key, value]): Item => ({ key, value }));
  return itemsOf(record ?? {})
    .flatMap((item) => (hasMembers(item.value) ? itemsOf(item.value) : [item]))
    .filter(({ value }) => value);
}
