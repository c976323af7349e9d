import { existsSync, readdirSync, readFileSync } from 'node:fs';
import type { HostNode } from './hostNodes';

interface Setter {
  type: string;
  isColor: boolean;
  /** The only texts that it takes, if any other makes it throw. */
  words?: ReadonlySet<string>;
  /** The types of those members of a record that it reads. */
  members: Record<string, string>;
}

const typeNames = { Boolean: 'boolean', Int: 'number', Double: 'number', String: 'string' };

const modules = `${__dirname}/../../node_modules`;

/** The native code for Android of all packages that draw. On iOS a value of the wrong type just counts as none. */
const sources = readdirSync(modules)
  .flatMap((name) => (name.startsWith('@') ? readdirSync(`${modules}/${name}`).map((part) => `${name}/${part}`) : name))
  .filter((name) => name.includes('react-native'))
  .map((name) => `${modules}/${name}/${name === 'react-native' ? 'ReactAndroid' : 'android'}/src`)
  .filter(existsSync)
  .flatMap((folder) => readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) => `${folder}/${file}`))
  .filter((file) => /\.(kt|java)$/.test(file))
  .map((file) => ({ name: file.replace(/.*\/|\.\w+$/g, ''), code: readFileSync(file, 'utf8') }));

/** Such as `ViewProps.OPACITY`, which is "opacity" in quotes, or the name of another one. */
const constants = new Map<string, string>(
  sources.flatMap(({ name, code }) =>
    [...code.matchAll(/(?:String|val) (\w+)(?:: String)? =\s+("[^"]*"|\w+\.\w+)/g)].map(
      ([, constant, written]) => [`${name}.${constant}`, written!] as const,
    ),
  ),
);

/** The functions that turn one of a few words into something else, and throw at any other text. */
const wordsByReader = new Map(
  sources.flatMap(({ code }) =>
    functionsIn(code)
      .filter(({ type, body }) => type === 'String' && /\bthrow |\.valueOf\(/.test(body))
      .map(({ name, body, before }) => {
        const owner = [...before.matchAll(/\b(?:class|object) (\w+) *[({]/g)].at(-1)?.[1];
        return [`${owner}.${name}`, wordsIn(body, before)] as const;
      })
      .filter(([, words]) => words.size > 0),
  ),
);

const managers = sources.filter(({ name }) => name.endsWith('Manager')).map(managerIn);

/** The properties whose native setter throws at the value. That ends the app. */
export function faultsOf({ name, props }: HostNode) {
  const own = managers.filter(({ component }) => component === name);
  if (own.length === 0 && name !== 'RCTRawText') throw new Error(`No native code was found for ${name}`);
  return Object.entries(props).flatMap(([property, value]) =>
    own.some((manager) => !takes(setterOf(manager, property), value)) || isTextWithoutSize(property, value)
      ? [`${name}.${property} is ${JSON.stringify(value)}`]
      : [],
  );
}

/** No setter throws at it, but the measuring of the text does. */
const isTextWithoutSize = (property: string, value: unknown) =>
  property === 'fontSize' && typeof value === 'number' && value <= 0;

type Manager = ReturnType<typeof managerIn>;

function setterOf({ setters, parent }: Manager, property: string): Setter | undefined {
  const above = managers.find(({ name }) => name === parent);
  return setters.get(property) ?? (above && setterOf(above, property));
}

function takes(setter: Setter | undefined, value: unknown) {
  if (!setter || value === null || value === undefined) return true;
  const { type, isColor, words, members } = setter;
  if (type === 'Dynamic') return true;
  if (type === 'String') return typeof value === 'string' && (!words || words.has(wordOf(value)));
  // The only lists of records that documents fill are those of a picture's addresses.
  if (type === 'ReadableArray')
    return Array.isArray(value) && value.every((item) => typeof (item?.uri ?? '') === 'string');
  if (type === 'ReadableMap')
    return (
      typeof value === 'object' &&
      !Array.isArray(value) &&
      Object.entries(value).every(
        ([name, member]) => member === undefined || typeof member === (members[name] ?? typeof member),
      )
    );
  // A colour may also name one of the device's.
  return typeof value === (/boolean/i.test(type) ? 'boolean' : 'number') || (isColor && typeof value === 'object');
}

function managerIn({ name, code }: (typeof sources)[number]) {
  const textOf = (written = '""'): string =>
    written.startsWith('"')
      ? written.slice(1, -1)
      : textOf(constants.get(written.includes('.') ? written : `${name}.${written}`));

  const setters = functionsIn(code).flatMap(({ name: setter, type, takesOneValue, body, before }) => {
    const annotation = before.slice(before.lastIndexOf('}')).match(/@ReactProp.*/s)?.[0];
    if (!type || (!annotation && !(/^set[A-Z]/.test(setter) && takesOneValue))) return [];
    const names = annotation?.match(/names?\s*=\s*("[^"]*"|[\w.]+|[[{][^\]}]*)/)?.[1]?.match(/"[^"]*"|[\w.]+/g);
    const properties = names?.map(textOf) ?? [setter.charAt(3).toLowerCase() + setter.slice(4)];
    const rule = {
      type,
      isColor: /"Color"/.test(annotation ?? ''),
      words: wordsReadIn(body),
      members: membersReadIn(body),
    };
    return properties.map((property) => ({ property, rule, isAnnotated: annotation !== undefined }));
  });
  // Beside an annotated setter there may be others of its name, which are not for properties.
  setters.reverse().sort((one, other) => Number(one.isAnnotated) - Number(other.isAnnotated));

  const [, component] = code.match(/getName\(\)[^{=]*[{=]\s*(?:return )?("?[\w.]+"?)/) ?? [];
  return {
    name,
    component: textOf(component),
    parent: code.match(new RegExp(`class ${name}\\b[^{]*?\\b(?!${name})(\\w+Manager)\\b`))?.[1],
    setters: new Map(setters.map(({ property, rule }): [string, Setter] => [property, rule])),
  };
}

function wordsReadIn(body: string) {
  const calls = [...body.matchAll(/(\w*\.)?\b([a-z]\w+)\(/g)].map(([, owner = '.', name]) => `${owner}${name}`);
  const isCalled = (reader: string) => calls.includes(reader) || calls.includes(reader.replace(/^\w+/, ''));
  return [...wordsByReader].find(([reader]) => isCalled(reader))?.[1];
}

function membersReadIn(body: string): Record<string, string> {
  const reads = [...body.matchAll(/\.get(Boolean|Int|Double|String)\("(\w+)"\)/g)];
  return Object.fromEntries(reads.map(([, type, name]) => [name, typeNames[type as keyof typeof typeNames]]));
}

/** Those of a function's cases, or else the values of the enumeration that it belongs to. */
function wordsIn(body: string, before: string) {
  const cases = [...body.matchAll(/"([^"]+)" ->/g)];
  const values = before.slice(before.lastIndexOf('enum class')).matchAll(/^\s+([A-Z_]+)(?=[,;(])/gm);
  return new Set((cases.length > 0 ? cases : [...values]).map(([, word = '']) => wordOf(word)));
}

function wordOf(text: string) {
  return text.toLowerCase().replace(/_/g, '-');
}

/** All functions, with the type of their last parameter. */
function functionsIn(code: string) {
  const found = [...code.matchAll(/\b(?:fun|void) (\w+)\(([^)]*)\)/g)];
  const types =
    /.*\b(String|Boolean|boolean|Float|float|Int|int|Integer|Double|double|ReadableArray|ReadableMap|Dynamic)\b/s;
  return found.map((match, index) => ({
    name: match[1]!,
    type: match[2]!.match(types)?.[1],
    takesOneValue: match[2]!.split(',').length === 2,
    body: code.slice(match.index + match[0].length, found[index + 1]?.index),
    before: code.slice(0, match.index),
  }));
}
