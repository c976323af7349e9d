import type { ComponentProps } from './ComponentProps';

/** All that a cell of a Folvo form changes of the control in it. The cell gives that its frame and its size. */
const folvoCell = {
  /** However narrow the cell, the input is as large as it, and its text stays where it stood while reading. */
  textField: {
    container: { flexShrink: 1, alignSelf: 'stretch', overflow: 'visible' },
    input: { width: '100%', minWidth: 0, flexShrink: 1, paddingHorizontal: 1 },
    focusedInput: { outlineWidth: 1, outlineOffset: -1 },
  },
  picker: {
    container: {
      borderWidth: 0,
      flexGrow: 1,
      flexShrink: 1,
      alignSelf: 'stretch',
      gap: 0,
      paddingVertical: 0,
      paddingHorizontal: 1,
      minHeight: 0,
    },
    text: { numberOfLines: 1 },
  },
  /** A finger reaches the control anywhere in the cell, also with an icon beside it. */
  composite: { alignSelf: 'stretch' },
  label: { flexShrink: 1 },
  /** The form styles its fields for text, which would pull a switch to the width of the cell. */
  switch: {},
  /** It may be as small as the text beside it, and a field is no higher than a text. */
  icon: { size: {}, marginWhileEditing: -12 },
  /** The whole place that the form's author drew has the colour, and takes the tap that chooses a picture. */
  picture: {
    ownStyles: /^(padding.*|backgroundColor)$/,
    placeholder: { alignItems: 'center', justifyContent: 'center' },
  },
} as const;

/** Nothing for a control that stands elsewhere. */
export const folvoCellOf = ({ contextStyles }: ComponentProps) =>
  contextStyles?.container?.folvoId ? folvoCell : undefined;
