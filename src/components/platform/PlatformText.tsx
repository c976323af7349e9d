import { Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { categorizeNativeStyles } from '@/core/styleHelper/categorizeNativeStyles';
import type { PlatformProps, Style } from '@/quarl/platform/PlatformProps';
import { drawableContent } from './drawableContent';
import { subStyle } from './subStyle';

interface Props extends PlatformProps {
  style?: Style & { numberOfLines?: number };
}

/** Drawn by the thousand: it has no hooks, splits each style once, and leaves out a view that would do nothing. */
export function PlatformText({ style = noStyle, xStyle, children }: Props) {
  const { text, container } = split(style);
  const ownText = subStyle(xStyle, 'text');
  const ownContainer = subStyle(xStyle, 'container');
  const content = (
    <Text style={ownText ? [text, ownText] : text} numberOfLines={style.numberOfLines || undefined}>
      {drawableContent(children)}
    </Text>
  );
  return container || ownContainer ? <View style={[container, ownContainer]}>{content}</View> : content;
}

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
