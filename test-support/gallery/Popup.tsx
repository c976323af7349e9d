import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { PavButton, PavTextBodyOne } from '@/pav/components';
import { pavPopupCore } from '@/pav/core';

/** A button with a popup as a page would build it from the core: in a browser, a view's ref is its element. */
export function Popup() {
  const [isOpen, setIsOpen] = useState<boolean>();
  const target = useRef<View & HTMLElement>(null);
  const popup = useRef<View & HTMLElement>(null);
  useEffect(() => {
    const context = { props: { target: target.current!, targetVertical: 'bottom' as const }, popupEl: popup.current! };
    pavPopupCore.updatePopupLocation(context);
    if (isOpen === undefined) pavPopupCore.setClosedStyles(context);
    else if (isOpen) pavPopupCore.runOpenAnimation(context);
    else pavPopupCore.runCloseAnimation(context);
  }, [isOpen]);
  return (
    // The border moves the corner that the popup's place counts from.
    <View style={{ borderWidth: 3, borderColor: 'transparent' }}>
      <View ref={target}>
        <PavButton appearance="text" text="Popup" onPress={() => setIsOpen(!isOpen)} />
      </View>
      <View ref={popup} testID="popup" pointerEvents="none" style={{ backgroundColor: 'gold' }}>
        <PavTextBodyOne>Hint</PavTextBodyOne>
      </View>
    </View>
  );
}
