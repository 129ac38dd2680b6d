/*
 * Starts battles, builds the fighters for them, and turns the client's report into a result and
 * its rewards. GetBattlePlayerData stores the battle's id and map in a record that holds one
 * battle per player, and SendBattleGameOver accepts a report only if it fits that record. The
 * result is worked out in full first, with the team bonus and the mode's own changes, and is then
 * credited by settle and the counters after it. The stored result both answers repeated reports
 * and keeps them from being credited again.
 */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesPropConfig } from '../../src/config/analysesPropConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MathUtil } from '../../src/core/mathUtil';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_TYPE,
  CARD_RAND_ATTR,
  EQUIP_POS_TYPE,
  GAME_CODE,
  MAP_TYPE,
  MATCH_TYPE,
  ROLE_BASE_ID,
} from '../../src/define';
import type {
  BattleCardData,
  BattleCardInfo,
  BattleGameOverData,
  BattleGameResultData,
  BattlePlayerData,
  CardData,
  CardRandAttr,
  EquipData,
} from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve } from '../serve';
import { withTeamBonus } from '../team/bonus';
import { attrsOf, raisedDrops, raisedPay } from './bonuses';
import { levelBonus } from './cardLevel';
import { collectBeaten } from './collect';
import { dishesOf } from './cookery';
import { countToday } from './daily';
import { countWeeklyTime, progressOf } from './map';
import { battleRefusal, modeOf } from './modes';
import { payOf } from './pay';
import { countTeamPlay } from './recall';
import { costumeOf } from './role';
import { countTasks } from './task';
import { trainByUse, trainingOf } from './train';

const { SUCCESS, INVALID_PARAM, MAP_NOT_EXIST, BATTLE_RESULT_NON_EXIST_UID } = GAME_CODE;
const { COIN, EXP, HONOR, PASS_VITALITY, PVP_POINT, PVP_WIN_COUNT, PVP_LOSE_COUNT, PVP_KEEP_WIN_COUNT } = ROLE_BASE_ID;

/**
 * A longer hand is refused when a battle starts, whereas a longer saved deck is cut to this
 * length.
 */
const MAX_HAND = 64;
/** The most of one prop that a battle can drop. */
const MAX_DROPS = 50;

/** The battle that the player is in: its result counts once. */
const battles = kept('battle', () => ({
  passUniqueId: '',
  mapId: 0,
  beginTime: 0,
  selectedIds: [] as string[],
  result: null as BattleGameResultData | null,
}));

serve('logic/battle/GetBattlePlayerData', ({ mapId, arrBattleCardInfoList }, player) => {
  if (arrBattleCardInfoList.length > MAX_HAND) return INVALID_PARAM;
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (!map) return MAP_NOT_EXIST;
  // All checks come before the record is touched, so a refused start leaves the previous battle
  // and its result in place.
  const refusal = battleRefusal(player, map);
  if (refusal) return refusal;
  const passUniqueId = MathUtil.generateUniqueID();
  // The new battle replaces the old one, whose id then no longer matches. Clearing the result
  // opens it for one settlement, and the saved deck stays. No vitality is taken here: settle takes
  // it, and only for a win.
  Object.assign(battles(player), { passUniqueId, mapId, beginTime: player.world.now(), result: null });
  return {
    code: SUCCESS,
    battlePlayerData: battlePlayerOf(player),
    distBattleCardData: battleCardsOf(player, arrBattleCardInfoList),
    passUniqueId,
  };
});

/** The player with all that he wears. */
export function battlePlayerOf(player: Player): BattlePlayerData {
  const equips = player.wornEquips;
  return {
    uin: player.uin,
    level: player.level,
    costumeEquipID: costumeOf(player),
    distEquipGems: Object.fromEntries(equips.map((equip) => [MathUtil.dec2hex(equip.itemId), gemsOf(equip)])),
    distBattleAttrs: attrsOf(player) as Record<number, number>,
  };
}

