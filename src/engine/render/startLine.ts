/** The line of text in `index.html` that stands until the game draws. */
const line = () => document.getElementById('start');

/** The browser cannot draw the game: trying again will not help. */
export class NoGraphicsError extends Error {}

export const startLine = {
  remove(): void {
    line()?.remove();
  },

  /** The page holds the words, since it needs them even when no script arrives. */
  fail(error: unknown): void {
    console.error(error);
    line()?.setAttribute('data-state', error instanceof NoGraphicsError ? 'noGraphics' : 'failed');
  },
};
