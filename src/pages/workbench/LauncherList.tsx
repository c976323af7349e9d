/*
 * Draws the launchers as a grid that wraps or as a list, one tile below the other. The measures
 * come from the window's width, so they are worked out anew when it changes. The side margin
 * applies to both displays, the tile width to the grid alone.
 */
import { useWindowDimensions, View, type ViewStyle } from 'react-native';
import type { WorkbenchAction } from '@/sdk';
import { LauncherTile } from './LauncherTile';
import { layOutTiles, TILE_MARGIN } from './layOutTiles';

interface Props {
  launchers?: readonly WorkbenchAction[];
  /**
   * Each tile compares it with its own ID to see whether it is the busy one.
   */
  activeLauncherId?: string | null;
  displayStyle?: 'view-grid' | 'view-list';
  onLauncherPress: (launcher: WorkbenchAction) => void;
  minRowCount?: number;
  maxRowCount?: number;
}

export function LauncherList({
  launchers = [],
  activeLauncherId,
  displayStyle = 'view-list',
  onLauncherPress,
  minRowCount = 2,
  maxRowCount = 6,
}: Props) {
  const { tileWidth, sideMargin } = layOutTiles(useWindowDimensions().width, minRowCount, maxRowCount);
  const isGrid = displayStyle === 'view-grid';
  // The margin comes from the same module as the width, so that both rest on one number.
  const tileStyle = isGrid ? { width: tileWidth, margin: TILE_MARGIN } : { marginRight: 10 };
  return (
    <View style={[{ marginVertical: 20, marginHorizontal: sideMargin }, isGrid && grid]}>
      {launchers.map((launcher) => (
        <LauncherTile
          key={launcher.id}
          launcher={launcher}
          activeLauncherId={activeLauncherId}
          onPress={onLauncherPress}
          style={tileStyle}
        />
      ))}
    </View>
  );
}

/**
 * Centers a last row that is not full.
 */
const grid: ViewStyle = { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' };
