import fs from 'node:fs';
import path from 'node:path';
import { launcher, open } from '../declare';
import { sampleDialogOf } from './sampleDialogOf';

const folder = path.join(__dirname, '..', '..', 'src', 'quarl', 'nodes');
const SUFFIX = '.sample.json';

/** A launcher for the sample document of each node kind. The file is read at each tap, so an edit shows at once. */
export function sampleLaunchers(renderingUrl: string) {
  const files = fs.readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith(SUFFIX));
  return files.sort().map((file) => {
    const title = path.basename(file, SUFFIX).replace(/\B(?=[A-Z])/g, ' ');
    return launcher(title, () =>
      open(sampleDialogOf(JSON.parse(fs.readFileSync(path.join(folder, file), 'utf8')), title, renderingUrl)),
    );
  });
}
