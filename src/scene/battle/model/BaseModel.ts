import {
  type CARD_RAND_ATTR,
  COLOR_STATUS,
  MAP_HASH_LAYER,
  MODEL_CAMP,
  MODEL_LAYER_TYPE,
  MODEL_ROTATION_TYPE,
  MODEL_TYPE,
} from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { ActionData, BattleCardData, ModelData, Vector } from '../../../protocols/records';
import type { BattleRandom } from '../control/battleRandom';
import { believes, raiseAttack, raiseHp, softenDamage } from './randomAttributes';
import {
  type CollisionCube,
  collisionCube,
  ModelBattleData,
  ModelBattleState,
  ModelMoveState,
  vector,
} from './records';

/** `defaultTime1` and `defaultTime2` of a model without a card. */
const NO_CARD_TIME = 1000;

/** When more icons than this wait for the view, no view is looking at the model: the list is emptied. */
const ATTR_ICON_MAX = 10;
/** If more icons than this wait, the last ones would be shown too late to mean anything. */
const ATTR_ICON_BACKLOG = 3;

/** Which place of its cell a model takes, by the layer that it is drawn in. */
const HASH_LAYERS: Record<number, MAP_HASH_LAYER> = {
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM]: MAP_HASH_LAYER.FOOD_BOTTOM,
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM]: MAP_HASH_LAYER.FOOD_MIDDLE,
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP]: MAP_HASH_LAYER.FOOD_TOP,
  [MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM]: MAP_HASH_LAYER.MOUSE_TOOL,
};

export const hashLayerOf = ({ modelType, layer }: ModelData): MAP_HASH_LAYER =>
  modelType === MODEL_TYPE.EQUIP ? MAP_HASH_LAYER.FOOD_MIDDLE : (HASH_LAYERS[layer] ?? MAP_HASH_LAYER.LAYER_NULL);

/**
 * Cosine and sine of the diagonal turns. Written out, because clients that fight together must agree to the last bit,
 * and `Math.sin` may differ between machines.
 */
const DIAGONALS: Record<number, { cos: number; sin: number }> = {
  [MODEL_ROTATION_TYPE.ROTATE_45]: { cos: Math.SQRT1_2, sin: 0.7071067811865475 },
  [MODEL_ROTATION_TYPE.ROTATE_135]: { cos: -0.7071067811865475, sin: Math.SQRT1_2 },
  [MODEL_ROTATION_TYPE.ROTATE_225]: { cos: -0.7071067811865477, sin: -0.7071067811865475 },
  [MODEL_ROTATION_TYPE.ROTATE_315]: { cos: 0.7071067811865474, sin: -0.7071067811865477 },
};

let lastUniqueID = 0;

/**
 * The state of one thing on the battle field, and the arithmetic that changes it: hit points, attack, statuses,
 * walking. Plain numbers are read and written in the three records; methods exist where more than the number changes.
 */
export class BaseModel {
  /** Unique id of the model's current life; 0 before the first. */
  baseModelUniqueID = 0;
  /** Shared by all models of its kind: never write into it. Some hits turn the model into another kind. */
  modelData!: ModelData;
  /** Id of the kind that the model was created as; `modelData` may change to another kind. */
  firstModelID = '';
  modelType: number = MODEL_TYPE.NONE;
  /** The star level of a card, or the level of a mouse. */
  modelStar = 0;
  /** CARD_BASE_TYPE of the card. */
  baseType = 0;
  order = 0;
  modelCamp: number = MODEL_CAMP.DEFAULT;
  /** The cell in which the model was placed. Walking does not change it. */
  row = 0;
  column = MAP_COLUMN_BEFORE_LINE;
  /** Height above the ground. */
  posZ = 0;
  currentRotation: number = MODEL_ROTATION_TYPE.NONE;
  /** How much further the model's next jump goes, in pixels. One script effect sets this for another. */
  moveTargetX = 0;
  mapHashValue: number = MAP_HASH_LAYER.LAYER_NULL;
  /** True for mice of the waves, which may drop prizes when they die. */
  isDrop = false;

  battleCardData: BattleCardData | null = null;
  /** The card as it was before a timed star raise. */
  firstCardData: BattleCardData | null = null;
  battleData!: ModelBattleData;
  battleState!: ModelBattleState;
  battleMoveState!: ModelMoveState;

