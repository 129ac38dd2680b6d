import type { BattleDropData, BattleDropInfo } from '../../../config/records/chapter';
import { BATTLE_DROP_TYPE, DATA_TYPE, NullCard } from '../../../define';
import type { CardData, Vector } from '../../../protocols/records';
import { vector } from './records';

/** Logic frames that a drop stays by default. */
export const DROP_TIME = 200;

/** A drop hops for one unit of time, of which each logic frame takes HOP_STEP. */
const HOP_TIME = 1;
const HOP_STEP = 0.2;
const HOP_HEIGHT = 200;
const HOP_DISTANCE = 200;
const HOP_RISE = 30;

let lastUniqueId = 0;

/** A prize, a card or a piece of equipment that hops out of a beaten mouse and waits to be picked up. */
export class BattleDropModel {
  uniqueId = 0;
  battleDropData: BattleDropData | null = null;
  /** The card that the drop gives. */
  battleDropCard: CardData | null = null;
  /** The mouse's whole entry in the drop tables; only for equipment. */
  battleDropInfo: BattleDropInfo | null = null;
  readonly position: Vector = vector();
  /** Where the hop aims. It goes a fifth further, and ends 36 pixels higher. */
  readonly target: Vector = vector();
  moveTime = HOP_TIME;
  moveHeight = HOP_HEIGHT;
  currentTime = 0;
  vx = 0;
  vy = 0;
  /** Logic frames until the drop disappears. */
  removeModelTime = DROP_TIME;

  initBattleDropData(drop: BattleDropData, start: Vector, mapStartX: number, time: number, card?: CardData): void {
    this.battleDropData = { ...drop };
    this.battleDropInfo = null;
    this.battleDropCard = droppedCard(drop, card);
    this.startHop(start, mapStartX, time);
  }

  initBattleDropEquipData(info: BattleDropInfo, start: Vector, mapStartX: number, time: number): void {
    const drop = info.arrBattleDropDataList?.[0];
    this.battleDropData = drop ? { ...drop } : null;
    this.battleDropInfo = info;
    this.battleDropCard = null;
    this.startHop(start, mapStartX, time);
  }

  /** Runs one logic frame. */
  battleDropDataMove(): void {
    if (this.currentTime <= this.moveTime) {
      this.position.x += HOP_STEP * this.vx;
      this.position.y += 0.5 * this.vy - 0.5 * this.moveHeight * HOP_STEP * HOP_STEP;
      this.currentTime += HOP_STEP;
      this.vy -= HOP_STEP * this.moveHeight;
    }
    this.removeModelTime--;
  }

  /** Spare. */
  setRemoveModelTime(frames: number): void {
    this.removeModelTime = frames;
  }

  /** Begins the hop: to the left, or to the right where the drop would leave the map. */
  private startHop({ x, y }: Vector, mapStartX: number, time: number): void {
    this.uniqueId = ++lastUniqueId;
    this.removeModelTime = time;
    this.currentTime = 0;
    Object.assign(this.position, { x, y });
    this.target.x = x - HOP_DISTANCE < mapStartX ? mapStartX + HOP_DISTANCE : x - HOP_DISTANCE;
    this.target.y = y + HOP_RISE;
    this.vx = (this.target.x - x) / this.moveTime;
    this.vy = (this.target.y - y) / this.moveTime + 0.5 * this.moveHeight * this.moveTime;
  }
}

function droppedCard(drop: BattleDropData, card: CardData | undefined): CardData | null {
  if (drop.battleDropType === BATTLE_DROP_TYPE.CARD) {
    const cardId = Number(drop.modelID);
    return { ...NullCard, dataType: DATA_TYPE.CARD, cardId, uniqueId: String(cardId), level: drop.star ?? 0 };
  }
  const isOfType = drop.battleDropType === BATTLE_DROP_TYPE.CARD_TYPE && card;
  return isOfType ? { ...card, dataType: DATA_TYPE.CARD } : null;
}
