/*
 * Opens a popup modal in two forms, fitted to its content and full screen, with other lines from
 * one opening to the next. The page counts the closings of both modals in one number and derives
 * the lines from it, while each modal keeps its own visibility.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { PopupModal } from '@/components/platform/popups/PopupModal';
import { Log } from '@/sdk';
import { PressableText, Section } from '@/testscreens/shared/parts';
import { TallPage } from './TallPage';

const blocks = [
  [1, 2, 3, 4, 5],
  [6, 7, 8, 9, 10],
  [11, 12, 13, 14, 15],
];

/** Each opening, of either modal, shows the next block of lines. */
export function TestModalPage() {
  const [closings, setClosings] = useState(0);
  // The remainder wraps around: closings 0, 1 and 2 give the lines from 1, 6 and 11, and closing 3
  // gives those from 1 again. The index is thus always within the array, which is what the `!`
  // relies on.
  const shared = { block: blocks[closings % blocks.length]!, onClosed: () => setClosings(closings + 1) };
  return (
    <TallPage title="Simple Test MODAL Page">
      <Modal {...shared} title="MODAL - AUTO SIZE TO CONTENT" onToggle={() => Log.debug('TOGGLE B')} />
      <Modal {...shared} title="MODAL - FULLSCREEN" isFullScreen />
    </TallPage>
  );
}

interface ModalProps {
  title: string;
  block: number[];
  isFullScreen?: boolean;
  onToggle?: () => void;
  onClosed: () => void;
}

function Modal({ title, block, isFullScreen, onToggle, onClosed }: ModalProps) {
  const [isVisible, setIsVisible] = useState(false);

  function toggle() {
    onToggle?.();
    // Counted on closing and not on opening. The count and the visibility change in the same
    // render, so the closing modal does not flash the next lines.
    if (isVisible) onClosed();
    setIsVisible(!isVisible);
  }

  return (
    <Section title={title}>
      <PressableText onPress={toggle}>OPEN ME</PressableText>
      {isVisible && (
        <PopupModal isFullScreen={isFullScreen} onPressOverlay={toggle}>
          {block.map((number) => (
            <Text key={number} style={[line, onDarkGrey]}>{`ITEM ${number}`}</Text>
          ))}
          <PressableText style={onDarkGrey} onPress={toggle}>
            CLOSE ME
          </PressableText>
        </PopupModal>
      )}
    </Section>
  );
}

const onDarkGrey = { color: 'white' };
const line = { paddingHorizontal: 12, paddingTop: 12 };
