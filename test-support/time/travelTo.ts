import { runInThisContext } from 'node:vm';

/** The environment of a test is a copy, which changes no clock. */
const environment = runInThisContext('process.env') as NodeJS.ProcessEnv;
const { TZ } = environment;

/** Takes the device to another time zone, until the test ends. */
export function travelTo(zone: string) {
  environment.TZ = zone;
}

afterEach(() => {
  if (TZ === undefined) delete environment.TZ;
  else environment.TZ = TZ;
});
