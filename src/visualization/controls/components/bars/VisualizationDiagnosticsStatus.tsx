/*
 * Shows the state of the diagnostics as a coloured, pressable strip with an icon, and with its
 * text on a narrow screen. It keeps no state: `status` picks both icon and colour, and the press
 * handler arrives with the other Pressable props.
 */
import { Pressable, View, type PressableProps } from 'react-native';
import { PavIcon, PavTextBodyOne } from '@/pav/components';
import { errorScale, successScale } from '@/pav/components/scales';
import { layoutVariables } from '@/pav/components/themes';
import type { DiagnosticsStatus } from '../../types';
import { white, type Style, type Styles } from '../looks';

interface Props extends PressableProps {
  isOpen?: boolean;
  /** Only the icon, at the foot of the side bar. */
  isScreenWide?: boolean;
  status?: DiagnosticsStatus;
  text?: string;
  style?: Style;
}

/**
 * A warning looks just like an error, in icon and in colour, so the text has to tell them apart.
 */
const iconNames = { success: 'check', warning: 'blockage', error: 'blockage' };

export function VisualizationDiagnosticsStatus({
  isOpen,
  isScreenWide = false,
  status = 'success',
  text,
  style,
  ...extraProps
}: Props) {
  // An undefined isOpen counts as closed.
  if (!isOpen) return null;
  const styles = getVisualizationDiagnosticsStatusStyles({ isScreenWide, status, style });
  // The text names the button even when it is not drawn. The other props follow it, so a caller's
  // own `aria-label` wins.
  return (
    <Pressable role="button" aria-label={text} {...extraProps} style={styles.base}>
      <View style={styles.icon}>
        <PavIcon iconName={iconNames[status]} fill={white} />
      </View>
      {!isScreenWide && <PavTextBodyOne style={styles.text}>{text}</PavTextBodyOne>}
    </Pressable>
  );
}

const { heightComponent, heightEntity, marginS } = layoutVariables;

const getVisualizationDiagnosticsStatusStyles = ({ isScreenWide, status, style }: Props) =>
  ({
    base: [
      {
        flexDirection: 'row',
        alignItems: 'center',
        backgroundColor: status === 'success' ? successScale[5] : errorScale[5],
      },
      isScreenWide && { position: 'absolute', bottom: marginS, width: heightEntity },
      style,
    ],
    icon: { width: heightEntity, height: heightComponent, alignItems: 'center', justifyContent: 'center' },
    text: { color: white },
  }) satisfies Styles;
