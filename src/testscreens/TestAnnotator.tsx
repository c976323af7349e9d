/*
 * Shows a drawing canvas over a sample picture, with controls to try it by hand. The mode lives in
 * this component's state and reaches the canvas as a prop, while undo, redo, clear, zoom and save
 * are called on the canvas through its ref. A save hands back a URI, which is kept in state and
 * shown as a preview.
 */
import { useRef, useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import type { CanvasMode } from '@/builders/images/canvas/canvasMode';
import { DrawingCanvas, type DrawingCanvasHandle } from '@/builders/images/canvas/DrawingCanvas';
import { FolvoCheckbox } from '@/components/kit';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { defaultPromiseHandler } from '@/core/zucore';
import { capitalize, samplePicture } from './shared/samples';

/**
 * Each entry serves as key, label and value of a checkbox, so it must be unique.
 */
const modes: CanvasMode[] = ['draw', 'move', 'place', 'pan'];

export function TestAnnotator() {
  const canvas = useRef<DrawingCanvasHandle>(null);
  const [mode, setMode] = useState<CanvasMode>('pan');
  const [savedUri, setSavedUri] = useState<string>();

  // Without a mounted canvas the whole chain stops at `?.`, and the handler receives undefined
  // instead of a promise.
  const save = () => defaultPromiseHandler(canvas.current?.saveCompositeBinaryImage().then(setSavedUri));

  // The checkboxes act as a radio group: the checked one has no `onChange`, so one mode is always
  // selected. The preview's frame is there before the first save, which keeps the buttons after it
  // from moving.
  return (
    <SafeAreaView>
      <View style={styles.controls}>
        {modes.map((each) => (
          <View key={each} style={styles.mode}>
            <FolvoCheckbox
              aria-label={capitalize(each)}
              checked={each === mode}
              contextStyles={checkboxStyles}
              onChange={each === mode ? undefined : () => setMode(each)}
            />
            <Text>{capitalize(each)}</Text>
          </View>
        ))}
        <ThemedButton buttonText="Undo" onPress={() => canvas.current?.undo()} />
        <ThemedButton buttonText="Redo" onPress={() => canvas.current?.redo()} />
        <ThemedButton buttonText="Clear" onPress={() => canvas.current?.clear()} />
        <ThemedButton buttonText="Save" onPress={save} />
        <View style={styles.preview}>
          {savedUri ? (
            <Image aria-label="Saved image" source={{ uri: savedUri }} resizeMode="contain" style={styles.preview} />
          ) : null}
        </View>
        <ThemedButton buttonText="Zoom IN" onPress={() => canvas.current?.scaleUp()} />
        <ThemedButton buttonText="Zoom OUT" onPress={() => canvas.current?.scaleDown()} />
      </View>
      <DrawingCanvas
        ref={canvas}
        mode={mode}
        imageUri={samplePicture('Equipment')}
        lineColor="red"
        lineThickness={4}
        style={styles.canvas}
      />
    </SafeAreaView>
  );
}

/**
 * Kept outside the component so that each render passes the same object.
 */
const checkboxStyles = { folvoCheckbox: { lineWidth: 2 } };

const styles = StyleSheet.create({
  controls: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, padding: 8 },
  mode: { flexDirection: 'row', alignItems: 'center', gap: 6, minWidth: 84 },
  preview: { width: 100, height: 100 },
  canvas: { height: 350, borderWidth: 1 },
});
