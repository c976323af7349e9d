/*
 * Holds the property definitions of a record and looks them up by property name. Placeholders for
 * properties that a record lacks are made on demand and kept here, so repeated requests for one
 * name get the same `Property`.
 */
import { indexBy } from '@/sdk/models/indexBy';
import type * as wire from '@/sdk/wire';
import { Property } from './Property';
import { PropertyDef } from './PropertyDef';

const definitionNamed = indexBy<PropertyDef>((definition) => definition.propertyName);

export class RecordDef {
  readonly type: wire.RecordDef['type'] = 'mokt.api.dialog.RecordDef';
  readonly #empties = new Map<string, Property>();

  constructor(public propertyDefs: readonly PropertyDef[] = []) {}

  static fromJSON(this: void, json: Partial<wire.RecordDef>) {
    return new RecordDef((json.propertyDefs ?? []).map((definition) => PropertyDef.fromJSON(definition)));
  }

  get propNames() {
    return this.propertyDefs.map((definition) => definition.propertyName);
  }

  propDefAtName(name: string) {
    return definitionNamed(this.propertyDefs, name);
  }

  /** Stands for a property that a record has been sent without: a server may leave the empty values out. */
  emptyPropAtName(name: string) {
    const definition = this.propDefAtName(name);
    // A name without a definition puts nothing in the map, so the line below gives undefined for
    // it, which `withAllProperties` drops.
    if (definition && !this.#empties.has(name)) this.#empties.set(name, new Property(name, null, definition.format));
    return this.#empties.get(name);
  }
}
