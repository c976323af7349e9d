import { haveSameContent } from '@/sdk/models/haveSameContent';
import { indexBy } from '@/sdk/models/indexBy';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { Annotated, type Annotation } from './Annotated';
import { Property } from './Property';

/** Up to this many properties, walking the list is cheaper than an index for each of thousands of rows. */
const FEW_PROPERTIES = 16;
const propertyNamed = indexBy<Property>((property) => property.name);

export class Record extends Annotated {
  /** `content` may be a function, called at the first use: of a long list's records only a few are ever drawn. */
  constructor(
    readonly id: string,
    protected content: readonly Property[] | (() => readonly Property[]),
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

  /** Like `fromJSON`, but the properties are converted only when they are used. */
  static deferred(this: void, json: wire.DataRecord) {
    const convert = () => Record.fromJSON(json).properties;
    return new Record(json.id, convert, json.annotations ?? [], json.dialogName, json.dialogAlias);
  }

  get properties() {
    if (typeof this.content === 'function') this.content = this.content();
    return this.content;
  }

  get type() {
    return TypeNames.RecordTypeName;
  }

  get propNames() {
    return this.properties.map((property) => property.name);
  }

  propAtName(name: string): Property | undefined {
    if (this.properties.length > FEW_PROPERTIES) return propertyNamed(this.properties, name);
    for (const property of this.properties) if (property.name === name) return property;
    return undefined;
  }

  /** A copy in which the given properties stand in place of their namesakes; new names go to the end. */
  withProperties(properties: Iterable<Property>) {
    const byName = new Map([...this.properties, ...properties].map((property) => [property.name, property]));
    return new Record(this.id, [...byName.values()], this.annotations, this.dialogName, this.dialogAlias);
  }

  /** A copy whose properties are those of the converted record. The conversion waits until they are used. */
  convertedLater(convert: (record: Record) => Record) {
    return new Record(this.id, () => convert(this).properties, this.annotations, this.dialogName, this.dialogAlias);
  }

  /** Whether what was drawn from this record also shows the other. Nothing was drawn from one that is still unconverted. */
  canStandFor(other: Record) {
    if (typeof this.content === 'function') return false;
    return haveSameContent([this.annotations, this.properties], [other.annotations, other.properties]);
  }

  toJSON(): wire.DataRecord {
    const { id, dialogName, dialogAlias, type } = this;
    return { id, dialogName, dialogAlias, properties: this.properties.map((property) => property.toJSON()), type };
  }
}
