import { createStrings } from './createStrings';
import { languages } from './languages';

/** The app's texts; also the `lang` service. */
export const localizedStrings = createStrings(languages.english);
