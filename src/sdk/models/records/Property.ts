/*
 * Holds a record's value together with its name, format and annotations, and carries it between
 * the wire and the program. fromJSON converts the wire value by its format, and toJSON converts it
 * back by the same format. Comparison goes through valueForCompare, which reduces values to
 * primitives.
 */
import { CodeRef } from '@/sdk/models/values/CodeRef';
import { keepDigits } from '@/sdk/models/values/dateTexts';
import { DateValue } from '@/sdk/models/values/DateValue';
import { fromWireValue } from '@/sdk/models/values/fromWireValue';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import { ObjectRef } from '@/sdk/models/values/ObjectRef';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TimeValue } from '@/sdk/models/values/TimeValue';
import { toWireValue } from '@/sdk/models/values/toWireValue';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { Annotated, type Annotation, NO_ANNOTATIONS } from './Annotated';

/** One named value of a record. It never changes: an edit is a new property. */
export class Property extends Annotated {
  constructor(
    readonly name: string,
    readonly value: PropertyValue,
    readonly format?: string | null,
    annotations?: Annotation[] | null,
  ) {
    super(annotations?.length ? annotations : NO_ANNOTATIONS);
    // A Date is an instant, so its local digits would shift once the device changes its zone. It
    // is registered with keepDigits so that the property still shows and sends the digits it was
    // made with.
    if (value instanceof Date) keepDigits(this, 'value', value);
  }

  /**
   * Uses no `this`, so it can be passed around as a plain function.
   */
  static fromJSON(
    this: void,
    json: { name: string; value?: PropertyValue; format?: string | null; annotations?: Annotation[] },
  ) {
    return new Property(json.name, fromWireValue(json.value, json.format), json.format, json.annotations);
  }

  /** A form of the value that `===` and `<` treat as its type demands. */
  static valueForCompare(value: PropertyValue): string | number | boolean | null {
    // An absent value becomes null, so undefined and null compare as equal.
    if (typeof value !== 'object' || value === null) return value ?? null;
    if (value instanceof Date) return value.getTime();
    if (value instanceof DateValue) return value.dateObj.getTime();
    if (value instanceof TimeValue) return value.toDateValue().getTime();
    // The description is left out: two references with the same code are equal even if their texts
    // differ.
    if (value instanceof CodeRef) return value.code;
    if (value instanceof ObjectRef) return value.objectId;
    return JSON.stringify(value);
  }

  get type() {
    return TypeNames.PropertyTypeName;
  }

  equals(other: Property | null | undefined) {
    if (!other) return false;
    // Must come before the test for large values, so that one and the same large value equals
    // itself.
    if (this.value === other.value) return true;
    // Two unread large values look alike whatever their content.
    if (this.value instanceof LargeProperty) return false;
    // Only values count, not names or formats, and a CodeRef of "R" equals the text "R".
    return Property.valueForCompare(this.value) === Property.valueForCompare(other.value);
  }

  toJSON(): wire.Property {
    return {
      name: this.name,
      value: toWireValue(this.value, this.format),
      format: this.format ?? null,
      annotations: this.annotations.map((annotation) => ({ ...annotation, type: 'mokt.api.dialog.Annotation' })),
      type: this.type,
    };
  }
}
