// `npm run build`: the release, content included, in dist/.
import { ensurePackages, root } from './setup.mjs';

// `tsx` and `vite` are imported only after `ensurePackages`, as they are packages themselves, and
// `register` comes before the first import of a `.ts` file.
try {
  ensurePackages();
  const { register } = await import('tsx/esm/api');
  register();
  const { buildContent } = await import('./content/build.ts');
  await buildContent();
  const { build } = await import('vite');
  await build({ root, logLevel: 'warn' });
  console.log('The release is in dist/.');
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}
