import fs from 'node:fs';
import path from 'node:path';

/** The launchers' pictures by file name. A launcher gets the one that is named after its id. */
export const icons = readFolder('icons');

/** The pictures that markup and documents name with "res:". */
export const assets = readFolder('assets');

function readFolder(name: string) {
  const folder = path.join(__dirname, 'tenant', name);
  return new Map(fs.readdirSync(folder).map((file) => [file, fs.readFileSync(path.join(folder, file))]));
}
