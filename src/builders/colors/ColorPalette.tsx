/*
 * Shows a grid of named colours in a modal window, marks the chosen one and reports a pressed one.
 * The language's `colorNames` supplies both the colours, as its keys, and the names that are read
 * out. The window holds no state and is visible as long as it is mounted, so its owner has to
 * remove it after a pick or a close.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ButtonBase, Icon, Modal } from '@/components/kit';
import { serviceFactory } from '@/core/services/serviceFactory';
import { selectedIf } from '@/device/selectedIf';
import { Swatch } from './Swatch';

interface Props {
  /**
   * Compared as a plain string, so it must be spelt like the keys of `colorNames`, or no swatch is
   * marked.
   */
  chosen?: string;
  onPick: (color: string) => void;
  onClose: () => void;
}

/** A window with the common colours. Any other is typed into the field. */
export function ColorPalette({ chosen, onPick, onClose }: Props) {
  const { controls, generic } = serviceFactory.lang;
  return (
    <Modal
      aria-label={controls.pickColor}
      visible
      overlayClose
      showCancel
      cancelButtonText={generic.cancel}
      onClose={onClose}
    >
      <Text role="heading" style={styles.title}>
        {controls.pickColor}
      </Text>
      <View style={styles.grid}>
        {Object.entries(controls.colorNames).map(([color, name]) => (
          <ButtonBase key={color} aria-label={name} {...selectedIf(color === chosen)} onPress={() => onPick(color)}>
            <Swatch color={color} size={SWATCH}>
              {color === chosen && <Icon name="check" size={18} contextStyles={mark} />}
            </Swatch>
          </ButtonBase>
        ))}
      </View>
    </Modal>
  );
}

/**
 * Five swatches need only four gaps between them: 5 * (48 + 12) - 12 gives a width of 288.
 */
const [SWATCH, GAP, COLUMNS] = [48, 12, 5];

/**
 * A padding of 2 around an icon of 18 makes 22, so a radius of 11 gives a white disc, on which the
 * check shows against dark colours too.
 */
const mark = { container: { padding: 2, borderRadius: 11, backgroundColor: '#fff' }, icon: { color: '#1c242c' } };
const styles = StyleSheet.create({
  title: { padding: 16, fontSize: 18, fontWeight: '600', color: '#1c242c' },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
    width: COLUMNS * (SWATCH + GAP) - GAP,
    margin: 16,
    marginTop: 0,
  },
});
