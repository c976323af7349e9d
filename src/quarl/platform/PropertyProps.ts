import type { Ref } from 'react';
import type { AnnotationScope } from '@/core/annotationHelper';
import type { FocusableField } from '@/core/uiHelper';
import type { Column, Record as DataRecord, LargeProperty, Property, PropertyDef, PropertyValue } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

/** One property of a record and its setting. The callbacks stay the same from one drawing to the next. */
export interface PropertyProps extends Omit<PlatformProps, 'children'> {
  /** Carries an `errorMessage` when a chart is bound to a property that the record lacks. */
  property: Property & { errorMessage?: string };
  propertyDef?: PropertyDef;
  /** The cell of a details view, or the column of a list. */
  viewDef?: Column;
  record?: DataRecord;
  /** The property's label or column heading: the accessible name of its input. */
  label?: string;
  isReadMode?: boolean;
  annotationMode?: AnnotationScope;
  viewType?: string;
  /** With a MIME type the value is the Base64 content of a large property. */
  onValueChanged?: (name: string, value: PropertyValue, mimeType?: string) => void;
  asyncDataCallback?: () => Promise<LargeProperty>;

  /** This and the following, up to `toolTip`, are given in details views only. */
  focusPropertyName?: string;
  isLastProperty?: boolean;
  tabSequence?: FocusableField[];
  onFieldAction?: (action: { actionId?: string }) => void;
  availableValues?: () => PropertyValue[] | undefined;
  availableValuesLoader?: () => Promise<PropertyValue[]>;
  toolTip?: string;

  /** Given in lists only. */
  propertyRef?: Ref<FocusableField>;
}
