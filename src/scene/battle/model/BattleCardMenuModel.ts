import type { BattleCardData } from '../../../protocols/records';

/**
 * A slot of the player's hand: its card, how long it cools down, what it costs and how often it may still be placed.
 */
export class BattleCardMenuModel {
  battleCardData!: BattleCardData;
  /** Logic frames until the card has cooled down. */
  surplusTime = 0;
  /** Logic frames that the whole cooldown takes. */
  totalCoolingTime = 0;
  /** Set while a command for this card is on its way: the fire that it will cost. The card can't be used then. */
  pledge: { readonly fire: number } | null = null;
  currentFireCost = 0;
  /** Copies allowed on the map at the same time; 0 for no limit. */
  maxPutOnMap = 0;
  surplusCanPutOnMap = 0;
  /** On challenge maps, placements allowed in the whole battle; 0 elsewhere. */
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

  /** Begins the cooldown. */
  updateBattleSurplusTime(): void {
    this.surplusTime = this.totalCoolingTime;
  }

  clearCardCDTime(): void {
    this.surplusTime = this.shortestTime;
  }

  private get shortestTime(): number {
    return this.pledge === null ? 0 : 1;
  }

  /** Call this with the number of copies on the map, and of those that raise the price if the number isn't limited. */
  updateBattlePutCardStatus(copies: number, raises = copies): void {
    const { fireCost, upFireCost } = this.battleCardData;
    if (this.maxPutOnMap > 0) this.surplusCanPutOnMap = this.maxPutOnMap - copies;
    else this.currentFireCost = fireCost + raises * upFireCost;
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
