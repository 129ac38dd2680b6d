import type { Server } from 'node:http';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import { createSandbox, type Sandbox, type SandboxOptions } from '../sandbox';

const unanswered = (route: string) => console.log(`sandbox/ has no answer to ${route} yet`);

/** Lets a server of pages also answer for the game's servers, on the same port and as long as it runs. */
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
    // When a server restarts for a new configuration, the old one closes after the new one has begun.
    server.once('close', () => server === httpServer && sandbox?.close());
  };
  return {
    name: 'stand-in-servers',
    configureServer: join,
    configurePreviewServer: join,
    /** Starts the stand-in servers anew. Without a file for the accounts it is as if nobody had played. */
    forget: start,
  };
}
