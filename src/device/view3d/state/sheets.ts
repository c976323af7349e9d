/*
 * Answers questions about the sheets and levels of a drawing and switches them. Nothing is cached:
 * each call reads the drawing from the model again, and without one the answers are empty or false
 * and changes do nothing. A change that takes effect asks for a frame and then tells the listeners
 * through the view.
 */
import type { LevelsTool, LevelVisibilityChange, SheetTool } from '../toolTypes';
import type { ViewState } from './ViewState';

/** The sheets of the first open drawing. */
export class Sheets implements SheetTool {
  private readonly handlers = new Set<(name: string) => void>();

  constructor(private readonly view: ViewState) {}

  async getSheets() {
    return this.view.model.drawing?.content.sheets.map(({ name }) => name) ?? [];
  }

  async getActiveSheet() {
    return this.view.model.drawing?.activeSheet ?? '';
  }

  async setActiveSheet(name: string) {
    const { drawing } = this.view.model;
    // An unknown name or the sheet already active must not reset the camera or call the handlers.
    if (!drawing?.sheetNamed(name) || drawing.activeSheet === name) return;
    drawing.activeSheet = name;
    this.view.camera.showAnew();
    this.view.changed();
    this.announce();
  }

  addActiveSheetChangedEventHandler(handler: (name: string) => void) {
    this.handlers.add(handler);
  }

  announce() {
    for (const handler of this.handlers) this.view.tell(handler, this.view.model.drawing?.activeSheet ?? '');
  }
}

/** The levels of the first open drawing. */
export class Levels implements LevelsTool {
  levelVisibilityChangedEvent?: (change: LevelVisibilityChange) => void;

  constructor(private readonly view: ViewState) {}

  async getLevelNames(sheet: string) {
    // A copy, so that a caller who sorts or trims it leaves the drawing's own list alone.
    return [...(this.view.model.drawing?.sheetNamed(sheet)?.levels ?? [])];
  }

  async getLevelVisibility(level: string) {
    return this.view.model.drawing?.isLevelVisible(level) ?? false;
  }

  setLevelVisibility(levelName: string, visibility: boolean) {
    const { drawing } = this.view.model;
    // Only levels of the active sheet can be switched.
    if (!drawing?.sheetNamed(drawing.activeSheet)?.levels.includes(levelName)) return;
    if (drawing.isLevelVisible(levelName) === visibility) return;
    drawing.setLevelVisible(levelName, visibility);
    this.view.changed();
    this.view.tell(this.levelVisibilityChangedEvent, { levelName, visibility });
  }
}
