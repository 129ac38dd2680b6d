import sharp, { type Sharp } from 'sharp';
import { picture } from '../../content/art/shapes';
import type { PictureSource } from '../../content/pictures/picture';
import { type Look, placeOf } from '../../content/pictures/together';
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
const PHOTO = { quality: 80, alphaQuality: 90, effort: 4 };
const webp = (image: Sharp, look: Look) => image.webp(look === 'photo' ? PHOTO : DRAWING).toBuffer();

export async function buildPictures(store: ContentStore, pictures: readonly PictureSource[]) {
  const pages = new Map<string, { look: Look; sources: PictureSource[] }>();
  const alone: PictureSource[] = [];
  for (const source of pictures) {
    const { file, look } = placeOf(source);
    if (!file) alone.push(source);
    else if (pages.has(file)) pages.get(file)!.sources.push(source);
    else pages.set(file, { look, sources: [source] });
  }
  await Promise.all([
    ...alone.map((source) => buildAlone(store, source)),
    ...[...pages].map(([name, { look, sources }]) => buildPages(store, name, look, sources)),
  ]);
}

/** Large pictures take about half of the room when they are compressed like photos. */
async function buildAlone(store: ContentStore, source: PictureSource) {
  const svg = svgOf(source);
  const name = `${source.path}-${hashOf(DRAWN_WITH, svg)}.webp`;
  const url = await store.file(name, () => webp(sharp(Buffer.from(svg)), 'photo'));
  store.add(source.path, { kind: 'picture', url, size: source.size, border: bordersOf(source) });
}

async function buildPages(store: ContentStore, pageName: string, look: Look, sources: readonly PictureSource[]) {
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
    const hash = hashOf(DRAWN_WITH, look, ...page.placed.map(({ item, x, y }) => `${x},${y},${item.svg}`));
    const url = await store.file(`pages/${pageName}-${i}-${hash}.webp`, async () => {
      const layers = page.placed.map(async ({ item, x, y }) => ({
        input: await sharp(Buffer.from(item.svg)).png({ compressionLevel: 1 }).toBuffer(),
        left: x,
        top: y,
      }));
      const create = { width: page.width, height: page.height, channels: 4 as const, background: '#0000' };
      return webp(sharp({ create }).composite(await Promise.all(layers)), look);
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
