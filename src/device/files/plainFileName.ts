/** A name from the server as a name in one folder: no separators, no way up, and short enough for any file system. */
export function plainFileName(name: string) {
  const plain = name.replace(/[\p{Cc}/\\:*?"<>|%#]/gu, '_').slice(-80);
  return plain.replace(/^[.\s]+/, '_') || 'file';
}
