import { observer } from 'mobx-react-lite';
import { Fragment, useState } from 'react';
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

/** The errors as a page of their own. */
export const ErrorPanel = (props: Props) => (
  <PageContainer>
    <ErrorList {...props} />
  </PageContainer>
);

/** Fills what it stands in, and leaves the safe area to that. */
export const ErrorList = observer(function ErrorList({ errors = [], onClose }: Props) {
  const { lang } = serviceFactory;
  const styles = getErrorStyles();
  // Without an owner that takes the panel away, closing it frees the back button at least.
  const [isClosed, setIsClosed] = useState(false);
  const close = () => (onClose ? onClose() : setIsClosed(true));
  useBackPress(close, !isClosed);

  return (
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
  );
});
