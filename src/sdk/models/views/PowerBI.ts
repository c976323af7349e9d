/*
 * Extends the plain dialog view with an embed's token, URL and id.
 */
import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export class PowerBI extends DialogView {
  override type: string = TypeNames.PowerBITypeName;
  accessToken?: string;
  embedUrl?: string;
  embedId?: string;
}
