import { storage } from '@/device/storage';
import { Brisvane, DialogProxy, DialogProxyTools, Log, setZuStorageApi } from '@/sdk';
import { GenericDialogDelegate, offlineStore } from '@/sdk/offline';

Log.setLevelByName('TRACE');
DialogProxyTools.setOfflineStore(offlineStore);
DialogProxy.setDefaultChainFactory(() => [new GenericDialogDelegate()]);
Brisvane.setDefaultServerUrl(process.env.EXPO_PUBLIC_DIALOG_SERVER_URL ?? null);
Brisvane.initDebugDialogApi();
setZuStorageApi(storage);
