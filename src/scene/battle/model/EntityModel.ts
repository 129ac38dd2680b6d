import type { SingleEnemy } from '../../../config/records/chapter';
import { CARD_RAND_ATTR, MODEL_ACTION_RATE, MODEL_ROTATION_TYPE } from '../../../define';
import type { BattleCardData, BoxColliderData, ModelData, Vector } from '../../../protocols/records';
import type { GridCell } from '../world/Ground';
import { BaseModel } from './BaseModel';
import { HIT_REACTIONS, type Hit } from './hitReactions';
import { applyEntryAttributes, rollAttribute, rollShot, type Shot } from './randomAttributes';
import type { AutoMoveData, CollisionCube } from './records';

const POISON_DAMAGE = 100;
const POISON_INTERVAL = 16;

/** Most models belong to nobody and own nobody. They share this map, so maps of links are replaced, never changed. */
export const NOBODY: ReadonlyMap<number, never> = new Map<number, never>();

/** The current hit. Thousands per second reuse this record, which is safe because reactions deal no hits themselves. */
const hit: Hit = { type: 0, value: 0, hitCount: 0, leftX: 0, rightX: 0 };

const link = <T>(links: ReadonlyMap<number, T>, key: number, value: T) => new Map(links).set(key, value);
const unlink = <T>(links: ReadonlyMap<number, T>, key: number) =>
  new Map([...links].filter(([other]) => other !== key));

/** A model for those who only show it. */
export type ShownModel = Readonly<EntityModel>;

/** Anything on the battle field: what it is doing, the cubes that it hits and is hit with, and whom it belongs to. */
export class EntityModel extends BaseModel {
  /** In the editor, the wave entry that this model stands for. */
  singleEnemy: SingleEnemy | null = null;
  /** Spare: always 0. */
  teamId = 0;

  /** The unique id of the big mouse that this mouse is a part of. */
  masterModelUniqueID = 0;
  /** The unique ids of this mouse's own parts, by slot. */
  distSlaveModuleUniqueIDlList: ReadonlyMap<number, number> = NOBODY;

  /** The avatar that carries this weapon. */
  mainEntityModel: EntityModel | null = null;
  /** The weapons that this avatar carries. */
  arrBindEntityModelList: EntityModel[] = [];
  supperWeaponEntityModel: EntityModel | null = null;

  /** The model that made this one, by its unique id; one at most. */
  distParentEntityModels: ReadonlyMap<number, EntityModel> = NOBODY;
  /** Models that this one has made and still holds, by unique id. */
  distChildEntityModels: ReadonlyMap<number, EntityModel> = NOBODY;

  /** Id of the platform that the model stands on. */
  moveGridId: string | null = null;
  /** How a sky card drifts. */
  autoMoveData: AutoMoveData | null = null;
  /** The cell that the model was thrown at. */
  targetGridData: GridCell | null = null;
  /** The list of `ModelLists` that the model has joined. */
  homeList: EntityModel[] | null = null;
  /** The cells that the model lights: exactly these are darkened again. */
  litCells: GridCell[] = [];

  /** Begins a new life with the first action of the model's data. */
  override initModelData(modelData: ModelData, position: Vector, isNewID = true): void {
    if (isNewID) {
      this.masterModelUniqueID = 0;
      this.distSlaveModuleUniqueIDlList = NOBODY;
      this.litCells = [];
    }
    this.distParentEntityModels = NOBODY;
    this.distChildEntityModels = NOBODY;
    super.initModelData(modelData, position, isNewID);
    this.battleData.attackType = modelData.attackType;
    this.actionData = null;
    if (modelData.initialActionID >= 0) this.runAction(modelData.initialActionID);
  }

  /** A weapon lives as long as its avatar. */
  isDie(): boolean {
    const { mainEntityModel: avatar } = this;
    return avatar ? avatar.battleState.isDeleteDie || avatar.battleData.hp < 0 : this.battleData.hp <= 0;
  }

  /**
   * Begins an action, or the initial one when there is no such action.
   * @param isContinue the clock of the last action runs on
   */
  runAction(actionID: number, isContinue = false): void {
    if (this.magnetizeTime > 0) {
      this.magnetizeTime--;
      return;
    }
    this.actionData = this.getActionByID(actionID) ?? this.getActionByID(this.modelData.initialActionID);
    if (!this.actionData) return;

    if (isContinue) this.actionInterval = MODEL_ACTION_RATE * this.actionRunTime;
    else {
      this.actionRunTime = 0;
      this.actionInterval = 0;
      this.battleData.beBoomCount = 0;
    }
    this.updateDefenseCollisionCube();
    this.updateSpeed();
  }

