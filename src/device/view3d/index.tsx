import { View } from 'react-native';
import type { ZEMViewComponent } from './types';

/** Holds the place of the view that draws. */
export const ZEMView: ZEMViewComponent = () => <View style={{ flex: 1 }} />;
