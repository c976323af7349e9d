import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import { LUMCommand } from './LUMCommand';

/** Lets the user choose the sheet of a drawing. The mark moves when the view reports the change. */
export class LUMSheets extends LUMCommand {
  override readonly modelDimensions = LUM_ENUM.ModelDimensions.TWO_D;
  override readonly accessProtocol = LUM_ENUM.AccessProtocol.WEB_API;

  async handleSheetsFabToolbar(isOpen: boolean) {
    const { sheet } = this.view;
    if (!sheet) return;
    this.lum.setState({ sheetsList: await sheet.getSheets() });
    this.lum.setState({ selectedSheet: await sheet.getActiveSheet() });
    this.lum.setState({ fabToolBar: { isSheetsFabToolbarOpen: isOpen }, isDocumentFabToolbarExpanded: isOpen });
  }

  readonly handleIsSheetsMenuOpenChange = () => {
    const { isSheetsMenuOpen, levels } = this.lum.state;
    this.lum.setState({ isSheetsMenuOpen: !isSheetsMenuOpen, levels: { ...levels, isLevelsMenuOpen: false } });
  };

  readonly handleSelectedSheetChange = (name: string) => void this.view.sheet?.setActiveSheet(name);

  protected run() {
    this.handleIsSheetsMenuOpenChange();
  }

  protected override createTool() {
    this.view.createSheet();
    this.view.sheet?.addActiveSheetChangedEventHandler((selectedSheet) => this.lum.setState({ selectedSheet }));
  }
}
