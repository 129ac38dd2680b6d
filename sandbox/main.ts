/** The stand-in servers alone, which save nothing: `npm run sandbox -- --port 0 [--host …] [--hour 12]`. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { parseArgs } from 'node:util';
import { createSandbox, SOCKET_PATH } from '.';
import { optionsOf, SWITCHES } from './switches';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '7001' },
    ...SWITCHES,
  },
});

const sandbox = createSandbox(optionsOf(values));
const server = createServer((request, response) => {
  if (/^\/hall($|[/?])/.test(request.url ?? '')) void sandbox.http(request, response);
  else response.writeHead(404).end();
});
sandbox.attach(server);
// Closes all other sockets, since nothing else here would answer them.
server.on('upgrade', (request, socket) => {
  if (request.url?.split('?')[0] !== SOCKET_PATH) socket.destroy();
});

server.listen(Number(values.port), values.host, () => {
  const { port } = server.address() as AddressInfo;
  const name = values.host.includes(':') ? `[${values.host}]` : values.host;
  console.log(`hall     http://${name}:${port}/hall\nsockets  ws://${name}:${port}${SOCKET_PATH}`);
});

const close = () => {
  sandbox.close();
  server.close();
  server.closeAllConnections();
};
process.on('SIGINT', close).on('SIGTERM', close);
