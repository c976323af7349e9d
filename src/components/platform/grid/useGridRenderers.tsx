/*
 * Supplies the two functions with which a table draws its headings and cells. A cell looks up its
 * record's property, has a builder make the control for it, and hands that to `drawCellContent`
 * together with whether the column is numeric. Both functions are memoized together, because a new
 * one redraws the whole table: they change only with the record definition, the view type, the
 * looks or the reader of large properties.
 */
import { useMemo } from 'react';
import { DialogComponentBuilder } from '@/builders/contract';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { annotationHelper } from '@/core/annotationHelper';
import { colorOn } from '@/core/theme/canBeToldFrom';
import { plain } from '@/device/plain';
import type { GridListProps } from '@/quarl/platform/listProps';
import { drawCellContent } from './drawCellContent';
import { GridHeading } from './GridHeading';
import { isNumericColumn } from './isNumericColumn';
import { tableLooks } from './tableLooks';
import type { TableCell, TableRenderers } from './tableRenderers';

/** What the cells and headings of a list dialog's grid show. To be called in an observer: it reads the theme. */
export function useGridRenderers({ recordDef, viewType, asyncDataCallback }: GridListProps): TableRenderers {
  const looks = tableLooks.get();
  const readLargeProperty = useLatestCallback(asyncDataCallback);

  return useMemo(() => {
    // One builder serves all the cells, so `buildControl` sets each value on every call, undefined
    // ones too, and does not count on the builder to forget the cell before.
    const builder = new DialogComponentBuilder();
    const controlStyle = { ...looks.cellFont, flexShrink: 1 };
    // Selection changes the background, so the text colour is worked out again to go with it.
    const selectedStyle = { ...controlStyle, color: colorOn(looks.selectedColor, controlStyle.color) };

    const buildControl = ({ record, column, isRowSelected }: TableCell) => {
      const property = record.propAtName(column.propertyName);
      // A record without this property still gets its cell, with null in place of a control.
      if (!property) return null;
      // A row is used again for other records; a control that has loaded a picture must not be.
      return builder
        .setKey(record.id)
        .setAsyncDataCallback(() => readLargeProperty(property.name, record.id))
        .setViewType(viewType)
        .setViewDef(column)
        .setLabel(column.heading)
        .setCompactState(false)
        .setRecord(record)
        .setProperty(property)
        .setPropDef(recordDef?.propDefAtName(property.name))
        .setEnabledAnnotations(annotationHelper.allList)
        .setStyle(isRowSelected ? selectedStyle : controlStyle)
        .build();
    };

    return {
      renderTableHeader: (column, entries) => (
        <GridHeading column={column} isNumeric={isNumericColumn(column, recordDef)} entries={entries} />
      ),
      renderTableCell(cell) {
        const { record, column, width } = cell;
        // Selection goes before a colour from annotations, so that a selected row has one
        // background across its columns.
        const backgroundColor = cell.isRowSelected
          ? looks.selectedColor
          : annotationHelper.getBackgroundColor(record, record.propAtName(column.propertyName));
        return (
          <plain.View role="cell" style={[looks.styles.cell, { width, backgroundColor }]}>
            {cell.showLoadingPlaceholder ? (
              <plain.Text numberOfLines={1} style={looks.styles.cellText}>
                Loading...
              </plain.Text>
            ) : (
              drawCellContent(buildControl(cell), isNumericColumn(column, recordDef), looks)
            )}
          </plain.View>
        );
      },
    };
  }, [recordDef, viewType, looks, readLargeProperty]);
}
