/*
 * Keeps the documents' pointers into the source true. Each phrase that places a name in a `src/`
 * folder, found in the README or in a Markdown file directly under `docs`, becomes a test of its
 * own.
 */
import { readdirSync, readFileSync } from 'node:fs';

const root = `${__dirname}/..`;
const pages = ['README.md', ...readdirSync(`${root}/docs`).map((name) => `docs/${name}`)];
const places = pages
  .filter((name) => name.endsWith('.md'))
  .flatMap((page) => [...readFileSync(`${root}/${page}`, 'utf8').matchAll(/`(\w+)` (?:in|of) `(src\/[^`]+)`/g)])
  .map(([, name = '', folder = '']) => [name, folder] as const);

test.each(places)('%s stands in %s, as the documents say', (name, folder) => {
  const files = readdirSync(`${root}/${folder}`, { recursive: true, encoding: 'utf8' });
  const exported = new RegExp(`^export (async )?(class|const|function) ${name}\\b`, 'm');
  // A path here is relative to the folder, so a file in a subfolder does not start with the name
  // and counts only by its export.
  const holders = files.filter(
    (file) =>
      /\.tsx?$/.test(file) &&
      (file.startsWith(`${name}.`) || exported.test(readFileSync(`${root}/${folder}/${file}`, 'utf8'))),
  );
  expect(holders).not.toEqual([]);
});
