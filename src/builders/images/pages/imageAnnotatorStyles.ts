/*
 * Lists the parts of the annotator page that can be styled and builds their defaults from the
 * theme. The annotator calls this on each render and gives every part its own entry.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import type { BaseDetailContextStyles } from '@/components/platform/page/BaseDetail';
import { rootStore } from '@/core/stores/rootStore';
import { buttonRow } from './buttonRow';
import { toolbarButtonStyles } from './toolbarButtonStyles';

export interface ImageAnnotatorStyles {
  baseDetails: BaseDetailContextStyles;
  detailsContainer: ViewStyle;
  toolContainer: ViewStyle;
  /**
   * The looks of a tool that is not selected, and of the zoom buttons.
   */
  toolbarButton: ThemedButtonStyles;
  toolbarButtonSelected: ThemedButtonStyles;
  toolbarContainerZoom: ViewStyle;
  selectedButtonText: TextStyle;
  /**
   * Fills the page and centres the box, so the swipe area is larger than the box itself.
   */
  modalPopup: ViewStyle;
  /**
   * Takes 80% of the width up to 750: on a page 800 wide the box is 640, and on one 1000 wide it
   * stops at 750.
   */
  modalPopupContent: ViewStyle;
  annotatorCanvas: ViewStyle;
}

export function imageAnnotatorStyles(contextStyles?: Partial<ImageAnnotatorStyles>) {
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  // The caller's styles come second and may name just some parts, while the defaults have to name
  // all of them.
  return mergeStyles<ImageAnnotatorStyles>(
    {
      baseDetails: {
        buttonContainer: { padding: 5 },
        primaryButton: buttonRow.textButton,
        secondaryButton: buttonRow.textButton,
      },
      detailsContainer: { flex: 1 },
      toolContainer: { flexDirection: 'row', flexWrap: 'wrap', margin: 5, marginLeft: 10, marginRight: 0 },
      toolbarButton: toolbarButtonStyles(),
      toolbarButtonSelected: toolbarButtonStyles({ isSelected: true }),
      toolbarContainerZoom: { flexDirection: 'row', flexWrap: 'wrap' },
      selectedButtonText: { ...fonts.default, alignSelf: 'center', marginRight: 10 },
      modalPopup: { flex: 1, alignItems: 'center', justifyContent: 'center' },
      modalPopupContent: { width: '80%', maxWidth: 750, backgroundColor: 'white', borderWidth: 2, borderColor: 'grey' },
      annotatorCanvas: { flex: 1, left: 0, width: '100%', borderWidth: 2, borderColor: colors.controls },
    },
    contextStyles,
  );
}
