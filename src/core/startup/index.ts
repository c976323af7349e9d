import { signIn } from '@/device/signIn';

// The sign-in's return page is a second window on the same storage. Merely loading the app would wake the stores there.
if (!signIn.isReturnPage) require('./launch');
