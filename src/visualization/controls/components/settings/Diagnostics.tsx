/*
 * Builds the diagnostics tab from a root page, with the mode's switch and the log, and a sub-page
 * for the network thresholds. The owner holds the view name and the settings: the gear asks for
 * the sub-page by name, and changes go out as a path into the record with a new value. The log's
 * buttons reach the list through a ref, so they hand over its entries in sorted order.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { PavExpander, PavIconButton, PavInput, PavSwitch } from '@/pav/components';
import { layoutVariables } from '@/pav/components/themes';
import type { DiagnosticsSettings, Report } from '../../settingsRecord';
import type { SettingsContent } from '../../types';
import { Page, SlidingPages, SubBar, type PageProps } from './pages';
import { VisualizationLogList } from './VisualizationLogList';
import type { LogAccessors } from './VisualizationLogListItem';
import { SwitchRow, type SwitchRowProps } from './VisualizationSettingsItem';

/**
 * Shared by the root and the sub-page, which both report into the same settings record.
 */
interface ModeProps extends PageProps {
  settings?: DiagnosticsSettings;
  onSettingsChange: Report;
}

/**
 * The accessors and `items` go on to the list, while the title and the two handlers stay with the
 * bar above it.
 */
interface LogProps extends LogAccessors {
  titleText?: string;
  items?: readonly object[];
  onClearLogButtonClick?: SettingsContent['onClearLog'];
  onCopyLogToClipboardButtonClick?: SettingsContent['onCopyLogToClipboard'];
}

interface Props extends ModeProps {
  currentViewName?: string;
  onCurrentViewNameChange: (viewName: string) => void;
  diagnosticsModeTitleText: string;
  log: LogProps;
}

/** The diagnostics mode and the log, with the network's thresholds on a sub-page. */
export function Diagnostics(props: Props) {
  // The title also serves as the sub-page's name, so the gear must send this same text for the
  // sub-page to be found.
  const { currentViewName, onCurrentViewNameChange, diagnosticsModeTitleText } = props;
  return (
    <SlidingPages
      currentViewName={currentViewName}
      root={<DiagnosticsRoot {...props} />}
      subPageName={diagnosticsModeTitleText}
      subPage={
        <DiagnosticsMode {...props} titleText={diagnosticsModeTitleText} onBackButtonClick={onCurrentViewNameChange} />
      }
    />
  );
}

function DiagnosticsRoot({
  settings,
  onSettingsChange,
  onCurrentViewNameChange,
  diagnosticsModeTitleText,
  log,
  ...page
}: Props) {
  // The switch reports the path ['isDiagnosticsModeOn'] with its new state. The gear changes just
  // the view and leaves the settings alone.
  return (
    <Page {...page}>
      <SubBar text={diagnosticsModeTitleText}>
        <PavSwitch
          aria-label={diagnosticsModeTitleText}
          isOn={settings?.isDiagnosticsModeOn}
          onIsOnChange={(isOn) => onSettingsChange(['isDiagnosticsModeOn'], isOn)}
        />
        <PavIconButton
          aria-label={diagnosticsModeTitleText}
          iconName="gear"
          onPress={() => onCurrentViewNameChange(diagnosticsModeTitleText)}
        />
      </SubBar>
      <Log {...log} />
    </Page>
  );
}

function Log({ titleText = 'Log', onClearLogButtonClick, onCopyLogToClipboardButtonClick, ...listProps }: LogProps) {
  // Filled once the list below is mounted, which has happened before a button can be pressed;
  // hence the `!` in the handlers. `sortItems` reads the list's current props, so the handlers
  // also get entries whose change in place of others has not made the list draw again.
  const list = useRef<VisualizationLogList>(null);
  return (
    <>
      <SubBar text={titleText}>
        <PavIconButton
          aria-label="Clear log"
          iconName="trash"
          onPress={(event) => onClearLogButtonClick?.(list.current!.sortItems(), event)}
        />
        <PavIconButton
          aria-label="Copy log"
          iconName="task"
          onPress={(event) => onCopyLogToClipboardButtonClick?.(list.current!.sortItems(), event)}
        />
      </SubBar>
      <VisualizationLogList ref={list} {...listProps} sortOrder="desc" />
    </>
  );
}

/**
 * `field` is the key of the value, `label` the key under which the record keeps the visible label,
 * and `name` the accessible label when that one is missing or empty. `as const` keeps the keys as
 * literals, so that they can index the settings type.
 */
const thresholds = [
  { field: 'networkMaximumPingTime', label: 'networkMaximumPingTimeLabelText', name: 'Maximum Ping Time (ms)' },
  {
    field: 'networkMinimumDownloadSpeed',
    label: 'networkMinimumDownloadSpeedLabelText',
    name: 'Minimum Download Speed (Mbps)',
  },
  {
    field: 'networkMinimumUploadSpeed',
    label: 'networkMinimumUploadSpeedLabelText',
    name: 'Minimum Upload Speed (Mbps)',
  },
] as const;

/** The thresholds are free texts, and show only the labels that the record gives them. */
function DiagnosticsMode({ settings = {}, onSettingsChange, ...page }: ModeProps) {
  // Texts are reported as typed, without conversion: 150 in the first field goes out as
  // ['networkMaximumPingTime'] with '150'. A threshold missing from the record is passed to its
  // input as an empty text.
  return (
    <Page {...page} isSubPage>
      <ScrollView keyboardShouldPersistTaps="handled">
        <PavExpander
          headerComponent={ExpanderHeader}
          headerText="Network"
          isOpen={settings.areNetworkDiagnosticsOn}
          onIsOpenChange={(isOn) => onSettingsChange(['areNetworkDiagnosticsOn'], isOn)}
        >
          <View style={styles.fields}>
            {thresholds.map(({ field, label, name }) => (
              <PavInput
                key={field}

                label={settings[label]}
                aria-label={settings[label] || name}
                value={settings[field] ?? ''}
                onValueChange={(text) => onSettingsChange([field], text)}
              />
            ))}
          </View>
        </PavExpander>
      </ScrollView>
    </Page>
  );
}

/**
 * Declared once at module level: a component created inside the render would be a new type each
 * time, and React would mount the header anew.
 */
const ExpanderHeader = (props: SwitchRowProps) => <SwitchRow {...props} style={styles.header} />;

const { heightComponent, marginM, marginS } = layoutVariables;

const styles = StyleSheet.create({
  header: { height: heightComponent, paddingHorizontal: marginM },
  fields: { gap: marginS, paddingHorizontal: marginM },
});
