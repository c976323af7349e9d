import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { browserStyle } from '@/device/browserStyle';

/** The one argument of a style function. A component is such a record itself, without a theme name. */
export interface StyleContext<Props = object> {
  props?: Partial<Props>;
  state?: unknown;
  themeName?: string;
}

export interface Styled {
  style?: StyleProp<ViewStyle>;
}

/** The owner's style as one record: as a list it would replace the control's own look, and not lie over it. */
export const overridesOf = (props?: Styled) => StyleSheet.flatten(props?.style);

export const fillParent = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;

export const centered = { alignItems: 'center', justifyContent: 'center' } as const;

export const row = { flexDirection: 'row', alignItems: 'center' } as const;

/** For a box that things slide out of. A browser would scroll a merely hidden overflow to show what has the focus. */
export const clipped: ViewStyle = { overflow: 'hidden', ...browserStyle({ overflow: 'clip' }) };

/** What a control that holds only an icon is called, unless its owner names it. */
export const labelOfIcon = (iconName = '') => iconName.replaceAll('-', ' ');
