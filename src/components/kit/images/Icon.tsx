/*
 * Draws an icon of the font in a container, as a button when it has a press handler and otherwise
 * as a labelled image or mere decoration. A button without a label gets one derived from the
 * icon's name.
 */
import { View, type TextStyle, type ViewStyle } from 'react-native';
import { touchTarget, type KitProps, type PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { describeIcon } from './describeIcon';
import { Glyph } from './Glyph';

interface Styles {
  container: ViewStyle;
  icon: TextStyle;
}

export interface IconProps extends KitProps<Styles>, PressProps {
  name: string;
  size?: number;
  'aria-label'?: string;
}

export function Icon({
  name,
  size = 25,
  contextStyles,
  disabled,
  onPress,
  onLongPress,
  testID,
  'aria-label': label,
}: IconProps) {
  // A small button is padded towards the touch target: size 25 adds (44 - 25) / 2 = 9.5 on each
  // side, size 44 or more adds 0. A `fontSize` in the icon's style counts instead of `size`.
  const styles = mergeStyles(defaults, contextStyles);
  const glyph = { name, size, disabled, testID: partId(testID, 'icon') };
  return (
    <View style={styles.container} testID={partId(testID, 'container')}>
      {onPress || onLongPress ? (
        <Glyph
          {...glyph}
          role="button"
          aria-label={label ?? describeIcon(name)}
          aria-disabled={disabled}
          onPress={disabled ? undefined : onPress}
          onLongPress={disabled ? undefined : onLongPress}
          style={[{ padding: Math.max(0, (touchTarget - (styles.icon.fontSize ?? size)) / 2) }, styles.icon]}
        />
      ) : (
        <Glyph {...glyph} role={label ? 'img' : undefined} aria-label={label} style={styles.icon} />
      )}
    </View>
  );
}

const defaults: Styles = { container: {}, icon: {} };
