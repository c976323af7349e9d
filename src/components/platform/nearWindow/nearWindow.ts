import { createContext } from 'react';

/** A long column that draws only what is near the window. */
export interface WatchedColumn {
  /** Looks where it stands now, and draws what has come near. */
  check(): void;
  /** Completes when all its parts are drawn. They stay until the next `check`. */
  drawWhole(): Promise<void>;
  /** False on a hidden tab or a covered page. */
  isShown(): boolean;
  /** Whether a part that is not drawn lies between two distances from the window's top. */
  hasGapBetween(from: number, to: number): boolean;
  /** How many nodes it has drawn that are not near. */
  nodesAhead(): number;
}

const columns = new Set<WatchedColumn>();

export const nearWindow = {
  watch(column: WatchedColumn) {
    columns.add(column);
    return () => void columns.delete(column);
  },

  /** Whoever moves content past the window calls this. */
  check: () => columns.forEach((column) => column.check()),

  /** In all columns together, for they share the device's memory. */
  nodesAhead: () => [...columns].reduce((sum, column) => sum + column.nodesAhead(), 0),

  shownColumns: () => [...columns].filter((column) => column.isShown()),

  /** For reaching a far field: draws everything, then lets `act` focus it. A part that holds the focus stays drawn. */
  async withEverythingDrawn(act: () => void) {
    await Promise.all([...columns].map((column) => column.drawWhole()));
    act();
  },
};

/** True inside an area that scrolls up and down at its natural size: only there can parts wait until they come near. */
export const CanDrawLater = createContext(false);
