import { analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesCardConfig } from '../config/analysesCardConfig';
import { MathUtil } from '../core/mathUtil';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DATA_TYPE, NullCard } from '../define';
import type { BattleSelectCardData, CardData, CardLevelData, GoddessCardData } from '../protocols/records';
import { mergeInto, removeBy, replaceOrAppend } from './lists';

/** Whether the time of a lent card is over. */
export const isExpiredAt = (time: number, { expiredTime }: CardData): boolean =>
  expiredTime !== 0 && expiredTime < time;

/** The player's cards, and the selections that screens hand to the battles they start. */
export class CardServerData {
  /** By unique id, in the order in which the cards were received. */
  distCardDatas = new Map<string, CardData>();
  /** By `cardId`, the card's type. */
  distCardLevelDatas: Record<number, CardLevelData> = {};
  arrMatchSelectCardUidList: string[] = [];
  arrGoddessCardDataList: GoddessCardData[] = [];
  arrFusionCardDataList: CardData[] = [];
  arrFourPassCardDataList: CardData[] = [];
  arrChallengePassCardDataList: CardData[] = [];
  arrBattleSelectDataList: BattleSelectCardData[] = [];
  /** Cards that can drop in the endless challenge, by CARD_BASE_TYPE. */
  distBattleCardDataType: Record<number, CardData[]> = {};

  logout(): void {
    Object.assign(this, new CardServerData());
  }

  setCardDataList(list: CardData[]): void {
    for (const card of list) this.distCardDatas.set(card.uniqueId, card);
  }

  /** A card that is in both lists is kept. */
  updateCardDataList(updated: CardData[], deletedUniqueIds: string[]): void {
    for (const uniqueId of deletedUniqueIds) this.distCardDatas.delete(uniqueId);
    this.setCardDataList(updated);
  }

  updateLockCardData(uniqueId: string, lockValue: number): void {
    const card = this.distCardDatas.get(uniqueId);
    if (card) card.setTradeFlag = lockValue;
  }

  getCardDataList(): Map<string, CardData> {
    return this.distCardDatas;
  }

  getCardDataByUID(uniqueId: string): CardData | undefined {
    return this.distCardDatas.get(uniqueId);
  }

  setCardLevelDataList(list: CardLevelData[]): void {
    mergeInto(this.distCardLevelDatas, list, 'cardId');
  }

  updateCardLevelData(_uin: number, cardLevelData: CardLevelData): void {
    this.distCardLevelDatas[cardLevelData.cardId] = cardLevelData;
  }

  getCardLevelDataById(cardId: number): CardLevelData | undefined {
    return this.distCardLevelDatas[cardId];
  }

  updateMatchSelectCardUidList(uniqueIds: string[]): void {
    this.arrMatchSelectCardUidList = uniqueIds;
  }

  /** The cards selected for matches, without those that the player no longer has. */
  getMatchSelectCardDataList(): CardData[] {
    return this.arrMatchSelectCardUidList.flatMap((uniqueId) => this.getCardDataByUID(uniqueId) ?? []);
  }

  /** Spare. */
  getMatchSelectCardByUid(uniqueId: string): CardData | undefined {
    return this.arrMatchSelectCardUidList.includes(uniqueId) ? this.getCardDataByUID(uniqueId) : undefined;
  }

  /** A card of exactly this type and star level that is not selected for matches. */
  getCardDataByStar(modelID: string, level: number): CardData | undefined {
    const cardId = MathUtil.hex2int(modelID);
    const isSelected = ({ uniqueId }: CardData) => this.arrMatchSelectCardUidList.includes(uniqueId);
    return [...this.getCardDataList().values()].find(
      (card) => card.cardId === cardId && card.level === level && !isSelected(card),
    );
  }

  /** Among cards of these types, the one with the most stars; if equal, one with random attributes. */
  getBattleCardDataByIdList(modelIDs: string[], time: number): CardData | null {
    let best: CardData | null = null;
    for (const cardId of modelIDs.map(MathUtil.hex2int)) {
      for (const card of this.getCardDataList().values()) {
        if (card.cardId === cardId && !isExpiredAt(time, card) && (!best || isBetter(card, best))) best = card;
      }
    }
    return best;
  }

