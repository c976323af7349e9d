/*
 * Gives `DialogView` the type name of a details view.
 */
import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export class Details extends DialogView {
  override type: string = TypeNames.DetailsTypeName;
}
