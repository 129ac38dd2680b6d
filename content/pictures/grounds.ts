/** What battles stand on: large pictures, each a texture of its own. */
import { arena, atNight, battleMap, beyondField, practiceTray } from '../art/battleMap';
import { doily, trolley } from '../art/cells';
import { CELL_ART } from '../cast';
import { GROUNDS, type Ground } from '../tables/battle/grounds';
import { beyond, type PictureSource } from './picture';

/**
 * A tray gives one picture. Other grounds give a map and what `beyond` makes around it, so callers
 * must flatten the result.
 */
function field({ mapModelID, plan, look, isNight, hasSides, isOpen }: Ground): PictureSource[] {
  const path = `image/map/${mapModelID}`;
  // Returns before `lit` is chosen, so night, sides and openness don't change a tray. The origin
  // is half of the size.
  if (look === 'tray') return [{ path, size: [622, 302], origin: [311, 151], svg: practiceTray(plan) }];
  // One function lights both the map and its surroundings, so the two can't differ at their seam.
  const lit = isNight ? atNight : (svg: string) => svg;
  const map: PictureSource = {
    path,
    size: [1800, 720],
    svg: lit(hasSides ? arena(plan, look) : battleMap(plan, look, !isOpen)),
  };
  return [map, ...beyond(map, lit(beyondField(plan, look, hasSides)))];
}

const onCell = (path: string, svg: string): PictureSource => ({
  path,
  size: [80, 80],
  origin: [40, 40],
  svg,
});
const cellArt = [
  onCell('image/move/trolley', trolley()),
  onCell(`image/grid/${CELL_ART.trolley.modelID}`, trolley()),
  onCell(`image/grid/${CELL_ART.doily.modelID}`, doily()),
];

export const groundPictures: PictureSource[] = [...Object.values(GROUNDS).flatMap(field), ...cellArt];
