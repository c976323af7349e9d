/*
 * Small screens that each put one page, panel or indicator of the app into a pretended state: an
 * error, a running progress, a busy dialog, a route. They do not depend on each other. The busy
 * screen writes its state into the shared ui store and takes it out again when it goes away. The
 * router screen draws pages of the app with a navigator whose history is held in memory.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useState } from 'react';
import { Platform, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { SdkBusyIndicator } from '@/components/platform/busy/SdkBusyIndicator';
import { constants, localizedStrings, rootStore, SdkBusyStatus } from '@/core/zucore';
import { MemoryHistory } from '@/pages/navigation/MemoryHistory';
import { Navigator } from '@/pages/navigation/Navigator';
import { pageForRoute } from '@/pages/navigation/pageForRoute';
import { ErrorPanel } from '@/pages/shared/ErrorPanel';
import { TransitionProgressPanel } from '@/pages/transition/TransitionProgressPanel';
import { Log } from '@/sdk';
import { common } from './shared/styles';

export function TestSimplePage() {
  return (
    <SafeAreaView style={common.fill}>
      <Text>Simple Test Page</Text>
    </SafeAreaView>
  );
}

/** Draws nothing: it only declares the header that a stack navigator would give it. */
export const TestPageWithHeader = Object.assign(() => null, {
  headerMode: Platform.OS === 'android' ? 'screen' : 'float',
  navigationOptions: { headerMode: 'screen' },
});

/** The app has no stack navigator whose title could change. */
const loggingNavigation = { setParams: (params: { title: string }) => Log.debug('setParams', params) };

export function TestRoute({ navigation = loggingNavigation }) {
  // A layout effect runs before the screen is painted, so the title is requested in time for the
  // first picture. The default navigation is a constant outside the component; one made per render
  // would run the effect each time.
  useLayoutEffect(() => navigation.setParams({ title: 'Pretend Title: HERE' }), [navigation]);
  const error = {
    title: localizedStrings.dialog.errors.errorOpenDialogTitle,
    err: { message: 'Some message goes here, but it needs to be very long to see full behavior' },
  };
  return <ErrorPanel errors={[error]} />;
}

const PROGRESS_STEPS = 5;
const STEP_MILLIS = 500;

export function TestProgressFormPage() {
  const [step, setStep] = useState(0);
  useEffect(() => {
    // Counts 0 to 5 and starts over, so the progress goes 0, 0.2, 0.4 up to 1 and a round takes 6
    // * 500 ms = 3 seconds. The updater form is needed because the effect runs once and would
    // otherwise go on seeing step 0.
    const timer = setInterval(() => setStep((last) => (last < PROGRESS_STEPS ? last + 1 : 0)), STEP_MILLIS);
    return () => clearInterval(timer);
  }, []);

  const { upperText, lowerText } = localizedStrings.goOffline.progress;
  return (
    <TransitionProgressPanel
      upperText={upperText}
      lowerText={lowerText}
      progress={step / PROGRESS_STEPS}
      goingOnline={false}
      onCancel={() => Log.debug('onCancel ')}
    />
  );
}

const BUSY_DIALOG_ID = '1';

export function TestLoadingStatus() {
  const { uiStore } = rootStore;
  useEffect(() => {
    const status = new SdkBusyStatus(BUSY_DIALOG_ID, {
      loadingText: 'Performing: Set Session and Open1',
      detailText: `Please wait, ${'.'.repeat(21)}opening${' a'.repeat(20)} 12`,
    });
    // The first render comes before this effect, so the indicator is mounted before there is a
    // status. The cleanup must use the same id and key, or the busy state would outlive the screen
    // in the shared store.
    uiStore.setValueForUIObject(BUSY_DIALOG_ID, constants.ui.GLOBAL_SDK_BUSY, { status }, false);
    return () => uiStore.removeValueForUIObject(BUSY_DIALOG_ID, constants.ui.GLOBAL_SDK_BUSY);
  }, [uiStore]);
  return <SdkBusyIndicator dialogId={BUSY_DIALOG_ID} uiStore={uiStore} />;
}

const { LOGIN, SETTINGS } = constants.routes;
/**
 * Matching pages are drawn in this order, the login page first.
 */
const routes = [
  { name: LOGIN, path: '/' },
  { name: SETTINGS, path: `/${SETTINGS}` },
];

/** Shows every page whose path begins the location: at the settings, the login page too. */
export const TestRouterRoute = observer(function TestRouterRoute() {
  // Made once per mount by the initializer function. A navigator made on each render would lose
  // its location.
  const [navigator] = useState(() => new Navigator(new MemoryHistory()));
  const matching = routes.filter(({ path }) => navigator.location.pathname.startsWith(path));
  return (
    <SafeAreaView style={common.fill}>
      {matching.map(({ name }) => {
        // A route without a page draws nothing.
        const Page = pageForRoute(name);
        return Page && <Page key={name} navigator={navigator} targets={new Map()} />;
      })}
    </SafeAreaView>
  );
});
