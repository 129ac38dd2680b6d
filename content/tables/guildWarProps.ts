/** What the guild's battles cost, and what its buildings are made of. */
import { PROP_SUBTYPE } from '../../src/define';
import { boundProp } from './tokens';

/**
 * Defines the guild key and the four building materials, and lets other tables award them by short
 * name.
 */
const material = (propID: string, name: string, desc: string) =>
  boundProp(propID, name, desc, 2, PROP_SUBTYPE.GUILD_BUILDING);

export const GUILD_PROPS = {
  key: boundProp('0x12502410', '公会钥匙', '公会战场、远征和组队的入场券。公会成员每天补到10把。', 3),
  plank: material('0x12502411', '砧板木', '捐给公会任务，告示牌就能再钉宽一点。'),
  iron: material('0x12502412', '锅底铁', '捐给公会战场，擂台经得起更重的首领。'),
  cloth: material('0x12502413', '蒸笼布', '捐给公会远征，帐篷能扎到更远的地方。'),
  brick: material('0x12502414', '灶台砖', '捐给公会组队，两个人的小灶越砌越大。'),
};

/**
 * Derived from the object's keys, so a misspelt name fails to compile, here and in the building
 * tables that use this type.
 */
export type GuildProp = keyof typeof GUILD_PROPS;

export const guildAward = (name: GuildProp, propCount: number) => ({ propID: GUILD_PROPS[name].propID, propCount });
