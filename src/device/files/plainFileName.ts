/**
 * A name from the server as a name in one folder: no separators, no way up, and short enough for any file system. Nor
 * does it turn its reading direction, by which "gpj.exe" could pass for a picture.
 */
export function plainFileName(name: string) {
  const readable = name.replace(/\p{Bidi_Control}/gu, '');
  const plain = readable.replace(/[\p{Cc}/\\:*?"<>|%#]/gu, '_').slice(-80);
  return plain.replace(/^[.\s]+/, '_') || 'file';
}
