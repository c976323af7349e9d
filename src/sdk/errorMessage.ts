import { TypeNames } from './TypeNames';
import type * as wire from './wire';

/** A failure that the client makes up itself, in the form of the server's own. */
export const errorMessage = (message: string): wire.DialogMessage => ({
  type: TypeNames.DialogMessageTypeName,
  message,
  messageType: 'ERROR',
  children: [],
});
