/** Reads what the player has put into a text field. Texts that are pasted often contain blanks. */
import type { EditBox } from '../../engine';

/** For names and passwords. */
export const trimmed = (box: EditBox | null): string => box!.text.trim();

/** For codes and numbers, which hold no blanks but are often written in groups: "138 0013 8000". */
export const ungrouped = (box: EditBox | null): string => box!.text.replace(/\s/g, '');
