/** `npm run build`: the release, content included, in dist/. */
import { build } from 'vite';
import { buildContent } from './content/build';
import { root } from './setup.mjs';

await buildContent();
await build({ root, logLevel: 'warn' });
console.log('The release is in dist/.');
