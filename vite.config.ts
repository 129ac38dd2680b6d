import { defineConfig } from 'vite';
import { licences } from './tools/licences.ts';
import { olderSyntax } from './tools/olderSyntax.ts';
import { importsForPreloads, scriptsByFeature, scriptsForOlderBrowsers } from './tools/scripts.ts';

/**
 * Mode "production" makes the release. Any other keeps `globalThis.dev`, for tests and benches. "test" adds the gallery,
 * which divides the scripts into more files.
 */
export default defineConfig(({ mode }) => ({
  root: import.meta.dirname,
  // The release runs under any path.
  base: './',
  publicDir: '.cache/public',
  cacheDir: '.cache/vite',
  plugins: [olderSyntax, importsForPreloads, scriptsForOlderBrowsers, licences],
  // Found late, they would make the first page reload itself.
  optimizeDeps: { include: ['pixi.js', '@tweenjs/tween.js', 'pako'] },
  build: {
    // Or the font's small files would come with their list, needed or not.
    assetsInlineLimit: 0,
    // The renderer alone is near the usual limit; `npm run bench` watches what the first visit loads.
    chunkSizeWarningLimit: 800,
    chunkImportMap: true,
    rollupOptions: {
      input: mode === 'test' ? ['index.html', 'gallery.html'] : ['index.html'],
      output: { codeSplitting: scriptsByFeature() },
    },
  },
}));
