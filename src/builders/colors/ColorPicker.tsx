/*
 * Draws a button with the current colour, or a palette icon when there is none, and opens
 * `ColorPalette` on a press. Its only state is whether the palette is open. The colour belongs to
 * the owner: a pick goes out through `onChange`, and the button changes when the new `color` comes
 * in.
 */
import { useState } from 'react';
import { ButtonBase, Icon } from '@/components/kit';
import { touchTarget } from '@/components/kit/contract';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ColorPalette } from './ColorPalette';
import { Swatch } from './Swatch';

interface Props {
  /** As "#rrggbb". */
  color?: string;
  label?: string;
  /** The palette closes when another one comes. */
  subject?: string;
  onChange: (color: string) => void;
}

export function ColorPicker({ color, label, subject, onChange }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const { pickColor } = serviceFactory.lang.controls;
  const close = () => setIsOpen(false);
  // A palette left open would hand its pick to the handler of the next record.
  useNextSubject(subject, close);
  const pick = (picked: string) => {
    // The palette does not close itself after a pick.
    close();
    onChange(picked);
  };
  return (
    <>
      <ButtonBase
        aria-label={label ? `${pickColor}: ${label}` : pickColor}
        contextStyles={button}
        onPress={() => setIsOpen(true)}
      >
        {color ? <Swatch color={color} size={28} /> : <Icon name="palette" size={20} />}
      </ButtonBase>
      {isOpen && <ColorPalette chosen={color} onPick={pick} onClose={close} />}
    </>
  );
}

const button = { container: { width: touchTarget, height: touchTarget, marginVertical: -2 } };
