/**
 * Remembers what a figure looks like. Screens draw again on any news from the server; a figure whose look is the same
 * as before must then keep moving, and not start anew.
 */
export class Appearance {
  private words = '';
  private shown: Promise<unknown> = Promise.resolve();

  /** `words` describes the look. `show` runs only if they have changed, or if it returned false the last time. */
  change(words: string, show: () => Promise<unknown>): Promise<unknown> {
    if (words !== this.words) {
      this.words = words;
      this.shown = show().then((isShown) => {
        if (isShown === false && this.words === words) this.words = '';
      });
    }
    return this.shown;
  }
}
