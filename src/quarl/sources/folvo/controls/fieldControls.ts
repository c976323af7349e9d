/*
 * Converts the controls that edit a bound property; each lays its own styles over the shared ones
 * through `asProperty`. Dates and times differ by giving two boxes, one for reading and one for
 * editing, chosen by an expression on the dialog and the property.
 */
import { when } from '@/quarl/sources/folvo/when';
import type { FolvoControl } from './FolvoControl';

const bareInput = { borderBottomWidth: 0, flexGrow: 1, variant: 'standard' };
const frameless = { borderWidth: 0, borderRadius: 0 };

export const textFieldControl = (control: FolvoControl) =>
  control.asProperty({ xStyle: { autoGrow: false, input: { ...bareInput, paddingVertical: 0 } } });

export const textAreaControl = (control: FolvoControl) =>
  control.asProperty({
    style: control.numberOfLines > 1 ? { overflow: control.context.isPUM ? 'auto' : 'scroll' } : {},
    xStyle: { input: { ...bareInput, alignItems: 'flex-start', flexShrink: 1, padding: 0 } },
  });

export const valuePickerControl = (control: FolvoControl) =>
  control.asProperty({ xStyle: { container: { ...control.container, borderWidth: 0 }, dropDown: frameless } });

/**
 * `JSON.stringify` writes the name as a quoted text, so quotes or backslashes in it do not break
 * the expression. The editing container replaces the shared one and so has no `justifyContent`.
 */
export const dateTimeControl = (control: FolvoControl) =>
  when(
    `$dialog.isReadMode or $propDef(${JSON.stringify(control.binding ?? '')}).isReadOnly`,
    control.asProperty({}),
    control.asProperty({
      box: control.context.isPUM ? cheatTop(control) : {},
      xStyle: { container: { borderWidth: 0, folvoId: 'property' }, inputText: frameless },
    }),
  );

/** Lifts the editing box, so that its text stays where it stood while reading. */
function cheatTop({ place, fontSize = 0 }: FolvoControl) {
  // At size 10 the box rises by 2.8 and grows by 1.4; without a known size nothing moves.
  const offset = 0.28 * fontSize;
  return { top: place.top - offset, height: place.height + offset / 2 };
}

/** Bound as `name`, or as `name[value]` when ticking it sets that value. */
export function checkBoxControl(control: FolvoControl) {
  const { binding, element, place } = control;
  if (!binding) return undefined;
  // 'Status[Done]' gives the name 'Status' and the checked value 'Done'; the closing bracket is
  // expected to come last.
  const bracket = binding.indexOf('[');
  const { padding } = element;
  // `place` has already taken the padding off a side that fills the cell; doing it again would
  // shrink the box twice.
  const size = {
    width: place.width - (element.fillsParent('Width') ? 0 : padding.left + padding.right),
    height: place.height - (element.fillsParent('Height') ? 0 : padding.top + padding.bottom),
  };
  const lineColor = element.color('LineColor');
  const folvoCheckbox = {
    checkedValue: bracket < 0 ? undefined : binding.slice(bracket + 1, -1),
    ...size,
    checkedColor: element.color('CheckedColor'),
    uncheckedColor: element.color('UncheckedColor'),
    lineColor,
    showLines: lineColor !== undefined,
  };
  return control.asProperty(
    { box: size, xStyle: { folvoCheckbox } },
    bracket < 0 ? binding : binding.slice(0, bracket),
  );
}
