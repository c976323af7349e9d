/*
 * Reads and writes the values of one record by property name, directly in the enclosed object. The
 * constructor guarantees an array of properties, which lookups, writes and the walk then use
 * without checking again.
 */
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { JsonVisitor, type Visitable } from './JsonVisitor';
import { PropertyVisitor } from './PropertyVisitor';

export class RecordVisitor extends JsonVisitor<wire.DataRecord> {
  constructor(value: Visitable) {
    super('RecordVisitor', value, 'a Record');
    const { properties } = this._enclosedJsonObject;
    if (!properties) throw new Error('Invalid record -- missing properties field');
    if (!Array.isArray(properties)) throw new Error('Invalid record set -- properties field is not an array');
  }

  static visitPropertyValueAt(value: Visitable, name: string) {
    return new RecordVisitor(value).visitPropertyValueAt(name);
  }

  /**
   * Pass the object itself to keep the change: JSON text is parsed into a new object, which this
   * call does not hand back.
   */
  static visitAndSetPropertyValueAt(value: Visitable, name: string, propertyValue: wire.Property['value']) {
    return new RecordVisitor(value).visitAndSetPropertyValueAt(name, propertyValue);
  }

  visitPropertyValueAt(name: string) {
    // Undefined can mean that there is no such property or that it has no value.
    return this.propertyAt(name)?.value;
  }

  visitAndSetPropertyValueAt(name: string, value: wire.Property['value']) {
    const property = this.propertyAt(name);
    // An existing property keeps its format and annotations; an unknown name is appended as a new
    // property.
    if (property) property.value = value;
    else
      this._enclosedJsonObject.properties.push({
        name,
        format: null,
        annotations: [],
        type: TypeNames.PropertyTypeName,
        value,
      });
  }

  visitRecordId() {
    return this._enclosedJsonObject.id;
  }

  private propertyAt(name: string) {
    // Of two properties with one name, the first is read and written.
    return this._enclosedJsonObject.properties.find((property) => property.name === name);
  }

  // For documents and products that build on this; nothing here calls these.

  *visitProperties() {
    for (const property of this._enclosedJsonObject.properties) yield new PropertyVisitor(property);
  }

  visitAndSetParentDialogId(rootDialogId: string) {
    this._enclosedJsonObject.rootDialogId = rootDialogId;
  }

  visitAndSetRootParentDialogId(rootParentDialogId: string) {
    this._enclosedJsonObject.rootParentDialogId = rootParentDialogId;
  }
}
