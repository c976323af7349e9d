/*
 * Keeps the list of layers in the viewer's state in step with the active sheet. A change of sheet
 * reads the whole list anew, while a toggle only asks the view, whose report then replaces the one
 * entry. Nothing is read or switched while the tool is off.
 */
import type { LevelVisibilityChange } from '@/device/view3d/toolTypes';
import type { Layer } from '@/visualization/controls';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Switches the levels of the active sheet, which users know as layers. Their marks follow the view's reports. */
export class LUMLevels extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.TWO_D;
  override accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;

  get handleLevelsCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleLevelsCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  private get levelsList() {
    return this.lum.state.levels.levelsList;
  }

  /** None while the tool is switched off. */
  private get levels() {
    return this.callbackHandler && this.view.levels;
  }

  async setupLevelsList() {
    await this.updateLevelsList(await this.view.sheet?.getActiveSheet());
  }

  readonly handleLevelsMenu = () => {
    if (!this.lum.currentModel) return;
    const { levels } = this.lum.state;
    this.lum.setState({ levels: { ...levels, isLevelsMenuOpen: !levels.isLevelsMenuOpen }, isSheetsMenuOpen: false });
  };

  protected readonly builtIn = this.handleLevelsMenu;

  readonly onLevelToggleHandler = ({ name, isSelected }: Layer) => {
    // The list is left alone here; the mark changes when the view reports the new visibility.
    this.levels?.setLevelVisibility(name, !isSelected);
  };

  readonly onAllLevelsToggleHandler = (areAllVisible: boolean) => {
    // Toggles only the levels that match the flag. With A on and B off, false switches B on and
    // leaves A; true switches A off.
    for (const level of this.levelsList) if (level.isSelected === areAllVisible) this.onLevelToggleHandler(level);
  };

  protected override createTool() {
    this.view.createLevels();
    this.isInitialized = true;
    Object.assign(this.view.levels ?? {}, { levelVisibilityChangedEvent: this.levelVisibilityChangedEventHandler });
    this.view.sheet?.addActiveSheetChangedEventHandler(this.activeSheetChangedEventHandler);
  }

  /** A drawing that has lost its last sheet has no levels either. */
  private async updateLevelsList(sheetName = '') {
    const { levels } = this;
    if (!levels) return;
    const levelsList: Layer[] = [];
    // Awaiting one level after another keeps the list in the view's order.
    for (const name of await levels.getLevelNames(sheetName))
      levelsList.push({ name, isSelected: await levels.getLevelVisibility(name) });
    this.showLevels(levelsList);
  }

  private readonly activeSheetChangedEventHandler = (sheetName: string) => void this.updateLevelsList(sheetName);

  private readonly levelVisibilityChangedEventHandler = (change: LevelVisibilityChange) => {
    const changed = { name: change.levelName, isSelected: change.visibility };
    // A report on a name that is not listed changes no entry.
    this.showLevels(this.levelsList.map((level) => (level.name === changed.name ? changed : level)));
  };

  private showLevels(levelsList: Layer[]) {
    // The spread keeps `isLevelsMenuOpen`, so a new list does not close the menu.
    this.lum.setState({ levels: { ...this.lum.state.levels, levelsList } });
  }
}
