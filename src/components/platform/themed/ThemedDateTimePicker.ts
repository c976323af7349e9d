/*
 * Joins the kit's date and time picker with the theme, which gives the border its own date and
 * time values.
 */
import { DateTimePicker } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

/**
 * Icon and text use the default font. The empty entries are parts of the picker that get nothing
 * from the theme here.
 */
function getThemedDateTimePickerStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    container: {
      borderWidth: theme.dateTimeBorderWidth,
      borderStyle: theme.dateTimeBorderStyle,
      borderColor: theme.dateTimeBorderColor,
      borderRadius: theme.dateTimeBorderRadius,
    },
    icon: { ...theme.fonts.default },
    pickerCancelText: {},
    pickerConfirmText: {},
    pickerContainer: {},
    pickerTitleText: {},
    text: { ...theme.fonts.default },
  };
}

export const ThemedDateTimePicker = themeComponent(DateTimePicker, getThemedDateTimePickerStyles);
