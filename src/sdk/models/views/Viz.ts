import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export interface VizSetting {
  name: string;
  value?: string;
  valueType?: string;
}

/** Describes a 3D model and the settings of its viewer. */
export class Viz extends DialogView {
  override type: string = TypeNames.VizTypeName;
  url?: string;
  modelType?: string;
  accessProtocol?: string;
  modelProperties?: VizSetting[];
  componentProperties?: VizSetting[];
}
