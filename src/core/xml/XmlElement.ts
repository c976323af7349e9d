export interface XmlElement {
  name: string;
  attributes: Record<string, string | undefined>;
  /** The element's own text, as written; empty when it is only white space. */
  text: string;
  /** In document order. */
  children: XmlElement[];
}
