/** Sweeps: a map with all its stars pays again without a battle. Its star award replaces what mice would drop. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { MathUtil } from '../../src/core/mathUtil';
import { DAILY_AUTO_VITALITY, GAME_CODE, GAME_PROP_ID, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { ALL_STARS } from '../../src/define/battle';
import type { Player } from '../Player';
import { serve } from '../serve';
import { countWins } from './battle';
import { raisedAwards, raisedPay } from './bonuses';
import { starAwardOf } from './modeRules';
import { modeOf } from './modes';
import { runningMonthCards } from './monthCard';
import { payOf } from './pay';

const { SUCCESS, MAP_NOT_EXIST } = GAME_CODE;
const { PASS_VITALITY, DAILY_FUSION_COUNT } = ROLE_BASE_ID;

const isMastered = (player: Player, mapId: number) => player.maps.get(mapId)?.mapStar === ALL_STARS;

/** What one sweep of a map brings: nothing if the map has no award. */
function sweepOf(player: Player, map: MapInfo): AwardPropInfo[] {
  const awards = modeOf(map).sweepAward?.(player, map) ?? starAwardOf(map);
  if (!awards.length) return [];
  const { coin, exp } = raisedPay(player, payOf(map));
  return [
    { propID: GAME_PROP_ID.COIN_PROPS_ID, propCount: coin },
    { propID: GAME_PROP_ID.EXP_PROPS_ID, propCount: exp },
    ...raisedAwards(player, awards),
  ];
}

const listed = (awards: readonly AwardPropInfo[], times = 1) =>
  awards.map(({ propID, propCount }) => ({ propsId: MathUtil.hex2int(propID), propsCount: propCount * times }));

serve('logic/battle/GetBattleAutoAwardDataList', ({ mapId }, player) => {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (!map) return MAP_NOT_EXIST;
  return { code: SUCCESS, arrBattleAwardDataList: isMastered(player, mapId) ? listed(sweepOf(player, map)) : [] };
});

serve('logic/battle/ReceiveBattleAutoAwardList', ({ mapId, useCount }, player) => {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (!map) return MAP_NOT_EXIST;
  const awards = sweepOf(player, map);
  if (!Number.isInteger(useCount) || useCount < 1) return GAME_CODE.INVALID_PARAM;
  if (!isMastered(player, mapId)) return GAME_CODE.BATTLE_AUTO_STAR_NOT_ENOUGH;
  // Golems can't be swept: that would cost only energy, and not the ticket that each win takes.
  if (!awards.length || map.mapType === MAP_TYPE.DEMONIC) return GAME_CODE.BATTLE_AUTO_AWARD_NOT_ENOUGH;
  const paid = pay(player, map, useCount);
  if (paid !== SUCCESS) return paid;
  player.award(awards, useCount);
  countWins(player, map, useCount);
  return { code: SUCCESS, arrBattleAwardDataList: listed(awards, useCount) };
});

function pay(player: Player, map: MapInfo, count: number): GAME_CODE {
  if (map.costVitality > 0) return payVitality(player, map.costVitality * count);
  if (map.mapType !== MAP_TYPE.FUSION || player.value(DAILY_FUSION_COUNT) < count)
    return GAME_CODE.BATTLE_PASS_COUNT_NOT_ENOUGH;
  // An island keeps its stars in a new season, but it must be open again before it can be swept.
  return modeOf(map).refusal?.(player, map) ?? player.pay({ [DAILY_FUSION_COUNT]: count });
}

function payVitality(player: Player, cost: number): GAME_CODE {
  const card = runningMonthCards(player).at(-1);
  const allowance = DAILY_AUTO_VITALITY + (card?.dailyAutoVitality ?? 0);
  if (player.value(ROLE_BASE_ID.DAILY_AUTO_VITALITY) + cost > allowance)
    return GAME_CODE.BATTLE_AUTO_VITALITY_NOT_ENOUGH;
  if (player.value(PASS_VITALITY) < cost) return GAME_CODE.BATTLE_RESULT_VITALITY_NOT_ENOUGH;
  player.changeValues({ [PASS_VITALITY]: -cost, [ROLE_BASE_ID.DAILY_AUTO_VITALITY]: cost });
  return SUCCESS;
}
