/** The daily choice of privileges, and those that everybody has in the evening. */
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import { MathUtil } from '../../src/core/mathUtil';
import { HOUR, TimeUtil } from '../../src/core/timeUtil';
import { ARR_DAILY_PRIVILEGE_LIST, GAME_CODE, PROP_SUBTYPE, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../src/define';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { onNewDay } from './daily';
import { grantPrivilege, privilegeValues } from './item';

const {
  SHOP_MONEY_DISCOUNT,
  PRESTIGE_DISCOUNT,
  COMPOSE_COIN_DISCOUNT,
  UPGRADE_RATIO,
  TRANSLATE_RATIO,
  AUTO_COLLECT_FIRE,
} = ROLE_PRIVILEGE_TYPE;
const DAILY_PICKS = 3;
const EVENING = { startSecondTime: 19 * HOUR, endSecondTime: 22 * HOUR };
const FOR_EVERYBODY: Partial<Record<number, number>> = {
  [SHOP_MONEY_DISCOUNT]: 0.9,
  [PRESTIGE_DISCOUNT]: 0.9,
  [COMPOSE_COIN_DISCOUNT]: 0.9,
  [UPGRADE_RATIO]: 3,
};

/** The value of a privilege that everybody has in the evening; undefined at other times. */
function forEverybody({ world }: Player, kind: ROLE_PRIVILEGE_TYPE): number | undefined {
  const second = world.now() - TimeUtil.systemZeroTime(0, world.now());
  return EVENING.startSecondTime <= second && second <= EVENING.endSecondTime ? FOR_EVERYBODY[kind] : undefined;
}

/** What a price is multiplied with: the best of the player's own discounts and the evening's. */
export const priceFactor = (player: Player, kind: ROLE_PRIVILEGE_TYPE): number =>
  Math.min(...privilegeValues(player, kind), forEverybody(player, kind) ?? 1);

/** Percentage points added to an upgrade's chance: the best of the player's own privileges and the evening's. */
export const upgradeBonus = (player: Player): number =>
  Math.max(privilegeValues(player, UPGRADE_RATIO).at(-1) ?? 0, forEverybody(player, UPGRADE_RATIO) ?? 0);

/** Percentage points added to a transfer's chance. Only the player's own privileges count. */
export const transferBonus = (player: Player): number => privilegeValues(player, TRANSLATE_RATIO).at(-1) ?? 0;

serve('logic/activity/GetSystemPrivilegeDataList', (_request, { world, role }) => ({
  code: GAME_CODE.SUCCESS,
  arrSystemPrivilegeDataList: Object.entries(FOR_EVERYBODY).map(([kind, privilegeValue = 0]) => ({
    platformId: role.platformId,
    logicGroupId: role.groupId,
    privilegeType: Number(kind),
    privilegeValue,
    beginTime: 0,
    endTime: TimeUtil.systemZeroTime(30, world.now()),
    noticeTime: 0,
    updateTime: 0,
    arrWeeklyDayList: [],
    arrDailyIntervalTimeList: [EVENING],
  })),
}));

onNewDay((player) => player.setValues({ [ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT]: 0 }));

serve('logic/role/UseDailyPrivilege', ({ privilegeType }, player) => {
  const candidates =
    ARR_DAILY_PRIVILEGE_LIST.find((choice) => choice.privilegeType === privilegeType)?.arrPrivilegeInfoList ?? [];
  const privilegePropInfo = candidates[Math.floor(Math.random() * candidates.length)];
  if (!privilegePropInfo) return GAME_CODE.INVALID_PARAM;
  if (player.value(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT) >= DAILY_PICKS) return GAME_CODE.ROLE_DAILY_PRIVILEGE_USED;
  player.changeValues({ [ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT]: 1 });
  // This privilege starts at once, since there is no prop for it that could lie in the bag.
  if (privilegeType === AUTO_COLLECT_FIRE) grantPrivilege(player, privilegePropInfo);
  else player.award([{ propID: privilegePropInfo.propID, propCount: 1 }]);
  return { code: GAME_CODE.SUCCESS, privilegePropInfo };
});

onSeed((player) => {
  // Props for these privileges only come from the daily choice.
  for (const { propID } of ARR_DAILY_PRIVILEGE_LIST.flatMap((choice) => choice.arrPrivilegeInfoList)) {
    if (analysesPropConfig.getPropInfoByID(propID)?.subType === PROP_SUBTYPE.VIP_CARD)
      player.props.delete(MathUtil.hex2int(propID));
  }
});
