/*
 * Picks one of four ways to draw a box. `scroll` is looked at first, then `animate`, then `zoom`,
 * and a box with none of them is a plain one, so of several settings the first in this order
 * decides. Being a `memo`, it is not drawn again for props that are the same objects as before: a
 * changed style must come as a new object.
 */
import { memo } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { areMany, DrawnWhenNear } from '@/components/platform/nearWindow/DrawnWhenNear';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';
import { ZoomableContainer } from '@/components/platform/zoom/ZoomableContainer';
import { plain } from '@/device/plain';
import { styleValues } from '@/device/styleValues';
import type { BoxProps } from '@/quarl/platform/elementProps';
import { Log } from '@/sdk';
import { AnimatedBox } from './AnimatedBox';
import { ScrollArea } from './ScrollArea';

/** The container of nearly every document: plain, scrolling, animated or zoomable. */
export const PlatformBox = memo(function PlatformBox({
  style,
  scroll,
  scrollContentStyle,
  animate,
  zoom,
  ...settings
}: BoxProps) {
  // Done before the choice, so that all four kinds of box get the same prepared children.
  const children = withTextsWrapped(settings.children);
  if (scroll) {
    if (animate) Log.error(`Can't animate a scroll view (animate: ${JSON.stringify(animate)})`);
    // A phone refuses these two on the scroll view itself: they are about its content.
    const { alignItems, justifyContent, ...frameStyle } = style ?? {};
    // What `scrollContentStyle` says comes later and wins: with `alignItems` "center" in the style
    // and "flex-start" there, the content starts at the edge.
    const contentStyle = { alignItems, justifyContent, ...scrollContentStyle };
    // Any other value that gets here scrolls vertically. Only then is the content drawn in parts,
    // as `ScrollArea` too allows late drawing only when it is not horizontal.
    const isHorizontal = scroll === 'horizontal';
    return (
      <ScrollArea
        horizontal={isHorizontal}
        style={withPointerEvents(styleValues.adaptCorners(frameStyle))}
        contentContainerStyle={contentStyle}
        keyboardAvoid={settings.keyboardAvoid}
        keyboardShouldPersistTaps={settings.keyboardShouldPersistTaps ?? 'always'}
        extraScrollHeight={settings.extraScrollHeight}
      >
        {isHorizontal ? children : <DrawnWhenNear style={contentStyle}>{children}</DrawnWhenNear>}
      </ScrollArea>
    );
  }
  // The style goes on with its `transform`, which the animated box joins to the steps of its
  // effect.
  if (animate)
    return (
      <AnimatedBox animate={animate} style={withPointerEvents(style)}>
        {children}
      </AnimatedBox>
    );
  if (zoom) return <ZoomableContainer style={style}>{children}</ZoomableContainer>;
  // The wrapper for late drawing is added only where there are many children, so a small box has
  // no extra layer.
  return (
    <plain.Box style={withPointerEvents(style)}>
      {areMany(children) ? <DrawnWhenNear style={style}>{children}</DrawnWhenNear> : children}
    </plain.Box>
  );
});

/** A browser knows these two only as classes, which say something about the children too. */
const { passing, catching } = StyleSheet.create<Record<'passing' | 'catching', ViewStyle>>({
  passing: { pointerEvents: 'box-none' },
  catching: { pointerEvents: 'box-only' },
});

/**
 * The registered style is added behind the box's own. Any other style, or a missing one, comes
 * back as it is, so an ordinary box gets no new array with each drawing.
 */
function withPointerEvents(style?: ViewStyle) {
  if (style?.pointerEvents === 'box-none') return [style, passing];
  return style?.pointerEvents === 'box-only' ? [style, catching] : style;
}
