import { Refusal } from './Refusal';

/** The thing that was looked for; without it the request ends with 404. */
export function found<Thing>(thing: Thing | null | undefined, name: string): Thing {
  if (thing === null || thing === undefined) throw new Refusal(`${name} does not exist`, { status: 404 });
  return thing;
}
