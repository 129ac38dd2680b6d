/** The guild's buildings and battles. */
import { CHAPTER_ID, MAP_TYPE } from '../../src/define';
import { POINT_PLACES, TRAIL } from '../../src/form/guild/activity/expeditionTrail';
import { pot } from '../art/chapter';
import { lemonValley, pineappleCity } from '../art/expedition';
import * as art from '../art/guildWar';
import { C } from '../art/shapes';
import type { Road } from '../tables/chapter';
import { EXPEDITIONS } from '../tables/guildWar';
import { GUILD_PROPS, type GuildProp } from '../tables/guildWarProps';
import { mark } from './marks';
import type { PictureSource } from './picture';

/**
 * With `as const` each row stays a pair of a number and a function. A plain array would mix the
 * two types, and `draw` couldn't be called below.
 */
const GROUNDS = [
  [CHAPTER_ID.LEMON, lemonValley],
  [CHAPTER_ID.PINEAPPLE_CITY, pineappleCity],
] as const;

/** Where the chapter's maps stand on its ground, with y growing downwards. */
function roadOf(chapterId: number): Road {
  // The chapter has as many points on its road as it has expeditions.
  const { length } = EXPEDITIONS.filter(({ info }) => info.chapterId === chapterId);
  const { scale, at } = TRAIL;
  // Both the offset and the scaled y are negated: with a scale of 2 and an offset of 5, a place at
  // y = 10 comes to -25.
  return POINT_PLACES.slice(0, length).map(([x, y]) => [at[0] + scale * x, -at[1] - scale * y]);
}

/**
 * Buildings are numbered from 1, by their order in the array. The cast on `name` silences the
 * compiler, so an icon without an entry in `GUILD_PROPS` throws while this module loads.
 */
export const guildWarPictures: PictureSource[] = [
  ...art.BUILDINGS.map((svg, i) => mark(`image/form/guild/${i + 1}`, [320, 320], svg)),
  mark('image/form/guild/boss_wok', [330, 340], art.bossWok()),
  mark('image/form/guild/two_guards', [330, 240], art.twoGuards()),
  mark('image/form/guild/boss_lid', [196, 196], art.lid()),
  ...GROUNDS.map(([id, draw]) => mark(`image/form/guild/expedition_${id}`, [744, 332], draw(roadOf(id)))),
  mark(`image/form/chapter/map_type_${MAP_TYPE.GUILD_EXPEDITION}`, [50, 48], pot(C.chilli)),
  mark(`image/form/chapter/map_type_${MAP_TYPE.GUILD_TEAM}`, [50, 48], pot(C.yolk)),
  ...Object.entries(art.GUILD_ICONS).map(([name, svg]) =>
    mark(`image/props/${GUILD_PROPS[name as GuildProp].propID}`, [56, 56], svg),
  ),
];
