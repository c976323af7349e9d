import { observer } from 'mobx-react-lite';
import { createContext, type ReactNode, use, useRef, useState } from 'react';
import { View, type ViewProps } from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { outOfReachIf } from './outOfReachIf';
import { useLayer } from './useLayer';

const Stack = createContext<object>({});

/** Stands around layers that cover each other. */
export function LayerStack({ children }: { children: ReactNode }) {
  const [stack] = useState(() => ({}));
  return <Stack value={stack}>{children}</Stack>;
}

interface Props extends ViewProps {
  /** Lies on top. What never does is the ground. */
  isOpen?: boolean;
  /** What the layer's own close or back button does. */
  onClose?: () => void;
}

/** A view of a page that lies over others, or beneath them. Of a stack only the layer that opened last can be reached. */
export const Layer = observer(function Layer({ isOpen = false, onClose, style, ...view }: Props) {
  const area = useRef<View>(null);
  const isCovered = useLayer({ area, stack: use(Stack), isWithinPage: true, isOpen, onClose });
  const reach = isCovered ? outOfReachIf(true) : isOpen && { ...onTop, onAccessibilityEscape: onClose };
  return <View {...view} {...reach} ref={area} style={[style, withoutOutline]} />;
});

const onTop = { tabIndex: -1, accessibilityViewIsModal: true } as const;
const withoutOutline = browserStyle({ outlineStyle: 'none' });
