import { useEffect } from 'react';
import { AccessibilityInfo, Dimensions, StyleSheet, Text } from 'react-native';
import ToastMessage, { type ToastConfig, type ToastShowParams } from 'react-native-toast-message';
import { type Toast, toastBottomOffset, toastMillis } from './types';

let current: { params: ToastShowParams; endsAt: number } | undefined;

export const toast: Toast = {
  show(text, { duration, position }) {
    const params: ToastShowParams = {
      type: 'plain',
      text1: text,
      position: position === 'bottom' ? 'bottom' : 'top',
      topOffset: position === 'center' ? Dimensions.get('window').height / 2 : 64,
      bottomOffset: toastBottomOffset,
    };
    current = { params, endsAt: Date.now() + toastMillis[duration] };
    showCurrent();
    // Of a document it may be a number, which iOS would not take.
    AccessibilityInfo.announceForAccessibility(String(text));
  },

  Host() {
    // The newest host draws the toast. When it goes with its window, the one beneath shows it for the rest of its time.
    useEffect(() => showCurrent, []);
    return <ToastMessage config={config} />;
  },
};

function showCurrent() {
  if (!current) return;
  const visibilityTime = current.endsAt - Date.now();
  if (visibilityTime > 0) ToastMessage.show({ ...current.params, visibilityTime });
}

function dismiss() {
  current = undefined;
  ToastMessage.hide();
}

const config: ToastConfig = {
  plain: ({ text1 }) => (
    <Text role="alert" numberOfLines={12} onPress={dismiss} style={styles.toast}>
      {text1}
    </Text>
  ),
};

const styles = StyleSheet.create({
  toast: {
    maxWidth: '86%',
    paddingVertical: 12,
    paddingHorizontal: 18,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: '#26303a',
    color: 'white',
    fontSize: 15,
  },
});
