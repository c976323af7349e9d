/*
 * Bundles four logo files and offers them by name as image sources.
 */
import type { ImageSourcePropType } from 'react-native';

/**
 * A name added here does not compile until `images` has it. React Native's bundler needs literal
 * paths in `require`, so they cannot be built from the name.
 */
type Name = 'joro_login_logo' | 'ruk_login_logo' | 'mokt_login_bar' | 'mokt_bug_white';

/** The app's own logos. */
export const images: Record<Name, ImageSourcePropType> = {
  joro_login_logo: require('../../../media/images/logos/joro_login_logo.png'),
  ruk_login_logo: require('../../../media/images/logos/ruk_login_logo.png'),
  mokt_login_bar: require('../../../media/images/logos/mokt_login_bar.png'),
  mokt_bug_white: require('../../../media/images/logos/mokt_bug_white.png'),
};
