/*
 * Draws one record as a first line with the disclosure button, and further lines of heading and
 * value below it. The row holds no state of its own: the list says whether it is unfolded or
 * selected, and a press goes back to the list with the record's id. Each value takes the same way,
 * through the shared builder to a control and from there to `drawValue`.
 */
import { memo } from 'react';
import type { TextStyle } from 'react-native';
import { DialogComponentBuilder } from '@/builders/contract';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { annotationHelper } from '@/core/annotationHelper';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { colorOn } from '@/core/theme/canBeToldFrom';
import { plain } from '@/device/plain';
import type { ColumnListProps } from '@/quarl/platform/listProps';
import type { Column, Record as DataRecord } from '@/sdk';
import { BriefcaseButton } from './BriefcaseButton';
import type { CompactLooks } from './compactLooks';
import { DisclosureButton } from './DisclosureButton';
import { drawValue } from './drawValue';

/** What is the same for all rows of a list. */
export interface CompactRowSource extends Pick<
  ColumnListProps,
  'columns' | 'recordDef' | 'viewType' | 'asyncDataCallback'
> {
  page: DialogPageProps;
  looks: CompactLooks;
  /** How many columns a folded row shows, the first included. */
  noOfColumnsToDisplay: number;
  onToggleExpand: (recordId: string) => void;
}

interface Props {
  record: DataRecord;
  isExpanded: boolean;
  isSelected: boolean;
  source: CompactRowSource;
}

/**
 * Shared by all rows. `valueOf` goes from the first setter to `build` in one go, so the settings
 * of two values never mix.
 */
const builder = new DialogComponentBuilder();

/** The first column beside the disclosure button, and further ones below it, each with its heading. */
export function CompactListRow({ record, isExpanded, isSelected, source }: Props) {
  const { columns, looks } = source;
  const [firstColumn] = columns;
  // Unfolded, the open end takes all columns after the first. Folded, a count of 3 takes those at
  // 1 and 2, and a count of 1 takes none, which leaves the first line alone.
  const otherColumns = columns.slice(1, isExpanded ? undefined : source.noOfColumnsToDisplay);
  const briefcase = record.propAtName('briefcase');

  const handleToggleExpand = useLatestCallback(() => source.onToggleExpand(record.id));

  const valueOf = (column: Column, ownStyle: TextStyle) => {
    // The looks serve all rows, so a selected one recolours a copy.
    const style = isSelected ? { ...ownStyle, color: colorOn(looks.selectedColor, ownStyle.color) } : ownStyle;
    const name = column.propertyName;
    const control = builder
      .setAsyncDataCallback(() => source.asyncDataCallback(name, record.id))
      .setViewType(source.viewType)
      .setViewDef(column)
      .setLabel(column.heading)
      .setCompactState(true)
      .setRecord(record)
      .setProperty(record.propAtName(name))
      .setPropDef(source.recordDef.propDefAtName(name))
      .setEnabledAnnotations('allList')
      .setStyle(style)
      .build();
    return drawValue(control, style, record.id);
  };

  // Text in a selected row is coloured to suit `looks.selectedColor`, so the record's own
  // background must not lie behind it.
  const backgroundColor = !isSelected && annotationHelper.getBackgroundColor(record);
  // Further lines are keyed by position, not by column, so they stay mounted when the row gets
  // another record. Of three, 0 and 1 take `otherLine` and 2 takes `lastLine`; a single one is
  // already the last.
  return (
    <plain.View style={[looks.rowWrapper, backgroundColor ? { backgroundColor } : null]}>
      <plain.View style={looks.firstLine}>
        <DisclosureButton isExpanded={isExpanded} contextStyles={looks.disclosure} onPress={handleToggleExpand} />
        {firstColumn && valueOf(firstColumn, looks.col0Value)}
        {briefcase && <BriefcaseButton recordId={record.id} briefcase={briefcase} page={source.page} />}
      </plain.View>
      {otherColumns.map((column, index) => (
        <plain.View key={index} style={index < otherColumns.length - 1 ? looks.otherLine : looks.lastLine}>
          <Heading text={column.heading} looks={looks} />
          {valueOf(column, looks.colNValue)}
        </plain.View>
      ))}
    </plain.View>
  );
}

/** Stays as it is when its row shows another record. */
const Heading = memo(function Heading({ text, looks }: { text: Column['heading']; looks: CompactLooks }) {
  return (
    <>
      <plain.Text style={looks.colNHeading}>{text}</plain.Text>
      <plain.Text style={looks.colNSeparator}>{looks.separatorText}</plain.Text>
    </>
  );
});
