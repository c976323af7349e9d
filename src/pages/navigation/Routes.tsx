import { observer } from 'mobx-react-lite';
import { rootStore } from '@/core/zucore';
import { AuthRoute } from './AuthRoute';
import { NavRoute } from './NavRoute';

/** Each area has a history of its own, so no way leads back into the pages of an earlier session. */
export const Routes = observer(function Routes() {
  const { sessionStore } = rootStore;
  // The workbenches come first: they can be observed, the SDK's login state cannot.
  return sessionStore.workbenches.length > 0 && sessionStore.isLoggedIn() ? <NavRoute /> : <AuthRoute />;
});
