import { SampleServer } from '../../sample-server/SampleServer';

/** Puts a fresh sample server behind `fetch`, whatever host is asked. Call it before each test. */
export function serveInProcess() {
  const server = new SampleServer();
  global.fetch = async (address, { method = 'GET', body, headers, signal } = {}) => {
    const url = typeof address === 'string' || address instanceof URL ? address.toString() : address.url;
    const authorization = new Headers(headers).get('Authorization') ?? undefined;
    const aborted = new Promise<undefined>((end) => signal?.addEventListener('abort', () => end(undefined)));
    const answering = server.answer({
      method,
      url,
      authorization,
      body: typeof body === 'string' ? body : undefined,
    });
    const answer = await Promise.race([answering, aborted]);
    if (!answer) throw new TypeError('Network request failed');
    return new Response(answer.body, answer);
  };
  return server;
}

/** The server acts on the work's first request at once. The result delivers that answer, and waits for the work. */
export async function holdAnswer(work: () => unknown) {
  const serve = global.fetch;
  let deliver = () => {};
  const hasActed = new Promise<void>((tell) => {
    global.fetch = async (...request) => {
      global.fetch = serve;
      const answer = await serve(...request);
      tell();
      return new Promise((resolve) => (deliver = () => resolve(answer)));
    };
  });
  const working = work();
  await hasActed;
  return async () => {
    deliver();
    await working;
  };
}
