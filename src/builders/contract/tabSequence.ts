import type { RefCallback } from 'react';
import type { FocusableField } from '@/core/uiHelper';

/** A control's place in the order of focus. It outlasts the control, which takes it again when it returns. */
class TabStop implements FocusableField {
  field?: FocusableField;

  setFocus() {
    this.field?.setFocus?.();
  }
}

const knownRefs = new WeakMap<FocusableField[], Map<string, RefCallback<FocusableField>>>();

/** The order in which the return key leads through the fields of a dialog. The dialog's store keeps the list. */
export const tabSequence = {
  /** The ref by which the controls of a property join the sequence: always the same, so that drawing moves nothing. */
  refFor(sequence: FocusableField[], propertyName: string) {
    const refs = knownRefs.get(sequence) ?? new Map<string, RefCallback<FocusableField>>();
    const ref = refs.get(propertyName) ?? createRef(sequence);
    knownRefs.set(sequence, refs.set(propertyName, ref));
    return ref;
  },

  /** The fields that are drawn now, in the order in which they first appeared. */
  fieldsOf: (sequence: FocusableField[]) =>
    sequence.flatMap((stop) => (stop instanceof TabStop && stop.field ? [stop.field] : [])),
};

function createRef(sequence: FocusableField[]): RefCallback<FocusableField> {
  // A document may show a property more than once.
  const stops: TabStop[] = [];
  const addStop = () => {
    const stop = new TabStop();
    stops.push(stop);
    sequence.push(stop);
    return stop;
  };
  return (field) => {
    const stop = stops.find((each) => !each.field) ?? addStop();
    stop.field = field ?? undefined;
    return () => {
      stop.field = undefined;
    };
  };
}
