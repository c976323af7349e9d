/*
 * Runs the sample server over HTTP on the loopback address. A request's method, URL, body and
 * authorization header go to one SampleServer, and its answer is sent back with the common
 * headers. An OPTIONS request is settled here and never reaches that server. When there is no
 * answer, or an error is thrown, the connection is cut without a status.
 */
import { once } from 'node:events';
import http from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { SampleServer } from './SampleServer';

const commonHeaders = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'GET, POST, PUT, DELETE',
  'Access-Control-Allow-Headers': 'Authorization, *',
  'Access-Control-Expose-Headers': 'Date',
  'Access-Control-Max-Age': '600',
  'Cache-Control': 'no-store',
  // A browser silently repeats a request that was cut on a reused connection.
  Connection: 'close',
};

/** Answers the client's calls from any page's origin. Port 0 takes a free one. */
export async function startServer(port = 0) {
  const listener = http.createServer();
  await once(listener.listen(port, '127.0.0.1'), 'listening');
  // The listener must be bound first: with port 0 the real port is known only now, and the server
  // is told its own address.
  const server = new SampleServer(`http://127.0.0.1:${(listener.address() as AddressInfo).port}`);
  listener.on('request', (request, response) => void serve(server, request, response).catch(() => response.destroy()));
  // Closing the listener stops new connections, and the open ones are then cut too.
  return Object.assign(server, { close: () => listener.close().closeAllConnections() });
}

async function serve(server: SampleServer, request: http.IncomingMessage, response: http.ServerResponse) {
  const { method = 'GET', url = '/' } = request;
  if (method === 'OPTIONS') return response.writeHead(204, commonHeaders).end();
  const answer = await server.answer({
    method,
    url,
    body: await text(request),
    authorization: request.headers.authorization,
  });
  if (!answer) return response.destroy();
  return response.writeHead(answer.status, { ...commonHeaders, ...answer.headers }).end(answer.body);
}
