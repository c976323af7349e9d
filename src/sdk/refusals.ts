import { type ClientResponse, isTrouble } from './values/ClientResponse';
import { hasMembers } from './values/objects';

/** A failure is the server's message as it was sent, without its status. */
const troubles = new WeakSet<object>();

export function failureOf(answer: ClientResponse) {
  const { value } = answer;
  if (isTrouble(answer) && hasMembers(value)) troubles.add(value);
  return value;
}

/** After any other failure, such as that of a gateway which has waited too long, the server may have done its work. */
export const isRefusal = (failure: unknown) =>
  !(failure instanceof Error || (hasMembers(failure) && troubles.has(failure)));