  /** Binds a card and takes its numbers; hit points are full again. */
  updateBattleCardData(card: BattleCardData | null): void {
    this.battleCardData = card;
    this.modelStar = card?.star ?? 0;
    if (card && this.firstCardData?.modelID !== card.modelID) this.firstCardData = { ...card };
    this.initHp();
    this.initAttack();
    this.initDefaultTime();
  }

  /** The model's card without the stars that a gem lends for some time. */
  get ownCardData(): BattleCardData | null {
    return this.battleData.upStarLevelTime > 0 ? this.firstCardData : this.battleCardData;
  }

  /** Binds a card for good: when a gem's lent stars end, no older card comes back. */
  updateOwnCardData(card: BattleCardData): void {
    this.firstCardData = null;
    this.battleData.upStarLevelTime = 0;
    this.updateBattleCardData(card);
  }

  // Random attributes

  /** Applies the attributes that take effect once, when the model enters the battle. */
  updateBattleCardRandAttr(dayStatus: number): void {
    applyEntryAttributes(this, dayStatus);
  }

  /** The numbers of the next shot; 0 stands for the model's own attack. */
  updateBattleCardAttackAttr(attack = 0): Shot {
    return rollShot(this, attack);
  }

  /** Rolls whether the attribute takes effect now. */
  updateBattleCardActiveAttr(attrId: CARD_RAND_ATTR): boolean {
    return rollAttribute(this, attrId);
  }

  /** The damage that comes back to whoever hits this model. */
  getBattleCardHurtBounceAttr(): number {
    const isDouble = rollAttribute(this, CARD_RAND_ATTR.HURT_BOUNCE);
    return this.battleData.bounceAttackValue * (isDouble ? 2 : 1);
  }

  // One logic frame

  /** Runs down the timers, moves and places the cubes. Returns whether the model moved. */
  updateEntityModelAction(): boolean {
    const { battleData: data, battleState: state } = this;
    let isMoved = false;
    if (state.isOnDisplay) {
      if (!this.runTimers()) return false;
      isMoved = this.onMove();
      state.curSingleMaxAttacked = state.lastSingleMaxAttacked;
      state.lastSingleMaxAttacked = 0;
      if (data.sleepTime > 0) for (const cube of this.distAttackCollisionCubes) cube.isCollider = 0;
      else this.updateAttackCollisionCube();
      if (isMoved) this.updateDefenseCollisionCube();
      this.actionRunTime++;
    }
    this.actionInterval += MODEL_ACTION_RATE;
    this.modelRunTime++;
    return isMoved;
  }

  /**
   * Counts down the model's timers. Returns false when it does nothing in this frame: all timers further down in this
   * method then stand still.
   */
  private runTimers(): boolean {
    const { battleData: data } = this;
    this.updateColor();
    if (data.flickerTime > 0) data.flickerTime--;
    if (data.sleepTime > 0) data.sleepTime--;
    if (data.holyTime > 0) data.holyTime--;
    if (data.vertigoTime > 0) {
      data.vertigoTime--;
      // After a stun, a hidden model is visible again.
      if (data.vertigoTime === 0) data.hideTime = 0;
      return false;
    }
    if (data.missTime > 0) {
      data.missTime--;
      if (data.missTime > 0) {
        this.defenseCollisionCube.isCollider = 0;
        return false;
      }
      this.updateDefenseCollisionCube();
    }
    if (data.sleepTime === 0) data.cdTime++;
    if (data.hideTime > 0) data.hideTime--;
    if (data.upStarLevelTime > 0 && --data.upStarLevelTime === 0) this.updateBattleCardData(this.firstCardData);
    if (data.poisonTime > 0 && --data.poisonTime % POISON_INTERVAL === 0) data.hp -= POISON_DAMAGE;
    if (data.iceTime > 0) data.iceTime--;
    if (data.dieTime > 0) data.dieTime--;
    if (data.speedSlowTime > 0 && --data.speedSlowTime % 2 === 1) {
      this.actionRunTime++;
      return false;
    }
    this.runAttackBonus();
    return true;
  }

  /** Applies the timed attack bonus that was set last, in place of the one before. */
  private runAttackBonus(): void {
    const { battleData: data } = this;
    if (data.attackExTime <= 0) return;
    data.attackExTime--;
    if (data.attackExTime === 0) data.attackExPercent = 0;
    if (data.attackExPrePer === data.attackExPercent) return;
    this.onAttackAddPercent(-data.attackExPrePer);
    data.attackExPrePer = data.attackExPercent;
    this.onAttackAddPercent(data.attackExPrePer);
  }

  // Collision cubes

  updateAttackCollisionCube(): void {
    this.updateAttackCollisionCubeByIndex(0);
    this.updateAttackCollisionCubeByIndex(1);
  }

