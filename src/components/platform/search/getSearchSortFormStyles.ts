/*
 * Builds the styles of the search and sort form from the theme and the window's height, and merges
 * them with those of the caller. The keys of `getDefaults` also define the exported type, so a
 * style added there is known at once to the components that take these styles. Theme and height
 * are read on each call, so the function must run again after either has changed.
 */
import { Dimensions, type TextStyle, type ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { rootStore } from '@/core/stores/rootStore';

/**
 * The values are widened to text and view styles together, so a caller may set properties that the
 * defaults do not mention.
 */
export type SearchSortFormStyles = Record<keyof ReturnType<typeof getDefaults>, TextStyle & ViewStyle>;

export const getSearchSortFormStyles = (contextStyles?: Partial<SearchSortFormStyles>) =>
  mergeStyles<SearchSortFormStyles>(getDefaults(), contextStyles);

/** Title, instructions and buttons, and the popup's margin: on a phone on its side they must stay in sight. */
const ROOM_AROUND_CRITERIA = 220;

function getDefaults() {
  // The height limits the scrolled criteria. At 800 they get min(400, 580) = 400; at 360 they get
  // min(180, 140) = 140. Below 440 the reserved room decides, above it the half.
  const { height } = Dimensions.get('window');
  const theme = rootStore.themeStore.getSanitizedTheme();
  const font = theme.fonts.default;
  // `as const` keeps `'bold'` a literal type; widened to `string` it would not fit `fontWeight`.
  const label = { ...font, fontWeight: 'bold' } as const;
  const icon = { color: font.color, fontSize: font.fontSize };
  // The least width and height keep a small icon easy to hit. The close, direction and remove
  // buttons all spread this, so a change here reaches all three.
  const iconButton = { backgroundColor: 'transparent', borderWidth: 0, minWidth: touchTarget, minHeight: touchTarget };
  return {
    formContainer: {
      maxWidth: 350,
      padding: 15,
      borderRadius: 2,
      backgroundColor: theme.searchSortPopupBackgroundColor,
    },
    titleContainer: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
    titleText: theme.fonts.panelTitle,
    closeIcon: icon,
    closeIconContainer: { ...iconButton, justifyContent: 'center' },
    instructionsContainer: { marginTop: 5 },
    instructionsText: font,
    scrollView: { maxHeight: Math.min(height / 2, height - ROOM_AROUND_CRITERIA), marginVertical: 10 },
    filterContainer: { marginTop: 5, marginBottom: 15 },
    filterTextLabel: label,
    filterTextInput: {
      ...font,
      minHeight: touchTarget,
      borderBottomWidth: 1,
      borderBottomColor: theme.textInputUnderlineColor,
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
    sortContainer: { marginTop: 5 },
    sortTextLabel: label,
    sortControlContainer: { marginTop: 5, marginBottom: 10 },
    sortControlRow1: { flexDirection: 'row', alignItems: 'center' },
    sortControlRow2: { marginTop: 5, marginLeft: 5, flexDirection: 'row' },
    dropdownContainer: { flexGrow: 1, flexShrink: 1, marginRight: 5 },
    dropdownText: { ...font, flexGrow: 1, flexShrink: 1 },
    sortIcon: icon,
    removeIcon: icon,
    sortIconContainer: { ...iconButton, padding: 5 },
    removeIconContainer: { ...iconButton, padding: 5 },
    sortDivider: { height: 2, alignSelf: 'stretch', marginBottom: 5, backgroundColor: 'grey' },
    buttonContainer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 15 },
  } as const;
}
