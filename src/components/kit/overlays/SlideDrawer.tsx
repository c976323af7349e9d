import { useEffect, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { Animated, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Layer } from '@/device/layers/Layer';
import { outOfReachIf } from '@/device/layers/outOfReachIf';

interface DrawerLayout {
  top?: number;
  bottom?: number;
}

export interface SlideDrawerHandle {
  /** Slides away from the place where the drawer last came to rest, so a double tap counts once. */
  toggleDrawer(duration?: number): void;
  /** Slides out, or in with `open`, wherever the drawer is now. */
  closeDrawer(open?: boolean, duration?: number): void;
  readonly isClosing: boolean;
  /** `top` is the margin above the content, and below it unless `bottom` is. */
  set layout(layout: DrawerLayout);
}

interface Props {
  children: ReactNode;
  ref?: Ref<SlideDrawerHandle>;
}

const defaultTop = 45;

/** A drawer that slides in from the left over its whole parent. Its owner drives it through a reference. */
export function SlideDrawer({ children, ref }: Props) {
  const { width } = useWindowDimensions();
  const [{ top = defaultTop, bottom = top }, setLayout] = useState<DrawerLayout>({});
  const [state, setState] = useState<'hidden' | 'shown' | 'closing'>('hidden');
  const [shownShare] = useState(() => new Animated.Value(0));
  const isShown = useRef(false);

  const closeDrawer = (open = false, duration = 800) => {
    isShown.current = !open;
    setState((before) => (open ? 'shown' : before === 'hidden' ? before : 'closing'));
    Animated.timing(shownShare, { toValue: open ? 1 : 0, duration, useNativeDriver: false }).start(({ finished }) => {
      if (!finished) return;
      isShown.current = open;
      if (!open) setState('hidden');
    });
  };
  const toggleDrawer = (duration = 500) => closeDrawer(!isShown.current, duration);

  useImperativeHandle(ref, () => ({
    toggleDrawer,
    closeDrawer,
    isClosing: state === 'closing',
    set layout(layout: DrawerLayout) {
      setLayout(layout);
    },
  }));
  useEffect(() => () => shownShare.stopAnimation(), [shownShare]);

  const translateX = shownShare.interpolate({ inputRange: [0, 1], outputRange: [-Math.trunc(width), 0] });
  const isOpen = state === 'shown';
  return (
    // A closing drawer leaves the page free, whose button brings it back.
    <Layer
      isOpen={isOpen}
      onClose={() => closeDrawer(false, 500)}
      {...outOfReachIf(!isOpen)}
      style={[styles.drawer, { display: state === 'hidden' ? 'none' : 'flex' }]}
    >
      <Animated.View style={[styles.slide, { transform: [{ translateX }] }]}>
        <Pressable
          accessible={false}
          tabIndex={-1}
          onPress={() => toggleDrawer()}
          style={({ pressed }) => ({ flex: 1, width, opacity: pressed ? 0.9 : 1 })}
        >
          <View style={[styles.content, { marginTop: top, marginBottom: bottom }]}>{children}</View>
        </Pressable>
      </Animated.View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  drawer: { position: 'absolute', top: 0, bottom: 0, left: 0, zIndex: 1 },
  slide: { flex: 1 },
  content: { flexDirection: 'row', flexShrink: 1 },
});
