import type * as wire from '@/sdk/wire';

/** A wire object, or its JSON text. A missing one fails at once. */
export type Visitable = object | string | null | undefined;

/** Reads and changes one wire object in place, without making a model of it. */
export abstract class JsonVisitor<Json extends object> {
  /** The offline queue stores visitors as JSON, so the name of this field is part of what lies on the devices. */
  protected readonly _enclosedJsonObject: Json;

  /** `kind` is given with its article, as the failure names it: "a Record". */
  protected constructor(name: string, value: Visitable, kind?: `${'a' | 'an'} ${string}`) {
    const json = value && typeof value === 'string' ? JSON.parse(value) : value;
    if (!json) throw new Error(`${name} -- null value exception`);
    if (kind && json.type !== tagOfKind(kind)) throw new Error(`Object passed to ${name} is not ${kind}`);
    this._enclosedJsonObject = json;
  }

  enclosedJsonObject() {
    return this._enclosedJsonObject;
  }

  copyAsJsonString() {
    return JSON.stringify(this._enclosedJsonObject);
  }

  copyAsJsonObject(): Json {
    return JSON.parse(this.copyAsJsonString());
  }
}

const tagOfKind = (kind: string): wire.Tag<string> => `mokt.api.dialog.${kind.replace(/^an? /, '')}`;
