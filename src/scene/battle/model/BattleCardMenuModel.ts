import type { BattleCardData } from '../../../protocols/records';

/** A slot of the player's hand: its card, how long it cools down, what it costs and how often it may still be placed. */
export class BattleCardMenuModel {
  battleCardData!: BattleCardData;
  /** Logic frames of cooling down left, of how many. */
  surplusTime = 0;
  totalCoolingTime = 0;
  /** What a command under way will take for the card; null without one. Until it is back the card cools down. */
  pledge: { readonly fire: number } | null = null;
  currentFireCost = 0;
  /** Copies on the map at once; 0 for no limit. */
  maxPutOnMap = 0;
  surplusCanPutOnMap = 0;
  /** Placements for the whole battle, on challenge maps; 0 elsewhere. */
  challengeCount = 0;
  /** The owner's fire. */
  battleFireValue = 0;
  /** 1 for a card picked up in this battle. */
  dropCardType = 0;

  constructor(card: BattleCardData) {
    this.setBattleCardData(card);
  }

  setBattleCardData(card: BattleCardData): void {
    this.battleCardData = card;
    this.surplusTime = card.startCool > 0 ? card.coolingTime : 0;
    this.totalCoolingTime = card.coolingTime;
    this.currentFireCost = card.fireCost;
    this.maxPutOnMap = card.maxPutOnMap;
    this.surplusCanPutOnMap = Math.max(1, card.maxPutOnMap);
  }

  updateBattleGridFrame(fire: number): void {
    this.battleFireValue = fire;
    this.surplusTime = Math.max(this.shortestTime, this.surplusTime - 1);
  }

  isCanUseCard(): boolean {
    const isCounted = this.maxPutOnMap > 0 || this.challengeCount > 0;
    if (isCounted && this.surplusCanPutOnMap <= 0) return false;
    return this.surplusTime <= 0 && this.currentFireCost <= this.battleFireValue;
  }

  updateBattleSurplusTime(): void {
    this.surplusTime = this.totalCoolingTime;
  }

  clearCardCDTime(): void {
    this.surplusTime = this.shortestTime;
  }

  private get shortestTime(): number {
    return this.pledge === null ? 0 : 1;
  }

  /** Takes in how many copies stand on the map: fewer left to place, or a higher price. */
  updateBattlePutCardStatus(copies: number): void {
    const { fireCost, upFireCost } = this.battleCardData;
    if (this.maxPutOnMap > 0) this.surplusCanPutOnMap = this.maxPutOnMap - copies;
    else this.currentFireCost = fireCost + copies * upFireCost;
  }

  updateChallengeCount(count: number): void {
    this.challengeCount = count;
  }

  updateSurplusCount(count: number): void {
    if (this.maxPutOnMap === 0) this.surplusCanPutOnMap = count;
  }

  dealSurplusCanPutOnMap(change: number): void {
    if (this.challengeCount > 0 && this.maxPutOnMap === 0) this.surplusCanPutOnMap += change;
  }

  getSurplusCanPutOnMap(): number {
    return this.surplusCanPutOnMap;
  }
}
