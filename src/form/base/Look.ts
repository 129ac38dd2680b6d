/**
 * What a figure looks like now. Screens draw again whenever there is news, and a figure that is to look the same then
 * goes on moving.
 */
export class Look {
  private words = '';
  private shown: Promise<unknown> = Promise.resolve();

  /** `show` runs only for another look than the latest one, or after it has given false: then it could not be had. */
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
