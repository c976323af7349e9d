/*
 * Lays out the most used tools in one of two ways: a side bar of rows on a wide screen, or a row
 * of round buttons along the top. Both draw the same entries, which entriesOf makes from the tool
 * props, so a tool is defined once and shows up in either layout. Choices go straight to the
 * handlers in the props, and nothing is stored here.
 */
import { memo } from 'react';
import { View, type ViewProps } from 'react-native';
import { PavIconButton, PavIconPanel, PavToolbar } from '@/pav/components';
import { primaryScale } from '@/pav/components/scales';
import { fillParent } from '@/pav/components/base/styling';
import { layoutVariables } from '@/pav/components/themes';
import { splitProps } from '../../splitProps';
import { barToolPropNames, barTools, entriesOf, type ToolProps } from '../../tools';
import type { DiagnosticsStatus } from '../../types';
import { darkRowTheme, darkSurface, touchStyles, white, type Style, type Styles } from '../looks';
import { MenuRow } from '../menus/MenuRow';
import { VisualizationCircleListItem } from './VisualizationCircleListItem';
import { VisualizationDiagnosticsStatus } from './VisualizationDiagnosticsStatus';

interface Props extends ViewProps, ToolProps {
  /** A dark bar down the left edge, in place of round buttons along the top. */
  isScreenWide?: boolean;
  hideMenu?: boolean;
  onOpenMenu?: () => void;
  /**
   * The diagnostics props take effect in the wide layout alone, where the status stands at the
   * foot of the side bar.
   */
  isDiagnosticsOpen?: boolean;
  diagnosticsStatus?: DiagnosticsStatus;
  diagnosticsText?: string;
  onDiagnostics?: () => void;
}

/**
 * Both layouts use this name, as their menu button shows just an icon.
 */
const menuButtonName = 'Viewer menu';

/** The tools that are used most, and the button that opens the main menu. */
export const VisualizationToolbar = memo(function VisualizationToolbar({
  isScreenWide,
  hideMenu,
  onOpenMenu,
  isDiagnosticsOpen,
  diagnosticsStatus,
  diagnosticsText,
  onDiagnostics,
  style,
  ...others
}: Props) {
  // Tool props must be taken out before the rest is spread on the View, which has no use for them.
  // A tool prop whose name is not in barToolPropNames would end up there.
  const [toolProps, extraProps] = splitProps(others, barToolPropNames);
  // The icon serves as the React key in both layouts, so two entries must not share one.
  const entries = entriesOf(barTools, toolProps);
  const styles = getVisualizationToolbarStyles(style);

  // Side bar rows take an entry as it is, with its fields spread last so that they win over the
  // props before them. The round buttons need accessors, so icon and text are taken out and
  // wrapped in functions there.
  return (
    <View {...extraProps} style={styles.base}>
      {isScreenWide ? (
        <>
          <PavIconPanel style={styles.sideBar}>
            {!hideMenu && (
              <MenuRow aria-label={menuButtonName} icon="hamburger" theme={darkRowTheme} onSelect={onOpenMenu} />
            )}
            {entries.map((entry) => (
              <MenuRow key={entry.icon} aria-label={entry.text} theme={darkRowTheme} iconFill={white} {...entry} />
            ))}
          </PavIconPanel>
          <VisualizationDiagnosticsStatus
            isOpen={isDiagnosticsOpen}
            isScreenWide
            status={diagnosticsStatus}
            text={diagnosticsText}
            onPress={onDiagnostics}
          />
        </>
      ) : (
        <PavToolbar pointerEvents="box-none" style={styles.topBar}>
          {!hideMenu && (
            <PavIconButton
              aria-label={menuButtonName}
              iconName="hamburger"
              fill={white}
              theme="dark"
              onPress={onOpenMenu}
              style={styles.menuButton}
            />
          )}
          <View style={styles.circles}>
            {entries.map(({ icon, text, ...entry }) => (
              <VisualizationCircleListItem
                key={icon}
                aria-label={text}
                iconAccessor={() => icon}
                primaryTextAccessor={() => text}
                {...entry}
              />
            ))}
          </View>
        </PavToolbar>
      )}
    </View>
  );
});

const { marginXS } = layoutVariables;

/**
 * The base fills its parent but takes no touches itself, so the space between the buttons still
 * lets them through to what lies beneath. The touch style stays a separate item of the array
 * because it must not be merged.
 */
const getVisualizationToolbarStyles = (style: Style) =>
  ({
    base: [fillParent, touchStyles.childrenOnly, style],
    sideBar: {
      flex: 1,
      overflow: 'hidden',
      paddingTop: marginXS,
      backgroundColor: darkSurface,
      borderBottomWidth: 8,
      borderBottomColor: primaryScale[6],
    },
    topBar: { paddingLeft: 0, paddingRight: marginXS, backgroundColor: 'transparent' },
    menuButton: { marginLeft: marginXS, backgroundColor: darkSurface },
    circles: { flexDirection: 'row', gap: marginXS, marginLeft: marginXS },
  }) satisfies Styles;
