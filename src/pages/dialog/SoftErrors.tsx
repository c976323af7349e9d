import { observer } from 'mobx-react-lite';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PopupWindow } from '@/components/platform/popups/PopupWindow';
import { rootStore, serviceFactory, type UiError } from '@/core/zucore';
import { ErrorList } from '@/pages/shared/ErrorPanel';

/** Half of a turned phone would hold the heading and "Close", and not the reason between them. */
const LEAST_HEIGHT = 320;

interface Props {
  errors: readonly UiError[];
  onClose: () => void;
}

/** Errors after which the user can go on: they lie over the page, which stays as it is. */
export const SoftErrors = observer(function SoftErrors({ errors, onClose }: Props) {
  const minHeight = Math.min(LEAST_HEIGHT, 0.9 * useWindowDimensions().height);
  // The texts have the colours of an error page, whose ground a tenant may have made dark.
  const { pageBackgroundColor } = rootStore.themeStore.getSanitizedTheme();
  return (
    <PopupWindow label={serviceFactory.lang.errors.errorsTitle} overlayStyle={styles.backdrop} onRequestClose={onClose}>
      <View style={styles.centre}>
        <View style={[styles.panel, { minHeight }]}>
          <View style={[styles.fill, { backgroundColor: pageBackgroundColor }]}>
            <ErrorList errors={errors} onClose={onClose} />
          </View>
        </View>
      </View>
    </PopupWindow>
  );
});

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { width: '75%', height: '50%', backgroundColor: 'white' },
  fill: { flex: 1 },
});
