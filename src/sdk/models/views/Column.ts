import type * as wire from '@/sdk/wire';
import type { AttributeCellValue } from './AttributeCellValue';

/** A column of a list. One that came from the server also answers what a details cell does. */
export interface Column extends Partial<AttributeCellValue> {
  propertyName: string;
  /** May hold line breaks. */
  heading?: string;
  initialDisplay?: wire.Column['initialDisplay'];
}
