import { LocalizedLanguage } from './LocalizedLanguage';

export const { localizedStringValues } = new LocalizedLanguage();
