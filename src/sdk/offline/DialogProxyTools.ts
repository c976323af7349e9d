import * as proxyTools from '@/sdk/proxy/proxyTools';
import * as captures from './store/captures';
import * as edits from './store/edits';
import * as reads from './store/reads';
import * as upkeep from './store/upkeep';
import * as walks from './store/walks';

/** The tools of the request proxy and of the offline store, for documents and products; nothing here calls these. */
export const DialogProxyTools = { ...proxyTools, ...captures, ...reads, ...edits, ...upkeep, ...walks };
