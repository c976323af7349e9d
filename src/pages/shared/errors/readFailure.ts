import { objectHelpers } from '@/core/zucore';
import { messageOf } from '@/sdk';

/** What the server's messages and the platform's errors have in common. */
interface Failure {
  message: string;
  messageType: string;
  stack: string;
  children: Failure[];
}

/** A failure may be any JSON that a server or a gateway sent. Drawing a member that is no text would end the app. */
export function readFailure(err: unknown): Failure {
  const { messageType, stack, children } = objectHelpers.isObject(err) ? err : {};
  return {
    message: messageOf(err),
    messageType: textOf(messageType),
    stack: textOf(stack),
    children: Array.isArray(children) ? children.map(readFailure) : [],
  };
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
