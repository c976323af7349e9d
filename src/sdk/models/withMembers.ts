/**
 * Lays the members of a wire object over a new model, those that no model declares included.
 * A null leaves the model's default standing, and no member can replace an operation or the prototype.
 */
export function withMembers<Model extends object>(model: Model, json: object | null | undefined): Model {
  const inherited: object = Object.getPrototypeOf(model);
  for (const [name, value] of Object.entries(json ?? {})) {
    if (name in inherited || name === 'prototype') continue;
    Reflect.set(model, name, value ?? Reflect.get(model, name));
  }
  return model;
}
