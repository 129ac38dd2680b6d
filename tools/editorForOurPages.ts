import type { Plugin } from 'vite';

/** Vite opens files in the developer's editor for whoever asks, and any site that he visits can ask. Only our pages may. */
export const editorForOurPages: Plugin = {
  name: 'editor-for-our-pages',
  configureServer: ({ middlewares }) => {
    middlewares.use('/__open-in-editor', (request, response, next) => {
      if (request.headers['sec-fetch-site'] === 'same-origin') next();
      else response.writeHead(403).end();
    });
  },
};
