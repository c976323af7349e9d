import { Dimensions, StyleSheet, Text } from 'react-native';
import ToastMessage, { type ToastConfig } from 'react-native-toast-message';
import { type Toast, toastBottomOffset, toastMillis } from './types';

export const toast: Toast = {
  show: (text, { duration, position }) =>
    ToastMessage.show({
      type: 'plain',
      text1: text,
      visibilityTime: toastMillis[duration],
      position: position === 'bottom' ? 'bottom' : 'top',
      topOffset: position === 'center' ? Dimensions.get('window').height / 2 : 64,
      bottomOffset: toastBottomOffset,
    }),
  Host: () => <ToastMessage config={config} />,
};

const config: ToastConfig = {
  plain: ({ text1 }) => (
    <Text role="alert" numberOfLines={12} onPress={() => ToastMessage.hide()} style={styles.toast}>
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
