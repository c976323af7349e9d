/*
 * Draws a text in one of two ways. A string that has no handler, cannot be selected and carries no
 * `testID` goes to `plain.Label`; everything else gets a `View` around a full `Text`. Disabling
 * removes the handlers but does not change which way is taken.
 */
import type { ReactNode } from 'react';
import { Text, View, type TextStyle, type ViewStyle } from 'react-native';
import type { KitProps, PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { plain } from '@/device/plain';

interface Styles {
  container: ViewStyle;
  text: TextStyle;
}

export interface TextLabelProps extends KitProps<Styles>, PressProps {
  children?: ReactNode;
  /** The text is cut to this many lines; 0 leaves it whole. */
  numberOfLines?: number;
  selectable?: boolean;
  selectionColor?: string;
  suppressHighlighting?: boolean;
}

export function TextLabel(props: TextLabelProps) {
  const { contextStyles, disabled, testID } = props;
  // Undefined while disabled, which also takes the `button` role away.
  const onPress = disabled ? undefined : props.onPress;
  // Asks `props.onPress`, not the constant above, so that a label keeps its elements when it is
  // disabled and enabled again.
  const onlyShows = !(props.onPress || props.onLongPress || props.selectable || testID);
  if (onlyShows && typeof props.children === 'string')
    return (
      <plain.Label
        containerStyle={contextStyles?.container ?? noStyle}
        style={contextStyles?.text}
        numberOfLines={props.numberOfLines || undefined}
      >
        {props.children}
      </plain.Label>
    );
  return (
    <View style={contextStyles?.container} testID={partId(testID, 'container')}>
      <Text
        style={contextStyles?.text}
        testID={partId(testID, 'text')}
        role={onPress && 'button'}
        onPress={onPress}
        onLongPress={disabled ? undefined : props.onLongPress}
        numberOfLines={props.numberOfLines || undefined}
        selectable={props.selectable || undefined}
        selectionColor={props.selectionColor || undefined}
        suppressHighlighting={props.suppressHighlighting || undefined}
      >
        {props.children}
      </Text>
    </View>
  );
}

/**
 * One object for all labels, so the default keeps its identity between draws.
 */
const noStyle = {};
