import { ZEM_ENUM } from '../values';
import type { ModelContent, ModelSource } from './Stage';

/** A model that has loaded, with what the user has done to it. */
export class OpenModel {
  /** Ids of parts. A change makes a new list, by which the drawing side knows of it. */
  selected: number[] = [];
  isolated: number[] = [];
  activeSheet: string;
  private readonly hiddenLevels = new Set<string>();

  constructor(
    readonly source: ModelSource,
    public content: ModelContent,
  ) {
    this.activeSheet = content.defaultSheet ?? '';
  }

  get isDrawing() {
    return this.source.type === ZEM_ENUM.Target.EDGES;
  }

  /** Of a drawing, those of its active sheet. */
  get bounds() {
    return this.isDrawing ? this.sheetNamed(this.activeSheet)?.bounds : this.content.bounds;
  }

  partAt(id: number) {
    return this.content.parts[id - 1];
  }

  sheetNamed(name: string) {
    return this.content.sheets.find((sheet) => sheet.name === name);
  }

  isLevelVisible(level: string) {
    return !this.hiddenLevels.has(this.keyOf(level));
  }

  setLevelVisible(level: string, isVisible: boolean) {
    if (isVisible) this.hiddenLevels.delete(this.keyOf(level));
    else this.hiddenLevels.add(this.keyOf(level));
  }

  select(ids: number[]) {
    this.selected = [...new Set([...this.selected, ...ids.filter((id) => this.partAt(id))])];
  }

  /** A part may have another id in the new file, so it is found again by its moniker. */
  replaceContent(content: ModelContent) {
    const findAgain = (id: number) => {
      const moniker = this.partAt(id)?.moniker;
      if (content.parts[id - 1]?.moniker === moniker) return id;
      return content.parts.findIndex((part) => part.moniker === moniker) + 1;
    };
    this.selected = this.selected.map(findAgain).filter(Boolean);
    this.isolated = this.isolated.map(findAgain).filter(Boolean);
    this.content = content;
    if (!this.sheetNamed(this.activeSheet)) this.activeSheet = content.defaultSheet ?? '';
  }

  private keyOf(level: string) {
    return JSON.stringify([this.activeSheet, level]);
  }
}
