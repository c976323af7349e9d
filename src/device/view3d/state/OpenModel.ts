import { ZEM_ENUM, ZEMObjectSelection, type ZEMSelection } from '../values';
import type { ModelContent, ModelSource } from './Stage';

/** How the user has laid out a drawing. */
export interface Arrangement {
  activeSheet: string;
  hiddenLevels: ReadonlySet<string>;
}

/** A model that has loaded, with what the user has done to it. */
export class OpenModel {
  /** Ids of parts. A change makes a new list, by which the drawing side knows of it. */
  selected: number[] = [];
  isolated: number[] = [];
  activeSheet: string;
  private readonly hiddenLevels: Set<string>;

  constructor(
    public source: ModelSource,
    public content: ModelContent,
    { activeSheet = '', hiddenLevels }: Partial<Arrangement> = {},
  ) {
    this.hiddenLevels = new Set(hiddenLevels);
    this.activeSheet = this.sheetNamed(activeSheet)?.name ?? content.defaultSheet ?? '';
  }

  get arrangement(): Arrangement {
    return { activeSheet: this.activeSheet, hiddenLevels: this.hiddenLevels };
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

  /** A part that nobody has looked up before is found by its moniker here. */
  idsOf(selection: ZEMSelection) {
    if (!(selection instanceof ZEMObjectSelection) || selection.id !== -1) return [selection.id];
    return this.content.parts.flatMap(({ moniker }, index) => (moniker === selection.moniker ? [index + 1] : []));
  }

  sheetNamed(name: string) {
    return this.content.sheets.find((sheet) => sheet.name === name);
  }

  isLevelVisible(level: string, sheet = this.activeSheet) {
    return !this.hiddenLevels.has(keyOf(sheet, level));
  }

  setLevelVisible(level: string, isVisible: boolean, sheet = this.activeSheet) {
    if (isVisible) this.hiddenLevels.delete(keyOf(sheet, level));
    else this.hiddenLevels.add(keyOf(sheet, level));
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
    // Where the user has switched all levels off, a new one stays off too.
    for (const { name, levels } of content.sheets) {
      const known = this.sheetNamed(name)?.levels ?? [];
      const areAllHidden = known.length > 0 && !known.some((level) => this.isLevelVisible(level, name));
      if (areAllHidden) for (const level of levels) this.setLevelVisible(level, false, name);
    }
    this.content = content;
    if (!this.sheetNamed(this.activeSheet)) this.activeSheet = content.defaultSheet ?? '';
  }
}

const keyOf = (sheet: string, level: string) => JSON.stringify([sheet, level]);
