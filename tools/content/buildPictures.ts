import sharp, { type Sharp } from 'sharp';
import { picture } from '../../content/art/shapes';
import type { PictureSource } from '../../content/pictures/picture';
import { DRAWN_WITH } from './drawnWith';
import { packShelves } from './packShelves';
import { type ContentStore, hashOf } from './store';

/** Pictures are stored at twice the design size, for sharp edges on dense displays. */
const SCALE = 2;
const PAGE_SIDE = 2048;
/** Neighbours on a page must not bleed into each other when scaled. */
const GAP = 4;

const svgOf = ({ size: [width, height], origin: [x, y] = [0, 0], svg }: PictureSource) =>
  picture(width, height, svg, { x, y, scale: SCALE });
const bordersOf = ({ border }: PictureSource) =>
  typeof border === 'number' ? ([border, border, border, border] as const) : border;

/** For drawings with flat colours and clean edges: smaller and sharper than with the settings for photos. */
export const DRAWING = { nearLossless: true, quality: 60, effort: 4 };
const webp = (image: Sharp, photo: boolean) =>
  image.webp(photo ? { quality: 88, alphaQuality: 95, effort: 4 } : DRAWING).toBuffer();

export async function buildPictures(store: ContentStore, pictures: readonly PictureSource[]) {
  const pages = new Map<string, PictureSource[]>();
  const alone: PictureSource[] = [];
  for (const source of pictures) {
    if (!source.page) alone.push(source);
    else pages.set(source.page, [...(pages.get(source.page) ?? []), source]);
  }
  await Promise.all([
    ...alone.map((source) => buildAlone(store, source)),
    ...[...pages].map(([name, sources]) => buildPages(store, name, sources)),
  ]);
}

/** Large pictures take about half of the room when they are compressed like photos. */
async function buildAlone(store: ContentStore, source: PictureSource) {
  const svg = svgOf(source);
  const name = `${source.path}-${hashOf(DRAWN_WITH, svg)}.webp`;
  const url = await store.file(name, () => webp(sharp(Buffer.from(svg)), true));
  store.add(source.path, { kind: 'picture', url, size: source.size, border: bordersOf(source) });
}

async function buildPages(store: ContentStore, pageName: string, sources: readonly PictureSource[]) {
  // Some pictures are asked for under several paths: the same drawing takes one place.
  const drawings = new Map<string, PictureSource[]>();
  for (const source of sources) {
    const svg = svgOf(source);
    drawings.set(svg, [...(drawings.get(svg) ?? []), source]);
  }
  const items = [...drawings].map(([svg, sources]) => ({
    svg,
    sources,
    width: Math.ceil(sources[0]!.size[0] * SCALE),
    height: Math.ceil(sources[0]!.size[1] * SCALE),
  }));
  for (const [i, page] of packShelves(items, PAGE_SIDE, GAP).entries()) {
    const hash = hashOf(DRAWN_WITH, ...page.placed.map(({ item, x, y }) => `${x},${y},${item.svg}`));
    const url = await store.file(`pages/${pageName}-${i}-${hash}.webp`, async () => {
      const layers = page.placed.map(async ({ item, x, y }) => ({
        input: await sharp(Buffer.from(item.svg)).png({ compressionLevel: 1 }).toBuffer(),
        left: x,
        top: y,
      }));
      const create = { width: page.width, height: page.height, channels: 4 as const, background: '#0000' };
      return webp(sharp({ create }).composite(await Promise.all(layers)), false);
    });
    for (const { item, x, y } of page.placed) {
      const rect = [x, y, item.width, item.height] as const;
      for (const source of item.sources) {
        store.add(source.path, {
          kind: 'atlasFrame',
          url,
          atlas: url,
          rect,
          size: source.size,
          border: bordersOf(source),
        });
      }
    }
  }
}
