import type { ImageItem } from '@/quarl/platform/captureProps';
import type { Record as DataRecord, Dialog } from '@/sdk';

/** Of several properties that fit one member of the item, the last wins. */
export function toImageItem(record: DataRecord, dialog: Pick<Dialog, 'propDefAtName'>) {
  const item: ImageItem = { id: record.id };
  for (const { name, value, imageName } of record.properties) {
    const definition = dialog.propDefAtName(name);
    if (imageName || record.imageName) item.image = value;
    else if (definition?.isLargePropertyType) Object.assign(item, { largeImage: value, largeImagePropertyName: name });
    else if (definition?.isNameType) item.label = value;
  }
  return item;
}
