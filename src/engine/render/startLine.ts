/** The line of text in `index.html` that shows until the game is drawn. */
const line = () => document.getElementById('start');

/** The browser cannot draw the game, so that another attempt would not help. */
export class NoGraphicsError extends Error {}

export const startLine = {
  remove(): void {
    line()?.remove();
  },

  /** Changes the line to a message. Its text is part of the page, which also shows it when no script has loaded. */
  fail(error: unknown): void {
    console.error(error);
    line()?.setAttribute('data-state', error instanceof NoGraphicsError ? 'noGraphics' : 'failed');
  },
};
