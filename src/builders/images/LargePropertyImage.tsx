import { LargeProperty, type PropertyValue } from '@/sdk';
import { PropertyImage } from './PropertyImage';
import type { PropertyImageProps } from './PropertyImageProps';
import { useLargeImage, type ReadLargeProperty } from './useLargeImage';

export interface LargePropertyImageProps extends PropertyImageProps {
  largeProperty?: PropertyValue;
  asyncDataCallback?: ReadLargeProperty;
  /** The value has content, to show or to read first. */
  isLargeProperty?: boolean;
  /** Tells whose picture this is. While it stays the same, the picture stays on show as it is read again. */
  subject?: string;
}

/** A picture whose content is read from the server when it is first shown. */
export function LargePropertyImage({
  largeProperty,
  asyncDataCallback,
  isLargeProperty,
  subject,
  ...props
}: LargePropertyImageProps) {
  const value = isLargeProperty && largeProperty instanceof LargeProperty ? largeProperty : undefined;
  return <PropertyImage {...props} {...useLargeImage(value, asyncDataCallback, subject)} />;
}
