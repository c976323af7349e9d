/*
 * Opens dialogs that capture a position, a bar code or a tag, and replaces them with what was
 * found. Bar codes and tags go through the same lookup in the plant's equipment, and a position is
 * turned into readable text. The seal check and the photo gallery need no such second step.
 */
import { close, details, field, launcher, list, open, Refusal, replaceWith, type Row, type Value } from '../declare';
import { tag } from '../tag';
import { captureDialog, describePosition } from './captureDialog';
import type { PlantData } from './createPlantData';

/** What a technician does on a round with the device's position, camera and NFC reader. */
export function roundLaunchers({ equipment }: PlantData) {
  // Created outside the launcher's callback, so each opening of the seal check gets this same row.
  const seals: Row = { id: 'seals', valve: null, cabinet: null };
  // The value must equal the equipment's number exactly, in type and in case. Without a match the
  // refusal quotes it as JSON, so an empty scan shows as "" or null instead of vanishing from the
  // message.
  const showMachine = (scanned: Value) => {
    const row = equipment.find(({ number }) => number === scanned);
    if (!row) throw new Refusal(`No equipment has the tag ${JSON.stringify(scanned)}`);
    return replaceWith(details({ name: 'ScannedMachine', title: 'Equipment Found', fields: machineFields, row }));
  };
  return [
    launcher('Check In', () => open(captureDialog('GpsReading', 'Check In', showCheckIn))),
    launcher('Scan Bar Code', () => open(captureDialog('BarcodeScan', 'Scan Bar Code', showMachine))),
    launcher('Scan Tag', () => open(captureDialog('NFCScan', 'Scan Tag', showMachine))),
    launcher('Seal Check', () =>
      open(
        details({ name: 'Seals', title: 'Seal Check', mode: 'WRITE', fields: sealFields, row: seals, onSaved: close }),
      ),
    ),
    launcher('Photo Gallery', () =>
      open(
        list({ name: 'Photos', title: 'Photo Gallery', fields: machineFields, rows: () => equipment, view: gallery }),
      ),
    ),
  ];
}

const readOnly = { isReadOnly: true };
/**
 * Used for a scanned machine and for the gallery, neither of which is meant for editing.
 */
const machineFields = { number: field.text('Tag', readOnly), name: field.text('Name', readOnly) };
const sealFields = {
  valve: field.nfc('Valve seal', { cell: { displayLength: 8 } }),
  cabinet: field.nfc('Cabinet seal'),
};
const gallery = { type: tag('ImagePicker'), name: 'Photos' };

const showCheckIn = (position: Value) =>
  replaceWith(
    details({
      name: 'CheckIn',
      title: 'Checked In',
      fields: { position: field.text('Position', readOnly) },
      row: { id: 'checkIn', position: describePosition(position) },
    }),
  );
