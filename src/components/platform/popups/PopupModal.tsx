/*
 * Draws content in a box mid-screen and lets the owner put the box elsewhere. Layout events fill
 * `container` and `content`; once both are known, an effect calculates the centred box, offers it
 * to `onBeforePositionModal` and keeps the answer in `placed`. A second effect reports that to
 * `onAfterPositionModal`. Without `onBeforePositionModal` the measured box serves the report
 * alone, and the layout engine does the centring.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { KeyboardAvoidingView, type LayoutRectangle, ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { calculateModalDimensions, type ModalBox, type Size } from './calculateModalDimensions';
import { PopupWindow } from './PopupWindow';

export interface ModalContainer extends LayoutRectangle {
  pageX: number;
  pageY: number;
}

export interface PopupModalProps {
  /** What a screen reader calls the popup. */
  label?: string;
  children?: ReactNode;
  contextStyles?: { overlay?: ViewStyle; modal?: ViewStyle };
  style?: ViewStyle;
  isTransparentOverlay?: boolean;
  isFullScreen?: boolean;
  /**
   * In full screen this replaces both ratios below and sets the exact size, not a limit.
   */
  fullScreenRatio?: number;
  modalWidthRatio?: number;
  modalHeightRatio?: number;
  /** A tap beside the popup, and "Back". */
  onPressOverlay?: () => void;
  /** Gives the box to use in place of the centred one. Until it has answered, the popup is invisible. */
  onBeforePositionModal?: (box: ModalBox, container: ModalContainer) => ModalBox | Promise<ModalBox>;
  onAfterPositionModal?: (box: ModalBox, container: ModalContainer) => void;
}

/** A popup in the middle of the screen. It is open for as long as its owner draws it with children. */
export const PopupModal = observer(function PopupModal({
  label = serviceFactory.lang.controls.choices,
  children,
  contextStyles,
  style,
  isTransparentOverlay,
  isFullScreen = false,
  fullScreenRatio = 1,
  modalWidthRatio = 0.75,
  modalHeightRatio = 0.9,
  onPressOverlay,
  onBeforePositionModal,
  onAfterPositionModal,
}: PopupModalProps) {
  const [container, setContainer] = useState<ModalContainer>();
  const [content, setContent] = useState<Size>();
  // The box is kept with the container it was worked out for, so a report cannot pair it with a
  // newer one. Undefined until the first answer and after a failed one.
  const [placed, setPlaced] = useState<{ box: ModalBox; container: ModalContainer }>();
  const widthRatio = isFullScreen ? fullScreenRatio : modalWidthRatio;
  const heightRatio = isFullScreen ? fullScreenRatio : modalHeightRatio;

  // Being async, this turns a plain answer, a promise and a thrown error alike into one promise.
  // An owner with no callback gets the calculated box back.
  const adjust = useLatestCallback(
    async (box: ModalBox, area: ModalContainer) => onBeforePositionModal?.(box, area) ?? box,
  );
  useEffect(() => {
    // The two layout events may come in either order.
    if (!container || !content) return;
    // An answer can arrive after the sizes have changed again. The cleanup marks it as outdated,
    // so a slow answer for an old size cannot replace a newer box.
    let isLatest = true;
    adjust(calculateModalDimensions(container, content, { widthRatio, heightRatio, isFullScreen }), container).then(
      (box) => isLatest && setPlaced({ box, container }),
      () => isLatest && setPlaced(undefined),
    );
    return () => {
      isLatest = false;
    };
  }, [container, content, widthRatio, heightRatio, isFullScreen, adjust]);

  const report = useLatestCallback(() => placed && onAfterPositionModal?.(placed.box, placed.container));
  // On mount `placed` is still undefined and nothing is reported.
  useEffect(() => {
    report();
  }, [placed, report]);

  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (!children) return null;

  // The layout engine centres the box in the first frame and follows its content; only an owner's box needs measures.
  const width = `${widthRatio * 100}%` as const;
  const height = `${heightRatio * 100}%` as const;
  // Full screen fixes the size; otherwise the ratios are upper limits, by default 75% of the width
  // and 90% of the height, and smaller content gives a smaller box.
  const centred = isFullScreen ? { width, height } : { maxWidth: width, maxHeight: height };
  // While it waits for an answer the box is transparent but still laid out, because its content
  // has to be measured before any answer can come.
  const adjusted: ViewStyle = placed ? { position: 'absolute', ...placed.box } : { ...centred, opacity: 0 };

  // The placement comes last in the box's style list, so neither `style` nor `contextStyles.modal`
  // can override it. The scroll view lets content be taller than the box, so the measured height
  // may exceed the limit.
  return (
    <PopupWindow
      label={label}
      isTransparent={isTransparentOverlay}
      overlayStyle={contextStyles?.overlay}
      onPressOverlay={onPressOverlay}
      onRequestClose={onPressOverlay}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.layer}>
        <SafeAreaView style={styles.layer}>
          <View
            testID="popup__container"
            style={[styles.layer, styles.centre]}
            onLayout={({ nativeEvent: { layout } }) => setContainer({ ...layout, pageX: layout.x, pageY: layout.y })}
          >
            <View
              testID="popup__box"
              style={[getBoxStyle(), style, contextStyles?.modal, onBeforePositionModal ? adjusted : centred]}
            >
              <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.grow}>
                <View
                  testID="popup__content"
                  style={styles.grow}
                  onLayout={({ nativeEvent }) => setContent(nativeEvent.layout)}
                >
                  {children}
                </View>
              </ScrollView>
            </View>
          </View>
        </SafeAreaView>
      </KeyboardAvoidingView>
    </PopupWindow>
  );
});

/**
 * The theme is read while the popup renders, so the observer redraws it when the theme changes.
 */
function getBoxStyle(): ViewStyle {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    borderRadius: 2,
    backgroundColor: theme.modalBackgroundColor,
    shadowColor: theme.modalShadowColor,
    shadowOpacity: 0.5,
    shadowOffset: { width: 2, height: 2 },
    shadowRadius: 1,
  };
}

/**
 * `box-none` hands taps beside the box to the overlay. `grow` lets short content fill a box of
 * fixed size.
 */
const styles = StyleSheet.create({
  layer: { flex: 1, pointerEvents: 'box-none' },
  centre: { alignItems: 'center', justifyContent: 'center' },
  grow: { flexGrow: 1 },
});
