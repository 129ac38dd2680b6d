/** Claiming, buying and exchanging the entries of activities, and the records of what was taken. */
import { type ActivityWindow, analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../../src/config/records/activity';
import type { AwardPropInfo, CurrencyMap } from '../../../src/config/records/prop';
import { MathUtil } from '../../../src/core/mathUtil';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_ID, GAME_CODE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../../src/define';
import type { ActivityAwardData } from '../../../src/protocols/records';
import { kept } from '../../kept';
import { counterOf, type Player } from '../../Player';
import { onLogin, onSeed, serve } from '../../serve';
import { onNewDay } from '../daily';
import { type Claim, meetsConditions } from './conditions';
import { periodOf } from './schedule';

const { SUCCESS } = GAME_CODE;

/** Special rules for one kind of activity. Its feature's file sets them with `onActivity`. */
interface Kind {
  /** When entries can be taken; without this, in the activity's current period. */
  window?(player: Player, info: ActivityInfo): ActivityWindow;
  /** Why the entry cannot be taken although its conditions are met. */
  refusal?(claim: Claim, info: ActivityInfo): GAME_CODE | undefined;
  /** What a claim brings beside the entry's own award. */
  bonus?(player: Player): AwardPropInfo[];
}

const kinds = new Map<number, Kind>();

export function onActivity(activityId: ACTIVITY_ID, kind: Kind): void {
  if (kinds.has(activityId)) throw new Error(`Two features rule the activities of kind ${activityId}.`);
  kinds.set(activityId, kind);
}

const records = kept('activityClaims', (): Record<string, ActivityAwardData> => ({}));
const keyOf = ({ activityId, awardIndex }: ActivityAwardInfo) => `${activityId}-${awardIndex}`;

/** The record of an entry, if it is from this period. Without one, the current day, week, month or round is meant. */
function recordOf(player: Player, entry: ActivityAwardInfo, period?: ActivityWindow): ActivityAwardData | undefined {
  const info = analysesActivityConfig.getActivityInfoById(entry.uniqueId ?? 0);
  const record = records(player)[keyOf(entry)];
  return info && record && record.awardTime >= (period ?? periodOf(player, info)).beginTime ? record : undefined;
}

export const takenCount = (player: Player, entry: ActivityAwardInfo, period?: ActivityWindow): number =>
  recordOf(player, entry, period)?.awardCount ?? 0;

/** Counts a claim and tells the client. The caller gives the award. */
export function countClaim(player: Player, entry: ActivityAwardInfo): void {
  const activityAwardData = {
    activityId: entry.activityId ?? 0,
    contentIndex: entry.awardIndex,
    awardCount: takenCount(player, entry) + 1,
    awardTime: player.world.now(),
  };
  records(player)[keyOf(entry)] = activityAwardData;
  player.push('logic/notify/NotifyUpdateActivityAwardData', { activityAwardData });
}

/** For `onSeed`: marks an entry of an activity as taken once. */
export function seedClaim(player: Player, activityId: ACTIVITY_ID, activityIndex: number, place = 0): void {
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
  const entry = info?.arrActivityAwardInfoList[place];
  if (entry) countClaim(player, entry);
}

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  seedClaim(player, ACTIVITY_ID.DAILY_PASS, 1);
  seedClaim(player, ACTIVITY_ID.EXCHANGE, 1);
  seedClaim(player, ACTIVITY_ID.OPEN_LOGIN, 1);
});

function pushRecords(player: Player): void {
  const arrActivityAwardDataList = Object.values(analysesActivityConfig.getActivityInfos())
    .flatMap((info) => info.arrActivityAwardInfoList)
    .flatMap((entry) => recordOf(player, entry) ?? []);
  player.push('logic/notify/NotifyActivityAwardData', { arrActivityAwardDataList });
}
onLogin(pushRecords);
onNewDay(pushRecords);

/** Takes the entry's price and the props with a negative count, or nothing if the player has too little of one. */
function takeCosts({ player, entry }: Claim): GAME_CODE {
  const { [KEY.COST_TYPE]: currency, [KEY.COST_VALUE]: price = 0 } = entry.verifyAwardValues;
  const currencies: CurrencyMap = currency ? { [currency]: price } : {};
  const props = new Map<number, number>();
  for (const { propID, propCount } of entry.arrAwardPropInfoList.filter((prop) => prop.propCount < 0)) {
    const [baseId, propsId] = [counterOf(propID), MathUtil.hex2int(propID)];
    if (baseId) currencies[baseId] = (currencies[baseId] ?? 0) - propCount;
    else props.set(propsId, (props.get(propsId) ?? 0) + propCount);
  }
  if ([...props].some(([propsId, change]) => player.propCount(propsId) < -change)) return GAME_CODE.PROP_NOT_ENOUGH;
  const code = player.pay(currencies);
  if (code === SUCCESS && props.size) player.changeProps(props);
  return code;
}

function refusalOf(claim: Claim): GAME_CODE | undefined {
  const { player, entry, window, taken } = claim;
  const now = player.world.now();
  if (now < window.beginTime || now > window.endTime) return GAME_CODE.ACTIVITY_NOT_IN_TIME;
  const isAward = entry.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD;
  const limit = entry.verifyAwardValues[KEY.MAX_COUNT] || (isAward ? 1 : Infinity);
  if (taken >= limit) return isAward ? GAME_CODE.ACTIVITY_AWARD_HAS_AWARDED : GAME_CODE.ACTIVITY_AWARD_MAX_COUNT;
  return meetsConditions(claim) ? undefined : GAME_CODE.NEED_MORE_CONDITION;
}

serve('logic/activity/ReceiveGameActivityReward', ({ uniqueId, awardIndex }, player) => {
  const info = analysesActivityConfig.getActivityInfoById(uniqueId);
  const entry = analysesActivityConfig.getActivityInfoByAwardIndex(uniqueId, awardIndex);
  if (!info || !entry) return GAME_CODE.ACTIVITY_NOT_EXIST;
  const kind = kinds.get(info.activityId) ?? {};
  const claim = { player, entry, window: (kind.window ?? periodOf)(player, info), taken: takenCount(player, entry) };
  const code = refusalOf(claim) ?? kind.refusal?.(claim, info) ?? takeCosts(claim);
  if (code !== SUCCESS) return code;

  countClaim(player, entry);
  const awards = [...entry.arrAwardPropInfoList, ...(kind.bonus?.(player) ?? [])];
  const arrBasePropList = player.award(awards.filter(({ propCount }) => propCount > 0));
  return { code: SUCCESS, arrBasePropList };
});
