import type { FolvoControl } from './FolvoControl';

export const labelControl = (control: FolvoControl) => label(control, control.element.valueAt('Text'));

/** Stands out, so that the form's author sees what could not be drawn. */
export const unknownControl = (control: FolvoControl) =>
  label(control, 'Unknown', { backgroundColor: 'magenta', fontSize: 12 });

const label = (control: FolvoControl, text?: string, style?: object) =>
  control.boxAround({ text: { ...control.styles({ style }), children: text } }, { box: { pointerEvents: 'none' } });
