import { createServer } from 'vite';
import { buildContent } from './content/build';
import { standInServers } from './standInServers';

/** The pages with fresh content and the stand-in servers, on a free port, for tools that take pictures. */
export async function servePages() {
  await buildContent();
  const servers = standInServers();
  const vite = await createServer({
    logLevel: 'warn',
    server: { port: 0, hmr: false, watch: null },
    plugins: [servers],
  });
  await vite.listen();
  return { address: vite.resolvedUrls!.local[0]!, forget: servers.forget, close: () => vite.close() };
}
