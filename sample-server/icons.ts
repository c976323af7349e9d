import fs from 'node:fs';
import path from 'node:path';

const folder = path.join(__dirname, 'tenant', 'icons');

/** The launchers' pictures by file name. A launcher gets the one that is named after its id. */
export const icons = new Map(fs.readdirSync(folder).map((name) => [name, fs.readFileSync(path.join(folder, name))]));
