/*
 * Reads a form's XML through typed lookups, so that a reader need not walk the tree. Paths are
 * resolved by `reach`, and the text and number helpers turn missing or unusable content into
 * undefined, which lets the getters supply defaults. Elements found are wrapped again, so reading
 * can go on from them with relative paths.
 */
import type { XmlElement } from '@/core/xml/XmlElement';

/** One element of a form, read by paths of child names such as 'Layout/Size/Width'. */
export class FolvoElement {
  constructor(private readonly element: XmlElement) {}

  get name() {
    return this.element.name;
  }

  get origin() {
    return { left: this.floatAt('Layout/Origin/X') ?? 0, top: this.floatAt('Layout/Origin/Y') ?? 0 };
  }

  get padding() {
    const at = (side: string) => this.floatAt(`Padding/${side}`) ?? 0;
    return { top: at('Top'), left: at('Left'), bottom: at('Bottom'), right: at('Right') };
  }

  /**
   * One marker in the layout covers both extents; the one under the size covers its own extent
   * alone.
   */
  fillsParent(extent: 'Width' | 'Height') {
    return this.has('Layout/FillParent') || this.has(`Layout/Size/${extent}/FillParent`);
  }

  /**
   * An empty element counts too, which markers such as FillParent rely on.
   */
  has(path: string) {
    return this.reach(path).length > 0;
  }

  isTrue(path: string) {
    return this.valueAt(path) === 'true';
  }

  /** The text of the first element at the path; nothing when it is empty. */
  valueAt(path: string) {
    return textOf(this.reach(path)[0]);
  }

  floatAt(path: string) {
    return numberOf(this.reach(path)[0]);
  }

  /** The sizes at the path, with percentages worked out. An entry without a number stays empty. */
  floatArrayAt(path: string, parentSize: number) {
    const shareOf = (percentage?: XmlElement) => {
      const percent = numberOf(percentage);
      return percent === undefined ? undefined : percent * 0.01 * parentSize;
    };
    const isPercentage = ({ name }: XmlElement) => name === 'PercentOfParent';
    const entries = this.reach(path);
    // A single entry with children is taken as the list itself, in which only percentages count:
    // for a parent size of 200, a PercentOfParent of 25 gives 50, and any other child gives
    // undefined.
    const listed = entries.length === 1 ? entries[0]?.children : undefined;
    if (listed?.length) return listed.map((entry) => (isPercentage(entry) ? shareOf(entry) : undefined));
    // Otherwise each entry gives its own number or else the share of its percentage child. No
    // entries give an empty array.
    return entries.map((entry) => numberOf(entry) ?? shareOf(entry.children.find(isPercentage)));
  }

  /**
   * Without red there is no color, while the other channels have defaults: red 255 alone gives
   * rgba(255, 0, 0, 1). A red of '0' still counts, because it is text and not a number.
   */
  color(name: string) {
    const [red, green = 0, blue = 0, alpha = 1] = ['Red', 'Green', 'Blue', 'Alpha'].map((channel) =>
      this.valueAt(`${name}/${channel}`),
    );
    return red && `rgba(${red}, ${green}, ${blue}, ${alpha})`;
  }

  elementsAt(path: string) {
    return this.reach(path).map((element) => new FolvoElement(element));
  }

  /**
   * Throws when the Children element is missing, unlike `elementsAt`, which returns an empty array
   * for a path that leads nowhere.
   */
  allChildren() {
    const [list] = this.reach('Children');
    if (!list) throw new Error(`A ${this.name} has no Children element`);
    return list.children.map((element) => new FolvoElement(element));
  }

  childrenOfType(name: string) {
    return this.allChildren().filter((child) => child.name === name);
  }

  /**
   * Follows every match of each step, not just the first, so the result can come from several
   * parents; it keeps document order.
   */
  private reach(path: string) {
    let reached = [this.element];
    for (const step of path.split('/')) {
      reached = reached.flatMap(({ children }) => children.filter(({ name }) => name === step));
    }
    return reached;
  }
}

/**
 * Text that stands beside child elements is ignored.
 */
const textOf = (element?: XmlElement) => (element?.text && !element.children.length ? element.text : undefined);

function numberOf(element?: XmlElement) {
  // Only a leading number is read, so '12pt' gives 12, and text without one ends as undefined
  // instead of NaN.
  const number = parseFloat(textOf(element) ?? '');
  return Number.isFinite(number) ? number : undefined;
}
