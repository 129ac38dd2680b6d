import { ATTACK_TYPE } from '../../../define';
import type { BoxColliderData, Vector } from '../../../protocols/records';

export const vector = (x = 0, y = 0, z = 0): Vector => ({ x, y, z });

/** A cube in world coordinates. Each model keeps its cubes and overwrites their numbers. */
export type CollisionCube = Omit<BoxColliderData, 'center'>;

export const collisionCube = (): CollisionCube => ({ bottom: vector(), top: vector(), isCollider: 1 });

/** The numbers of one life of a model. Times are logic frames. */
export class ModelBattleData {
  hp = 0;
  fullHp = 0;
  fullHpAddPercent = 0;
  shieldHp = 0;
  /** Hits that the model can still take from attacks that count hits. */
  hitCount = 0;

  attack1 = 0;
  /** A second value, which each kind of attack uses in its own way. HIT_BACK pushes mice by so many pixels. */
  attack2 = 0;
  attackType: number = ATTACK_TYPE.NONE;
  attackAddPercent = 0;
  attackAddValue = 0;
  /** The percent of a timed attack bonus. */
  attackExPercent = 0;
  /** How long the timed attack bonus lasts. */
  attackExTime = 0;
  /** The percent of the timed bonus that is included in the attack now. */
  attackExPrePer = 0;
  /** How long the model's hits poison. */
  attackPoisonTime = 0;
  /** Bullets per shot; 0 stands for one. */
  bulletCount = 0;
  /** Extra bullets per shot. */
  addBulletCount = 0;
  /** Damage returned to whoever hits the model. */
  bounceAttackValue = 0;

  /** Frames since the last attack, without those in which the model slept. */
  cdTime = 0;
  /** `defaultTime1` of the model's card. Scripts can compare `beAttackedCount` with it. */
  defaultTime1 = 0;
  /** `defaultTime2` of the model's card. Scripts can compare `beAttackedCount` with it. */
  defaultTime2 = 0;

  beAttackedCount = 0;
  /** Bomb hits since the action began. */
  beBoomCount = 0;

  /** How long the model can't be hurt. */
  holyTime = 0;
  iceTime = 0;
  poisonTime = 0;
  /** How long the model acts only in every second frame: the longer of ice and poison when they were set. */
  speedSlowTime = 0;
  vertigoTime = 0;
  sleepTime = 0;
  /** How long the model is out of play. Set `model.missTime` instead, which also brings the defence cube back. */
  missTime = 0;
  /** How long most attackers don't see the model. */
  hideTime = 0;
  flickerTime = 0;
  upStarLevelTime = 0;
  /** Frames until the model dies; -1 for no limit. */
  dieTime = -1;

  /** Percent by which the next step is shorter. The step sets this to 0. */
  decreaseSpeedPer = 0;
  /**
   * For a mouse, the percent by which its next step is longer; the step sets this to 0. For a card, the percent by
   * which it attacks sooner.
   */
  increaseSpeedPer = 0;
}

/** The flags of one life of a model. */
export class ModelBattleState {
  /** Removed; it stays in its list until the end of the frame. */
  isDeleteDie = false;
  /** For the views: whether the model is drawn mirrored, for the right side of a match. */
  isChangeScreen = false;
  /** For the views: whether the model is in a match. */
  isPvpMode = false;
  /** Sees hidden models. */
  isSeedHide = false;
  /** The largest single damage in the last frame. */
  curSingleMaxAttacked = 0;
  /** The largest single damage in this frame so far. */
  lastSingleMaxAttacked = 0;
  /** A CUSTOM_STATUS that scripts set and test. */
  customStatus = 0;
  reliveCount = 0;
  scriptRandomPer = 0;
  isOnDisplay = true;
  /** Faces the other way from how its data was drawn. */
  isChangeFace = false;
  /** Vertical turns that a bullet has made. */
  rotationCount = 0;
}

/** Shared by all models that no script has moved yet. */
const REST: Vector = vector();

/** Walking speeds, and a scripted move that replaces walking while it lasts. Pixels per logic frame. */
export class ModelMoveState {
  readonly currentSpeed = vector();
  readonly currentIceSpeed = vector();
  moveTime = 0;
  /** Each scripted move puts new vectors here, because `REST` is shared. */
  moveSpeed = REST;
  accelerateSpeed = REST;
  isWhenMoveCantAttack = false;
}

/** How a sky card drifts along its row. */
export interface AutoMoveData {
  id: string;
  startColumn: number;
  endColumn: number;
  direction: number;
  /** Pixels per logic frame. */
  speedValue: number;
  endX: number;
}
