export type Attributes = Partial<Record<string, string>>;

/** An element for this device, with its constants, styles and includes put in. Attribute names are in camel case. */
export interface YarrowElement {
  name: string;
  attributes: Attributes;
  /** None if the markup has no text here; empty if its constants are. */
  text?: string;
  /** Without the sizes, which are settled. */
  qualifiers: string[];
  children: YarrowElement[];
}
