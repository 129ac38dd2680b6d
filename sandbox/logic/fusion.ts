/** The floating islands: their battles, their own cards and the ranking of the season, which lasts a month. */
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { stepsOf, TO_UNLOCK } from '../../src/config/fusionGrowth';
import { MathUtil } from '../../src/core/mathUtil';
import { ACTIVITY_RANK_TYPE, CHAPTER_ID, GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { CardData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { onNewMonth } from './daily';
import { layouts } from './layouts';
import { onTicketMode, winsWithin } from './modeRules';
import { onActivityRank } from './rank';
import { countTasks } from './task';

/**
 * Gives each player a separate list of floating island cards, filled when the account is seeded
 * and replaced at the start of each month. The list can be fetched, and both growth calls go
 * through one function that takes the card's next step, charges for it, changes the stored card in
 * place and reports it to the client and the tasks. The monthly ranking reads island progress and
 * wins, not the cards, and packs both into one number.
 */
const { SUCCESS } = GAME_CODE;
const { FUSION_PASS_INDEX, DAILY_FUSION_COUNT, DAILY_FUSION_PASS_COUNT } = ROLE_BASE_ID;
const FIRST_LEVEL = 5;
const DEMO_LEVEL = 9;

const season = kept('fusion', () => ({ cards: [] as CardData[] }));

onTicketMode(
  MAP_TYPE.FUSION,
  { progress: FUSION_PASS_INDEX, tickets: DAILY_FUSION_COUNT, winsToday: DAILY_FUSION_PASS_COUNT },
  [3, 2],
);

/** Each player has the first form of every card. Only those that the first island recommends are unlocked. */
function firstCards(player: Player, unlockedLevel = FIRST_LEVEL): CardData[] {
  const first = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.FUSION, CHAPTER_ID.FUSION, 1);
  const forms = analysesCardConfig.getFusionModelInfoList().filter(({ level }) => level === 0);
  return forms.map(({ modelID }) => {
    // Without a first map this is undefined for each form, so the whole list starts locked at
    // FIRST_LEVEL.
    const isFree = first?.arrRecommendCardList.some(({ cardID }) => cardID === modelID);
    const level = isFree ? unlockedLevel : FIRST_LEVEL;
    return { ...player.newCard(MathUtil.hex2int(modelID), level), setTradeFlag: isFree ? 0 : TO_UNLOCK };
  });
}

// A new season starts with new cards and an empty field.
onNewMonth((player) => {
  season(player).cards = firstCards(player);
  // Drops the card layout stored for this chapter, because it belongs to the list that has just
  // been replaced.
  delete layouts(player)[`chapter ${CHAPTER_ID.FUSION}`];
  player.setValues({ [FUSION_PASS_INDEX]: 0 });
});

onSeed((player, kind) => {
  // Only the recommended cards get the demo level 9. The locked ones stay at 5 in either case.
  season(player).cards = firstCards(player, kind === 'demo' ? DEMO_LEVEL : FIRST_LEVEL);
  if (kind === 'demo') countTasks(player, 'IsPassMapTypeCount', { mapType: MAP_TYPE.FUSION }, 2);
});

serve('logic/fusion/GetFusionCardDataList', (_request, player) => ({
  code: SUCCESS,
  arrFusionCardDataList: season(player).cards,
}));
serve('logic/fusion/UpgradeFusionCardData', ({ uniqueId }, player) => grow(player, uniqueId, false));
serve('logic/fusion/TransferFusionCardData', ({ uniqueId }, player) => grow(player, uniqueId, true));

function grow(player: Player, uniqueId: string, isTransfer: boolean): GAME_CODE {
  const card = season(player).cards.find((one) => one.uniqueId === uniqueId);
  if (!card) return GAME_CODE.CARD_NOT_EXIST;
  // Only the first step counts. An empty list means that the card cannot grow any further.
  const [step] = stepsOf(card);
  if (!step) return GAME_CODE.CARD_MAX_LEVEL_LIMIT;
  // A step of kind 'transfer' must come through the transfer call and any other kind through the
  // upgrade call. The wrong call is refused before anything is paid.
  if ((step.kind === 'transfer') !== isTransfer) return GAME_CODE.NEED_MORE_CONDITION;
  if (!player.takeProp(MathUtil.hex2int(step.propID), step.propCount)) return GAME_CODE.PROP_NOT_ENOUGH;

  // The id must be read before the assignment below overwrites it, since the tasks count the form
  // that the card had before this step.
  const cardID = MathUtil.dec2hex(card.cardId);
  // Only a 'level' step adds one: a card of level 5 becomes 6, while with any other kind it stays
  // at 5.
  const level = card.level + Number(step.kind === 'level');
  Object.assign(card, { cardId: MathUtil.hex2int(step.modelID), level, setTradeFlag: 0 });
  player.push('logic/notify/NotifyUpdateFusionCardData', { cardData: card, arrDeleteCardDataList: [] });
  if (step.kind === 'level') countTasks(player, 'IsFusionCardUpLevelCount', { cardID, star: level });
  if (isTransfer) countTasks(player, 'IsFusionCardTransferCount', { cardID, status: 1 });
  return SUCCESS;
}

/**
 * Progress fills the bits above the lowest 16, so it outranks any number of wins below 65536.
 * Progress 3 with 14 wins gives 3 * 65536 + 14 = 196622, and progress 4 without a win is still
 * higher.
 */
const packed = (progress: number, wins: number) => (progress << 16) | wins;

// From one invented player to the next the values differ by one win.
onActivityRank(ACTIVITY_RANK_TYPE.MONTH_FUSION_RANK, (beginTime, endTime) => ({
  reached: (player) => packed(player.value(FUSION_PASS_INDEX), winsWithin(player, MAP_TYPE.FUSION, beginTime, endTime)),
  crowd: [packed(3, 14), packed(3, 3)],
}));
