import {
  BATTLE_CARD_TYPE,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../define';
import type { EntityModel } from '../model/EntityModel';

const TOOL_LAYERS: number[] = [
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_FLOAT,
  MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM,
  MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM,
];

/**
 * Every model of a battle, in one of thirteen lists in order of joining. Models join and leave at the end of a logic
 * frame, so no list changes while the frame walks it; until then they wait in the two queues.
 */
export class ModelLists {
  /** Avatars and super weapons. */
  readonly arrPlayerModelList: EntityModel[] = [];
  readonly arrCardMiddleModelList: EntityModel[] = [];
  readonly arrCardBottomModelList: EntityModel[] = [];
  readonly arrCardTopModelList: EntityModel[] = [];
  readonly arrFireModelList: EntityModel[] = [];
  readonly arrEnemyCommonModelList: EntityModel[] = [];
  readonly arrEnemyToolModelList: EntityModel[] = [];
  readonly arrEnemyHoleModelList: EntityModel[] = [];
  /** Parts of big mice: they are hit before other mice. */
  readonly arrEnemyPriorityModelList: EntityModel[] = [];
  readonly arrSpecialModelList: EntityModel[] = [];
  readonly arrSkillModelList: EntityModel[] = [];
  readonly arrBulletModelList: EntityModel[] = [];
  readonly arrGridModelList: EntityModel[] = [];

  /** The thirteen lists, in the order in which a logic frame walks them. */
  readonly all: readonly EntityModel[][] = [
    this.arrPlayerModelList,
    this.arrCardMiddleModelList,
    this.arrCardBottomModelList,
    this.arrCardTopModelList,
    this.arrFireModelList,
    this.arrEnemyCommonModelList,
    this.arrEnemyToolModelList,
    this.arrEnemyHoleModelList,
    this.arrEnemyPriorityModelList,
    this.arrSpecialModelList,
    this.arrSkillModelList,
    this.arrBulletModelList,
    this.arrGridModelList,
  ];

  /** The bosses. Each of them is in a list of `all`, too. */
  readonly arrBattleBossModelList: EntityModel[] = [];
  /** The towers of a match, by row. Each of them is in a list of `all`, too. */
  readonly arrMatchTowerModelList: EntityModel[] = [];

  readonly arrDelayAddModelList: EntityModel[] = [];
  readonly arrDelayDeleteModelList: EntityModel[] = [];

  clear(): void {
    const others = [
      this.arrBattleBossModelList,
      this.arrMatchTowerModelList,
      this.arrDelayAddModelList,
      this.arrDelayDeleteModelList,
    ];
    for (const list of [...this.all, ...others]) list.length = 0;
  }

  /** The live list of a kind of model; an empty one for kinds that never join. */
  getEntityModelList(modelType: number, hashLayer: number, attribute: number, layer: number): EntityModel[] {
    switch (modelType) {
      case MODEL_TYPE.CARD:
        return this.cardList(hashLayer);
      case MODEL_TYPE.ENEMY:
        return this.enemyList(attribute, layer);
      case MODEL_TYPE.BULLET:
        return this.arrBulletModelList;
      case MODEL_TYPE.FIRE:
        return this.arrFireModelList;
      case MODEL_TYPE.SPECIAL:
        return this.arrSpecialModelList;
      case MODEL_TYPE.EQUIP:
        return this.arrPlayerModelList;
      case MODEL_TYPE.SKILL:
        return this.arrSkillModelList;
      case MODEL_TYPE.GRID:
        return this.arrGridModelList;
      default:
        return [];
    }
  }

  private cardList(hashLayer: number): EntityModel[] {
    if (hashLayer === MAP_HASH_LAYER.FOOD_BOTTOM) return this.arrCardBottomModelList;
    if (hashLayer === MAP_HASH_LAYER.FOOD_MIDDLE) return this.arrCardMiddleModelList;
    return hashLayer === MAP_HASH_LAYER.FOOD_TOP ? this.arrCardTopModelList : this.arrSpecialModelList;
  }

  private enemyList(attribute: number, layer: number): EntityModel[] {
    if (attribute & MODEL_ATTRIBUTE.HOLE) return this.arrEnemyHoleModelList;
    if (TOOL_LAYERS.includes(layer)) return this.arrEnemyToolModelList;
    return attribute & MODEL_ATTRIBUTE.PART_SLAVE ? this.arrEnemyPriorityModelList : this.arrEnemyCommonModelList;
  }

  // Joining and leaving

  /** Lets a model join. Returns false for kinds of models that have no list. */
  addBaseModel(model: EntityModel): boolean {
    const { modelData, mapHashValue } = model;
    const isTower = modelData.modelID === MODEL_ID.MODEL_PVP_TOWER;
    const type = isTower ? MODEL_TYPE.CARD : modelData.modelType;
    const list = this.getEntityModelList(type, mapHashValue, modelData.attribute, modelData.layer);
    if (!this.all.includes(list)) return false;

    list.push(model);
    model.homeList = list;
    if (isTower) this.arrMatchTowerModelList[model.row] = model;
    const isBoss = type === MODEL_TYPE.ENEMY && model.battleCardData?.battleCardType === BATTLE_CARD_TYPE.BOSS;
    if (isBoss) this.arrBattleBossModelList.push(model);
    return true;
  }

  /** Takes the model out of the list that it joined: a hit may have made it another kind of model since. */
  deleteBaseModel(model: EntityModel): boolean {
    const { homeList } = model;
    if (!homeList) return false;
    model.homeList = null;
    this.removeEntityModel(this.arrBattleBossModelList, model);
    return this.removeEntityModel(homeList, model);
  }

  removeEntityModel(list: EntityModel[], model: EntityModel): boolean {
    const index = list.indexOf(model);
    if (index < 0) return false;
    // No splice: it would leave an array behind for every bullet.
    for (let i = index + 1; i < list.length; i++) list[i - 1] = list[i]!;
    list.pop();
    return true;
  }

  delayAddEntityModel(model: EntityModel): void {
    this.arrDelayAddModelList.push(model);
  }

  delayDeleteEntityModel(model: EntityModel): void {
    model.battleState.isDeleteDie = true;
    this.arrDelayDeleteModelList.push(model);
  }

  /** Makes every model leave at the end of the next logic frame. */
  removeAllMapGridEntity(): void {
    const { arrCardBottomModelList, arrCardTopModelList, arrCardMiddleModelList, arrFireModelList } = this;
    const { arrBulletModelList, arrSpecialModelList, arrPlayerModelList, arrSkillModelList, arrGridModelList } = this;
    this.arrDelayDeleteModelList.push(
      ...arrCardBottomModelList,
      ...arrCardTopModelList,
      ...arrCardMiddleModelList,
      ...arrFireModelList,
      ...arrBulletModelList,
      ...arrSpecialModelList,
      ...arrPlayerModelList,
      ...arrSkillModelList,
      ...arrGridModelList,
      ...this.arrEnemyCommonModelList,
      ...this.arrEnemyPriorityModelList,
      ...this.arrEnemyToolModelList,
      ...this.arrEnemyHoleModelList,
    );
  }

  // Enemies

  /** Mice on the field, without tools and holes. */
  getSurplusEnemyCount(): number {
    return this.arrEnemyCommonModelList.length + this.arrEnemyPriorityModelList.length;
  }

  /** Whether a mouse on the field fits, or a part of a big one. */
  hasEnemy(fits: (enemy: EntityModel) => boolean): boolean {
    return this.arrEnemyCommonModelList.some(fits) || this.arrEnemyPriorityModelList.some(fits);
  }

  setAllEntityDie(): void {
    for (const list of [this.arrEnemyCommonModelList, this.arrEnemyPriorityModelList]) {
      for (const enemy of list) enemy.battleData.hp = 0;
    }
  }

  /** Whether all mice on the field are dead; false if there are none. */
  checkAllEntityDie(): boolean {
    const isDead = (enemy: EntityModel) => enemy.isDie();
    return (
      this.getSurplusEnemyCount() > 0 &&
      this.arrEnemyCommonModelList.every(isDead) &&
      this.arrEnemyPriorityModelList.every(isDead)
    );
  }

  checkBattleBossCount(): number {
    return this.arrBattleBossModelList.length;
  }

  getBattleBossModelList(): EntityModel[] {
    return this.arrBattleBossModelList;
  }
}