  actionData: ActionData | null = null;
  /** Logic frames since the action began. */
  actionRunTime = 0;
  /** Logic frames since the model was made. */
  modelRunTime = 0;
  /** Seconds since the action began, for the views. */
  actionInterval = 0;

  /** The model's cubes in world coordinates. Their numbers are overwritten in every frame. */
  distAttackCollisionCubes!: readonly [CollisionCube, CollisionCube];
  defenseCollisionCube!: CollisionCube;
  /** The id of the action in which the collision trigger last met a model; -1 before the first. */
  collisionUsedActionID = -1;
  /** Models that the collision trigger has already met. */
  arrCollisionUsedModels!: BaseModel[];

  /** How many changes of action are still ignored, because a magnet pulls the model. */
  magnetizeTime = 0;
  /** The value of `actionRunTime` at which a bullet last reacted to a hit. */
  reportChangeTime = -999;

  colorStatus = COLOR_STATUS.NORMAL;
  /** A sound that waits for the view. */
  effectMusicID: string | null = '';
  /** Random attributes that took effect. The view shows an icon for each. */
  arrRandAttrIdList!: number[];
  /** Whether the model made a sound since its scripts last began. The battle reads this, never `effectMusicID`. */
  hasSound = false;

  private readonly modelPosition: Vector = vector();

  constructor(readonly random: BattleRandom) {}

  /** Begins a new life. Of an earlier one, only the first card stays, until a card of another kind replaces it. */
  initModelData(modelData: ModelData, position: Vector, isNewID = true): void {
    if (isNewID) this.baseModelUniqueID = ++lastUniqueID;
    this.modelData = modelData;
    this.firstModelID = modelData.modelID;
    this.modelType = modelData.modelType;
    this.modelCamp = MODEL_CAMP.DEFAULT;
    this.mapHashValue = hashLayerOf(modelData);
    this.position = position;
    this.posZ = position.z;
    this.currentRotation = MODEL_ROTATION_TYPE.NONE;
    this.moveTargetX = 0;

    this.battleData = new ModelBattleData();
    this.battleState = new ModelBattleState();
    this.battleMoveState = new ModelMoveState();
    this.modelRunTime = 0;

    this.distAttackCollisionCubes = [collisionCube(), collisionCube()];
    this.defenseCollisionCube = collisionCube();
    this.collisionUsedActionID = -1;
    this.arrCollisionUsedModels = [];
    this.magnetizeTime = 0;
    this.reportChangeTime = -999;
    this.arrRandAttrIdList = [];
  }

  /** Returns the stored point itself, not a copy. Assigning copies only x and y: the height is `posZ`. */
  get position(): Vector {
    return this.modelPosition;
  }

  set position({ x, y }: { x: number; y: number }) {
    this.modelPosition.x = x;
    this.modelPosition.y = y;
  }

  getActionByID(actionID: number): ActionData | null {
    for (const action of this.modelData.arrActionList) if (action.actionID === actionID) return action;
    return null;
  }

  /** Bits of the model types that the current action looks for. */
  getActionCollisionStatus(): number {
    return this.actionData?.collisionStatus ?? 0;
  }

  hasAttribute(attribute: number): boolean {
    return (this.modelData.attribute & attribute) !== 0;
  }

  /** Makes the view show that a random attribute took effect. */
  showRandAttr(attrId: CARD_RAND_ATTR): void {
    if (this.arrRandAttrIdList.length > ATTR_ICON_MAX) this.arrRandAttrIdList.length = 0;
    this.arrRandAttrIdList.push(attrId);
  }

  /**
   * Makes the view show that a random attribute took effect, unless its icon already waits in the list. For attributes
   * that take effect very often.
   */
  showRandAttrOnce(attrId: CARD_RAND_ATTR): void {
    if (!this.arrRandAttrIdList.includes(attrId)) this.showRandAttr(attrId);
  }

  /** Makes the view play a sound; null cancels one that the view has not played yet. */
  playSound(musicID: string | null): void {
    this.effectMusicID = musicID;
    this.hasSound = Boolean(musicID);
  }

  /** Gives the view the sound that waits for it, once. */
  takeSound(): string | null {
    const sound = this.effectMusicID;
    this.effectMusicID = '';
    return sound;
  }

  /** Gives the view the attribute that took effect last, once. All are dropped if the view can't keep up. */
  takeRandAttr(): number | undefined {
    if (this.arrRandAttrIdList.length > ATTR_ICON_BACKLOG) this.arrRandAttrIdList.length = 0;
    return this.arrRandAttrIdList.pop();
  }

