/*
 * Draws one child of a failure as an indented row: a sign that tells how grave it is, then the
 * message. getSign turns the type into the icon's name, its label for screen readers and its
 * color.
 */
import { observer } from 'mobx-react-lite';
import { Text, View } from 'react-native';
import { Icon } from '@/components/kit';
import { rootStore, serviceFactory } from '@/core/zucore';
import { getErrorStyles } from './getErrorStyles';

export const SubErrorView = observer(function SubErrorView({ message, type }: { message?: string; type?: string }) {
  const styles = getErrorStyles();
  const { name, label, color } = getSign(type);
  return (
    <View style={styles.child}>
      <Icon name={name} aria-label={label} contextStyles={{ icon: { color } }} />
      <Text selectable style={styles.message}>
        {message || serviceFactory.lang.errors.noMessageText}
      </Text>
    </View>
  );
});

/**
 * Matches the exact texts only. A type that is missing, '' or 'error' in lower case counts as
 * information.
 */
function getSign(type?: string) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  if (type === 'ERROR') return { name: 'close-circle', label: 'Error', color: theme.errorIconColor };
  if (type === 'WARNING') return { name: 'alert-circle', label: 'Warning', color: theme.warningIconColor };
  return { name: 'information', label: 'Information', color: theme.infoIconColor };
}
