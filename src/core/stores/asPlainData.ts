/** A copy of the value as it would come back from storage. */
export function asPlainData<Value>(value: Value): Value {
  const text: string | undefined = JSON.stringify(value);
  return text === undefined ? value : JSON.parse(text);
}
