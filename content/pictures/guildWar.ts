/** The guild's buildings and battles. */
import { MAP_TYPE } from '../../src/define';
import { POINT_PLACES } from '../../src/form/guild/activity/expeditionTrail';
import { pot } from '../art/chapter';
import * as art from '../art/guildWar';
import { C } from '../art/shapes';
import { GUILD_PROPS, type GuildProp } from '../tables/guildWarProps';
import { mark } from './marks';
import { onPage } from './picture';

export const guildWarPictures = [
  ...onPage('guildWar', [
    ...art.BUILDINGS.map((svg, i) => mark(`image/form/guild/${i + 1}`, [320, 320], svg)),
    mark('image/form/guild/boss_wok', [330, 340], art.bossWok()),
    mark('image/form/guild/two_guards', [330, 240], art.twoGuards()),
    mark('image/form/guild/boss_lid', [196, 196], art.lid()),
    ...POINT_PLACES.slice(1).map((_, i) =>
      mark(`image/form/guild/trail_${i + 2}`, [360, 80], art.trail(POINT_PLACES.slice(0, i + 2))),
    ),
    mark(`image/form/chapter/map_type_${MAP_TYPE.GUILD_EXPEDITION}`, [50, 48], pot(C.chilli)),
    mark(`image/form/chapter/map_type_${MAP_TYPE.GUILD_TEAM}`, [50, 48], pot(C.yolk)),
  ]),
  ...onPage(
    'modeProps',
    Object.entries(art.GUILD_ICONS).map(([name, svg]) =>
      mark(`image/props/${GUILD_PROPS[name as GuildProp].propID}`, [56, 56], svg),
    ),
  ),
];