  // Hit points

  initHp(fullHp = 0): void {
    const { battleData: data, battleCardData: card, modelData } = this;
    data.hitCount = modelData.hitCount;
    data.fullHp = fullHp > 0 ? fullHp : (card?.defaultHp1 ?? modelData.hpParaValue);
    data.shieldHp = card?.defaultHp2 ?? modelData.shieldHpParaValue;
    data.fullHpAddPercent = 0;
    raiseHp(this);
    data.hp = data.fullHp;
  }

  /**
   * Takes damage; a negative amount heals without limit.
   * @param isBypass the damage goes past the shield
   */
  updateDecreaseHp(amount: number, isBypass = false): void {
    const { battleData: data, battleState: state } = this;
    let damage = amount;
    if (damage > 0) {
      data.beAttackedCount++;
      // Without this mark, minifiers would inline the function here and create a new closure for every hit.
      damage = /* @__NOINLINE__ */ softenDamage(this, damage);
    }
    state.lastSingleMaxAttacked = Math.max(state.lastSingleMaxAttacked, damage);
    // A broken shield still swallows the whole of the hit that broke it.
    if (!isBypass && data.shieldHp > 0 && this.actionData?.isUseShield) data.shieldHp -= damage;
    else data.hp -= damage;
  }

  /** For attacks that count hits instead of damage. A negative count gives hits back. */
  beHit(count: number): void {
    if (count > 0) this.battleData.beAttackedCount++;
    this.battleData.hitCount -= count;
  }

  addHp(amount: number): void {
    this.battleData.hp = Math.min(this.battleData.hp + amount, this.battleData.fullHp);
  }

  addFullHp(amount: number): void {
    const { battleData: data } = this;
    const added = (amount * (data.fullHpAddPercent + 100)) / 100;
    data.hp += added;
    data.fullHp += added;
  }

  /** Percents add up: two of 50 double the hit points. */
  addFullHpPercent(percent: number): void {
    const { battleData: data } = this;
    const before = data.fullHp;
    data.fullHp = Math.max(0, rescale(before, data.fullHpAddPercent, percent));
    data.fullHpAddPercent += percent;
    data.hp = Math.max(0, data.hp + (data.fullHp - before));
  }

  // Attack

  /** Sets the base values again, and applies the bonuses gathered in this life. */
  initAttack(): void {
    const { battleData: data, battleCardData: card, modelData } = this;
    data.attack1 = card?.defaultAttack1 ?? modelData.attackParaValue;
    data.attack2 = card?.defaultAttack2 ?? 0;
    raiseAttack(this);
    data.attack1 = ((data.attack1 + data.attackAddValue) * (data.attackAddPercent + 100)) / 100;
  }

  initDefaultTime(): void {
    this.battleData.defaultTime1 = this.battleCardData?.defaultTime1 ?? NO_CARD_TIME;
    this.battleData.defaultTime2 = this.battleCardData?.defaultTime2 ?? NO_CARD_TIME;
  }

  getRealAttack(): number {
    return this.battleData.attack1;
  }

  onAttackAddPercent(percent: number): void {
    if (percent === 0) return;
    const { battleData: data } = this;
    data.attack1 = Math.max(0, rescale(data.attack1, data.attackAddPercent, percent));
    data.attackAddPercent += percent;
  }

  onAttackAddValue(amount: number): void {
    const { battleData: data } = this;
    data.attack1 = Math.max(0, data.attack1 + (amount * (data.attackAddPercent + 100)) / 100);
    data.attackAddValue += amount;
  }

  /** Replaces the attack, and drops all bonuses gathered so far. */
  setAttackValue(attack: number): void {
    Object.assign(this.battleData, { attackAddPercent: 0, attackAddValue: 0, attack1: attack });
  }

  // Statuses

  setIceTime(time: number): void {
    if (this.refusesStatus(time)) return;
    this.battleData.iceTime = time;
    this.updateSpeedSlowTime();
  }

  setPoisonTime(time: number): void {
    if (this.refusesStatus(time)) return;
    this.battleData.poisonTime = time;
    this.updateSpeedSlowTime();
  }

  setSleepTime(time: number): void {
    if (!this.refusesStatus(time)) this.battleData.sleepTime = time;
  }

