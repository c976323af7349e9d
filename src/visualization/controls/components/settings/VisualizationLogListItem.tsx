/*
 * Draws one log entry as a row of local time, status icon and message. The entry's shape is left
 * to the owner: `fieldOf` reads each value through an accessor, and the list uses the same
 * function for sorting and keys. The icons are built once when the module loads and looked up by
 * status.
 */
import { Text, View, type ViewProps } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { lightThemeVariables } from '@/pav/components/themes';
import type { Style, Styles } from '../looks';

/** The names of an entry's fields. One with full stops reads nested fields. */
export interface LogAccessors {
  idAccessor?: string;
  timestampAccessor?: string;
  statusAccessor?: string;
  messageAccessor?: string;
}

export interface LogListItemProps extends LogAccessors, ViewProps {
  item?: object;
}

export function VisualizationLogListItem({
  item,
  idAccessor: _idAccessor,
  timestampAccessor,
  statusAccessor,
  messageAccessor,
  style,
  ...extraProps
}: LogListItemProps) {
  // The id accessor has been taken out of the properties above, so it is not spread on the View;
  // the row itself has no use for it.
  const context = { props: { item, timestampAccessor, statusAccessor, messageAccessor } };
  const styles = getVisualizationLogListItemStyles(style);
  return (
    <View {...extraProps} style={styles.base}>
      <Text style={styles.timestamp}>{visualizationLogListItemCore.getLocalDateTime(context)}</Text>
      <View style={styles.statusIcon}>{statusIcons.get(visualizationLogListItemCore.getStatus(context))}</View>
      <Text style={styles.message}>{visualizationLogListItemCore.getMessage(context)}</Text>
    </View>
  );
}

/** A missing field reads as the empty text. */
export function fieldOf(entry: object | undefined, accessor: string | undefined): string | number {
  // 'told.text' on { told: { text: 'a' } } steps through `told` to 'a'. A null or undefined step
  // ends in '', as does a missing accessor, while 0 is kept. A field whose own name contains a
  // full stop cannot be reached.
  return accessor?.split('.').reduce((holder: any, name) => holder?.[name], entry) ?? '';
}

interface Context {
  props: LogListItemProps;
}

const visualizationLogListItemCore = {
  getLocalDateTime({ props }: Context) {
    const time = fieldOf(props.item, props.timestampAccessor);
    // Without this test an empty time would be drawn as an invalid date. A time of 0 is left blank
    // as well.
    return time ? new Date(time).toLocaleString() : '';
  },
  getMessage: ({ props }: Context) => String(fieldOf(props.item, props.messageAccessor)),
  getStatus: ({ props }: Context) => String(fieldOf(props.item, props.statusAccessor)),
};

/**
 * A full circle of radius 8 made of two arcs, which fills the 16 by 16 view box. The signs
 * appended to it lie inside the circle.
 */
const disc = 'M8 0a8 8 0 1 0 0 16A8 8 0 0 0 8 0z';

/**
 * The even-odd rule cuts the inner shapes out as holes, so the background shows through the sign.
 * The lookup is exact, case included: an unknown status gives undefined, and its place in the row
 * stays empty at the same width.
 */
const statusIcons = new Map(
  [
    { status: 'success', fill: '#8cc63f', d: `${disc}M6.8 11.8 3.2 8.2l1.3-1.3 2.3 2.3 4.7-4.7 1.3 1.3z` },
    { status: 'info', fill: '#697a8b', d: `${disc}M7 3.5h2v2H7zM7 7h2v5.5H7z` },
    { status: 'warning', fill: '#f2bf25', d: 'M8 .5 16 15H0zM7 5.5h2v5H7zM7 11.5h2v2H7z' },
    {
      status: 'error',
      fill: '#f14950',
      d: `${disc}M5.4 4.1 8 6.7l2.6-2.6 1.3 1.3L9.3 8l2.6 2.6-1.3 1.3L8 9.3l-2.6 2.6-1.3-1.3L6.7 8 4.1 5.4z`,
    },
  ].map(({ status, ...path }) => [
    status,
    <Svg key={status} role="img" aria-label={status} width={14} height={14} viewBox="0 0 16 16">
      <Path {...path} fillRule="evenodd" />
    </Svg>,
  ]),
);

/**
 * The row may wrap, and the message may shrink. The caller's style comes last and so wins over the
 * base.
 */
const getVisualizationLogListItemStyles = (style: Style) =>
  ({
    base: [{ flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: 12, marginBottom: 6 }, style],
    timestamp: { color: lightThemeVariables.colorSubtle },
    statusIcon: { width: 14, height: 14, marginHorizontal: 8, marginTop: 2 },
    message: { flexShrink: 1, color: lightThemeVariables.color },
  }) satisfies Styles;
