/** A photo stays a JPEG: as a PNG it would be many times as much to send. */
export const formatFor = (pictureUri?: string | null) => ({
  type: pictureUri?.startsWith('data:image/jpeg') ? 'image/jpeg' : 'image/png',
  quality: 0.92,
});
