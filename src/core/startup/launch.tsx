// The order counts: the stores read the device's storage as soon as they load.
import './SdkBootstrap';
import './AppBootstrap';
import { registerRootComponent } from 'expo';
import { AppRegistry } from 'react-native';
import { BuildGlobals } from '@/core/zucore';
import { push } from '@/device/push';
import { AppRoot } from '@/pages/AppRoot';
import { BackgroundMessageTask } from '@/pages/pushNotifications';
import { Log } from '@/sdk';

const TestScreen = loadTestScreen();
const App = () => <AppRoot Content={TestScreen} />;
// Most test screens report nothing but log lines. Secrets are masked in these.
if (__DEV__ || TestScreen) Log.output = console.log;

AppRegistry.registerComponent('zumoba', () => App);
registerRootComponent(App);
push.setBackgroundTask(BackgroundMessageTask);

/** The test screen that this build names, if it names one. */
function loadTestScreen() {
  // The bundler works this out, and leaves the screens out of any other release. An `import()` would not do: what two
  // late bundles share, such as the map, moves into the start.
  if (__DEV__ || process.env.EXPO_PUBLIC_TEST_COMPONENT) {
    const { testComponents, TestComponent }: typeof import('@/testscreens') = require('@/testscreens');
    const name = BuildGlobals.getTestComponent();
    if (name) return Object.hasOwn(testComponents, name) ? testComponents[name] : TestComponent;
  }
  return undefined;
}