  /** Stuns the model for some logic frames, unless a longer stun is running. */
  setVertigoTime(time: number): void {
    const { battleData: data } = this;
    if (data.vertigoTime <= 0 || data.vertigoTime <= time) data.vertigoTime = time;
  }

  setFlickerTime(time: number): void {
    this.battleData.flickerTime = time;
    if (time > 0) this.colorStatus = COLOR_STATUS.BE_HIT;
  }

  get missTime(): number {
    return this.battleData.missTime;
  }

  /** Writing 0 also makes the model a target again. */
  set missTime(time: number) {
    if (time === 0) this.defenseCollisionCube.isCollider = 1;
    this.battleData.missTime = time;
  }

  /** Fits the slowdown to what is left of ice and poison. By itself this slows nothing down. */
  updateSpeedSlowTime(): void {
    const { battleData: data } = this;
    data.speedSlowTime = Math.max(0, data.poisonTime, data.iceTime);
  }

  /** Whether a slowed model does nothing in this frame: it skips every second frame. */
  isSpeedSlowTimeIgnore(): boolean {
    return this.battleData.speedSlowTime % 2 === 1;
  }

  updateColor(): void {
    const { flickerTime, poisonTime, iceTime } = this.battleData;
    if (flickerTime > 0) {
      if (poisonTime > 0) this.colorStatus = COLOR_STATUS.POISON_BE_HIT;
      else this.colorStatus = iceTime > 0 ? COLOR_STATUS.ICE_BE_HIT : COLOR_STATUS.BE_HIT;
    } else if (poisonTime > 0) this.colorStatus = COLOR_STATUS.BE_POISONED;
    else this.colorStatus = iceTime > 0 ? COLOR_STATUS.BE_ICED : COLOR_STATUS.NORMAL;
  }

  /** Spare. */
  setOnPlaying(isOnDisplay: boolean): void {
    this.battleState.isOnDisplay = isOnDisplay;
  }

  /**
   * Whether the attribute BELIEVE refuses a status. If so, it also ends all running ones, but not the slowdown that
   * they have already caused.
   */
  private refusesStatus(time: number): boolean {
    if (time <= 0 || !believes(this)) return false;
    Object.assign(this.battleData, { vertigoTime: 0, poisonTime: 0, iceTime: 0, sleepTime: 0 });
    return true;
  }

  // Walking and turning

  /** Takes the speeds of the current action, turned as the model is turned. */
  updateSpeed(): void {
    const { currentSpeed, currentIceSpeed } = this.battleMoveState;
    if (this.actionData) {
      const sign = this.isChangeFace() ? -1 : 1;
      currentSpeed.x = (this.actionData.speedXParaValue / 100) * sign;
      // Twice, because a slowed model walks on every second frame only.
      currentIceSpeed.x = (this.actionData.speedXIceParaValue / 100) * 2 * sign;
    }
    const rotation = this.currentRotation;
    this.currentRotation = MODEL_ROTATION_TYPE.NONE;
    this.onRotation(rotation);
  }

  /** Sets the normal walking speed, not the one of a slowed model. */
  setCurrentSpeed(x: number, y: number): void {
    this.battleMoveState.currentSpeed.x = x;
    this.battleMoveState.currentSpeed.y = y;
  }

  onRotation(rotation: number): void {
    if (rotation === MODEL_ROTATION_TYPE.NONE) return;
    turn(this.battleMoveState.currentSpeed, rotation);
    turn(this.battleMoveState.currentIceSpeed, rotation);
    this.currentRotation = (this.currentRotation + rotation) % 8;
  }

  isChangeFace(): boolean {
    return this.battleState.isChangeFace;
  }

  setChangeFace(isChangeFace: boolean): void {
    if (isChangeFace === this.battleState.isChangeFace) return;
    const axis = this.currentRotation % 2 === 1 ? 'y' : 'x';
    this.battleMoveState.currentSpeed[axis] *= -1;
    this.battleMoveState.currentIceSpeed[axis] *= -1;
    this.battleState.isChangeFace = isChangeFace;
  }

  changeFace(): void {
    this.setChangeFace(!this.battleState.isChangeFace);
  }

