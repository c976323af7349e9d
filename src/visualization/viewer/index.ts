export { PivoMonikerLookup as LUMMonikerConverter } from '@/device/view3d/PivoMonikerLookup';
export {
  ZEMLocalize as LUMLocalize,
  ZEMRange as LUMRange,
  ZEMSelection as LUMSelection,
  ZEMSelectionChanged as LUMSelectionChanged,
  ZEMTransform as LUMTransform,
} from '@/device/view3d/values';
export { LUM } from './component/LUM';
export { LUM_ENUM } from './LUM_ENUM';
export { LUMModelObject } from './models/LUMModelObject';
export { LUMOKTAAuth } from './models/LUMOKTAAuth';
export { LUMPropertyObject } from './models/LUMPropertyObject';
