export interface Choice<Data = unknown> {
  data?: Data;
  icon?: string | null;
  text?: string;
}

export interface ChoiceSource<Item> {
  items?: Item[];
  /** Asked each time the menu opens; wins over `items`. */
  itemsResolver?: () => Item[] | Promise<Item[]>;
}
