// The order counts: the stores read the device's storage as soon as they load.
import './SdkBootstrap';
import './AppBootstrap';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { push } from '@/device/push';
import { AppRoot } from '@/pages/AppRoot';
import { BackgroundMessageTask } from '@/pages/pushNotifications';

AppRegistry.registerComponent('zumoba', () => AppRoot);
registerRootComponent(AppRoot);
push.setBackgroundTask(BackgroundMessageTask);