  setGoddessCardDataList(list: GoddessCardData[]): void {
    this.arrGoddessCardDataList = list;
  }

  updateGoddessCardData(card: GoddessCardData | null, deleted: GoddessCardData[]): void {
    updateCards(this.arrGoddessCardDataList, card, deleted);
  }

  /** The goddess cards in the line-up: those in slots below the limit. */
  getGoddessCardDataList(slotLimit: number): GoddessCardData[] {
    return this.arrGoddessCardDataList.filter((card) => card.setTradeFlag < slotLimit);
  }

  /** The goddess cards that are offered for choice: those in slots from the limit on. */
  getGoddessSelectCardDataList(slotLimit: number): GoddessCardData[] {
    return this.arrGoddessCardDataList.filter((card) => card.setTradeFlag >= slotLimit);
  }

  setFusionCardDataList(list: CardData[]): void {
    this.arrFusionCardDataList = list;
  }

  updateFusionCardData(card: CardData | null, deleted: CardData[]): void {
    updateCards(this.arrFusionCardDataList, card, deleted);
  }

  getFusionCardDataList(): CardData[] {
    return this.arrFusionCardDataList;
  }

  getFusionCardData(uniqueId: string): CardData | undefined {
    return this.arrFusionCardDataList.find((card) => card.uniqueId === uniqueId);
  }

  setFourPassCardDataList(list: CardData[]): void {
    this.arrFourPassCardDataList = list;
  }

  /** The cards of the next four-player battle. Built at the first call, and again after the list is emptied. */
  getFourPassCardDataList(mapId: number): CardData[] {
    if (this.arrFourPassCardDataList.length === 0) {
      const fixedCards = analysesActivityConfig.getFourPassBattleInfoByMapId(mapId)?.arrFixedBattleCardList ?? [];
      this.arrFourPassCardDataList = fixedCards
        .filter(Boolean)
        .map(({ modelID, star }) => this.fixedBattleCard(modelID, star));
    }
    return this.arrFourPassCardDataList;
  }

  setChallengePassCardDataList(list: CardData[]): void {
    this.arrChallengePassCardDataList = list;
  }

  getChallengePassCardDataList(): CardData[] {
    return this.arrChallengePassCardDataList;
  }

  setBattleSelectCardDataList(list: BattleSelectCardData[]): void {
    this.arrBattleSelectDataList = list;
  }

  getBattleSelectCardDataList(): BattleSelectCardData[] {
    return this.arrBattleSelectDataList;
  }

  updateBattleCardDataType(distCards: Record<number, CardData[]>): void {
    this.distBattleCardDataType = distCards;
  }

  getBattleCardDataType(): Record<number, CardData[]> {
    return this.distBattleCardDataType;
  }

  /** The player's best card of the transfer line of `modelID`. If that has less than `star` stars, a borrowed card. */
  private fixedBattleCard(modelID: string, star: number): CardData {
    const baseCardID = MathUtil.dec2hex(analysesCardConfig.getCardInfoByID(modelID)?.baseCardId ?? 0);
    const line = analysesCardConfig.getCardTransferByID(baseCardID)?.arrTransCardIDList ?? [modelID];
    const owned = this.getBattleCardDataByIdList(line, systemTimeMgr.systemTime);
    const card = owned && owned.level >= star ? owned : { ...NullCard, cardId: MathUtil.hex2int(modelID), level: star };
    return { ...card, dataType: DATA_TYPE.CARD };
  }
}

const isBetter = (card: CardData, best: CardData) =>
  card.level === best.level ? card.randAttrTime !== 0 && best.randAttrTime === 0 : card.level > best.level;

function updateCards(list: CardData[], card: CardData | null, deleted: CardData[]): void {
  if (card) replaceOrAppend(list, card, 'uniqueId');
  removeBy(list, deleted, 'uniqueId');
}

export const cardServerData = new CardServerData();
