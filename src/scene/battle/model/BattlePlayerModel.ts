import { CARD_RAND_ATTR } from '../../../define';
import type { BattleGemData, BattlePlayerData, Vector } from '../../../protocols/records';
import { BattleGemModel } from './BattleGemModel';
import { EntityModel } from './EntityModel';

const FIRE_MAX = 999999;

/** A player's avatar with his fire, his gems and his weapons. */
export class BattlePlayerModel extends EntityModel {
  battlePlayerData: BattlePlayerData | null = null;
  surplusFireValue = 0;
  /** All fire gained; spending does not lower it. */
  totalFireValue = 0;
  arrBattleGemModelList: BattleGemModel[] = [];

  initBattlePlayerData(data: BattlePlayerData): void {
    this.battlePlayerData = data;
    this.initFireValue(0);
    this.arrBattleGemModelList = [];
  }

  initFireValue(amount: number): void {
    this.surplusFireValue = amount;
    this.totalFireValue = amount;
  }

  /**
   * Adds fire; a negative amount spends it.
   * @param source the card just placed, whose attribute COST may lower the price
   * @returns what was earned or spent, even if the player's fire was already at `max`
   */
  addFireValue(amount: number, source: EntityModel | null = null, max = FIRE_MAX): number {
    const change = source?.battleCardData ? this.discount(amount, source) : amount;
    const before = this.surplusFireValue;
    this.surplusFireValue = Math.min(before + change, max);
    if (this.surplusFireValue > before) this.totalFireValue += this.surplusFireValue - before;
    return change;
  }

  /** Keeps the best gem of each kind; the first one on a tie. */
  addBattleGemModel(equipID: string, gems: BattleGemData[]): void {
    for (const gem of gems) {
      const held = this.arrBattleGemModelList.find((model) => model.baseGemID === gem.baseGemID);
      if (!held) this.arrBattleGemModelList.push(new BattleGemModel(equipID, gem));
      else if (held.level < gem.level) held.updateBattleGemData(equipID, gem);
    }
  }

  /** Moves the gems of one piece of equipment to another. Gems that act only once can then act again. */
  moveGems(fromID: string, toID: string): void {
    for (const gem of this.arrBattleGemModelList) {
      if (gem.equipID !== fromID) continue;
      gem.equipID = toID;
      gem.setPassiveCDTime(0);
    }
  }

  getBaseModelByEquipID(modelID: string): EntityModel | null {
    const parts = [this, ...this.arrBindEntityModelList];
    return parts.find((part) => part.modelData.modelID === modelID) ?? null;
  }

  movePlayerPosition(position: Vector, column: number, row: number): void {
    this.position = position;
    this.column = column;
    this.row = row;
    this.updateBindModelPosition(position, column, row);
  }

  /**
   * Lowers a price if the card's attribute COST allows it. Rolls for every card, even for one without this attribute.
   */
  private discount(amount: number, source: EntityModel): number {
    const roll = this.random.randomCostFire('addFireValue') % 100;
    const attr = source.battleCardData?.distRandAttrs[CARD_RAND_ATTR.COST];
    if (!attr || roll > attr.value1) return amount;
    source.showRandAttr(CARD_RAND_ATTR.COST);
    return Math.ceil(((100 - attr.value2) * amount) / 100);
  }
}
