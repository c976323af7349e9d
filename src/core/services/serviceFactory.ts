/*
 * Holds one slot per platform service: setters fill the shared `services` object, and getters read
 * it by the same slot name. A getter looks its slot up at each access and throws while it is
 * empty, so the setter has to run first. The imports are types only, so loading this module loads
 * no service.
 */
import type { localizedStrings } from '@/core/lang/localizedStrings';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { cryptoService } from './cryptoService';
import type { DeviceService } from './deviceService';
import type { linkingService } from './linkingService';
import type { notifyService } from './notifyService';
import type { OAuthService } from './oAuthService';
import type { ParseXml } from './parseXml';

interface ClipboardService {
  performClipboardCopy(
    dialogStore: DialogStore,
    recordIds: string[],
    columns?: string[],
    withHeadings?: boolean,
  ): unknown;
}

/**
 * The slot names and types that `serviceAt` and `setterOf` rely on. A new service needs an entry
 * here, a getter and a setter.
 */
interface Services {
  clipboardService: ClipboardService;
  cryptoService: typeof cryptoService;
  deviceService: DeviceService;
  langService: typeof localizedStrings;
  linkingService: typeof linkingService;
  notifyService: typeof notifyService;
  oAuthService: OAuthService;
  xmlParserService: ParseXml;
}

/**
 * Partial because every slot starts empty. Setting a slot again replaces the service for all later
 * reads.
 */
const services: Partial<Services> = {};

/** The way from the core and the views to the platform. Start-up fills it; callers ask when they need a service. */
export const serviceFactory = {
  // These are getters, not fields, so the object can be built before a service is set.
  get clipboard() {
    return serviceAt('clipboardService');
  },
  get crypto() {
    return serviceAt('cryptoService');
  },
  get device() {
    return serviceAt('deviceService');
  },
  get lang() {
    return serviceAt('langService');
  },
  get linking() {
    return serviceAt('linkingService');
  },
  get notify() {
    return serviceAt('notifyService');
  },
  get oAuth() {
    return serviceAt('oAuthService');
  },
  get xmlParser() {
    return serviceAt('xmlParserService');
  },

  setClipboardService: setterOf('clipboardService'),
  setCryptoService: setterOf('cryptoService'),
  setDeviceService: setterOf('deviceService'),
  setLangService: setterOf('langService'),
  setLinkingService: setterOf('linkingService'),
  setNotifyService: setterOf('notifyService'),
  setOAuthService: setterOf('oAuthService'),
  setXmlParserService: setterOf('xmlParserService'),
};

/**
 * The slot name decides the result type: `serviceAt('deviceService')` is a `DeviceService`, with
 * no cast at the caller.
 */
function serviceAt<Slot extends keyof Services>(slot: Slot): Services[Slot] {
  const service = services[slot];
  if (!service) throw new Error(`No ${slot} has been set in ServiceFactory`);
  return service;
}

/**
 * Runs while `serviceFactory` is being built, which works because function declarations are
 * hoisted. An arrow function in a `const` down here would not be ready yet.
 */
function setterOf<Slot extends keyof Services>(slot: Slot) {
  return (service: Services[Slot]) => {
    services[slot] = service;
  };
}
