import { StatusBar } from 'expo-status-bar';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BaseDetail } from '@/components/platform/page/BaseDetail';
import { PageContainer } from '@/components/platform/page/PageContainer';
import { Panel } from '@/components/platform/panel/Panel';
import { constants, rootStore, serviceFactory } from '@/core/zucore';
import { loginStatus } from '@/pages/login/loginStatus';
import { LabelledTextField } from '@/pages/shared/LabelledTextField';
import { SwitchField } from '@/pages/shared/SwitchField';
import { useBackPress } from '@/pages/shared/useBackPress';
import { DebugToolsTarget } from './DebugToolsTarget';
import { saveSettings, type ConnectionSettings, type Refusal } from './saveSettings';

interface Props {
  /** The settings were stored and the server knows the tenant. */
  onCommit: () => void;
  onCancel: () => void;
}

export const SettingsForm = observer(function SettingsForm({ onCommit, onCancel }: Props) {
  const { themeStore, uiStore } = rootStore;
  const [settings, setSettings] = useState(storedConnection);
  /** On a busy phone the return key comes before the last letters are drawn. */
  const latest = useRef(settings);
  const [refusal, setRefusal] = useState<Refusal>();
  const [showDebugTools, setShowDebugTools] = useState(false);
  const isCancelled = useRef(false);
  const isSaving = loginStatus().isLoggingIn;
  useBackPress(cancel);

  function change(changes: ConnectionSettings) {
    latest.current = { ...latest.current, ...changes };
    setSettings(latest.current);
    setRefusal(undefined);
  }

  async function save() {
    if (isSaving) return;
    const newRefusal = await saveSettings(latest.current);
    setRefusal(newRefusal);
    if (newRefusal?.field === 'serverURL') setShowDebugTools(true);
    if (!newRefusal && !isCancelled.current) onCommit();
  }

  function cancel() {
    isCancelled.current = true;
    uiStore.clearErrorsForUIObject(constants.ui.APPLICATION_UI_ID);
    onCancel();
  }

  const labels = serviceFactory.lang.settings;
  const theme = themeStore.getSanitizedTheme();
  const background = { backgroundColor: theme.settingsBackgroundColor };
  const text = { color: theme.loginSettingsTextColor };
  const fieldProps = (field: Refusal['field']) => ({
    floatingLabelEnabled: true,
    value: settings[field] ?? '',
    errorMsg: refusal?.field === field ? refusal.text : undefined,
    contextStyles: { textField: text },
    onChangeText: (value: string) => change({ [field]: value }),
    onSubmitEditing: save,
  });
  return (
    <PageContainer contextStyles={{ safeAreaView: background, pageContainer: background }}>
      <StatusBar style="dark" />
      <View style={styles.column}>
        <Panel title={labels.title} contextStyles={{ titleText: text }}>
          <BaseDetail
            onCommit={save}
            onCancel={cancel}
            inProgress={isSaving}
            contextStyles={{
              scrollView: styles.scrollView,
              buttonContainer: styles.buttons,
              primaryButton: styles.button,
              secondaryButton: styles.button,
            }}
          >
            <View style={styles.fields}>
              <LabelledTextField {...fieldProps('tenantId')} placeholder={labels.tenantIdLabel} />
              <SwitchField
                labelText={labels.useOauthLabel}
                isChecked={Boolean(settings.useOAuth)}
                style={text}
                onValueChange={(useOAuth) => change({ useOAuth })}
              />
              {showDebugTools && (
                <>
                  <LabelledTextField
                    {...fieldProps('serverURL')}
                    placeholder={labels.serverURLLabel}
                    keyboardType="url"
                    disabled={!settings.useDevelopmentServer}
                  />
                  <SwitchField
                    labelText={labels.useDebugServerLabel}
                    isChecked={Boolean(settings.useDevelopmentServer)}
                    style={text}
                    onValueChange={(useDevelopmentServer) => change({ useDevelopmentServer })}
                  />
                </>
              )}
            </View>
          </BaseDetail>
        </Panel>
      </View>
      <DebugToolsTarget onUnlock={() => setShowDebugTools(true)} />
    </PageContainer>
  );
});

function storedConnection(): ConnectionSettings {
  const { tenantId, useOAuth, serverURL, useDevelopmentServer } = rootStore.settingsStore.getSanitizedSettings();
  return { tenantId, useOAuth, serverURL, useDevelopmentServer };
}

const styles = StyleSheet.create({
  column: { flex: 1, width: '100%', maxWidth: 560, alignSelf: 'center', padding: 12, paddingTop: 28 },
  // Only as high as the fields, so that the buttons follow them and stay clear of the hidden corner.
  scrollView: { flex: -1, flexGrow: 0 },
  fields: { paddingHorizontal: 9, paddingVertical: 12, gap: 4 },
  buttons: { paddingHorizontal: 4 },
  button: { flex: 1, minWidth: 0 },
});
