/*
 * Turns the keys of a settings record into a list of switches and reports a tap as a complete new
 * record. The component holds no state, so a switch's `isActive` changes once the owner passes the
 * reported record back. The two helpers below read the same props, one for the shown state and one
 * for the tap.
 */
import { memo } from 'react';
import { PavToggleCore } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import type { Style, Styles } from '../looks';
import { ListMenu, type ListMenuProps } from './ListMenu';

interface Props extends ListMenuProps {
  /** A switch for each name, on for a truthy value. */
  settings?: Record<string, unknown>;
  onSettingsChange?: (settings: Record<string, unknown>, name: string, value: boolean) => void;
}

export const VisualizationSettingsMenu = memo(function VisualizationSettingsMenu({
  settings = {},
  onSettingsChange,
  style,
  ...menu
}: Props) {
  const props = { settings, onSettingsChange };
  const styles = getVisualizationSettingsMenuStyles(style);
  return (
    <ListMenu {...menu} style={styles.base}>
      {Object.keys(settings).map((setting) => (
        <PavToggleCore
          key={setting}
          toggleType="switch"
          text={setting}
          isActive={visualizationSettingsMenuCore.getIsSettingActive({ props, setting })}
          onIsActiveChange={() => visualizationSettingsMenuCore.handleSettingToggle({ props, setting })}
          style={styles.row}
        />
      ))}
    </ListMenu>
  );
});

interface Context {
  props: Props;
  setting: string;
}

const visualizationSettingsMenuCore = {
  getIsSettingActive: ({ props, setting }: Context) => Boolean(props.settings?.[setting]),
  handleSettingToggle({ props: { settings, onSettingsChange }, setting }: Context) {
    const value = !settings?.[setting];
    // The record is copied, and the other settings keep their raw values: a tap on Shadows in {
    // Shadows: 'yes', Grid: 0 } reports { Shadows: false, Grid: 0 }, 'Shadows', false.
    onSettingsChange?.({ ...settings, [setting]: value }, setting, value);
  },
};

const getVisualizationSettingsMenuStyles = (style: Style) =>
  ({ base: style, row: { paddingHorizontal: layoutVariables.marginM } }) satisfies Styles;
