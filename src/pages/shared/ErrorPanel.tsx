import { observer } from 'mobx-react-lite';
import { Fragment } from 'react';
import { ScrollView, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { PageContainer } from '@/components/platform/page/PageContainer';
import { Panel } from '@/components/platform/panel/Panel';
import { serviceFactory, type UiError } from '@/core/zucore';
import { ErrorView } from './errors/ErrorView';
import { getErrorStyles } from './errors/getErrorStyles';
import { useBackPress } from './useBackPress';

interface Props {
  errors?: readonly UiError[];
  /** Called for "Close" and for the back button. Clearing the errors is left to the owner. */
  onClose?: () => void;
}

export const ErrorPanel = observer(function ErrorPanel({ errors = [], onClose }: Props) {
  const { lang } = serviceFactory;
  const styles = getErrorStyles();
  const close = () => onClose?.();
  useBackPress(close);

  return (
    <PageContainer>
      <Panel title={lang.errors.errorsTitle} iconCls="alert-circle-outline" contextStyles={styles.header}>
        <View style={styles.titleRule} />
        <View style={styles.list}>
          <ScrollView>
            {errors.map((error, index) => (
              <Fragment key={index}>
                {index > 0 && <View style={styles.entryRule} />}
                <ErrorView error={error} />
              </Fragment>
            ))}
          </ScrollView>
          <ThemedButton buttonText={lang.generic.close} onPress={close} />
        </View>
      </Panel>
    </PageContainer>
  );
});
