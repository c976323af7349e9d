const fs = require('node:fs');
const path = require('node:path');

const root = path.resolve(__dirname, '..');
const target = path.join(root, 'src/pages/about/licenseTable.js');

/** Writes the licences of all installed packages to the file that the about page loads. Every build begins with it. */
module.exports = function writeLicenseTable() {
  const records = Object.keys(readJson('package-lock.json').packages)
    .filter((folder) => folder && fs.existsSync(path.join(root, folder, 'package.json')))
    .map(recordOf);
  const entries = records.map((record) => [`${record.name}@${record.version}`, record]);
  const table = Object.fromEntries(entries.sort(([a], [b]) => (a < b ? -1 : 1)));
  const text = `export const licenseTable = ${JSON.stringify(table)};\n`;
  if (!fs.existsSync(target) || fs.readFileSync(target, 'utf8') !== text) fs.writeFileSync(target, text);
};

function recordOf(folder) {
  const { name, version, description = '', license, licenses, repository, author } = readJson(`${folder}/package.json`);
  const licenseFile = licenseFileOf(folder);
  const licenseText = licenseFile && read(licenseFile);
  const person = personOf(author);
  return {
    name,
    version,
    description,
    licenses: [license ?? licenses ?? []]
      .flat()
      .map((one) => one.type ?? one)
      .join(' OR '),
    repository: webAddressOf(repository?.url ?? (typeof repository === 'string' ? repository : '')),
    publisher: person.name ?? '',
    email: person.email ?? '',
    url: webAddressOf(person.url ?? ''),
    copyright: /^\s*(Copyright (?!notice).*)$/m.exec(licenseText)?.[1] ?? '',
    licenseFile,
    licenseText,
    licenseModified: 'no',
    // The table is published with the app, so it tells nothing of the machine that built it.
    path: folder,
  };
}

function licenseFileOf(folder) {
  const files = fs.readdirSync(path.join(root, folder), { withFileTypes: true }).filter((entry) => entry.isFile());
  const find = (pattern) => files.find(({ name }) => pattern.test(name));
  const file = find(/^(licen[cs]e|copying)/i) ?? find(/^readme/i);
  return file ? `${folder}/${file.name}` : '';
}

/** An author is a record or a text of the form "Name <email> (url)". */
function personOf(author) {
  if (typeof author !== 'string') return author ?? {};
  return {
    name: author.split(/[<(]/)[0].trim(),
    email: /<(.*?)>/.exec(author)?.[1],
    url: /\((.*?)\)/.exec(author)?.[1],
  };
}

/** Packages name their repository as git does, or in npm's short form "owner/name". */
function webAddressOf(address) {
  return address
    .replace(/^(github:)?([\w-]+\/[\w.-]+)$/, 'https://github.com/$2')
    .replace(/^git@([^:]+):/, 'https://$1/')
    .replace(/^(git\+https|git\+ssh|git|ssh):\/\/(git@)?/, 'https://')
    .replace(/^(?=[\w-]+\.[\w.-]+(\/|$))/, 'https://')
    .replace(/\.git$/, '');
}

const read = (file) => fs.readFileSync(path.join(root, file), 'utf8');
const readJson = (file) => JSON.parse(read(file));
