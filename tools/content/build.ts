/** Builds the demo content. Takes seconds, and only remakes what has changed: `npx tsx tools/content/build.ts`. */
import { fileURLToPath } from 'node:url';
import { pictures } from '../../content/pictures';
import { buildPictures } from './buildPictures';
import { ContentStore } from './store';

export async function buildContent() {
  const started = performance.now();
  const store = new ContentStore(fileURLToPath(new URL('../../.cache/public/content', import.meta.url)));
  await buildPictures(store, pictures);
  store.finish();
  const seconds = ((performance.now() - started) / 1000).toFixed(1);
  console.log(`content: ${Object.keys(store.files).length} files, ${store.made} made anew, ${seconds} s`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildContent();
