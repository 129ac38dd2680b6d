/** Rules without a screen: which cards a battle offers, and with which deck it begins. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { cardServerData } from '../../../data/cardServerData';
import { cardRecordOfModel } from '../../../data/items';
import { DATA_TYPE, MAP_TYPE, MODEL_TYPE } from '../../../define';
import { BATTLE_LIMIT_CARD_ID } from '../../../define/client';
import type { CardData } from '../../../protocols/records';
import { battleSlots } from '../../base/bagRoom';

export const BAG_COLUMNS = 6;
const MIN_BAG_CELLS = 28;
const MAGIC_TOWER_SLOTS = 12;
/** Goddess cards in places below this one fight, the others wait. */
const GODDESS_LINE_UP = 9;

/** The kinds of maps that bring their own deck. */
const FIXED_DECKS: Partial<Record<number, (map: MapInfo) => CardData[]>> = {
  [MAP_TYPE.GUILD_EXPEDITION]: guildDeck,
  [MAP_TYPE.CHALLENGE]: () => cardServerData.getChallengePassCardDataList(),
  [MAP_TYPE.FOUR_PASS]: ({ mapId }) => cardServerData.getFourPassCardDataList(mapId),
  [MAP_TYPE.GODDESS_COPY]: () => cardServerData.getGoddessCardDataList(GODDESS_LINE_UP),
  [MAP_TYPE.FUSION]: fusionDeck,
};

export const hasCardBag = (map: MapInfo): boolean => !FIXED_DECKS[map.mapType];
export const fixedDeckOf = (map: MapInfo): CardData[] | undefined => FIXED_DECKS[map.mapType]?.(map);

/** Whether the card was found during the battle, and so is not the player's own. */
export const isDroppedCard = (card: CardData): boolean => card.uniqueId === String(card.cardId);

const baseCardOf = (modelID: string) => analysesCardConfig.getCardInfoByID(modelID)?.baseCardId;
const baseOf = (card: CardData) => baseCardOf(MathUtil.dec2hex(card.cardId));

/** The number of slots that the player may fill. */
export const slotCountOf = ({ mapType }: MapInfo): number =>
  mapType === MAP_TYPE.MAGIC_TOWER ? Math.max(MAGIC_TOWER_SLOTS, battleSlots()) : battleSlots();

/** The best card of each family that the player owns, the fewest stars first. */
export function getBattleCardList(): CardData[] {
  const best = new Map<string, CardData>();
  const cardIds = new Set([...cardServerData.getCardDataList().values()].map(({ cardId }) => cardId));
  for (const modelID of [...cardIds].map((id) => MathUtil.dec2hex(id))) {
    const info = analysesCardConfig.getCardInfoByID(modelID);
    if (modelID in BATTLE_LIMIT_CARD_ID || info?.modelType !== MODEL_TYPE.CARD) continue;
    const family = analysesCardConfig.getCardTransferByID(MathUtil.dec2hex(info.baseCardId))?.arrTransCardIDList;
    const card = cardServerData.getBattleCardDataByIdList(family ?? [modelID], systemTimeMgr.systemTime);
    if (card) best.set(card.uniqueId, { ...card, dataType: DATA_TYPE.CARD, bind: 0 });
  }
  return [...best.values()].sort((one, other) => one.level - other.level || one.cardId - other.cardId);
}

/** What the bag shows: cards with most stars first, empty cells up to a full row, then a lock for each surplus card. */
export function bagContents(cards: readonly CardData[], capacity: number) {
  const eager = Math.max(MIN_BAG_CELLS, Math.min(cards.length, capacity));
  const cells = BAG_COLUMNS * Math.floor(eager / BAG_COLUMNS + 1);
  const listed = cards.slice(0, cells).sort((one, other) => other.level - one.level);
  return { listed, cells, locked: Math.max(0, cards.length - capacity), eager };
}

/** The deck of the last battle, as far as the player still has its cards, and then what the map recommends. */
export function lastDeck(bag: readonly CardData[], savedIds: readonly string[], map: MapInfo): CardData[] {
  const deck = savedIds.flatMap((id) => bag.find(({ uniqueId }) => uniqueId === id) ?? []);
  const wanted = new Set(map.arrRecommendCardList.map(({ cardID }) => baseCardOf(cardID)));
  for (const card of deck) wanted.delete(baseOf(card));
  return [...deck, ...bag.filter((card) => wanted.delete(baseOf(card)))];
}

/**
 * The player's own cards of the kinds that the map recommends. A kind that he does not own is lent to him, without
 * stars.
 */
function guildDeck(map: MapInfo): CardData[] {
  const owned = getBattleCardList();
  return map.arrRecommendCardList.map(
    ({ cardID }) => owned.find((card) => baseOf(card) === baseCardOf(cardID)) ?? cardRecordOfModel(cardID),
  );
}

function fusionDeck(): CardData[] {
  const models = analysesCardConfig.getFusionModelInfoList().toSorted((one, other) => one.sort - other.sort);
  return models.flatMap(({ modelID }) => {
    const card = cardServerData.getFusionCardDataList().find(({ cardId }) => cardId === MathUtil.hex2int(modelID));
    return card?.setTradeFlag === 0 ? [card] : [];
  });
}
