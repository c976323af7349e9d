import { Fragment, memo, type ReactElement } from 'react';
import { DialogComponentBuilder } from '@/builders/contract';
import { TextLabel } from '@/components/kit';
import type { FocusableField } from '@/core/uiHelper';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import { TypeNames } from '@/sdk';
import { focusNextField } from './focusNextField';

/** The control that fits one property of a record. In read mode it is given nothing by which to change the value. */
export const PlatformProperty = memo(function PlatformProperty(props: PropertyProps) {
  const { isReadMode = false, property, viewDef } = props;
  const builder = new DialogComponentBuilder()
    .setAsyncDataCallback(props.asyncDataCallback)
    .setViewType(props.viewType)
    .setReadMode(isReadMode)
    .setRecord(props.record)
    .setProperty(property)
    .setPropDef(props.propertyDef)
    .setViewDef(viewDef)
    .setLabel(props.label)
    .setFocusedState(props.focusPropertyName === property.name)
    .setEnabledAnnotations(props.annotationMode)
    .setActionOnPressHandler(props.onFieldAction)
    .setStyle(props.style)
    .setContextStyles(props.xStyle);
  if (isReadMode)
    return props.viewType === TypeNames.ListTypeName ? forOneRecord(builder.build(), props) : builder.build();

  if (viewDef?.isDropDownEntryMethod || viewDef?.isComboBoxEntryMethod)
    builder.setAvailableValuesLoader(props.availableValuesLoader);
  return builder
    .setOnValueChangeHandler(props.onValueChanged)
    .setBeginChoice(props.beginChoice)
    .setUnsaved(props.isUnsaved)
    .setTabSequenceArray(props.tabSequence)
    .setTabSequenceHandler((field) => submit(field, props))
    .build();
});

/** A row is used again for other records. Its labels may be too, but not a control that has loaded a picture. */
const forOneRecord = (control: ReactElement | null, { record }: PropertyProps) =>
  control?.type === TextLabel ? control : <Fragment key={record?.id}>{control}</Fragment>;

/** A tag that is read into the last field ends the form. */
function submit(field: FocusableField, props: PropertyProps) {
  const { propertyDef, isLastProperty, onFieldAction } = props;
  if (propertyDef?.isNFCType && isLastProperty && onFieldAction) onFieldAction({ actionId: '#save' });
  else if (props.tabSequence) focusNextField(field, props.tabSequence);
}
