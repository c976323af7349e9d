import type * as wire from '../../src/sdk/wire';
import { type Details, details, field, type Value } from '../declare';
import { tag } from '../tag';

const properties = { GpsReading: 'GEOFIX_PROP', BarcodeScan: 'BARCODESCAN_PROP', NFCScan: 'NFCSCAN_PROP' };

/** A dialog that takes one value from the device. The client saves it at once, and `onCaptured` says what follows. */
export function captureDialog(
  kind: keyof typeof properties,
  title: string,
  onCaptured: (value: Value) => ReturnType<NonNullable<Details['onSaved']>>,
) {
  const name = properties[kind];
  return details({
    name: kind,
    title,
    mode: 'WRITE',
    view: { type: tag(kind) },
    fields: { [name]: kind === 'GpsReading' ? field.position() : field.text() },
    row: { id: 'capture', [name]: null },
    onSaved: (row) => onCaptured(row[name] ?? null),
  });
}

export function describePosition(value: Value) {
  const { latitude, longitude } = value as wire.GpsReading;
  return `${latitude.toFixed(5)}, ${longitude.toFixed(5)}`;
}
