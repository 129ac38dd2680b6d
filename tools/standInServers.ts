import type { Server } from 'node:http';
import type { Plugin, PreviewServer, ViteDevServer } from 'vite';
import { createSandbox, type SandboxOptions } from '../sandbox';

const unanswered = (route: string) => console.log(`sandbox/ has no answer to ${route} yet`);

/** Lets a server of pages answer for the game's servers too, on the same port and for as long as it runs. */
export function standInServers(options?: SandboxOptions): Plugin {
  const join = ({ middlewares, httpServer }: ViteDevServer | PreviewServer) => {
    const sandbox = createSandbox({ unanswered, ...options });
    middlewares.use('/hall', sandbox.http);
    sandbox.attach(httpServer as Server);
    httpServer?.once('close', () => sandbox.close());
  };
  return { name: 'stand-in-servers', configureServer: join, configurePreviewServer: join };
}
