import '@/core/startup/SdkBootstrap';
import '@/core/startup/AppBootstrap';
import { AppRegistry, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import {
  type DialogPageProps,
  dialogComponentFactory,
  engineConstants,
  pageController,
  rootStore,
} from '@/core/zucore';
import { Brisvane, DialogProxy, JsonClientResponse } from '@/sdk';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { tag } from '../sample-server/tag';
import type { Content } from './content';
import { toAnswers } from './toAnswers';

const { sessionStore, uiStore } = rootStore;
let page: DialogPageProps;

/** The app's own SDK, stores and engine, from a server's answers in memory to the screen. */
const bench = {
  screens: location.search ? ['list'] : Object.keys(toAnswers),

  async prepare<Screen extends keyof Content>(screen: Screen, content: Content[Screen]) {
    await rootStore.appRestoredPromise;
    const session = { type: tag('Session'), id: 'session', tenantId: 'bench', userId: 'ann' };
    answerWith({ sessions: session, ...toAnswers[screen](content) });
    await sessionStore.login('bench', {});
  },

  async show() {
    const dialogStore = await sessionStore.openOrRefreshDialogStore('form');
    const Page = dialogComponentFactory.getDialogPageComponent(dialogStore.dialog)!;
    page = { dialogStore, uiStore, onTransition: () => {}, onError: ({ err }) => reportError(err) };
    AppRegistry.registerComponent('bench', () => () => (
      <View style={{ flex: 1, backgroundColor: 'white' }}>
        <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
          <Page {...page} />
        </SafeAreaInsetsContext>
      </View>
    ));
    AppRegistry.runApplication('bench', { rootTag: document.getElementById('root') });
  },

  edit: () =>
    pageController.performActionWithConfirmation({
      ...page,
      actionId: engineConstants.action.clientActions.edit,
      dialogStore: page.dialogStore.childDialogStores[0]!,
    }),
};

function answerWith(answers: Record<string, unknown>) {
  const answer = async (request: DialogRequest) =>
    new JsonClientResponse(answers[request.resourcePathElems().at(-1)!], 200);
  const no = async () => false;
  DialogProxy.setDefaultChainFactory(() => [
    {
      getJson: answer,
      postJson: answer,
      putJson: answer,
      initialize: no,
      isAnyUserInBriefcaseMode: no,
      isUserInBriefcaseMode: no,
    },
  ]);
  Brisvane.initDialogApi();
}

Object.assign(window, { bench });
