import { haveSameMembers } from '@/core/objectHelpers';
import { isValidElement, type ReactElement } from 'react';
import { View } from 'react-native';
import { TextLabel, type TextLabelProps } from '@/components/kit';
import { plain } from '@/device/plain';
import type { TableLooks } from './tableLooks';

/** A built control in its cell. Nearly all are labels: their text alone saves a view in each cell. */
export function drawCellContent(control: ReactElement | null, isNumeric: boolean, { styles, cellFont }: TableLooks) {
  const alignment = isNumeric && styles.atEnd;
  if (!isValidElement<TextLabelProps>(control) || control.type !== TextLabel)
    return <View style={[styles.cellControl, alignment]}>{control}</View>;

  const { children, numberOfLines, contextStyles: { text } = {} } = control.props;
  // The cell shows an annotation's background, or the selection in its place.
  const annotated = !haveSameMembers(text, cellFont) && { ...text, backgroundColor: undefined };
  return (
    <plain.Text numberOfLines={numberOfLines} style={[styles.cellText, annotated, alignment]}>
      {children}
    </plain.Text>
  );
}