const gemsOf = ({ gem0, gem1, gem2 }: EquipData) =>
  [gem0, gem1, gem2].flatMap((gemId) => {
    const gemID = MathUtil.dec2hex(gemId);
    // A socket whose gem is not in the table adds nothing, so the list can be shorter than the
    // three sockets.
    const gem = analysesEquipConfig.getGemLevelByID(gemID);
    return gem ? [{ gemID, baseGemID: gem.baseGemID, level: gem.level, value: gem.value, cd: gem.cd }] : [];
  });

/** A hand's cards by model: own ones as the player has grown them, lent ones as configured. Equipment fights too. */
export function battleCardsOf(player: Player, hand: readonly BattleCardInfo[]): Record<string, BattleCardData> {
  // The star defaults to 0 for equipment, which is looked up in the same table as cards.
  const configured = (itemId: number, star = 0) => analysesCardConfig.getBattleCardData(MathUtil.dec2hex(itemId), star);
  const cards = [
    ...hand.map(({ uniqueId, cardId, star }) => {
      const own = player.cards.get(uniqueId);
      if (own) return grownCard(player, own);
      // Without this check a card that the player has parted with would fall through and be built
      // as a lent one.
      if (player.parted.cards.has(uniqueId)) return null;
      // The client finds a card's slot, count and cooldown by this id, so a lent card needs one too.
      const lent = configured(cardId, star);
      // Lent card 12 without an id becomes "lent 12".
      return lent && { ...lent, star, uniqueId: uniqueId || `lent ${cardId}` };
    }),
    // Without a costume the player fights in an apron that he doesn't own.
    ...[MathUtil.hex2int(costumeOf(player)), ...player.wornEquips.map(({ itemId }) => itemId)].map((itemId) => {
      const worn = configured(itemId);
      return worn && { ...worn, distRandAttrs: refinedAttrs(player, worn.modelID) };
    }),
  ];
  // Cards that are unknown or parted with are left out silently, and the battle starts with the
  // rest.
  const known = cards.filter((card) => card !== null);
  // There is one entry per model, and the last one wins. Equipment follows the hand in the list,
  // so it would replace a card of the same model.
  return Object.fromEntries(known.map((card) => [card.modelID, { ...card, uin: player.uin }]));
}

/** Which refined attributes act through which piece: the costume takes the hits, and weapons look for mice. */
const ACTING_ATTRS: Partial<Record<number, CARD_RAND_ATTR[]>> = {
  [EQUIP_POS_TYPE.COSTUME]: [CARD_RAND_ATTR.EQUIP_HIDE, CARD_RAND_ATTR.EQUIP_HOLY],
  [EQUIP_POS_TYPE.MAIN_WEAPON]: [CARD_RAND_ATTR.EQUIP_SEE],
  [EQUIP_POS_TYPE.SUPER_WEAPON]: [CARD_RAND_ATTR.EQUIP_SEE],
};

/** Chances of all worn pieces add up. The duration is the same at every level. */
function refinedAttrs(player: Player, modelID: string): Record<number, CardRandAttr> {
  // A model without a known position gets no refined attributes.
  const ids = ACTING_ATTRS[analysesCardConfig.getModelInfoByID(modelID)?.pos ?? -1] ?? [];
  const attrs = ids.flatMap((attrId) => {
    const found = analysesEquipConfig.getEquipAttrEquipDataList(attrId, player.wornEquips).arrEquipAttrValueList;
    // Pieces with 3 and 5 give 8.
    const value1 = found.reduce((sum, { attrValue1 }) => sum + attrValue1, 0);
    // Each piece yields an entry under the same id, and the last one is kept. That loses nothing
    // of the chance, because every entry already carries the full sum. The level shown is that of
    // the last piece.
    return found.map(({ attrLevel, attrValue2 }) => [attrId, { attrLevel, value1, value2: attrValue2 }] as const);
  });
  return Object.fromEntries(attrs);
}

/** A held card with all that its player has done for it. */
function grownCard(player: Player, card: CardData): BattleCardData | null {
  const [training, dishes, now] = [trainingOf(player, card), dishesOf(player), player.world.now()];
  const fighter = analysesCardConfig.getLocalBattleCardData(card, training, dishes, now);
  // The level bonus is added last, on top of the attack that training and dishes have led to. A
  // card without battle data stays null and is dropped by battleCardsOf.
  return fighter && { ...fighter, defaultAttack1: fighter.defaultAttack1 + levelBonus(player, card.cardId) };
}

