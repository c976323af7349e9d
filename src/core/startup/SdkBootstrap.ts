/*
 * Prepares the SDK merely by being imported: log level, dialog handling, server address and the
 * storage it uses.
 */
import { storage } from '@/device/storage';
import { Brisvane, DialogProxy, Log, setZuStorageApi } from '@/sdk';
import { GenericDialogDelegate } from '@/sdk/offline';

Log.setLevelByName('TRACE');
DialogProxy.setDefaultChainFactory(() => [new GenericDialogDelegate()]);
Brisvane.setDefaultServerUrl(process.env.EXPO_PUBLIC_DIALOG_SERVER_URL ?? null);
Brisvane.initDebugDialogApi();
setZuStorageApi(storage);
