import type { Server } from 'node:http';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import { createSandbox, type Sandbox, type SandboxOptions } from '../sandbox';

const unanswered = (route: string) => console.log(`sandbox/ has no answer to ${route} yet`);

/** Lets a server of pages answer for the game's servers too, on the same port and for as long as it runs. */
export function standInServers(options?: SandboxOptions): Plugin & { forget(): void } {
  let sandbox: Sandbox;
  let server: Server;
  const start = () => {
    sandbox = createSandbox({ unanswered, ...options });
    sandbox.attach(server);
  };
  const join = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    server = httpServer as Server;
    start();
    middlewares.use('/hall', (request, response) => sandbox.http(request, response));
    server.once('close', () => sandbox.close());
  };
  /** Starts the servers anew, as if nobody had played. */
  const forget = () => {
    sandbox.close();
    start();
  };
  return { name: 'stand-in-servers', configureServer: join, configurePreviewServer: join, forget };
}
