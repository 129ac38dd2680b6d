/** Reads what the player has put into a text field, and writes numbers there without disturbing him. */
import { type EditBox, input } from '../../engine';

/** For names and passwords. */
export const trimmed = (box: EditBox | null): string => box!.text.trim();

/**
 * For codes and numbers. People write them in groups, such as "138 0013 8000" or "500,000", and some input methods
 * write wide digits.
 */
export const ungrouped = (box: EditBox | null): string => box!.text.normalize('NFKC').replace(/[\s,]/g, '');

/** The number at the start of the text, or 0. It is limited, as a longer one would be written back with an exponent. */
export const numberIn = (box: EditBox | null): number =>
  Math.min(Math.max(0, Number.parseInt(ungrouped(box), 10) || 0), Number.MAX_SAFE_INTEGER);

/** For prices and ids, of which no part may count alone: "5万" would be sold for 5. Such a text is 0. */
export const wholeNumberIn = (box: EditBox | null): number => (/^\d+$/.test(ungrouped(box)) ? numberIn(box) : 0);

/** Whether no number stands in the box, or only 0. */
export const isLeftOut = (box: EditBox | null): boolean => /^0*$/.test(ungrouped(box));

/** Writes into the box, unless the player is typing there: if a deleted "20" came back, his "5" would make "520". */
export function fillIn(box: EditBox, value: number | string): void {
  if (input.editing !== box) box.text = String(value);
}

/**
 * Calls `take` at each change, since the player may look at what it means, and again when he leaves the box. He does so
 * at the latest when he touches a button, so `fillIn` has tidied his number before the button acts on it.
 */
export function onTyped(box: EditBox, take: () => unknown): void {
  for (const event of ['text-changed', 'edit-ended']) box.node.on(event, take);
}

/** A typed count from 1 to `most`. A text that names none, such as an empty one, leaves the count as it was before. */
export function countOf(text: string, before: number, most: number): number {
  const typed = Number.parseInt(text, 10);
  return Math.max(1, Math.min(typed >= 1 ? typed : before, most));
}

interface CountRules {
  most(): number;
  /** Has to write the count back with `fillIn`. */
  take(count: number): unknown;
}

/** Lets the player type a count. */
export function onCountTyped(box: EditBox, { most, take }: CountRules): void {
  // Whoever deletes "20" passes "2" on the way, which he never wanted.
  let before = 1;
  box.node.on('edit-began', () => {
    before = numberIn(box);
  });
  onTyped(box, () => take(countOf(ungrouped(box), before, most())));
}
