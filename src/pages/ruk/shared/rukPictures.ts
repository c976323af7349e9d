/*
 * Maps each picture role to its bundled image, so that pages name a role and not a path.
 */
import type { ImageSourcePropType } from 'react-native';

type Role = 'logo' | 'search' | 'scan' | 'documents' | 'tags' | 'favorites';

/**
 * The paths are literals because React Native's bundler resolves require while building.
 */
export const rukPictures: Record<Role, ImageSourcePropType> = {
  logo: require('../../../../media/images/ruk/logo.png'),
  search: require('../../../../media/images/ruk/tabs/search.png'),
  scan: require('../../../../media/images/ruk/tabs/scan.png'),
  documents: require('../../../../media/images/ruk/tabs/document.png'),
  tags: require('../../../../media/images/ruk/tabs/tag.png'),
  favorites: require('../../../../media/images/ruk/tabs/favorites.png'),
};
