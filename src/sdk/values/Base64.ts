/** Base64 of texts whose characters are one byte each. */
export class Base64 {
  static encodeString(text: string) {
    return btoa(text);
  }

  static encodeUrlSafeString(text: string) {
    return Base64.encodeString(text).replaceAll('+', '-').replaceAll('/', '_');
  }

  static decodeString(text: string) {
    return atob(text);
  }

  // For documents and products that build on this; nothing here calls it.
  static decodeUrlSafeString(text: string) {
    return Base64.decodeString(text.replaceAll('-', '+').replaceAll('_', '/'));
  }
}
