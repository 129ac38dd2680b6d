interface Place {
  x: number;
  y: number;
  scale: number;
  /** The scale of the name. */
  nameScale: number;
}

/** Names may be wider than their cells, but not than this. */
export const NAME_WIDTH = 134;

/** Up to this many prizes lie in the middle. More of them are shown in a list. */
export const FEW = 8;
export const COLUMNS = 4;
export const COLUMN_WIDTH = 154;

/** Where the prizes lie, from the middle of the light. `isWide` is true for cards, whose cells are wide. */
export function placesOf(count: number, isWide: boolean): Place[] {
  const rows = count > 3 ? [Math.ceil(count / 2), Math.floor(count / 2)] : [count];
  const scale = isWide ? 1.25 : rows.length > 1 ? 1.4 : 1.95;
  const nameScale = rows.length > 1 ? 1 : 1.1;
  // If there are only three prizes, the middle one stands higher.
  const step = count === 2 ? 190 : isWide || rows.length === 1 ? 160 : 150;
  return rows.flatMap((length, row) =>
    Array.from({ length }, (_, i) => {
      const isTop = length === 3 && i === 1 && rows.length === 1;
      const y = rows.length > 1 ? 82 - row * 142 : isTop ? 34 : -6;
      return { x: (i - (length - 1) / 2) * step, y, scale, nameScale };
    }),
  );
}
