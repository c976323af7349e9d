import type { BenchNode, BenchProperty, Content, Values } from './content';
import { compile } from './compile';

export interface Screen {
  kind: keyof Content;
  content: Content[keyof Content];
  /** The texts by which the probe knows the screen's top and its end. */
  first: string;
  last: string;
}

/** What is measured. The content is the same at every run. */
export const screens: Record<string, () => Screen> = {
  list50: () => listOf(50),
  list1000: () => listOf(1000),
  list10000: () => listOf(10_000),
  details,
  document,
};

function listOf(length: number): Screen {
  const { below, word, date } = newChance();
  const records = Array.from({ length }, (_, index) => ({
    code: `R-${index + 1}`,
    title: `${word()} ${word()} ${index + 1}`,
    place: `${word()} ${below(90)}`,
    state: ['open', 'planned', 'done'][below(3)]!,
    due: date(),
    amount: `${below(90_000)}.${twoDigits(below(100))}`,
  }));
  return { kind: 'list', content: { records }, first: records[0]!.title, last: records.at(-1)!.title };
}

/** 200 properties of five types. */
function details(): Screen {
  const { below, word, date } = newChance();
  const record: Values = {};
  const properties = Array.from({ length: 200 }, (_, index): BenchProperty => {
    const type = (['text', 'number', 'date', 'boolean', 'choice'] as const)[index % 5]!;
    const [name, label] = [`p${index}`, `${word()} ${word()} ${index}`];
    const choices = type === 'choice' ? Array.from({ length: 6 }, (_, place) => `${word()} ${place}`) : undefined;
    record[name] = {
      text: () => `${word()} ${word()}`,
      number: () => below(10_000),
      date,
      boolean: () => below(2) === 1,
      choice: () => choices![below(6)]!,
    }[type]();
    return { name, label, type, choices };
  });
  return {
    kind: 'details',
    content: { properties, record },
    first: properties[0]!.label,
    last: properties.at(-1)!.label,
  };
}

/** 100 sections of 20 nodes, two of them expressions. */
function document(): Screen {
  const { below, word, date } = newChance();
  const record: Values = {};
  const text = (style: string, text: string): BenchNode => ({ style, text });
  const column = (style: string, ...children: BenchNode[]): BenchNode => ({ style, children });
  const row = (...children: BenchNode[]): BenchNode => ({ style: 'line', row: true, children });
  const line = (value: BenchNode) => row(text('label', `${word()} ${word()}:`), column('cell', value));
  let lastExpression = '';

  const sections = Array.from({ length: 100 }, (_, index) => {
    const [name, qty, price] = [`name${index}`, `qty${index}`, `price${index}`];
    Object.assign(record, { [name]: `${word()} ${word()}`, [qty]: 1 + below(20), [price]: 1 + below(100) });
    const [title, total] =
      index % 2
        ? [
            `${name} + ' / ' + toString(${qty} * ${price})`,
            `len(${name}) > 10 && ${qty} > 5 ? ${name} : 'short ${index}'`,
          ]
        : [`toUpperCase(${name})`, `${qty} * ${price} > 500 ? 'over ' + ${name} : 'within'`];
    lastExpression = title;
    return column(
      'card',
      text('head', `section ${index} ${word()}`),
      column(
        'body',
        line({ style: 'value', expr: title }),
        line(text('value', word())),
        line(text('value', date())),
        row(text('label', word()), text('value', word()), text('label', 'total'), { style: 'value', expr: total }),
      ),
    );
  });
  const first = sections[0]!.children![0]!.text!;
  return { kind: 'document', content: { record, styles, sections }, first, last: compile(lastExpression)(record) };
}

const styles = {
  card: { padding: 8, margin: 6, backgroundColor: '#ffffff' },
  body: { padding: 4 },
  line: { padding: 2 },
  cell: { padding: 2 },
  head: { fontSize: 16, color: '#102030' },
  label: { fontSize: 13, color: '#607080' },
  value: { fontSize: 13, color: '#102030' },
};

const words = 'pump valve north deck crane panel cable filter motor hatch riser flange gauge boiler tank winch'.split(
  ' ',
);
const twoDigits = (number: number) => String(number).padStart(2, '0');

function newChance() {
  let seed = 20260713;
  const below = (limit: number) => {
    seed = (seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) % limit;
  };
  return {
    below,
    word: () => words[below(words.length)]!,
    date: () => `${2020 + below(7)}-${twoDigits(1 + below(12))}-${twoDigits(1 + below(28))}`,
  };
}
