interface Place {
  x: number;
  y: number;
  scale: number;
}

/** So many lie in the middle; more of them fill a list. */
export const FEW = 6;

/** From the middle of the light, for prizes in square cells or for cards, which are wide. */
export function placesOf(count: number, isWide: boolean): Place[] {
  const rows = count > 3 ? [Math.ceil(count / 2), Math.floor(count / 2)] : [count];
  const scale = isWide ? 1.25 : rows.length > 1 ? 1.4 : 1.95;
  // Names are wider than their cells; of three in a row the middle one stands higher.
  const step = count === 2 ? 190 : isWide || rows.length === 1 ? 160 : 132;
  return rows.flatMap((length, row) =>
    Array.from({ length }, (_, i) => {
      const isTop = length === 3 && i === 1 && rows.length === 1;
      const y = rows.length > 1 ? 78 - row * 142 : isTop ? 34 : -6;
      return { x: (i - (length - 1) / 2) * step, y, scale };
    }),
  );
}
