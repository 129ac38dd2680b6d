/*
 * Starts a Vite server with just the plugin under test and asks for the editor's address with
 * different `sec-fetch-site` headers. Only a request from the same origin may get through to
 * Vite's own handler.
 */
import { request } from 'node:http';
import { createServer } from 'vite';
import { expect, test } from 'vitest';
import { editorForOurPages } from '../../tools/editorForOurPages';

test('only a page of the game gets to what opens files in the editor', async () => {
  const vite = await createServer({
    configFile: false,
    logLevel: 'silent',
    server: { port: 0, ws: false },
    plugins: [editorForOurPages],
  });
  // `resolvedUrls` is filled in only once the server listens, and port 0 means that the real port
  // is unknown before.
  await vite.listen();
  // `fetch` would set the header itself.
  const statusFor = (site?: string) =>
    new Promise((resolve, reject) => {
      // For `undefined` the header is left out altogether, which must be refused too.
      const headers = site ? { 'sec-fetch-site': site } : {};
      request(`${vite.resolvedUrls!.local[0]}__open-in-editor`, { headers }, ({ statusCode }) => resolve(statusCode))
        .on('error', reject)
        .end();
    });
  const [ours, ...others] = await Promise.all(
    ['same-origin', 'same-site', 'cross-site', 'none', undefined].map(statusFor),
  );
  await vite.close();
  // Without a file's name, Vite complains and opens nothing.
  expect({ ours, others }).toEqual({ ours: 500, others: [403, 403, 403, 403] });
});
