/** Texts that reach the screen. As a number, which a server may send for "2024", they would end the app on Android. */
const texts = new Set(
  'label heading title name description value toolTip hint commitButtonText cancelButtonText xAxisLabel yAxisLabel iconUrl iconBase'.split(
    ' ',
  ),
);

/**
 * Lays the members of a wire object over a new model, those that no model declares included.
 * A null leaves the model's default standing, and no member can replace an operation or the prototype.
 */
export function withMembers<Model extends object>(model: Model, json: object | null | undefined): Model {
  const inherited: object = Object.getPrototypeOf(model);
  for (const [name, value] of Object.entries(json ?? {})) {
    if (name in inherited || name === 'prototype') continue;
    const sound = typeof value === 'number' && texts.has(name) ? String(value) : value;
    Reflect.set(model, name, sound ?? Reflect.get(model, name));
  }
  return model;
}
