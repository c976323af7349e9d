/*
 * Puts the dialog prefix before a kind: "GpsReading" gives "mokt.api.dialog.GpsReading".
 */
import type * as wire from '../src/sdk/wire';

export const tag = <Kind extends string>(kind: Kind): wire.Tag<Kind> => `mokt.api.dialog.${kind}`;
