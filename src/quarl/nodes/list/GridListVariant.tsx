/*
 * Draws the list as a table, with one of two platform components that a flag in the UI store
 * selects. Each render joins the shared column props with the theme's row colours and the state of
 * the search dialog. Where there is no search store, the form counts as closed and nothing as
 * sorted.
 */
import { constants } from '@/core/constants';
import { getColumnSizes } from '@/core/listHelper/cells';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { rootStore } from '@/core/stores/rootStore';
import { rememberLast } from '@/core/utilities/rememberLast';
import { searchController } from '@/quarl/controllers/searchController';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ObserverComponent } from '@/quarl/engine/ObserverComponent';
import type { GridListProps } from '@/quarl/platform/listProps';
import { columnPropsOf } from './columnPropsOf';
import type { VariantProps } from './ListPage';
import { needsDoubleClick } from './needsDoubleClick';

const WIDEST_COLUMN = 700;
/**
 * One array for all renders, as a fresh empty one each time would reach the grid as a changed
 * prop.
 */
const NONE: readonly never[] = [];

/** A table with a column for each of the view's. */
export class GridListVariant extends ObserverComponent<VariantProps> {
  private readonly theme = rootStore.themeStore.getSanitizedTheme();
  private readonly columnSizesOf = rememberLast(getColumnSizes);
  /**
   * Built once from the theme, which must therefore be initialised above it. The grid gets the
   * same object at each render, and the colours stay those read at construction until the variant
   * is mounted anew.
   */
  private readonly rowStyle: GridListProps['rowStyle'] = {
    verticalAlign: 'top',
    alternatingBackgroundColors: this.theme.dataTableListAlternatingColors,
    selectionBackgroundColor: this.theme.listSelectedUnderlayColor,
  };

  render() {
    const props = columnPropsOf(this.props);
    const { dialogStore, uiStore, records, columns, recordDef } = props;
    const font = this.theme.fonts.dataTableHeading;
    // The flag is kept under the application's id and not the list's, so it holds for each grid
    // that reads it. While it is unset, the grid is a gridTable.
    const isToggled = uiStore.getValueForUIObject(constants.ui.APPLICATION_UI_ID, 'TOGGLE_TO_GRID_TABLE');
    const Grid = engineComponentFactory.getPlatformComponent(isToggled ? 'gridList' : 'gridTable');
    return (
      <Grid
        {...props}
        columnWidths={
          BuildGlobals.isPUM() ? this.columnSizesOf(records, columns, font, WIDEST_COLUMN, recordDef) : NONE
        }
        isColumnFiltered={this.isColumnFiltered}
        isSearchFormOpen={dialogStore.searchDialogStore?.isSearchFormOpen ?? false}
        sortValues={dialogStore.searchDialogStore?.sortValues ?? NONE}
        doubleClickForDefaultAction={needsDoubleClick(this.props.page)}
        isListInitialized={dialogStore.isListInitialized}
        rowStyle={this.rowStyle}
      />
    );
  }

  /**
   * An arrow field keeps its identity between renders. It reads the props only when called, so it
   * asks about the page that the variant has by then.
   */
  private readonly isColumnFiltered = (propertyName: string) =>
    searchController.isPropertyNameFiltered({ listDialogStore: this.props.page.dialogStore, propertyName });
}
