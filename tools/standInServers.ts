import type { Server } from 'node:http';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import { createSandbox, type Sandbox, type SandboxOptions } from '../sandbox';

const unanswered = (route: string) => console.log(`sandbox/ has no answer to ${route} yet`);

/** Lets a server of pages answer for the game's servers too, on the same port and for as long as it runs. */
export function standInServers(options?: SandboxOptions): Plugin & { forget(): void } {
  let sandbox: Sandbox | undefined;
  let server: Server;
  const start = () => {
    sandbox?.close();
    sandbox = createSandbox({ unanswered, ...options });
    sandbox.attach(server);
  };
  const join = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    server = httpServer as Server;
    start();
    middlewares.use('/hall', (request, response) => sandbox?.http(request, response));
    // A server that restarts for a new configuration ends after its successor has begun.
    server.once('close', () => server === httpServer && sandbox?.close());
  };
  return {
    name: 'stand-in-servers',
    configureServer: join,
    configurePreviewServer: join,
    /** Starts the servers anew; without a file, as if nobody had played. */
    forget: start,
  };
}
