/** The screens' content as every measured page is handed it. */
export interface Content {
  list: { records: Record<string, string>[] };
  details: { properties: BenchProperty[]; record: Values };
  document: { record: Values; styles: Record<string, object>; sections: BenchNode[] };
}

export type Values = Record<string, string | number | boolean>;

export interface BenchProperty {
  name: string;
  label: string;
  type: 'text' | 'number' | 'date' | 'boolean' | 'choice';
  choices?: string[];
}

export interface BenchNode {
  style: string;
  row?: boolean;
  children?: BenchNode[];
  text?: string;
  /** JavaScript over the record's names, with the functions `toString`, `toUpperCase` and `len`. */
  expr?: string;
}
