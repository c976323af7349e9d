import fs from 'node:fs';
import path from 'node:path';
import { Content } from './declare';

/** The launchers' pictures by file name. A launcher gets the one that is named after its id. */
export const icons = readFolder('icons');

/** The pictures that markup and documents name with "res:". */
export const assets = readFolder('assets');

export const photos = { pump: readPhoto('pump'), gauge: readPhoto('gauge'), valve: readPhoto('valve') };

function readPhoto(name: string) {
  return new Content(fs.readFileSync(path.join(__dirname, 'tenant', 'photos', `${name}.jpg`)), 'image/jpeg', 8_192);
}

function readFolder(name: string) {
  const folder = path.join(__dirname, 'tenant', name);
  return new Map(fs.readdirSync(folder).map((file) => [file, fs.readFileSync(path.join(folder, file))]));
}
