/*
 * Turns a PavListItem into a round button by clipping it to a small circle. The row keeps handling
 * selection, disabling and the icon, while the surrounding View gives the shape and the
 * background. Since the text is cut off, `aria-label` goes to the row and not to the View.
 */
import type { ComponentProps } from 'react';
import { View, type ViewProps } from 'react-native';
import { PavListItem } from '@/pav/components';
import { primaryScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';
import { darkRowTheme, darkSurface, white, type Style, type Styles } from '../looks';

type Row = ComponentProps<typeof PavListItem>;

interface Props extends ViewProps, Pick<Row, 'iconAccessor' | 'primaryTextAccessor' | 'onSelect'> {
  isSelected?: boolean;
  isDisabled?: boolean;
}

/** A round tool button: a list row of which only the icon shows. */
export function VisualizationCircleListItem({
  iconAccessor,
  primaryTextAccessor,
  isSelected = false,
  isDisabled,
  onSelect,
  style,
  'aria-label': name,
  ...extraProps
}: Props) {
  const styles = getVisualizationCircleListItemStyles(isSelected, style);
  return (
    <View {...extraProps} style={styles.base}>
      <PavListItem
        aria-label={name}
        isSelected={isSelected}
        iconFill={white}
        iconAccessor={iconAccessor}
        primaryTextAccessor={primaryTextAccessor}
        isDisabled={isDisabled}
        onSelect={onSelect}
        rowHeight={size}
        theme={theme}
        style={styles.row}
      />
    </View>
  );
}

/**
 * Row height, width and height all follow this number, and the radius is half of it: 40 gives a
 * radius of 20, a full circle.
 */
const size = 40;
const theme = { ...darkRowTheme, backgroundColorHover: darkSurface };

/**
 * The caller's style comes first, so it can place the button but not change its size, shape or
 * colour.
 */
const getVisualizationCircleListItemStyles = (isSelected: boolean, style: Style) =>
  ({
    base: [
      style,
      {
        width: size,
        height: size,
        borderRadius: size / 2,
        overflow: 'hidden',
        backgroundColor: isSelected ? primaryScale[5] : darkSurface,
      },
    ],
    row: { paddingLeft: layoutVariables.marginS, paddingRight: 0 },
  }) satisfies Styles;