/** The cards that the next battle offers as the hand. */
export function setDeck(player: Player, uniqueIds: string[]): void {
  // Only the order and the ids are kept. Whether the player still holds the cards is checked when
  // a battle builds its hand.
  battles(player).selectedIds = uniqueIds.slice(0, MAX_HAND);
}

serve('logic/battle/SaveBattleSelectCardDataList', ({ arrBattleSelectCardDataList }, player) => {
  const uniqueIds = arrBattleSelectCardDataList.map((card) => card.uniqueId);
  setDeck(player, uniqueIds);
  return SUCCESS;
});

serve('logic/battle/GetBattleRecordCardUniqueIdList', (_request, player) => ({
  code: SUCCESS,
  arrBattleRecordCardUniqueIdList: battles(player).selectedIds,
}));

export const lastBegun = (player: Player): number => battles(player).beginTime;
/**
 * False while a battle is under way, because starting one clears the result. resultOf gives
 * matches 0 stars, so a won match doesn't count as a win here unless its mode sets stars.
 */
export const hasWonLast = (player: Player): boolean => Boolean(battles(player).result?.passStar);

serve('logic/battle/SendBattleGameOver', ({ battleGameOverData: report }, player) => {
  const battle = battles(player);
  const map = analysesChapterConfig.getMapInfoById(battle.mapId);
  // In PVP the report "2.1001" fits player 1001. The dot belongs to the comparison, or player 1
  // would fit every id that ends in 1.
  if (!battle.passUniqueId || !isNamed(report.passUniqueId, battle.passUniqueId, player, map)) {
    return BATTLE_RESULT_NON_EXIST_UID;
  }
  if (!map || report.mapId !== battle.mapId) return MAP_NOT_EXIST;
  // A client whose reply was lost asks again, and must get the same result.
  if (!battle.result) {
    const mode = modeOf(map);
    // This must run before settle, which adds the map's record: resultOf takes a missing record as
    // the sign of a first win.
    const usual = withTeamBonus(player, resultOf(player, map, report), report);
    // The mode's fields replace the usual ones of the same name, and all others stay as they were.
    battle.result = { ...usual, ...mode.result?.(player, map, usual, report) };
    // The mode settles first, so it still sees the player's records and values as they were before
    // this win.
    mode.settle?.(player, map, battle.result, report);
    settle(player, map, battle.result, report);
    // Training and collecting follow lost battles too, unlike the progress and tasks in settle.
    trainByUse(player, report);
    collectBeaten(player, report);
  }
  return { code: SUCCESS, battleGameResultData: battle.result };
});

/** Matches are reported as "team.player", other battles by the id that they got when they began. */
const isNamed = (reported: string, given: string, { uin }: Player, map?: MapInfo) =>
  map?.mapType === MAP_TYPE.PVP ? reported.endsWith(`.${uin}`) : reported === given;

function resultOf(player: Player, map: MapInfo, report: BattleGameOverData): BattleGameResultData {
  const isWon = report.battleResult === BATTLE_RESULT_TYPE.SUCCESS;
  const isMatch = map.mapType === MAP_TYPE.PVP;
  // A match is also won when the enemy escapes. A win brings 10 honour and 10 points, a loss 1
  // honour and -5 points, and a draw 1 honour and no points.
  const hasWonMatch = isMatch && (isWon || report.battleResult === BATTLE_RESULT_TYPE.ENEMY_ESCAPE);
  const [, maxSeconds = 0, maxLosses = 0] = map.arrStarList;
  // A win is worth one star, and speed and few losses add one each. With limits of 120 seconds and
  // 3 cards, a win in 100 seconds with 5 cards lost gives 2 stars. A missing limit counts as 0.
  const stars = 1 + Number(report.time <= maxSeconds) + Number(report.arrDieCardInfoList.length <= maxLosses);
  // Matches never pass a map, so they get no stars, pay or drops.
  const isPassed = isWon && !isMatch;
  return {
    resultType: report.battleResult,
    battleType: isMatch ? BATTLE_TYPE.MATCH : BATTLE_TYPE.PASS,
    mapType: map.mapType,
    mapId: map.mapId,
    passStar: isPassed ? stars : 0,
    passTime: report.time,
    ...(isPassed ? raisedPay(player, payOf(map)) : { coin: 0, exp: 0 }),
    battleScoreRatio: scoreRatio(player.uin, report),
    distDropPropCount: isPassed
      ? { ...raisedDrops(player, dropsOf(map.mapId, report)), ...firstDropsOf(player, map) }
      : {},
    honor: hasWonMatch ? 10 : Number(isMatch),
    deltaPoint: isMatch && report.battleResult !== BATTLE_RESULT_TYPE.DRAW ? (hasWonMatch ? 10 : -5) : 0,
  };
}