  /** Places an attack cube. If the current action has a cube of its own, that cube replaces both cubes of the model. */
  updateAttackCollisionCubeByIndex(index: 0 | 1): void {
    const ofAction = this.actionData?.attackCollisionCube;
    const source = ofAction?.isCollider ? ofAction : this.modelData.arrAttackCollisionCubes?.[index];
    this.placeCube(this.distAttackCollisionCubes[index], source);
  }

  updateDefenseCollisionCube(): void {
    const ofAction = this.actionData?.defenseCollisionCube;
    this.placeCube(this.defenseCollisionCube, ofAction?.isCollider ? ofAction : this.modelData.defenseCollisionCube);
  }

  private placeCube(target: CollisionCube, source: BoxColliderData | undefined): void {
    target.isCollider = source?.isCollider ? 1 : 0;
    if (source?.isCollider) this.updateCommonCollisionCube(target, source);
  }

  /** Places a cube around this model, turned as it is turned. `source` is relative to the model's position. */
  updateCommonCollisionCube(target: CollisionCube, source: CollisionCube): void {
    const { x, y } = this.position;
    const isMirrored = this.battleState.isChangeFace;
    const left = isMirrored ? -source.top.x : source.bottom.x;
    const right = isMirrored ? -source.bottom.x : source.top.x;
    const low = source.bottom.y;
    const high = source.top.y;
    target.bottom.z = this.posZ + source.bottom.z;
    target.top.z = this.posZ + source.top.z;
    const rotation = this.currentRotation;
    if (rotation === MODEL_ROTATION_TYPE.NONE) setSides(target, x + left, x + right, y + low, y + high);
    else if (rotation === MODEL_ROTATION_TYPE.ROTATE_90) setSides(target, x + low, x + high, y - right, y - left);
    else if (rotation === MODEL_ROTATION_TYPE.ROTATE_180) setSides(target, x - right, x - left, y - high, y - low);
    else if (rotation === MODEL_ROTATION_TYPE.ROTATE_270) setSides(target, x - high, x - low, y + left, y + right);
    else setSides(target, x + left, x + right, y - high, y - low);
  }

  updateBindModelPosition(position: Vector, column: number, row: number): void {
    for (const part of this.arrBindEntityModelList) {
      part.position = position;
      part.column = column;
      part.row = row;
    }
    this.updateBindCollisionCube();
  }

  updateBindCollisionCube(): void {
    for (const part of this.arrBindEntityModelList) {
      part.updateAttackCollisionCube();
      part.updateDefenseCollisionCube();
    }
  }

  // Hits

  /**
   * Does what a hit does besides its damage. `leftX` and `rightX` are the ends of the map, for mice that are pushed.
   */
  setBeAttackStatus(type: number, attacker: EntityModel, value: number, hitCount: number, leftX = 0, rightX = 0): void {
    hit.type = type;
    hit.value = value;
    hit.hitCount = hitCount;
    hit.leftX = leftX;
    hit.rightX = rightX;
    HIT_REACTIONS[this.modelData.modelType]?.(this, attacker, hit);
  }

  /** Takes a hit back, as if it had never been. */
  undoHit(value: number, hitCount: number): void {
    this.updateDecreaseHp(-value, true);
    this.beHit(-hitCount);
  }

  // Links

  addSlavePart(slot: number, uniqueID: number): void {
    this.distSlaveModuleUniqueIDlList = link(this.distSlaveModuleUniqueIDlList, slot, uniqueID);
  }

  removeSlavePart(slave: EntityModel): void {
    for (const [slot, uniqueID] of this.distSlaveModuleUniqueIDlList) {
      if (uniqueID !== slave.baseModelUniqueID) continue;
      this.distSlaveModuleUniqueIDlList = unlink(this.distSlaveModuleUniqueIDlList, slot);
      slave.masterModelUniqueID = 0;
      return;
    }
  }

  removeAllSlavePart(): void {
    this.distSlaveModuleUniqueIDlList = NOBODY;
  }

  addParentEntityModel(parent: EntityModel): void {
    this.distParentEntityModels = link(NOBODY, parent.baseModelUniqueID, parent);
  }

  addChildBaseModel(child: EntityModel): void {
    this.distChildEntityModels = link(this.distChildEntityModels, child.baseModelUniqueID, child);
  }

  removeChildBaseModel(uniqueID: number): void {
    this.distChildEntityModels = unlink(this.distChildEntityModels, uniqueID);
  }

  /** Takes the model out of its parent's children. It keeps its own link to the parent. */
  removeParentEntityModel(): void {
    for (const parent of this.distParentEntityModels.values()) parent.removeChildBaseModel(this.baseModelUniqueID);
  }
}

function setSides({ bottom, top }: CollisionCube, left: number, right: number, low: number, high: number): void {
  bottom.x = left;
  top.x = right;
  bottom.y = low;
  top.y = high;
}
