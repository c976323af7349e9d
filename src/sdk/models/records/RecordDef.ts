import { indexBy } from '@/sdk/models/indexBy';
import type * as wire from '@/sdk/wire';
import { PropertyDef } from './PropertyDef';

const definitionNamed = indexBy<PropertyDef>((definition) => definition.propertyName);

export class RecordDef {
  readonly type: wire.RecordDef['type'] = 'mokt.api.dialog.RecordDef';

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
}
