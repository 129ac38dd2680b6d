/** `npm run build`: the release, content included, in dist/. */
import { readFileSync } from 'node:fs';
import { build } from 'vite';
import { buildContent } from './content/build';
import { hashOfMap } from './scripts';
import { root } from './setup.mjs';

await buildContent();
await build({ root, logLevel: 'warn' });
const hash = hashOfMap(readFileSync(`${root}/dist/index.html`, 'utf8'));
console.log(`The release is in dist/. A Content-Security-Policy needs its '${hash}'.`);
