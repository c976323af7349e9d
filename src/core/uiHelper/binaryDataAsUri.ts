/** An image source for Base64 data. */
export const binaryDataAsUri = (data: string | null | undefined, mediaType: string) =>
  data ? { uri: `data:${mediaType};base64,${data}` } : null;
