type Enter = (place: string, write: () => void) => void;

/**
 * Content such as a photo takes a moment from being chosen to being read, while the user goes on. By then it counts only
 * if nothing newer has been entered in its place, and the form is still in the same editing.
 */
export class Choices {
  private turn = 0;
  private ended = 0;
  private readonly entered = new Map<string, number>();

  /** Call it when the content is chosen, and the result for each place that it is written to once it has been read. */
  begin(): Enter {
    const turn = ++this.turn;
    return (place, write) => {
      if (turn < Math.max(this.ended, this.entered.get(place) ?? 0)) return;
      write();
      this.entered.set(place, turn);
    };
  }

  noteEntry(place: string) {
    this.entered.set(place, ++this.turn);
  }

  /** The editing has ended, and what was chosen in it no longer counts. */
  end() {
    this.ended = ++this.turn;
  }
}
