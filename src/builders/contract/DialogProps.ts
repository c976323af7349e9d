import type { Ref } from 'react';
import type { AnnotationScope } from '@/core/annotationHelper';
import type { FocusableField } from '@/core/uiHelper';
import type { AttributeCellValue, LargeProperty, Property, PropertyValue, Record, ValueKind } from '@/sdk';

/** What the owner of a control knows about the property and its setting. */
export interface DialogProps {
  isReadMode?: boolean;
  /** A chart that is bound to no property gets an `errorMessage` in a stand-in. */
  property?: Partial<Property> & { errorMessage?: string };
  /** The words by which the view names the property: the accessible name of its input. */
  label?: string;
  asyncDataCallback?: () => Promise<LargeProperty | undefined>;
  propDef?: ValueKind;
  record?: Record;
  records?: Record[];
  /** The property's cell in a details view, its column in a list. */
  viewDef?: Partial<AttributeCellValue>;
  viewType?: string;
  orientation?: string;
  isCompactView?: boolean;
  enabledAnnotations?: AnnotationScope;
  isFocused?: boolean;
  /** With a MIME type, the value is the Base64 data of a large property. */
  onValueChangeHandler?: (name: string, value: PropertyValue, mimeType?: string) => void;
  /** Call it when content is chosen that takes a moment to be read, and the result with that content. */
  beginChoice?: () => (name: string, value: PropertyValue, mimeType?: string) => void;
  availableValuesLoader?: () => Promise<PropertyValue[] | undefined>;
  availableValues?: PropertyValue[];
  actionOnPressHandler?: (action: { actionId?: string }) => void;
  /** Its value is shown in place of the property's. */
  stagedValue?: { value?: PropertyValue };
  autoGrow?: boolean;
  isUnsaved?: boolean;
  tabSequenceArray?: FocusableField[];
  tabSequenceHandler?: (field: FocusableField) => void;
  refHandler?: Ref<Required<FocusableField>>;
}
