import { imagePickerMenuIds as ids } from '@/core/constants';
import type { PropertyImageProps } from './PropertyImageProps';

const needImage = new Set<string>([ids.display, ids.delete, ids.annotate]);

/** The menu entries that the document lets through and that make sense now. Only "display" is off unless asked for. */
export const allowedActions = ({ availableActions = [], contextStyles }: PropertyImageProps, hasImage: boolean) =>
  availableActions.filter(({ id }) => {
    const override = String(contextStyles?.actionOverrides?.[id] ?? '');
    const isOn = override ? override === 'true' : id !== ids.display;
    return isOn && (hasImage || !needImage.has(id));
  });
