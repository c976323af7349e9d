/*
 * Joins the kit's switch with the colours that the theme holds for check boxes.
 */
import { Switch } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

/**
 * The unchecked colour is given to the iOS background and to the track alike, so the two match
 * while the switch is off.
 */
function getThemedSwitchStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    container: {},
    input: {
      ios_backgroundColor: theme.checkBoxUnCheckedBackgroundColor,
      thumbColor: theme.checkBoxButtonColor,
      trackColorFalse: theme.checkBoxUnCheckedBackgroundColor,
      trackColorTrue: theme.checkBoxCheckedBackgroundColor,
    },
  };
}

export const ThemedSwitch = themeComponent(Switch, getThemedSwitchStyles);
