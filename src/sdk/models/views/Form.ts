import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

/** Lays out the views of its dialog's children. */
export class Form extends DialogView {
  override type: string = TypeNames.FormTypeName;
  formStyle?: string;
}
