/** Privileges, VIP levels, and the places and attributes of equipment. */
import { EQUIP_ATTR_TYPE, ROLE_PRIVILEGE_TYPE } from '../../src/define';
import { POSITION_SIGNS } from '../art/gear';
import type { IconName } from '../art/icons';
import { plate } from '../art/kit';
import { at, box, C, edge, GRADES, star } from '../art/shapes';
import { vipInfos } from '../tables/role';
import { digit, lid, mark, numbered, series, small, upTo, values } from './marks';
import type { PictureSource } from './picture';

/**
 * Turns tables of ids into picture sources: each series call joins a path prefix, a map from id to
 * look, a size and a drawing function. The maps are built once, when the module loads, and
 * rolePictures spreads the results into one flat list. The shop draws its privilege props from
 * PRIVILEGES as well, so an icon changed here changes there too.
 */
export const PRIVILEGES: Partial<Record<ROLE_PRIVILEGE_TYPE, IconName>> = {
  [ROLE_PRIVILEGE_TYPE.DOUBLE_DROP]: 'chest',
  [ROLE_PRIVILEGE_TYPE.DOUBLE_EXP]: 'book',
  [ROLE_PRIVILEGE_TYPE.BATTLE_SPEED]: 'speed',
  [ROLE_PRIVILEGE_TYPE.BATTLE_COIN]: 'coin',
  [ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT]: 'shop',
  [ROLE_PRIVILEGE_TYPE.PRESTIGE_DISCOUNT]: 'rank',
  [ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO]: 'rise',
  [ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO]: 'auto',
  [ROLE_PRIVILEGE_TYPE.COMPOSE_COIN_DISCOUNT]: 'card',
  [ROLE_PRIVILEGE_TYPE.AUTO_COLLECT_FIRE]: 'fire',
};
/**
 * The position is the numeric attribute id, so a new entry belongs at the end. An id past the list
 * gets 'stage'.
 */
const EQUIP_ATTRS: readonly IconName[] = [
  'fire',
  'stage',
  'equip',
  'book',
  'chest',
  'coin',
  'fire',
  'cat',
  'event',
  'rank',
  'clover',
  'garlic',
];
/**
 * Position plus 201 gives the id: 'gem' at index 8 becomes 209.
 */
const ROLLED_ATTRS: readonly IconName[] = [
  'equip',
  'stage',
  'coin',
  'book',
  'chest',
  'fire',
  'cat',
  'anise',
  'gem',
  'clover',
  'garlic',
  'chilli',
];
/**
 * Where both halves hold the same id, the later, rolled entry wins.
 */
const equipAttrs = Object.fromEntries([
  ...values(EQUIP_ATTR_TYPE).map((id) => [id, EQUIP_ATTRS[id] ?? 'stage']),
  ...upTo(12, 0).map((i) => [201 + i, ROLLED_ATTRS[i]]),
]);
const vip = (level: number) => {
  // Three levels share a colour: level 7 gives index 2, and from level 15 on the index stays at 5.
  const colour = GRADES[Math.min(5, Math.floor(level / 3))]!;
  return (
    box(-26, -11, 52, 22, 11, colour, edge(2.4)) +
    star(-15, -0.5, 7.5, C.enamel, edge(1.6)) +
    at(9, 0, digit(level, 20))
  );
};

export const rolePictures: PictureSource[] = [
  ...series('privilege/privilege_', PRIVILEGES as Record<string, IconName>, [64, 68], lid),
  ...series('role/rand_attr_', equipAttrs, [38, 38], small),
  ...series(
    'role/grid_name_',
    numbered(POSITION_SIGNS, 0),
    [50, 50],
    (sign) => `<g opacity=".3">${at(0, 0, sign, 0.8)}</g>`,
  ),
  ...series(
    'role/vip_',
    Object.fromEntries(Object.keys(vipInfos).map((level) => [level, Number(level)])),
    [56, 26],
    vip,
  ),
  mark('image/form/role/equip_bg', [77, 77], box(-36, -36, 72, 72, 13, '#F3DFBA', edge(2.5, C.crust)), { border: 18 }),
  mark('image/title/0x15100001', [150, 30], at(-75, -15, plate(150, 30, 14)), { border: 14 }),
];
