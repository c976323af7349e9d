/*
 * Gives `DialogView` the type name of a list view.
 */
import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export class List extends DialogView {
  override type: string = TypeNames.ListTypeName;
}
