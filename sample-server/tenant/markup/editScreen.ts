/*
 * Holds the one action that dialogs with their own markup share.
 */
import { action } from '../../declare';

export const editScreen = action('#editQuarl', 'Edit Screen');
