import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { BattleDropData, BattleDropInfo, MapDropInfos } from '../../../config/records/chapter';
import { MathUtil } from '../../../core/mathUtil';
import { BATTLE_DROP_TYPE } from '../../../define';
import { ALL_STARS } from '../../../define/battle';
import type { CardData, MapData, Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import { BattleDropModel, DROP_TIME } from '../model/BattleDropModel';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';

/** How long a prize for the first win waits to be picked up, in logic frames. */
const FIRST_PASS_TIME = 400;
/** How long equipment waits to be picked up, in logic frames. */
const EQUIP_TIME = 1200;

const FULL_CHANCE = 10000;
/** Pixels between the cards that one mouse drops. */
const SPREAD = 10;

/** What beaten mice drop. Each client rolls its own drops, and no other client learns of them. */
export class Drops {
  arrBattleDropModelList: BattleDropModel[] = [];
  /** The local player's bonus on the chance of drops, in percent. */
  dropAddPer = 0;
  /** The local player's best result on this map; null if he has never won it. */
  currentMapData: MapData | null = null;
  /** The cards that a drop may choose from, by type. */
  distBattleCardDataType: Record<number, CardData[]> = {};

  private distBattleDropInfos: MapDropInfos = {};
  private distBattleDropLimits: Record<string, number> = {};
  private distBattleCardTypeMaxCount: Record<number, number> = {};
  /** How many cards of each type have dropped. */
  private readonly distBattleDropCardTypeCount = new Map<number, number>();
  /** How often each kind of mouse has dropped cards. */
  private readonly distBattleDropEnemyCount = new Map<string, number>();
  private hasEquipDropped = false;

  constructor(
    private readonly battle: BattleBaseControl,
    private readonly localRandom: () => number,
  ) {}

  clear(): void {
    this.arrBattleDropModelList = [];
    this.dropAddPer = 0;
    this.distBattleDropInfos = {};
    this.distBattleDropCardTypeCount.clear();
    this.distBattleDropEnemyCount.clear();
    this.hasEquipDropped = false;
  }

  /** @param serverTime in seconds; chooses the drops of running events */
  load(mapId: number, serverTime: number): void {
    this.distBattleDropInfos = {
      ...analysesChapterConfig.getBattleDropInfoByMapId(mapId),
      ...analysesChapterConfig.getActivityDropInfoByMapId(mapId, serverTime),
    };
    const limits = analysesChapterConfig.getBattleDropLimitByMapId(mapId, serverTime);
    this.distBattleDropLimits = limits.distBattleDropLimits;
    this.distBattleCardTypeMaxCount = limits.distBattleCardTypeMaxCount;
  }

  /** One logic frame: drops hop and expire. */
  dealBattleDropModelList(): void {
    for (let i = this.arrBattleDropModelList.length - 1; i >= 0; i--) {
      const drop = this.arrBattleDropModelList[i]!;
      drop.battleDropDataMove();
      if (drop.moveTime + drop.removeModelTime >= 0) continue;
      this.arrBattleDropModelList.splice(i, 1);
      this.battle.outside.emit('REMOVE_BATTLE_DROP_PROP_VIEW', drop);
    }
  }

  pickDropPropModel(uniqueId: number): void {
    const index = this.arrBattleDropModelList.findIndex((drop) => drop.uniqueId === uniqueId);
    if (index >= 0) this.arrBattleDropModelList.splice(index, 1);
  }

  /** Rolls what a beaten mouse drops. Only mice of the waves drop anything. */
  dropFrom(mouse: EntityModel): void {
    const info = this.distBattleDropInfos[mouse.firstModelID];
    if (!mouse.isDrop || !info) return;
    const isAlone = this.battle.battleGameOverData.teamData === null;
    if (info.battleDropType === BATTLE_DROP_TYPE.EQUIP && isAlone && !this.hasEquipDropped) {
      this.hasEquipDropped = true;
      this.addBattleDropEquipData(info, mouse.position);
    }
    const drop = this.checkEnemyDropData(mouse.firstModelID);
    if (drop?.battleDropType === BATTLE_DROP_TYPE.AWARD) this.dropAward(drop, mouse.position);
    if (drop?.battleDropType === BATTLE_DROP_TYPE.CARD && isAlone) this.dropCard(drop, mouse.position);
    if (drop?.battleDropType === BATTLE_DROP_TYPE.CARD_TYPE && isAlone) this.dropCardType(drop, info, mouse);
  }

  /** Chooses one of the drops of a kind of mouse, or none. */
  checkEnemyDropData(modelID: string): BattleDropData | null {
    const drops = this.distBattleDropInfos[modelID]?.arrBattleDropDataList ?? [];
    const total = drops.reduce((sum, { probability }) => sum + probability, 0);
    const raised = total + (FULL_CHANCE * this.dropAddPer) / 100;
    if (total <= 0 || raised <= 0) return null;
    // A bonus narrows the range of the roll, so that a drop is likelier. A bonus of 100 per cent or more has no effect.
    let range = raised > FULL_CHANCE ? total : (total * FULL_CHANCE) / raised;
    if (this.dropAddPer >= 100) range = FULL_CHANCE;
    let roll = Math.floor((FULL_CHANCE * this.localRandom()) % range);
    for (const drop of drops) {
      if (drop.probability >= roll) return drop;
      roll -= drop.probability;
    }
    return null;
  }

  private dropAward(drop: BattleDropData, position: Vector): void {
    if (!drop.propCount) return;
    if (this.checkDropFirstPassProps(drop)) {
      if (!this.currentMapData?.mapStar) this.addBattleDropData(drop, position, FIRST_PASS_TIME);
    } else if (this.checkDropLimit(drop)) this.addBattleDropData(drop, position);
  }

  /** A card that is in the player's hand or already lies on the field does not drop again. */
  private dropCard(drop: BattleDropData, position: Vector): void {
    const { modelID = '' } = drop;
    // Without model data nobody could place the card.
    if (!analysesCardConfig.getModelData(modelID)) return;
    // A map that was passed with all stars drops no more cards.
    if ((this.currentMapData?.mapStar ?? 0) >= ALL_STARS) return;
    const cardId = MathUtil.hex2int(modelID);
    const isHeld = this.battle.arrBattleCardMenuModelList.some((slot) => slot.battleCardData.modelID === modelID);
    const isLying = this.arrBattleDropModelList.some((other) => other.battleDropCard?.cardId === cardId);
    if (!isHeld && !isLying) this.addBattleDropData(drop, position);
  }

  private dropCardType(drop: BattleDropData, info: BattleDropInfo, { firstModelID, position }: EntityModel): void {
    const { cardType = 0, cardCount = 0 } = drop;
    const made = this.distBattleDropEnemyCount.get(firstModelID) ?? 0;
    const cards = this.distBattleCardDataType[cardType] ?? [];
    const isUsedUp = info.maxCount !== undefined && info.maxCount <= made;
    if (isUsedUp || !this.checkDropCardTypeLimit(drop) || cards.length === 0) return;
    const card = cards[Math.floor(this.localRandom() * cards.length)];
    for (let i = 0; i < cardCount; i++) {
      this.addBattleDropData(drop, vector(position.x + SPREAD * i, position.y + SPREAD * i), DROP_TIME, card);
    }
    this.distBattleDropCardTypeCount.set(cardType, (this.distBattleDropCardTypeCount.get(cardType) ?? 0) + cardCount);
    this.distBattleDropEnemyCount.set(firstModelID, made + 1);
  }

  /** Whether a drop is one of the prizes for winning the map for the first time. */
  checkDropFirstPassProps({ propID }: BattleDropData): boolean {
    return this.battle.mapInfo?.arrFirstPassPropList.some((prize) => prize.propID === propID) ?? false;
  }

  checkDropLimit({ propID = '', propCount = 0 }: BattleDropData): boolean {
    const dropped = this.battle.battleGameOverData.distDropPropCount[propID] ?? 0;
    return dropped + propCount <= (this.distBattleDropLimits[propID] ?? -1);
  }

  checkDropCardTypeLimit({ cardType = 0, cardCount = 0 }: BattleDropData): boolean {
    const dropped = this.distBattleDropCardTypeCount.get(cardType) ?? 0;
    return dropped + cardCount <= (this.distBattleCardTypeMaxCount[cardType] ?? -1);
  }

  addBattleDropData(drop: BattleDropData, position: Vector, time = DROP_TIME, card?: CardData): void {
    const model = new BattleDropModel();
    model.initBattleDropData(drop, position, this.battle.grid.battleMapData.mapStartX, time, card);
    if (drop.battleDropType === BATTLE_DROP_TYPE.AWARD && drop.propID) {
      const counts = this.battle.battleGameOverData.distDropPropCount;
      counts[drop.propID] = (counts[drop.propID] ?? 0) + (drop.propCount ?? 0);
    }
    this.show(model);
  }

  addBattleDropEquipData(info: BattleDropInfo, position: Vector, time = EQUIP_TIME): void {
    const model = new BattleDropModel();
    model.initBattleDropEquipData(info, position, this.battle.grid.battleMapData.mapStartX, time);
    this.show(model);
  }

  private show(model: BattleDropModel): void {
    this.arrBattleDropModelList.push(model);
    this.battle.outside.emit('ADD_BATTLE_DROP_PROP_VIEW', model);
  }
}
