import { createContext, memo, useContext } from 'react';
import { Text, type TextStyle, type ViewStyle } from 'react-native';
import { categorizeNativeStyles } from '@/core/styleHelper/categorizeNativeStyles';
import { plain } from '@/device/plain';
import { subStyle, type PlatformProps, type Style } from '@/quarl/platform/PlatformProps';
import { drawableContent } from './drawableContent';

interface Props extends PlatformProps {
  style?: Style & { numberOfLines?: number };
}

const IsInText = createContext(false);

/** Drawn by the thousand: it splits each style once, and leaves out a view that would do nothing. */
export const PlatformText = memo(function PlatformText({ style = noStyle, xStyle, children }: Props) {
  const { text, container } = split(style);
  const ownText = subStyle(xStyle, 'text');
  const ownContainer = subStyle(xStyle, 'container');
  const textStyle = ownText ? [text, ownText] : text;
  const containerStyle = ownContainer ? [container, ownContainer] : container;
  const numberOfLines = Number(style.numberOfLines) || undefined;
  const isInText = useContext(IsInText);
  if (!isInText && typeof children === 'string' && !numberOfLines)
    return (
      <plain.Label containerStyle={containerStyle} style={textStyle}>
        {children}
      </plain.Label>
    );

  const content = (
    <Text style={textStyle} numberOfLines={numberOfLines}>
      <IsInText value>{drawableContent(children)}</IsInText>
    </Text>
  );
  return containerStyle ? <plain.Box style={containerStyle}>{content}</plain.Box> : content;
});

const noStyle = {};
const splits = new WeakMap<object, { text: TextStyle; container?: ViewStyle }>();

function split(style: NonNullable<Props['style']>) {
  let parts = splits.get(style);
  if (!parts) {
    const { numberOfLines: _numberOfLines, ...rest } = style;
    const { text, container } = categorizeNativeStyles(rest);
    // On a phone a text in a row wraps at the row's end; a browser must be told to.
    if (container.flexDirection === 'row') {
      text.flexShrink = container.flexShrink ??= 1;
      container.alignItems ??= 'flex-start';
    }
    // Unlike a view, a text shrinks in the browser; without its view it must take the same room.
    parts = Object.keys(container).length > 0 ? { text, container } : { text: { ...text, flexShrink: 0 } };
    splits.set(style, parts);
  }
  return parts;
}
