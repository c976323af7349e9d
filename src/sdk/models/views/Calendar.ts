/*
 * Adds to `DialogView` the optional names of the properties that hold an entry's description,
 * start, end and occurrence.
 */
import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export class Calendar extends DialogView {
  override type: string = TypeNames.CalendarTypeName;
  descriptionPropertyName?: string;
  startDatePropertyName?: string;
  startTimePropertyName?: string;
  endDatePropertyName?: string;
  endTimePropertyName?: string;
  occurDatePropertyName?: string;
  occurTimePropertyName?: string;
}
