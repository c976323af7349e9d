import type { ReactNode, Ref } from 'react';
import type { ImageResizeMode, Insets } from 'react-native';
import type { AnnotationScope } from '@/core/annotationHelper';
import type { FocusableField } from '@/core/uiHelper';
import type { Column, Record as DataRecord, LargeProperty, Property, PropertyDef, PropertyValue } from '@/sdk';
import type { PlatformProps, Style } from './PlatformProps';

export interface BoxProps extends PlatformProps {
  /** "horizontal" scrolls sideways, any other text up and down. */
  scroll?: string;
  scrollContentStyle?: Style;
  keyboardAvoid?: boolean;
  keyboardShouldPersistTaps?: 'always' | 'never' | 'handled';
  extraScrollHeight?: number;
  behavior?: 'position' | 'padding' | 'height';
  animate?: { effect: string; duration?: number; easing?: string; iterations?: number | 'infinite'; delay?: number };
  zoom?: boolean;
}

export interface ActionProps extends PlatformProps {
  id?: string;
  type?: 'button' | 'text' | 'custom';
  menuItem?: { id?: string; actionId?: string; label?: string; iconUrl?: string; modes?: readonly string[] };
  /** Names an action that shows only a picture. */
  accessibilityLabel?: string;
  onFireAction: () => void;
}

export interface ImageProps extends PlatformProps {
  /** An address, or "icon:" and the name of an icon. */
  source: string;
  resizeMode?: ImageResizeMode;
  capInsets?: Insets;
  /** Converted forms say `iconSize` for `size`. */
  iconProps?: { size?: number; iconSize?: number; color?: string };
  /** Takes the laid-out width, and the height that keeps the picture's proportions. */
  adjustAspect?: boolean;
}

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
  /** Call it when content is chosen that takes a moment to be read, and the result with that content. */
  beginChoice?: () => (name: string, value: PropertyValue, mimeType?: string) => void;
  asyncDataCallback?: () => Promise<LargeProperty>;

  /** This and the following, up to `toolTip`, are given in details views only. */
  focusPropertyName?: string;
  isLastProperty?: boolean;
  /** The user has entered the value, or it follows from other entries. */
  isUnsaved?: boolean;
  tabSequence?: FocusableField[];
  onFieldAction?: (action: { actionId?: string }) => void;
  availableValues?: () => PropertyValue[] | undefined;
  availableValuesLoader?: () => Promise<PropertyValue[]>;
  toolTip?: string;

  /** Given in lists only. */
  propertyRef?: Ref<FocusableField>;
}

export interface TableProps extends PlatformProps {
  layout?: { column?: { wrap?: boolean }[] };
  /** The same list while the user types; a new one has the columns measured again. */
  rows?: ReactNode[][];
  rowStyle?: Style;
  cellStyle?: Style;
}
