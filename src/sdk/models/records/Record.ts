import { haveSameContent } from '@/sdk/models/haveSameContent';
import { indexBy } from '@/sdk/models/indexBy';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { Annotated, type Annotation, NO_ANNOTATIONS } from './Annotated';
import { Property } from './Property';

/** Up to this many properties, walking the list is cheaper than an index for each of thousands of rows. */
const FEW_PROPERTIES = 16;
const propertyNamed = indexBy<Property>((property) => property.name);

interface Unconverted {
  json: wire.DataRecord;
  convert: (json: wire.DataRecord) => readonly Property[];
}

export class Record extends Annotated {
  constructor(
    readonly id: string,
    protected content: readonly Property[] | Unconverted,
    annotations: Annotation[] = [],
    readonly dialogName?: string,
    readonly dialogAlias?: string,
  ) {
    super(annotations);
  }

  static fromJSON(this: void, json: wire.DataRecord) {
    const properties = (json.properties ?? []).map((property) => Property.fromJSON(property));
    return new Record(json.id, properties, json.annotations ?? [], json.dialogName, json.dialogAlias);
  }

  /** The properties are converted at their first use: of a long list's records only a few are ever drawn. */
  static deferred(json: wire.DataRecord, convert: Unconverted['convert']) {
    return new Record(
      json.id,
      { json, convert },
      json.annotations ?? NO_ANNOTATIONS,
      json.dialogName,
      json.dialogAlias,
    );
  }

  get properties() {
    if ('convert' in this.content) this.content = this.content.convert(this.content.json);
    return this.content;
  }

  /** Its first save gives it an id. */
  get isNew() {
    return !this.id || this.id === 'null';
  }

  get type() {
    return TypeNames.RecordTypeName;
  }

  get propNames() {
    return this.properties.map((property) => property.name);
  }

  propAtName(name: string): Property | undefined {
    const { properties } = this;
    if (properties.length > FEW_PROPERTIES) return propertyNamed(properties, name);
    return properties.find((property) => property.name === name);
  }

  /** A copy in which the given properties stand in place of their namesakes; new names go to the end. */
  withProperties(properties: Iterable<Property>) {
    const byName = new Map([...this.properties, ...properties].map((property) => [property.name, property]));
    return new Record(this.id, [...byName.values()], this.annotations, this.dialogName, this.dialogAlias);
  }

  /** Whether what was drawn from this record also shows the other. Nothing was drawn from one that is still unconverted. */
  canStandFor(other: Record) {
    if ('convert' in this.content) return false;
    return haveSameContent([this.annotations, this.properties], [other.annotations, other.properties]);
  }

  toJSON(): wire.DataRecord {
    const { id, dialogName, dialogAlias, type } = this;
    return { id, dialogName, dialogAlias, properties: this.properties.map((property) => property.toJSON()), type };
  }
}
