/**
 * The one error for an address that is refused, with a fixed message that repeats nothing of the
 * address.
 */
export class UnopenableAddress extends Error {
  constructor() {
    super('This kind of address cannot be opened');
  }
}