  /**
   * Moves the model by `delta` + `acceleration` x `frames`² / 2 within some frames; what is left of a running move
   * comes on top. Without frames it jumps at once.
   */
  setMoveData(delta: Vector, acceleration: Vector, frames: number, isWhenMoveCantAttack = false): void {
    const { battleMoveState: move, modelPosition: position } = this;
    if (frames <= 0) {
      move.moveTime = 0;
      position.x += delta.x;
      position.y += delta.y;
      this.posZ += delta.z;
      return;
    }
    move.isWhenMoveCantAttack = isWhenMoveCantAttack;
    const rest = move.moveTime;
    const x = rest > 0 ? delta.x + this.getMoveXByTimes(rest) : delta.x;
    const y = rest > 0 ? delta.y + this.getMoveYByTimes(rest) : delta.y;
    const z = rest > 0 ? delta.z + this.getMoveZByTimes(rest) : delta.z;
    move.moveSpeed = vector(
      x / frames - acceleration.x / 2,
      y / frames - acceleration.y / 2,
      z / frames - acceleration.z / 2,
    );
    move.accelerateSpeed = vector(acceleration.x, acceleration.y, acceleration.z);
    move.moveTime = frames;
  }

  /** Runs one frame of the scripted move, or else one walking step. Returns whether the model moved. */
  onMove(): boolean {
    const { battleData: data, battleMoveState: move, modelPosition: position } = this;
    if (move.moveTime > 0) {
      const { moveSpeed, accelerateSpeed } = move;
      move.moveTime--;
      moveSpeed.x += accelerateSpeed.x;
      moveSpeed.y += accelerateSpeed.y;
      moveSpeed.z += accelerateSpeed.z;
      position.x += moveSpeed.x;
      position.y += moveSpeed.y;
      this.posZ += moveSpeed.z;
      if (move.moveTime === 0) move.isWhenMoveCantAttack = false;
      return true;
    }

    const { currentSpeed } = move;
    if (currentSpeed.x === 0 && currentSpeed.y === 0) return false;
    const step = data.speedSlowTime > 0 ? move.currentIceSpeed : currentSpeed;
    if (data.decreaseSpeedPer > 0 || data.increaseSpeedPer > 0) {
      const isSlower = data.decreaseSpeedPer > 0;
      const percent = isSlower ? 100 - data.decreaseSpeedPer : 100 + data.increaseSpeedPer;
      position.x += (step.x * percent) / 100;
      position.y += (step.y * percent) / 100;
      if (isSlower) data.decreaseSpeedPer = 0;
      else data.increaseSpeedPer = 0;
    } else {
      position.x += step.x;
      position.y += step.y;
    }
    return true;
  }

  getMoveXByTimes(frames: number): number {
    return this.predictMove('x', frames);
  }

  getMoveYByTimes(frames: number): number {
    return this.predictMove('y', frames);
  }

  /** How far the height changes in the next frames. */
  getMoveZByTimes(frames: number): number {
    const { moveTime, moveSpeed, accelerateSpeed } = this.battleMoveState;
    if (moveTime <= 0) return 0;
    const count = Math.min(frames, moveTime);
    return (moveSpeed.z + (accelerateSpeed.z * (count + 1)) / 2) * count;
  }

  /** A guess for aiming: the walking speed stands in for the speed of a scripted move. */
  private predictMove(axis: 'x' | 'y', frames: number): number {
    const { moveTime, accelerateSpeed, currentSpeed, currentIceSpeed } = this.battleMoveState;
    const speed = (this.battleData.speedSlowTime > 0 ? currentIceSpeed : currentSpeed)[axis];
    if (moveTime <= 0) return speed * frames;
    const walked = frames > moveTime ? speed * (frames - moveTime) : 0;
    const count = Math.min(frames, moveTime);
    return walked + (speed + (accelerateSpeed[axis] * (count + 1)) / 2) * count;
  }
}

/** Raises the bonus that a value includes: from `percent` to `percent` + `added` per cent of its base. */
function rescale(value: number, percent: number, added: number): number {
  return percent === -100 ? 0 : (value * (percent + 100 + added)) / (percent + 100);
}

function turn(speed: Vector, rotation: number): void {
  const { x, y } = speed;
  const diagonal = DIAGONALS[rotation];
  if (diagonal) {
    speed.x = x * diagonal.cos;
    speed.y = x * diagonal.sin;
  } else if (rotation === MODEL_ROTATION_TYPE.ROTATE_90) {
    speed.x = y;
    speed.y = -x;
  } else if (rotation === MODEL_ROTATION_TYPE.ROTATE_180) {
    speed.x = -x;
    speed.y = -y;
  } else {
    speed.x = -y;
    speed.y = x;
  }
}
