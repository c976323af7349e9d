/** A busy machine would take longer than a quick press may. Gives the way to let time pass. */
export function stopClock() {
  let now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now);
  return (millis: number) => void (now += millis);
}
