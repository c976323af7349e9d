import { StyleSheet, View } from 'react-native';
import { PopupWindow } from '@/components/platform/popups/PopupWindow';
import type { UiError } from '@/core/zucore';
import { ErrorPanel } from '@/pages/shared/ErrorPanel';

/** Errors after which the user can go on: they lie over the page, which stays as it is. */
export function SoftErrors({ errors, onClose }: { errors: readonly UiError[]; onClose: () => void }) {
  return (
    <PopupWindow overlayStyle={styles.backdrop} onRequestClose={onClose}>
      <View style={styles.centre}>
        <View style={styles.panel}>
          <ErrorPanel errors={errors} onClose={onClose} />
        </View>
      </View>
    </PopupWindow>
  );
}

const styles = StyleSheet.create({
  backdrop: { backgroundColor: 'rgba(0,0,0,0.5)' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { width: '75%', height: '50%', backgroundColor: 'white' },
});
