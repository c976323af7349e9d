/** The screens' content as the benchmark's runner hands it to every contestant. */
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
}

export interface BenchNode {
  style: string;
  row?: boolean;
  children?: BenchNode[];
  text?: string;
  expr?: string;
}
