/** A text to put on a drawing. Its size is a share of the picture's, so that it reads alike on every picture. */
export class ZuText {
  constructor(
    readonly text: string,
    readonly color: string,
    readonly size: number,
    readonly backgroundColor: string,
    readonly backgroundOpacity: number,
  ) {}
}
