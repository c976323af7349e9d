import { setZuStorageApi } from '@/sdk';
import { settle } from '@test/time/settle';
import { SampleServer } from '../../sample-server/SampleServer';

/** A request, or a change of the storage. */
export interface Step {
  kind: 'request' | 'write';
  name: string;
}

/** A killed process does nothing more, until it is started again. */
export type Mishap = 'fails' | 'fails afterwards' | 'killed' | 'killed afterwards';

/** The storage and the network of a new device, beside a fresh sample server. Any of its steps can go wrong. */
export class FieldDevice {
  readonly server = new SampleServer();
  readonly stored = new Map<string, string>();
  readonly steps: Step[] = [];
  readCount = 0;
  isKilled = false;
  /** So many signs are the most that the storage takes, in keys and texts. */
  capacity = Infinity;
  isReadable = true;
  /** Another tab of the browser is at work. */
  isBusyElsewhere = false;
  /** Strikes once. */
  private plan?: { mishap: Mishap; strikes: (step: Step, index: number) => boolean };

  constructor() {
    const { acme } = this.server;
    acme.workbenches = acme.workbenches.filter(({ id }) => id === 'field');
    global.fetch = (url, { method = 'GET', body } = {}) =>
      this.take({ kind: 'request', name: `${method} ${url as string}` }, async () => {
        const answer = await this.server.answer({ method, url: url as string, body: body as string | undefined });
        if (!answer) throw new TypeError('Network request failed');
        // A real `Response` costs more than all the rest of a request, and a test may make a hundred thousand.
        return { status: answer.status, text: async () => String(answer.body ?? '') } as Response;
      });
    setZuStorageApi({
      getItem: async (key) => {
        if (!this.isReadable) throw new Error('The storage cannot be read');
        this.readCount++;
        return this.stored.get(key) ?? null;
      },
      getAllKeys: async () => ((this.readCount += this.stored.size), [...this.stored.keys()]),
      setItem: (name, text) =>
        this.take({ kind: 'write', name }, async () => {
          const added = text.length - (this.stored.get(name)?.length ?? -name.length);
          if (this.size + added > this.capacity) throw new Error('The storage is full');
          this.stored.set(name, text);
        }),
      alone: async (_name, work) => (this.isBusyElsewhere ? undefined : work()),
      removeItem: (name) => this.take({ kind: 'write', name }, async () => void this.stored.delete(name)),
    });
  }

  get contents() {
    return [...this.stored.values()].join('\n');
  }

  get size() {
    return [...this.stored].reduce((sum, [key, text]) => sum + key.length + text.length, 0);
  }

  get hasMishapAhead() {
    return this.plan !== undefined;
  }

  /** At the step of that number, or at the next whose name fits. */
  suffer(mishap: Mishap, at: number | RegExp) {
    this.plan = { mishap, strikes: ({ name }, index) => (typeof at === 'number' ? index === at : at.test(name)) };
  }

  keys(pattern: RegExp) {
    return [...this.stored.keys()].filter((key) => pattern.test(key));
  }

  async revive() {
    await settle();
    this.isKilled = false;
  }

  private async take<Result>(step: Step, act: () => Promise<Result>) {
    if (this.isKilled) throw new Error('The process is gone');
    const mishap = this.plan?.strikes(step, this.steps.length) ? this.plan.mishap : undefined;
    this.steps.push(step);
    if (!mishap) return act();
    this.plan = undefined;
    this.isKilled = mishap.startsWith('killed');
    if (mishap.endsWith('afterwards')) await act();
    throw new Error(`${step.name} ${mishap}`);
  }
}
