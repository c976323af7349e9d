/*
 * Wraps the platform's switch and holds its position in a mirrored state, so that it can move
 * before the owner passes a new `selected`. A change is first offered to `onChange`, and the
 * answer decides whether the state follows.
 */
import { Switch as PlatformSwitch, View, type ColorValue, type ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';

interface Styles {
  container: ViewStyle;
  input: ViewStyle &
    Partial<Record<'trackColorFalse' | 'trackColorTrue' | 'ios_backgroundColor' | 'thumbColor', ColorValue>>;
}

export interface SwitchProps extends KitProps<Styles> {
  selected?: boolean;
  /** Whose value it is, such as a record's id. */
  subject?: string;
  /** Without it the switch does not respond, and `false` turns it back. */
  onChange?: (selected: boolean) => unknown;
  'aria-label'?: string;
}

export function Switch({ selected, subject, onChange, contextStyles, disabled, testID, ...props }: SwitchProps) {
  const [isOn, setIsOn] = useMirroredState(selected, subject);
  const { container, input } = mergeStyles(defaults, contextStyles);
  // The four colours are props of the platform's switch and no styles, so they are taken out, and
  // what remains is its style.
  const { trackColorFalse, trackColorTrue, ios_backgroundColor, thumbColor, ...style } = input;
  // The browser's switch has a second thumb colour for "on", teal unless it is told otherwise.
  const thumbColors = { thumbColor, activeThumbColor: thumbColor };

  // Only the value `false` itself refuses a change. A handler that returns nothing lets the switch
  // move, and so does one that returns a promise, even if that resolves to `false`.
  const handleChange = (value: boolean) => {
    if (onChange?.(value) !== false) setIsOn(value);
  };

  // The platform's switch shows the `value` it is given, so a refused change does not last.
  // `Boolean` turns a missing state into "off".
  return (
    <View style={container} testID={partId(testID, 'container')}>
      <PlatformSwitch
        {...thumbColors}
        aria-label={props['aria-label']}
        value={Boolean(isOn)}
        onValueChange={onChange && handleChange}
        disabled={disabled}
        trackColor={{ false: trackColorFalse, true: trackColorTrue }}
        ios_backgroundColor={ios_backgroundColor}
        style={style}
        testID={partId(testID, 'switch')}
      />
    </View>
  );
}

const defaults: Styles = {
  container: { alignItems: 'flex-start', justifyContent: 'center' },
  input: { trackColorFalse: '#D0D2D3', trackColorTrue: '#004E72', thumbColor: '#ffffff' },
};