/** The drops that the client reports, limited by the map's tables. */
function dropsOf(mapId: number, { distDropPropCount }: BattleGameOverData): Record<string, number> {
  const { distBattleDropLimits } = analysesChapterConfig.getBattleDropLimitByMapId(mapId);
  const drops = Object.entries(distDropPropCount).map(([propID, count]) => {
    // A prop that the map's table doesn't list has a limit of 0 and is filtered out below.
    const limit = Object.hasOwn(distBattleDropLimits, propID) ? distBattleDropLimits[propID]! : 0;
    // A reported 7.9 with a limit of 5 gives 5, and 80 with a limit of 60 gives 50.
    return [propID, Math.min(Math.floor(count), limit, MAX_DROPS)] as const;
  });
  return Object.fromEntries(drops.filter(([, count]) => count > 0));
}

/** The prizes of the first win are given even if the player has not collected them. */
function firstDropsOf(player: Player, { mapId, arrFirstPassPropList }: MapInfo): Record<string, number> {
  // On a first win these counts replace a reported drop of the same prop and are not added to it,
  // because resultOf spreads them last.
  if (player.maps.has(mapId)) return {};
  return Object.fromEntries(arrFirstPassPropList.map(({ propID, propCount }) => [propID, propCount]));
}

/** The player's share of the team's score, in percent. */
function scoreRatio(uin: number, { arrBattleScoreDataList }: BattleGameOverData): number {
  // Negative scores count as 0, so they can't push a share above 100.
  const sum = (scores: BattleGameOverData['arrBattleScoreDataList']) =>
    scores.reduce((total, score) => total + Math.max(0, score.battleScore), 0);
  const total = sum(arrBattleScoreDataList);
  // 30 of 90 points give 33. When nobody scored, the share is 100.
  return total ? Math.floor((100 * sum(arrBattleScoreDataList.filter((score) => score.uin === uin))) / total) : 100;
}

/** Credits a result, and counts it for progress and tasks. */
function settle(player: Player, map: MapInfo, result: BattleGameResultData, report: BattleGameOverData): void {
  // Matches leave the map's record, vitality and drops alone, and count for the day whether won or
  // lost.
  if (result.battleType === BATTLE_TYPE.MATCH) {
    settleMatch(player, result);
    countToday(player, 'pvpCount');
    return;
  }
  // A lost battle costs no vitality and moves no task.
  if (!result.passStar) return;
  const { mapId } = map;
  const best = player.maps.get(mapId);
  // Stars and time are kept separately and may come from different wins: 2 stars in 90 seconds
  // followed by 3 stars in 110 leaves 3 stars and 90 seconds. Infinity lets the first time always
  // count.
  const mapData = {
    mapId,
    mapStar: Math.max(best?.mapStar ?? 0, result.passStar),
    passTime: Math.min(best?.passTime ?? Number.POSITIVE_INFINITY, result.passTime),
  };
  player.maps.set(mapId, mapData);
  countWeeklyTime(player, mapId, result.passTime);
  player.push('logic/notify/NotifyUpdateMapData', { mapData });
  // setValues takes final amounts, so each line starts from the present value. The entries of
  // progressOf come last and win over any of the same key.
  player.setValues({
    [COIN]: player.value(COIN) + result.coin,
    [EXP]: player.value(EXP) + result.exp,
    [PASS_VITALITY]: Math.max(0, player.value(PASS_VITALITY) - map.costVitality),
    [ROLE_BASE_ID.COPY_COUNT]: player.value(ROLE_BASE_ID.COPY_COUNT) + 1,
    ...progressOf(player, map),
  });
  for (const [propID, propCount] of Object.entries(result.distDropPropCount)) {
    // Such a card goes into the bag as the wrapped prop itself. Everything else passes through
    // award.
    if (isOpenedByScreen(map, report, propID)) player.changeProps(new Map([[MathUtil.hex2int(propID), propCount]]));
    else player.award([{ propID, propCount }]);
  }

  countWins(player, map);
  // A lone player has no team data and fails this test too, so only team battles outside of
  // matchmaking count here.
  if (report.teamData?.matchType === MATCH_TYPE.NONE) {
    countToday(player, 'teamCount');
    countTeamPlay(
      player,
      report.teamData.arrTeamStatusList.map(({ uin }) => uin),
    );
  }
  countDeeds(player, map, report);
}

