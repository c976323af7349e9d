// Imported for its effect, by tests that show texts without starting the app.
import { localizedStrings } from '@/core/lang/localizedStrings';
import { serviceFactory } from '@/core/services/serviceFactory';

serviceFactory.setLangService(localizedStrings);
