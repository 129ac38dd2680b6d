/** What halls tell of the records that authors save: in their own writing, and sometimes late. */

/** Halls may fill in such a field where it was left out, or leave it out. */
const isEmpty = (value: unknown) => !value || (Array.isArray(value) && value.length === 0);

/** As JSON that depends neither on the order of the fields nor on empty ones. */
const inOrder = (value: unknown): string =>
  JSON.stringify(value, (_key, part) =>
    part && typeof part === 'object' && !Array.isArray(part)
      ? Object.fromEntries(
          Object.entries(part)
            .filter(([, field]) => !isEmpty(field))
            .sort(([one], [other]) => (one < other ? -1 : 1)),
        )
      : part,
  ) ?? '';

/** Whether a hall could answer with the one after it was sent the other. */
export const isAlike = (one: unknown, other: unknown): boolean => inOrder({ one }) === inOrder({ one: other });

/** How long a hall may go on telling from its caches what a save has replaced. */
const LAG_MS = 2 * 60_000;

/**
 * What a hall has told of a record. Some go on telling what an author's save has replaced, for a minute or for ever: that
 * is no colleague's work. It is, if the hall has told the save in between: then a colleague has taken it back.
 */
export class Hearsay {
  private last = '';
  private readonly replaced = new Set<string>();
  private savedAt = 0;
  /** Whether the hall has told what was saved last. */
  private hasCaughtUp = false;

  isOld(told: unknown): boolean {
    const text = inOrder(told);
    if (text === this.last) this.hasCaughtUp = true;
    if (this.hasCaughtUp && Date.now() - this.savedAt > LAG_MS) this.replaced.clear();
    return text === this.last || this.replaced.has(text);
  }

  hear(told: unknown): void {
    this.last = inOrder(told);
  }

  /** Call this when the hall has accepted a record. */
  replace(saved: object): void {
    this.replaced.add(this.last);
    this.last = inOrder(saved);
    this.replaced.delete(this.last);
    this.savedAt = Date.now();
    this.hasCaughtUp = false;
  }
}
