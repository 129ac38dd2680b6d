/** The line of text in `index.html` that shows until the game is drawn. */

/** The browser cannot draw the game, so that another attempt would not help. */
export class NoGraphicsError extends Error {
  override name = 'NoGraphicsError';
}

export const startLine = {
  remove(): void {
    document.getElementById('start')?.remove();
  },

  /** Leaves the error to the first script, which tells the player the cause. */
  fail(error: unknown): void {
    setTimeout(() => {
      throw error;
    });
  },
};
