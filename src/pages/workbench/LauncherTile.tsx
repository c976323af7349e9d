/*
 * Draws a launcher as a tile with a graphic above its name. The tile is greyed and disabled if it
 * needs the server, and shows a spinner while its action is performed. getStyles settles the
 * colors for the greyed and the normal look, and the spinner and the substitute icon borrow the
 * text's color from there, so they change along with it.
 */
import { observer } from 'mobx-react-lite';
import { ActivityIndicator, Pressable, Text, View, type ViewStyle } from 'react-native';
import { Icon } from '@/components/kit';
import { canBeToldFrom } from '@/core/theme/canBeToldFrom';
import { rootStore } from '@/core/zucore';
import type { WorkbenchAction } from '@/sdk';
import { LauncherIcon } from './LauncherIcon';

interface Props {
  launcher: WorkbenchAction;
  /** The launcher that is being performed. */
  activeLauncherId?: string | null;
  /**
   * A busy tile still takes presses and reports them here, as only `needsServer` disables it.
   */
  onPress: (launcher: WorkbenchAction) => void;
  /**
   * Comes after the tile's own style and before the pressed one, so it can set width and margins
   * but not the background of a pressed tile.
   */
  style?: ViewStyle;
}

export const LauncherTile = observer(function LauncherTile({ launcher, activeLauncherId, onPress, style }: Props) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  const isActive = activeLauncherId === launcher.id;
  // Takes both flags: with `isOffline` set and `offlineMode` not, the tile is greyed. With both
  // set, or without `isOffline`, it can be used.
  const needsServer = Boolean(launcher.isOffline) && !launcher.offlineMode;
  const styles = getStyles(needsServer);

  // The grounds are listed from the top down, the graphic area and then the tile behind it. If the
  // theme's color would be lost on them, the spinner takes the color of the text.
  const spinnerColor = () => {
    const ground = [styles.graphicArea.backgroundColor, styles.tile.backgroundColor];
    const color = theme.pageLoadingIndicatorColor;
    return canBeToldFrom(ground, color) ? color : styles.text.color;
  };
  // The order counts: the spinner comes before any icon, and a launcher with a blank or missing
  // `iconBase` gets the grid sign.
  const renderGraphic = () => {
    if (isActive) return <ActivityIndicator size={theme.pageLoadingIndicatorSize} color={spinnerColor()} />;
    if (launcher.iconBase) return <LauncherIcon address={launcher.iconBase} />;
    return <Icon name="view-grid-outline" size={56} contextStyles={{ icon: { color: styles.text.color } }} />;
  };

  return (
    <Pressable
      role="button"
      aria-busy={isActive}
      disabled={needsServer}
      onPress={() => onPress(launcher)}
      style={({ pressed }) => [styles.tile, style, pressed && styles.pressed]}
    >
      <View style={styles.graphicArea}>{renderGraphic()}</View>
      <View style={styles.textArea}>
        <Text numberOfLines={5} style={styles.text}>
          {launcher.name}
        </Text>
      </View>
    </Pressable>
  );
});

/**
 * Covers the border and both areas, with black text on it.
 */
const GREYED = '#999999';

function getStyles(isGreyed: boolean) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  const font = theme.fonts.workbenchLauncher;
  // In `text` the color follows the spread font and so replaces the font's own, which a greyed
  // tile needs.
  return {
    tile: {
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: theme.workbenchLauncherTileBorderRadius,
      borderColor: isGreyed ? GREYED : theme.workbenchLauncherTileBorderColor,
      backgroundColor: theme.workbenchLauncherTileBackgroundColor,
    },
    pressed: { backgroundColor: '#cccccc' },
    graphicArea: {
      height: 99,
      paddingTop: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: isGreyed ? GREYED : theme.workbenchLauncherIconBackgroundColor,
    },
    textArea: {
      flexGrow: 1,
      minHeight: 52,
      padding: 8,
      justifyContent: 'center',
      backgroundColor: isGreyed ? GREYED : theme.workbenchLauncherTextBackgroundColor,
    },
    text: { ...font, textAlign: 'center', color: isGreyed ? 'black' : font.color },
  } as const;
}
