/** What battles and chapters stand on: large pictures, each a texture of its own. */
import { CHAPTER_ID } from '../../src/define';
import { atNight, battleMap, practiceTray } from '../art/battleMap';
import { stoveCity } from '../art/chapter';
import { chapters, MAP_IMAGES, type MapImageName } from '../tables/maps';
import type { PictureSource } from './picture';

// ---------------------------------------------------------------- battles
const field = (name: MapImageName): PictureSource => {
  const { mapModelID, rows, columns, water } = MAP_IMAGES[name];
  const wet = new Set<number>(water);
  const kinds = Array.from({ length: rows }, (_, row) => (wet.has(row) ? 'water' : 'land'));
  return { path: `image/map/${mapModelID}`, size: [1800, 720], svg: battleMap(kinds, columns) };
};
const pantry = field('pantry');
const tray: PictureSource = {
  path: `image/map/${MAP_IMAGES.tray.mapModelID}`,
  size: [622, 302],
  origin: [311, 151],
  svg: practiceTray(),
};

// ---------------------------------------------------------------- the first chapter
const HEIGHT = 720;
const stages = Object.values(chapters[CHAPTER_ID.COCOA_CITY]!.distMapTypes)[0]!.map(
  ({ x, y }) => [x, HEIGHT - y] as const,
);
const chapter: PictureSource = {
  path: `image/chapter/chapter_${CHAPTER_ID.COCOA_CITY}`,
  size: [1280, HEIGHT],
  svg: stoveCity(stages),
};

export const groundPictures: PictureSource[] = [
  field('porch'),
  field('sink'),
  field('arena'),
  { ...pantry, svg: atNight(pantry.svg) },
  tray,
  chapter,
];
