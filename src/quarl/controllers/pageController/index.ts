import { clearGloballyBusy } from './clearGloballyBusy';
import { logout } from './logout';
import { setGloballyBusy } from './setGloballyBusy';

/** What pages do to their dialogs and to the session. */
export const pageController = { setGloballyBusy, clearGloballyBusy, logout };
