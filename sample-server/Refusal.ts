import type * as wire from '../src/sdk/wire';
import { tag } from './tag';

export type RefusalDetails = Partial<wire.DialogMessage> & { status?: number };

/** Thrown anywhere, it becomes the answer: a dialog message with an error status. */
export class Refusal extends Error {
  readonly status: number;
  readonly body: wire.DialogMessage;

  constructor(message: string, { status = 400, ...details }: RefusalDetails = {}) {
    super(message);
    this.status = status;
    this.body = { type: tag('DialogMessage'), message, code: 'DEFAULT', messageType: 'ERROR', ...details };
  }
}
