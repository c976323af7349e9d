/*
 * Resolves markup for one size of device: elements for other sizes go, includes give way to the
 * layouts they name, and styles and constants are merged into attributes and text. The constructor
 * stores the definitions, and resolve then walks the elements against them. Both use the same size
 * filter. Each element and each constant put in draws on one allowance, which is never refilled.
 */
import type { DeviceSize } from '@/core/services/buildDeviceSize';
import type { XmlElement } from '@/core/xml/XmlElement';
import { engineUtils } from '@/quarl/engine/engineUtils';
import { UnknownMarkup } from './UnknownMarkup';
import type { Attributes, YarrowElement } from './YarrowElement';

const SIZES = ['small', 'medium', 'large'];
/** In characters. No page comes near it, but a small markup can, if its layouts include ever more others. */
const MOST_ROOM = 5_000_000;
/**
 * Charged for each element on top of its constants, so 50,000 elements use up the room on their
 * own.
 */
const ROOM_OF_ELEMENT = 100;

/** The constants, styles and named layouts that hold for one size of device. */
export class Definitions {
  private readonly constants = new Map<string, string>();
  private readonly styles = new Map<string, Attributes>();
  private readonly layouts = new Map<string, XmlElement[]>();
  private room = MOST_ROOM;

  constructor(
    elements: XmlElement[],
    private readonly size: DeviceSize['type'],
  ) {
    // A later constant or layout replaces an earlier one of the same name, so the order of the
    // elements decides who wins.
    for (const element of elements) if (this.fits(element)) this.define(element);
  }

  resolve(elements: XmlElement[], includedBy: string[] = []): YarrowElement[] {
    return elements.flatMap((element) => {
      if (!this.fits(element)) return [];
      this.take(ROOM_OF_ELEMENT);
      const text = element.text.trim();
      const attributes = this.attributesOf(element);
      const isInclude = element.name === 'include';
      // The remaining words are conditions or bands, which are left to the code that builds the
      // nodes.
      const qualifiers = wordsOf(element.attributes.qualifier).filter((word) => !SIZES.includes(word));
      const children = isInclude
        ? this.include(attributes.layout, includedBy)
        : this.resolve(element.children, includedBy);
      // A plain include dissolves into its children. One with further qualifiers becomes a box, so
      // that they still have an element to apply to.
      if (isInclude && qualifiers.length === 0) return children;
      const name = isInclude ? 'box' : element.name;
      return { name, attributes, text: text ? this.fillIn(text) : undefined, qualifiers, children };
    });
  }

  private fits({ attributes }: XmlElement) {
    const sizes = wordsOf(attributes.qualifier).filter((word) => SIZES.includes(word));
    return sizes.length === 0 || sizes.includes(this.size);
  }

  private define({ name: kind, attributes, text, children }: XmlElement) {
    const { name, ...looks } = attributes;
    if (!name) return;
    if (kind === 'const') this.constants.set(name, text.trim());
    // Styles merge look by look: a font-size of 20 followed by a fontSize of 24 gives 24 and keeps
    // the other looks. Camel case is what makes the two names meet.
    if (kind === 'style') this.styles.set(name, { ...this.styles.get(name), ...engineUtils.camelCase(looks) });
    if (kind === 'layout') this.layouts.set(name, children);
  }

  private include(name = '', includedBy: string[]) {
    const elements = this.layouts.get(name);
    if (!elements) throw new UnknownMarkup(`no layout named "${name}"`);
    // Longer circles are caught too: when A includes B and B includes A, the list holds A and B by
    // then.
    if (includedBy.includes(name)) throw new UnknownMarkup(`the layout "${name}" includes itself`);
    return this.resolve(elements, [...includedBy, name]);
  }

  private attributesOf({ attributes: own }: XmlElement): Attributes {
    const styles = wordsOf(own.style).map((name) => this.styles.get(name));
    // Styles apply in the order they are named and the element's own attributes go last, so these
    // win. A name without a style adds nothing.
    const merged: Record<string, string> = Object.assign({}, ...styles, engineUtils.camelCase(own));
    return Object.fromEntries(Object.entries(merged).map(([name, value]) => [name, this.fillIn(value)]));
  }

  /** What names no constant stays as it is written. */
  private fillIn(text: string) {
    return text.replace(/\{([\w.-]+)\}/g, (written, name: string) => {
      const value = this.valueOf(name) ?? written;
      this.take(value.length);
      return value;
    });
  }

  private take(room: number) {
    this.room -= room;
    // The converter catches this error, so the markup is given up as a whole rather than cut
    // short.
    if (this.room < 0) throw new UnknownMarkup('its layouts and constants come to more than a page can show');
  }

  private valueOf(name: string, askedBy: string[] = []): string | undefined {
    // Follows a constant that consists of nothing but another one: with ink as {brand} and brand
    // as red, ink gives red. A circle ends at a value that still has its braces, and a missing
    // link gives undefined.
    const value = this.constants.get(name);
    const other = value && /^\{([\w.-]+)\}$/.exec(value)?.[1];
    return other && !askedBy.includes(other) ? this.valueOf(other, [...askedBy, name]) : value;
  }
}

const wordsOf = (text = '') => text.split(/[\s,]+/).filter(Boolean);
