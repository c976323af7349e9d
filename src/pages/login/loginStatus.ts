import { constants, type LoginError, rootStore } from '@/core/zucore';

const { APPLICATION_UI_ID, LOGIN_IN_PROGRESS } = constants.ui;

/** What the login controller has to tell the forms. */
export function loginStatus() {
  const { uiStore } = rootStore;
  return {
    isLoggingIn: uiStore.getValueForUIObject(APPLICATION_UI_ID, LOGIN_IN_PROGRESS) === true,
    errorText: uiStore.getErrorsForUIObject<LoginError>(APPLICATION_UI_ID).find((error) => error.type === 'generic')
      ?.msg,
  };
}
