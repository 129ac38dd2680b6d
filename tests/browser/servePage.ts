import { build, preview } from 'vite';
import type { TestProject } from 'vitest/node';
import { createSandbox } from '../../sandbox';
import { root } from '../../tools/setup.mjs';

declare module 'vitest' {
  export interface ProvidedContext {
    address: string;
  }
}

/** The page as players get it, apart from `globalThis.dev`, on the same port as the stand-in servers. */
export default async function servePage(project: TestProject) {
  const outDir = `${root}/.cache/browser-tests`;
  await build({ root, mode: 'test', logLevel: 'warn', build: { outDir, emptyOutDir: true } });
  const sandbox = createSandbox();
  const server = await preview({
    root,
    logLevel: 'warn',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
    plugins: [
      {
        name: 'stand-in-servers',
        configurePreviewServer: ({ middlewares }) => void middlewares.use('/hall', sandbox.http),
      },
    ],
  });
  sandbox.attach(server.httpServer as import('node:http').Server);
  project.provide('address', server.resolvedUrls!.local[0]!);
  return async () => {
    sandbox.close();
    await server.close();
  };
}
