import { english } from './english';

export const languages = { english: { 'en-US': english, en: english } };
