/** What the side modes pay in. Each mode's file puts its own into the tables. */
import type { PropInfo } from '../../src/config/records/prop';
import { GAME_PROP_ID, GUN_SKILL, PROP_SUBTYPE } from '../../src/define';
import { boundProp } from './tokens';

/**
 * The place is put into both the name and the description, so '浮空岛' gives the prop 浮空岛通关次数. The
 * three tickets differ in nothing but id and place.
 */
const ticket = (propID: string, place: string) =>
  boundProp(propID, `${place}通关次数`, `每打赢一场${place}的战斗用掉一次，第二天补满。`, 2, PROP_SUBTYPE.CURRENCY);

/**
 * Code refers to these props by key, so an id is written only here.
 */
export const MODE_PROPS = {
  prestige: boundProp(GAME_PROP_ID.PRESTIGE, '威望', '爬塔爬出来的名声，威望商城认它。', 3, PROP_SUBTYPE.PRESTIGE),
  crystal: boundProp('0x12502270', '海神结晶', '汤海里晒出来的盐花，攒够了能换海神标枪。', 2),
  seaHp: boundProp(GUN_SKILL.SEA_GOD_HP, '海神之盾', '海神三宝之一，让持枪的人更耐打。', 4),
  seaAttack: boundProp(GUN_SKILL.SEA_GOD_ATTACK, '海神之怒', '海神三宝之一，让标枪打得更疼。', 4),
  seaCount: boundProp(GUN_SKILL.SEA_GOD_COUNT, '海神之潮', '海神三宝之一，让标枪一次打出好几发。', 4),
  ember: boundProp('0x12502280', '冰火炭', '一半烫手，一半冻手，在活动兑换里用。', 3),
  yeast: boundProp('0x12502290', '浮空酵母', '岛就是它发起来的。融合卡牌解锁、升级、转职都用它。', 2),
  candy: boundProp('0x12502293', '云朵糖', '浮空岛的土产，能换赛季大奖。', 4),
  volcanoTicket: ticket('0x0000007d', '雪顶火山'),
  snowTicket: ticket('0x0000007e', '雪山城堡'),
  islandTicket: ticket('0x00000093', '浮空岛'),
};

export type ModeProp = keyof typeof MODE_PROPS;

/**
 * Only refers to the prop: an award made here adds no row to the tables. That takes modeProps.
 */
export const modeAward = (name: ModeProp, propCount: number) => ({ propID: MODE_PROPS[name].propID, propCount });

/**
 * Picks the named props and files them by id, not by key. A name given twice yields one row, and
 * no names yield an empty table.
 */
export const modeProps = (...names: ModeProp[]): Record<string, PropInfo> =>
  Object.fromEntries(names.map((name) => [MODE_PROPS[name].propID, MODE_PROPS[name]]));
