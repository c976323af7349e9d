import { observer } from 'mobx-react-lite';
import { StyleSheet, Text, View, type TextStyle, type ViewStyle } from 'react-native';
import { Switch } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';
import { rootStore } from '@/core/zucore';

interface Props {
  labelText?: string;
  isChecked?: boolean;
  isDisabled?: boolean;
  /** Laid over the label's font. */
  style?: TextStyle;
  contextStyles?: { container?: ViewStyle; checkBox?: ViewStyle; label?: TextStyle };
  onValueChange?: (value: boolean) => void;
}

export const SwitchField = observer(function SwitchField(props: Props) {
  const { labelText, isChecked = false, isDisabled = false, style, contextStyles = {}, onValueChange } = props;
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <View style={[styles.row, contextStyles.container]}>
      {!!labelText && (
        <Text
          style={[theme.fonts.default, styles.label, style, contextStyles.label]}
          onPress={isDisabled ? undefined : () => onValueChange?.(!isChecked)}
        >
          {labelText}
        </Text>
      )}
      <Switch
        aria-label={labelText}
        selected={isChecked}
        disabled={isDisabled}
        onChange={onValueChange}
        contextStyles={{
          input: {
            trackColorFalse: theme.checkBoxUnCheckedBackgroundColor,
            trackColorTrue: theme.checkBoxCheckedBackgroundColor,
            thumbColor: theme.checkBoxButtonColor,
            ios_backgroundColor: theme.checkBoxUnCheckedBackgroundColor,
            ...contextStyles.checkBox,
          },
        }}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: touchTarget, gap: 12 },
  label: { flex: 1, paddingVertical: 12 },
});
