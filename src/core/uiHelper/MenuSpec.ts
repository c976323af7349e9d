/** A menu entry that does not depend on the server's menu model. */
export class MenuSpec {
  constructor(
    readonly id: string | null,
    readonly dialogId: string | null,
    readonly icon: string | null,
    readonly menuText: string,
    readonly multiSelectAvailable = false,
    readonly selectionRequired = false,
    readonly isSeparator = false,
    readonly containsLineSeparator = true,
  ) {}

  /**
   * Takes any value; an entry of another class gives false, even if it has an `isSeparator` flag
   * of its own.
   */
  static isSeparator(item: unknown) {
    return item instanceof MenuSpec && item.isSeparator;
  }

  /**
   * The arguments go by position: the two false flags only lead up to `isSeparator`. A separator
   * has no ids and no icon.
   */
  static newSeparator(text: string, containsLineSeparator = true) {
    return new MenuSpec(null, null, null, text, false, false, true, containsLineSeparator);
  }
}
