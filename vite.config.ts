import { defineConfig } from 'vite';

export default defineConfig({
  root: import.meta.dirname,
  publicDir: '.cache/public',
  cacheDir: '.cache/vite',
  build: {
    target: 'es2022',
    rollupOptions: { input: ['index.html', 'gallery.html'] },
  },
});
