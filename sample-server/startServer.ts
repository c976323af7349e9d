import http from 'node:http';
import type { AddressInfo } from 'node:net';

const acme = { name: 'Harbour Works' };

/** Answers the client's calls from any page's origin. Port 0 takes a free one. */
export async function startServer(port = 0) {
  const server = http.createServer((request, answer) => {
    answer.setHeader('Access-Control-Allow-Origin', '*');
    const found = request.url === '/v0/tenants/acme';
    answer.writeHead(found ? 200 : 404, { 'Content-Type': 'application/json' });
    answer.end(JSON.stringify(found ? acme : { message: 'Not found' }));
  });
  await new Promise<void>((resolve, reject) => {
    server.on('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  return { url: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, close: () => server.close() };
}
