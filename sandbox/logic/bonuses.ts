/** What makes a player's battles pay more: his VIP level, what he wears, and the privileges that he has used. */
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { RoleAttrMap } from '../../src/config/records/role';
import { EQUIP_ATTR_TYPE, ROLE_PRIVILEGE_TYPE } from '../../src/define';
import type { BattleGameResultData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { privilegeValues } from './item';
import { skillsOf } from './roleSkill';

const { COIN, EXP, COLLECT_FIRE_TIME } = EQUIP_ATTR_TYPE;
const { BATTLE_COIN, DOUBLE_EXP, DOUBLE_DROP, AUTO_COLLECT_FIRE } = ROLE_PRIVILEGE_TYPE;
/** Logic frames until a fire is collected while AUTO_COLLECT_FIRE runs: as many as in an automatic battle. */
const SOON = 50;

type Pay = Pick<BattleGameResultData, 'coin' | 'exp'>;

/** The player's attributes as they are now in battle. */
export function attrsOf(player: Player): RoleAttrMap {
  const attrs = analysesGameConfig.getRoleAllAttrAddition(player.vip, skillsOf(player), player.wornEquips);
  if (strongest(player, AUTO_COLLECT_FIRE)) attrs[COLLECT_FIRE_TIME] = Math.min(SOON, attrs[COLLECT_FIRE_TIME]!);
  return attrs;
}

/** The greatest value of the running privileges of this kind; 0 while none runs. */
const strongest = (player: Player, kind: ROLE_PRIVILEGE_TYPE) => privilegeValues(player, kind).at(-1) ?? 0;

const raise = (value: number, percent = 0) => Math.floor((value * (100 + percent)) / 100);

/** A stage's pay, raised for this player. Privileges add coins on top of that, and multiply experience. */
export function raisedPay(player: Player, { coin, exp }: Pay): Pay {
  const attrs = attrsOf(player);
  return {
    coin: raise(coin, attrs[COIN]) * (1 + strongest(player, BATTLE_COIN)),
    exp: raise(exp, attrs[EXP]) * Math.max(1, strongest(player, DOUBLE_EXP)),
  };
}

const dropFactor = (player: Player) => Math.max(1, strongest(player, DOUBLE_DROP));

export function raisedDrops(player: Player, drops: Record<string, number>): Record<string, number> {
  const factor = dropFactor(player);
  return Object.fromEntries(Object.entries(drops).map(([propID, count]) => [propID, count * factor]));
}

export function raisedAwards(player: Player, awards: readonly AwardPropInfo[]): AwardPropInfo[] {
  const factor = dropFactor(player);
  return awards.map(({ propID, propCount }) => ({ propID, propCount: propCount * factor }));
}
