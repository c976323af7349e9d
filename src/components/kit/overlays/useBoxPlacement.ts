import { useRef, useState } from 'react';
import type { LayoutChangeEvent, ViewStyle } from 'react-native';

type Size = Record<'width' | 'height', number>;
type Box = Size & Record<'top' | 'left', number>;

export interface Placing {
  /** Gets the centred box and gives the one to use. The box stays invisible until it has answered. */
  onBeforePositionModal?: (box: Box, container: Size) => Box | Promise<Box>;
  onAfterPositionModal?: (box: Box, container: Size) => void;
}

/** The layout centres a box by itself, in the first frame. Measuring is for an owner who wants to know, or to have a say. */
export function useBoxPlacement({ onBeforePositionModal, onAfterPositionModal }: Placing) {
  const sizes = useRef<{ box?: Size; container?: Size }>({});
  const [placed, setPlaced] = useState<Box>();

  async function place() {
    const { box, container } = sizes.current;
    if (!box || !container) return;
    const centred = centre(box, container);
    const chosen = onBeforePositionModal && (await onBeforePositionModal(centred, container));
    setPlaced(chosen);
    onAfterPositionModal?.(chosen ?? centred, container);
  }

  const measure = (part: 'box' | 'container') => (event: LayoutChangeEvent) => {
    // The size of a placed box is the owner's answer; asking again with it would never end.
    if (part === 'box' && placed) return;
    const { width, height } = event.nativeEvent.layout;
    sizes.current[part] = { width, height };
    place().catch(() => setPlaced(undefined));
  };

  const style: ViewStyle = placed ? { position: 'absolute', ...placed } : { opacity: onBeforePositionModal ? 0 : 1 };
  return { style, measureBox: measure('box'), measureContainer: measure('container') };
}

function centre(box: Size, container: Size): Box {
  const width = Math.min(box.width, container.width);
  const height = Math.min(box.height, container.height);
  return { width, height, top: (container.height - height) / 2, left: (container.width - width) / 2 };
}
