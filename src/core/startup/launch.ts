// The order counts: the stores read the device's storage as soon as they load.
import './SdkBootstrap';
import './AppBootstrap';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { AppRoot } from '@/pages/AppRoot';

AppRegistry.registerComponent('zumoba', () => AppRoot);
registerRootComponent(AppRoot);
