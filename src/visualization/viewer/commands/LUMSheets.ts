/*
 * Keeps the sheets of a drawing and the active one in the viewer state, and passes the user's
 * choice to the view. createTool subscribes to the view's change event; that event and the toolbar
 * both read the sheets again through fillSheetsData. Without a sheet tool neither the toolbar nor
 * a choice has an effect.
 */
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import type { SheetTool } from '@/device/view3d/toolTypes';
import { haveSameContent } from '@/sdk';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand, type ToolSwitch } from './LUMCommand';

/** Lets the user choose the sheet of a drawing. The mark moves when the view reports the change. */
export class LUMSheets extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.TWO_D;
  override accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;

  get handleSheetsCallback(): ToolSwitch | undefined {
    return this.callbackHandler;
  }

  set handleSheetsCallback(toolSwitch) {
    this.takeSwitch(toolSwitch);
  }

  /**
   * Reads the sheets before it moves the bar, so a bar that opens has its list. If the reading
   * fails, the bar stays as it was and the caller gets the rejection.
   */
  async handleSheetsFabToolbar(isOpen: boolean) {
    const { sheet } = this.view;
    if (!sheet) return;
    await this.fillSheetsData(sheet);
    this.lum.setState({ fabToolBar: { isSheetsFabToolbarOpen: isOpen }, isDocumentFabToolbarExpanded: isOpen });
  }

  readonly handleIsSheetsMenuOpenChange = () => {
    const { isSheetsMenuOpen, levels } = this.lum.state;
    // The levels menu is closed whichever way the sheets menu goes; the other fields of levels are
    // kept.
    this.lum.setState({ isSheetsMenuOpen: !isSheetsMenuOpen, levels: { ...levels, isLevelsMenuOpen: false } });
  };

  protected readonly builtIn = this.handleIsSheetsMenuOpenChange;

  readonly handleSelectedSheetChange = (name: string) => void this.view.sheet?.setActiveSheet(name);

  protected override createTool() {
    this.view.createSheet();
    this.isInitialized = true;
    this.view.sheet?.addActiveSheetChangedEventHandler(this.onActiveSheetChanged);
  }

  private async fillSheetsData(sheet: SheetTool) {
    const sheetsList = await sheet.getSheets();
    // A new list takes the user's filter away.
    if (!haveSameContent(sheetsList, this.lum.state.sheetsList)) this.lum.setState({ sheetsList });
    this.lum.setState({ selectedSheet: await sheet.getActiveSheet() });
  }

  /** Comes also after a refresh, which may have brought other sheets. */
  private readonly onActiveSheetChanged = (selectedSheet: string) => {
    // Set at once from the event, as the reading below takes several awaits.
    this.lum.setState({ selectedSheet });
    const { sheet } = this.view;
    if (sheet) void defaultPromiseHandler(this.fillSheetsData(sheet));
  };
}
