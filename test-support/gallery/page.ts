import { registerRootComponent } from 'expo';
import { back } from '@/device/back';
import { Gallery } from './Gallery';

// As the app does. Until somebody listens, "Back" leaves the site.
back.listen(() => false);
registerRootComponent(Gallery);
