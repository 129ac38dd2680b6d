/** The pictures of props, currencies and equipment in their cells, each under its id. */
import { ROLE_BASE_ID } from '../../src/define';
import { type IconName, icon } from '../art/icons';
import {
  apron,
  blowpipe,
  garment,
  gemIcon,
  gemNames,
  medal,
  propIcon,
  ring,
  TALENT_SIGNS,
  talentIcon,
  wings,
} from '../art/props';
import { at, C, dot, each, edge, FLAT, flame, heart, line } from '../art/shapes';
import { BADGES, THINGS, TRINKETS } from '../cast';
import { gemID, PROPS, type PropName, talentID } from '../tables/propIDs';
import { mark } from './marks';
import type { PictureSource } from './picture';

/**
 * Gathers the icons of currencies, named props, gems, talents and equipment in one table keyed by
 * id, then makes a 56 x 56 picture of each entry. The groups are merged in a fixed order, and
 * where two of them hold the same id the later drawing replaces the earlier one without notice:
 * currencies win over named props, and equipment over both.
 */
const CURRENCIES = {
  [ROLE_BASE_ID.COIN]: propIcon('coin'),
  [ROLE_BASE_ID.MONEY]: propIcon('ingot'),
  [ROLE_BASE_ID.RECHARGE_POINT]: icon('bag'),
  [ROLE_BASE_ID.EXP]: propIcon('exp'),
  [ROLE_BASE_ID.CHEESE]: propIcon('cheese'),
  [ROLE_BASE_ID.VIP]: icon('rank'),
  [ROLE_BASE_ID.INSURANCE]: propIcon('diamond'),
  [ROLE_BASE_ID.PASS_VITALITY]: propIcon('vitality'),
  [ROLE_BASE_ID.GUILD_COIN]: icon('guildCoin'),
};

const blossoms = each(
  [
    [-3, 3],
    [4, 9],
    [-3, 14],
  ],
  ([x, y]) => dot(x, y, 2.6, C.chilli, FLAT),
);
/** In the order of the badges: for a beginner, a cook, a guard, a fighter and a hard worker. */
const MEDALS: [ribbon: string, emblem: IconName][] = [
  [C.scallion, 'fire'],
  [C.porcelain, 'shovel'],
  [C.taro, 'guild'],
  [C.chilli, 'stage'],
  [C.rim, 'task'],
];
/**
 * Badges take their medal by position, so both lists must keep the same order, and a badge beyond
 * the end of MEDALS would throw while the module loads.
 */
const EQUIPMENT = {
  [THINGS.boyApron.modelID]: garment(C.rim, apron(C.enamel, `<g ${edge(1.5)}>${flame(0, 9, 0.45)}</g>`)),
  [THINGS.girlApron.modelID]: garment(C.blush, apron('#FFE9E0', blossoms)),
  [THINGS.winterCoat.modelID]: garment(
    C.chilli,
    line('M-8,-17 Q0,-10 8,-17 M-12,18 H12', 5, C.enamel) + line('M-4,-4 h8 M-4,3 h8 M-4,10 h8', 2.6, C.yolk),
  ),
  [THINGS.blowpipe.modelID]: blowpipe('#A5CF6B', C.yolk),
  [THINGS.iceBlowpipe.modelID]: blowpipe('#8FD0FF', '#FFF'),
  [TRINKETS.wings.modelID]: at(0, 9, wings(7), 0.34),
  [TRINKETS.ring.modelID]: ring,
  [TRINKETS.suit.modelID]: garment(C.taro, apron(C.enamel, heart(0, 8, 0.4))),
  ...Object.fromEntries(
    BADGES.map(({ modelID }, i) => [modelID, medal(MEDALS[i]![0], at(0, 8, icon(MEDALS[i]![1], 0.42)))]),
  ),
};

/**
 * Gems have four drawings, levels 0 to 3, and talents three, levels 1 to 3. The attribute ids are
 * keys of an object and therefore strings, so they are turned back into numbers before talentID
 * combines them with a level.
 */
const drawings: Record<string, string> = {
  ...Object.fromEntries((Object.keys(PROPS) as PropName[]).map((name) => [PROPS[name], propIcon(name)])),
  // Level 0 is the gem's skill, as battles show it.
  ...Object.fromEntries(
    gemNames.flatMap((name) => [0, 1, 2, 3].map((level) => [gemID(name, level), gemIcon(name, level)])),
  ),
  ...Object.fromEntries(
    Object.entries(TALENT_SIGNS).flatMap(([attrId, sign]) =>
      [1, 2, 3].map((level) => [talentID(Number(attrId), level), talentIcon(sign, level)]),
    ),
  ),
  ...CURRENCIES,
  ...EQUIPMENT,
};

/**
 * Since the ids are keys of one object, no path occurs twice in this list.
 */
export const propPictures: PictureSource[] = Object.entries(drawings).map(([id, svg]) =>
  mark(`image/props/${id}`, [56, 56], svg),
);
