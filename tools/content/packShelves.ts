export interface Placed<T> {
  item: T;
  x: number;
  y: number;
}

/** Packs boxes into pages of `side` x `side`: tallest first, row by row. Good enough for a few hundred pictures. */
export function packShelves<T extends { width: number; height: number }>(
  items: readonly T[],
  side: number,
  gap: number,
) {
  const pages: { width: number; height: number; placed: Placed<T>[] }[] = [];
  let page = { width: 0, height: 0, placed: [] as Placed<T>[] };
  let [x, y, shelf] = [0, 0, 0];
  for (const item of [...items].sort((a, b) => b.height - a.height || b.width - a.width)) {
    const [width, height] = [item.width + gap, item.height + gap];
    if (x + width > side) [x, y, shelf] = [0, y + shelf, 0];
    if (!page.placed.length || y + height > side) {
      page = { width: 0, height: 0, placed: [] };
      pages.push(page);
      [x, y, shelf] = [0, 0, 0];
    }
    page.placed.push({ item, x, y });
    x += width;
    shelf = Math.max(shelf, height);
    page.width = Math.max(page.width, x);
    page.height = Math.max(page.height, y + shelf);
  }
  return pages;
}