/** Counts wins for the day and for tasks. Swept battles count too. */
export function countWins(player: Player, { mapId, mapType, chapterId }: MapInfo, wins = 1): void {
  countToday(player, 'mapCount', wins);
  // Two kinds of task scripts listen for wins, and both get the same facts.
  for (const scriptName of ['IsPassMapCount', 'IsPassMapTypeCount'])
    countTasks(player, scriptName, { mapId, mapType, chapterId }, wins);
}

function countDeeds(player: Player, { mapId, mapType, chapterId }: MapInfo, report: BattleGameOverData): void {
  // Task counts must be whole and must not fall, so 2.7 kills count as 2 and negative amounts as
  // 0.
  const count = (scriptName: string, facts: Record<string, string>, amount = 1) =>
    countTasks(player, scriptName, { mapId, mapType, chapterId, ...facts }, Math.max(0, Math.floor(amount)));
  if (report.teamData) count('IsTeamPassCount', {});
  for (const [enemyID, kills] of Object.entries(report.distKillEnemyCount))
    count('IsKillEnemyCount', { enemyID }, kills);
  for (const [bossID, kills] of Object.entries(report.distKillBossCount)) count('IsKillBossCount', { bossID }, kills);
  // Reports carry card ids as numbers, while the facts for tasks use the hex form.
  for (const { cardId, useCount } of Object.values(report.distUseCardInfos))
    count('IsUseCardCount', { cardID: MathUtil.dec2hex(cardId) }, useCount);
}

/** Whether a won card stays wrapped for now: the client first shows it to a lone player, and then asks to open it. */
const isOpenedByScreen = (map: MapInfo, { teamData, distDropPropCount }: BattleGameOverData, propID: string) =>
  !teamData &&
  propID in distDropPropCount &&
  map.arrFirstPassPropList.some((prize) => prize.propID === propID) &&
  analysesPropConfig.getGiftCardInfo(propID) !== null;

function settleMatch(player: Player, { deltaPoint, honor }: BattleGameResultData): void {
  // A draw has to leave early: below, anything that isn't a win counts as a loss and ends the
  // winning streak.
  if (deltaPoint === 0) {
    player.changeValues({ [HONOR]: honor });
    return;
  }
  const hasWon = deltaPoint > 0;
  const counted = hasWon ? PVP_WIN_COUNT : PVP_LOSE_COUNT;
  // Points stop at 0, so a player with 3 points who loses 5 has 0. The computed key raises either
  // the wins or the losses, and a loss sets the streak back to 0.
  player.setValues({
    [PVP_POINT]: Math.max(0, player.value(PVP_POINT) + deltaPoint),
    [HONOR]: player.value(HONOR) + honor,
    [counted]: player.value(counted) + 1,
    [PVP_KEEP_WIN_COUNT]: hasWon ? player.value(PVP_KEEP_WIN_COUNT) + 1 : 0,
  });
  if (hasWon) countTasks(player, 'IsPvpCount', {});
}
