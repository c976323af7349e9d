type Enter = (place: string, write: () => void) => void;

/**
 * Content such as a photo takes a moment from being chosen to being read, while the user goes on. By then it counts only
 * if nothing newer has been entered in its place, and the form is still in the same editing.
 */
export class Choices {
  private turn = 0;
  private givenUp = 0;
  private cutOff = 0;
  private readonly entered = new Map<string, number>();

  /** It is told the first place of what comes too late, though nobody gave it up. */
  constructor(private readonly onLost?: (place: string) => void) {}

  /** Call it when the content is chosen, and the result for each place that it is written to once it has been read. */
  begin(): Enter {
    const turn = ++this.turn;
    let isLost = false;
    return (place, write) => {
      if (isLost || turn < Math.max(this.givenUp, this.entered.get(place) ?? 0)) return;
      isLost = turn < this.cutOff;
      if (isLost) return this.onLost?.(place);
      write();
      this.entered.set(place, turn);
    };
  }

  noteEntry(place: string) {
    this.entered.set(place, ++this.turn);
  }

  /** The user has given up what was entered and chosen. */
  giveUp() {
    this.givenUp = ++this.turn;
  }

  /** The editing has ended otherwise, as when the record was replaced. */
  end() {
    this.cutOff = ++this.turn;
  }
}
