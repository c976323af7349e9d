import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { ClipPath, Defs, G, Rect } from 'react-native-svg';
import type { Size } from '@/device/sheet/types';
import type { Drawing } from './Drawing';
import { MarkShape } from './MarkShape';

/** What is drawn, cut off at the edges of the sheet as it will be in the saved picture. */
export const Marks = observer(function Marks({ drawing, sheet }: { drawing: Drawing; sheet: Size }) {
  const edges = `edges${useId().replace(/\W/g, '')}`;
  return (
    <>
      <Defs>
        <ClipPath id={edges}>
          <Rect {...sheet} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${edges})`}>
        {drawing.marks.map((mark, index) => mark !== drawing.replacedMark && <MarkShape key={index} mark={mark} />)}
        <Draft drawing={drawing} />
      </G>
    </>
  );
});

/** The only part that is drawn again while a finger moves. */
const Draft = observer(function Draft({ drawing: { draft } }: { drawing: Drawing }) {
  return draft ? <MarkShape mark={draft.mark} /> : null;
});
