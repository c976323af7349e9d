/**
 * Ids of the image picker's menu entries, each spelled like its key.
 */
export const imagePickerMenuIds = {
  annotate: 'annotate',
  delete: 'delete',
  import: 'import',
  display: 'display',
  takePhoto: 'takePhoto',
  signature: 'signature',
} as const;
