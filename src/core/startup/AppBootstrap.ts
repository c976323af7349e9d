/*
 * Wires the app together merely by being imported: services go into the factory, providers into
 * the dialog, component and layout factories, and then logos, build facts and the theme are set.
 * It exports nothing. These statements run after all the imports have been evaluated, so an
 * imported module cannot count on the services set here while it loads; it has to ask later.
 */
import { platformComponentProvider } from '@/components/platform/platformComponentProvider';
import { componentBuilderTable } from '@/builders/componentBuilderTable';
import { cryptoService } from '@/core/services/cryptoService';
import { deviceService } from '@/core/services/deviceService';
import { linkingService } from '@/core/services/linkingService';
import { notifyService } from '@/core/services/notifyService';
import { oAuthService } from '@/core/services/oAuthService';
import { parseXml } from '@/core/services/parseXml';
import { images } from '@/core/theme/images';
import {
  BuildGlobals,
  componentBuilderProvider,
  dialogComponentFactory,
  DialogStore,
  engineAbstractComponentProvider,
  engineComponentFactory,
  localizedStrings,
  packageManifest,
  quarlProvider,
  rootStore,
  serviceFactory,
  themes,
  transpiler,
} from '@/core/zucore';
import { deviceInfo } from '@/device/deviceInfo';
import { iconFont } from '@/device/iconFont';
import '@/pages/ruk/custom/customPagesProvider';
import { rukDialogProvider } from '@/pages/ruk/rukDialogProvider';
import { layoutComponentFactory } from '@/quarl/engine/layoutComponentFactory';
import { Log } from '@/sdk';
import { VizViewerHost } from '@/visualization/viewer/VizViewerHost';
import { editionOf } from './editionOf';

serviceFactory.setCryptoService(cryptoService);
serviceFactory.setDeviceService(deviceService);
serviceFactory.setNotifyService(notifyService);
serviceFactory.setLangService(localizedStrings);
serviceFactory.setLinkingService(linkingService);
serviceFactory.setOAuthService(oAuthService);
serviceFactory.setXmlParserService(parseXml);

dialogComponentFactory.setProviderList([rukDialogProvider, quarlProvider]);
componentBuilderProvider.setBuilderProvider(componentBuilderTable);
DialogStore.setTranspiler(transpiler);
engineComponentFactory.setAbstractComponentProvider(engineAbstractComponentProvider);
// Adds `viz` to the provider object itself, so both factories that receive the object below see
// the same entry.
Object.assign(platformComponentProvider, { viz: VizViewerHost });
engineComponentFactory.setPlatformComponentProvider(platformComponentProvider);
layoutComponentFactory.setLayoutComponentProvider(platformComponentProvider);

/**
 * One value decides both the logo and the build type, so the two cannot disagree.
 * `com.example.ruk` gives 'ruk'; any other edition gets the `joro` logo.
 */
const edition = editionOf(deviceInfo.applicationId);
// The logos go on the base theme before the theme is made and set below. Keep that order, or a
// theme could be built without them.
themes.BaseTheme.appLogo = edition === 'ruk' ? images.ruk_login_logo : images.joro_login_logo;
themes.BaseTheme.bannerLogo = images.mokt_login_bar;

BuildGlobals.setBuildType(edition);
BuildGlobals.setOfflineCapable(true);
// An empty variable becomes `undefined` like a missing one, so it does not pass for a name.
BuildGlobals.setTestComponent(process.env.EXPO_PUBLIC_TEST_COMPONENT || undefined);
BuildGlobals.setClientReleaseVersion(packageManifest.releaseVersion);
BuildGlobals.setClientSemanticVersion(packageManifest.version);

rootStore.themeStore.setTheme(themes.themeFactory().getTheme());
// Not awaited: start-up goes on while the font loads, and a failure is only logged.
iconFont.load().catch(Log.error);
