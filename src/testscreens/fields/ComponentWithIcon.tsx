/*
 * Places an icon next to a control in one of two ways: an element whose type declares
 * renderAccessory gets the icon through that prop, and any other element is put in a row with it.
 */
import { cloneElement, type ReactElement } from 'react';
import { View, type ViewStyle } from 'react-native';

interface Props {
  BaseComponent: ReactElement;
  IconComponent: ReactElement;
  isIconBefore?: boolean;
  style?: ViewStyle;
  contextStyles?: { container?: ViewStyle };
}

/** A control with an icon beside it. A control that has a place for an accessory draws the icon itself. */
export function ComponentWithIcon({ BaseComponent, IconComponent, isIconBefore, style, contextStyles }: Props) {
  // On this path isIconBefore, style and contextStyles have no effect, since the control itself
  // places the accessory.
  if (takesAccessory(BaseComponent)) return cloneElement(BaseComponent, { renderAccessory: () => IconComponent });
  const flexDirection = isIconBefore ? 'row-reverse' : 'row';
  return (
    <View style={[{ flexDirection, alignItems: 'center' }, style, contextStyles?.container]}>
      {BaseComponent}
      {IconComponent}
    </View>
  );
}

function takesAccessory(element: ReactElement): element is ReactElement<{ renderAccessory: () => ReactElement }> {
  // Looks at the static fields of the type, not at the props of the element. A type with neither
  // field spreads to an empty object, which gives false.
  const { propTypes, defaultProps } = element.type as { propTypes?: object; defaultProps?: object };
  return 'renderAccessory' in { ...propTypes, ...defaultProps };
}
