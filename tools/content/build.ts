/** Builds the demo content. Takes seconds, and only remakes what has changed: `npx tsx tools/content/build.ts`. */
import { fileURLToPath } from 'node:url';
import { icon } from '../../content/art/icons';
import { picture } from '../../content/art/shapes';
import { figures } from '../../content/figures';
import { pictures } from '../../content/pictures';
import { clips } from '../../content/pictures/clips';
import { base, resources, tables } from '../../content/tables';
import { buildPictures } from './buildPictures';
import { buildSkeletons } from './buildSkeletons';
import { buildSounds } from './buildSounds';
import { buildTables } from './buildTables';
import { ContentStore } from './store';

/**
 * The steps run one after another and share one store, so the closing line can count what all of
 * them put there. A step that throws ends the build before finish and sweep are reached.
 */
export async function buildContent() {
  const started = performance.now();
  const inCache = (folder: string) => fileURLToPath(new URL(`../../.cache/${folder}`, import.meta.url));
  const store = new ContentStore(inCache('public/content'));
  // Keeps the finished skeleton texts between builds; buildSkeletons reads them from here and adds
  // them to the main store.
  const parts = new ContentStore(inCache('figures'));
  await buildPictures(store, pictures);
  await buildSkeletons(store, parts, figures);
  await buildSounds(store);
  // On equal names the later spread wins: base over a table of that name, a clip over a resource.
  await buildTables(store, { packed: { ...tables, base }, resources: { ...resources, ...clips } });
  await store.file('icon.svg', () => picture(48, 48, icon('fire', 1.05), { x: 24, y: 24 }));
  await store.finish();
  parts.sweep();
  const seconds = ((performance.now() - started) / 1000).toFixed(1);
  console.log(`content: ${Object.keys(store.files).length} files, ${store.made} made anew, ${seconds} s`);
}

// Builds only when this module is the started script, so importing buildContent runs nothing.
if (process.argv[1] === fileURLToPath(import.meta.url)) await buildContent();
