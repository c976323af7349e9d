/*
 * Draws the icon button that the mail, phone and web icons share. Each of them passes an icon
 * name, a label and a function that turns the value into an address. The address is worked out on
 * every render, and a press hands it to the opener, whose rejection ends in a message that quotes
 * the value as it was given.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { Icon } from '@/components/kit/images/Icon';
import { showFailure } from '@/components/kit/overlays/showFailure';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { addresses } from '@/device/addresses';

interface Styles {
  container: ViewStyle;
  icon: TextStyle;
}

export interface ActionIconProps extends KitProps<Styles> {
  value: string;
  size?: number;
}

interface Props extends ActionIconProps {
  iconName: string;
  label: string;
  /** Gives nothing for a value that holds no address. */
  toAddress: (value: string) => string | undefined;
}

/** Opens the address in a value. It is dimmed while there is none. */
export function ActionIcon({ iconName, label, toAddress, value, size, contextStyles, disabled, testID }: Props) {
  const address = value ? toAddress(value) : undefined;
  // A caller's own disabled dims the icon too, even where the value holds an address.
  const isInert = disabled || !address;
  const open = () => {
    // The icon is disabled without an address, but the type still allows undefined here, so the
    // check is needed for the call below.
    if (address)
      addresses.open(address).catch((error: unknown) => showFailure(`"${value}" could not be opened`, error));
  };
  return (
    <Icon
      name={iconName}
      aria-label={label}
      size={size}
      contextStyles={mergeStyles(isInert ? dimmedDefaults : defaults, contextStyles)}
      disabled={isInert}
      testID={testID}
      onPress={open}
    />
  );
}

const defaults: Styles = { container: { justifyContent: 'center' }, icon: {} };
const dimmedDefaults = mergeStyles(defaults, { container: { opacity: 0.4 } });
