import { defineConfig } from 'vite';

export default defineConfig({
  root: import.meta.dirname,
  publicDir: '.cache/public',
  cacheDir: '.cache/vite',
  // Found late, they would make the first page reload itself.
  optimizeDeps: { include: ['pixi.js', '@tweenjs/tween.js', 'howler', 'pako'] },
  build: {
    target: 'es2022',
    rollupOptions: { input: ['index.html', 'gallery.html'] },
  },
});
