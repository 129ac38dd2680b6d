import { MAP_GRID_STATUS, MODEL_ATTRIBUTE } from '../../../../define';
import {
  BATTLE_MAP_GRID_ITEM_HEIGHT,
  BATTLE_MAP_GRID_ITEM_WIDTH,
  DIST_BULLETS_DIRECTION,
  MAP_COLUMN_BEFORE_LINE,
} from '../../../../define/battle';
import type { Vector } from '../../../../protocols/records';
import type { BattleBaseControl } from '../../control/BattleBaseControl';
import type { EntityModel } from '../../model/EntityModel';
import type { Shot } from '../../model/randomAttributes';
import { vector } from '../../model/records';
import { adopt, ahead, lightUp, make } from '../spawn';
import { hasBit, targetsOf } from '../targets';
import type { Effects } from '../types';

/** A lobbed bullet lands after LOB_TIME logic frames. LOB_FALL changes its speed in each of them. */
const LOB_TIME = 16;
const LOB_FALL = vector(0, 0, -4);
const LOB_RISE = 512;

const ROW_CHANGE_TIME = 5;
const DRIFT_TIME = 5;

/** Where a bullet begins. */
interface Start {
  point: Vector;
  /** MAP_COLUMN_BEFORE_LINE if not given. */
  column?: number;
  /** The shooter's row if not given. */
  row?: number;
}

/** The bullets of one shot. */
interface Volley {
  modelID: string;
  count: number;
  /** An object of its own, because spreading it into the volley would cost two kilobytes for each shot. */
  shot: Pick<Shot, 'attack' | 'attackPoisonTime'>;
  /** The second attack of the bullets: the shooter's for straight shots, none for lobbed ones. */
  attack2?: number;
  /** Where bullet k begins; null leaves it out. */
  start: (k: number) => Start | null;
  /** Logic frames for which bullet k is stunned and out of play, so that the bullets leave one after another. */
  delay?: (k: number) => { vertigoTime: number; missTime: number };
  /** What bullet k does first. */
  launch?: (bullet: EntityModel, k: number) => void;
  /** An action that each bullet begins at the end, even if fire has just turned it into another kind. */
  lastActionID?: number;
}

const inTurn = (k: number) => ({ vertigoTime: k, missTime: k });

/** All bullets are made here; the effects below only differ by the volley that they describe. */
function shoot(battle: BattleBaseControl, shooter: EntityModel, volley: Volley): void {
  const { delay = inTurn, attack2 } = volley;
  for (let k = 0; k < volley.count; k++) {
    const start = volley.start(k);
    if (!start) continue;
    const { point, column = MAP_COLUMN_BEFORE_LINE, row = shooter.row } = start;
    const bullet = make(battle, shooter, volley.modelID, point, column, row);
    if (!bullet) continue;
    bullet.onAttackAddValue(volley.shot.attack);
    if (attack2 !== undefined) bullet.battleData.attack2 = attack2;
    bullet.battleData.attackPoisonTime = volley.shot.attackPoisonTime;
    bullet.battleState.isSeedHide ||= shooter.battleState.isSeedHide;
    const { vertigoTime, missTime } = delay(k);
    bullet.missTime = missTime;
    bullet.setVertigoTime(vertigoTime);
    volley.launch?.(bullet, k);
    // Fire may turn the bullet into another one.
    lightUp(battle, bullet, shooter);
    if (volley.lastActionID !== undefined) bullet.runAction(volley.lastActionID);
    battle.lists.delayAddEntityModel(bullet);
  }
}

export const bulletEffects = {
  onScriptCreateBullet(battle, shooter, params) {
    const { modelID, actionID, rotationType, missTime } = params;
    const shot = shooter.updateBattleCardAttackAttr();
    shoot(battle, shooter, {
      shot,
      modelID,
      count: shot.bulletCount,
      attack2: shooter.battleData.attack2,
      start: () => muzzle(battle, shooter, params, jitter(battle)),
      delay: (k) => ({ vertigoTime: k, missTime: missTime ? 0 : k }),
      launch(bullet) {
        if (actionID >= 0) bullet.runAction(actionID);
        rotate(bullet, shooter, rotationType);
      },
    });
  },

  /** Shoots into the neighbouring lanes as well. */
  onScriptCreateBullet3Row(battle, shooter, { modelID, offsetX, offsetZ, actionID, offsetRow }) {
    const { x, y } = shooter.position;
    const shot = shooter.updateBattleCardAttackAttr();
    for (let offset = -offsetRow; offset <= offsetRow; offset++) {
      const row = shooter.row + offset;
      if (row < 0 || row >= battle.grid.mapRowCount) continue;
      const held = Math.max(0, offset);
      shoot(battle, shooter, {
        shot,
        modelID,
        count: shot.bulletCount,
        attack2: shooter.battleData.attack2,
        start() {
          const way = ahead(shooter, (battle.random.battleRandom('onScriptCreateBullet3Row') % 8) + offsetX);
          return { point: vector(x + way, y, shooter.posZ + offsetZ + jitter(battle)), row };
        },
        delay: () => ({ vertigoTime: held, missTime: held }),
        launch(bullet) {
          bullet.runAction(actionID);
          const way = vector(ahead(shooter, 20), offset * BATTLE_MAP_GRID_ITEM_HEIGHT);
          bullet.setMoveData(way, vector(), ROW_CHANGE_TIME);
        },
      });
    }
  },

  /** Lobs bullets at a target, or at a column if `distanceType` is above 0. */
  onScriptCreateBulletU(battle, shooter, { modelID, distanceType, moveTargetZ, offsetX, offsetZ }) {
    const shot = shooter.updateBattleCardAttackAttr();
    const from = shooter.position.x + ahead(shooter, offsetX);
    const to = distanceType > 0 ? columnEdge(battle, shooter, distanceType) : lobTarget(battle, shooter, distanceType);
    const leastHp = Math.floor(shooter.battleData.fullHp / 4);
    shoot(battle, shooter, {
      shot,
      modelID,
      count: shot.bulletCount,
      start: () => ({ point: vector(from, shooter.position.y, offsetZ) }),
      launch(bullet) {
        lob(bullet, to - from, moveTargetZ - offsetZ);
        const { fullHp } = bullet.battleData;
        if (fullHp < leastHp) bullet.addFullHp(leastHp - fullHp);
      },
    });
  },

  /** Lobs bullets at the first target, with the shooter's second attack. */
  onScriptCreateBulletU2(battle, shooter, { modelID, offsetX, offsetZ, startColumnZ }) {
    const shot = shooter.updateBattleCardAttackAttr(shooter.battleData.attack2);
    const from = shooter.position.x + ahead(shooter, offsetX);
    const [target] = targetsOf(battle, shooter);
    const to = target ? landingX(target) : mapEdge(battle, shooter);
    shoot(battle, shooter, {
      shot,
      modelID,
      count: shot.bulletCount,
      start: () => ({ point: vector(from, shooter.position.y, shooter.posZ + offsetZ) }),
      launch: (bullet) => lob(bullet, to - from, startColumnZ - offsetZ),
    });
  },

  /** Lobs a bullet at every column in front of the shooter. All land at the same time. */
  onScriptCreateBulletURow(battle, shooter, { modelID, offsetX, offsetZ, startColumnZ }) {
    const { column, position, posZ, battleData } = shooter;
    const { grid } = battle;
    const from = position.x + offsetX;
    const step = ahead(shooter, 1);
    shoot(battle, shooter, {
      modelID,
      count: Math.max(0, step > 0 ? grid.mapColumnCount - 1 - column : column),
      shot: { attack: battleData.attack1, attackPoisonTime: 0 },
      start: () => ({ point: vector(from, position.y, posZ + offsetZ), column }),
      delay: () => ({ vertigoTime: 0, missTime: 0 }),
      launch(bullet, k) {
        lob(bullet, grid.getMapFixedPosition(column + step * (k + 1), 0).x - from, startColumnZ - offsetZ);
      },
    });
  },

  /**
   * Shoots bullets that begin with `actionID`. With `offsetColumn`, they jump, each some columns further than the last.
   */
  onScriptCreateBulletByAction(battle, shooter, params) {
    const { modelID, offsetX, actionID, addChild, offsetColumn, checkGrid } = params;
    const height = jitter(battle);
    const shot = shooter.updateBattleCardAttackAttr();
    const { grid } = battle;
    shoot(battle, shooter, {
      shot,
      modelID,
      count: shot.bulletCount,
      attack2: shooter.battleData.attack2,
      start() {
        const { point } = muzzle(battle, shooter, params, height);
        const { column, row } = grid.getGridByPos(point);
        const isOut = grid.getMapGridStatus(column, row) === MAP_GRID_STATUS.OUT;
        return checkGrid === 1 && isOut ? null : { point, column, row };
      },
      launch(bullet, k) {
        const way = k * offsetColumn * BATTLE_MAP_GRID_ITEM_WIDTH;
        bullet.moveTargetX = offsetColumn === 0 ? 0 : ahead(shooter, offsetX) + way;
        if (addChild === 1) adopt(shooter, bullet);
      },
      lastActionID: actionID,
    });
  },

  /** Shoots one bullet and the card's extra ones, one behind the other or as a swarm (`randMove`). */
  onScriptMoreBullet(battle, shooter, params) {
    const { modelID, delayTime, randMove, rotationType } = params;
    const shot = shooter.updateBattleCardAttackAttr();
    const height = jitter(battle);
    const roll = () => (battle.random.battleRandom('onScriptMoreBullet') % 6) - 3;
    let drift: Vector | null = null;
    shoot(battle, shooter, {
      shot,
      modelID,
      count: 1 + shot.addBulletCount,
      attack2: shooter.battleData.attack2,
      start() {
        // Rolls even if there is no room for the bullet.
        if (randMove === 1) drift = vector(roll(), roll());
        return { point: muzzle(battle, shooter, params, height).point };
      },
      delay: (k) => ({ vertigoTime: k, missTime: delayTime * k }),
      launch(bullet) {
        if (drift) bullet.setMoveData(vector(), drift, DRIFT_TIME);
        rotate(bullet, shooter, rotationType);
      },
    });
  },

  /** Shoots bullets that begin at the first target of a kind. */
  onScriptCreateBulletCollision(battle, shooter, params) {
    const { modelID, offsetX, offsetY, actionID, modelType, attribute, collisionIndex } = params;
    const target = targetsOf(battle, shooter, collisionIndex).find(
      (model) => model.modelType === modelType && hasBit(model, attribute),
    );
    if (!target) return;
    const { x, y } = target.position;
    const shot = shooter.updateBattleCardAttackAttr();
    shoot(battle, shooter, {
      shot,
      modelID,
      count: shot.bulletCount,
      attack2: shooter.battleData.attack2,
      start: () => ({ point: vector(x + ahead(shooter, offsetX), y + offsetY, shooter.posZ) }),
      launch: (bullet) => bullet.runAction(actionID),
    });
  },

  /** Shoots in four, six or eight directions. In a shared battle, no attribute doubles these shots. */
  onScriptCreateEightBullet(battle, shooter, params) {
    const { modelID, actionID, direction, bulletCount, missTime } = params;
    const shot = shooter.updateBattleCardAttackAttr();
    for (const turn of DIST_BULLETS_DIRECTION[direction] ?? []) {
      shoot(battle, shooter, {
        shot,
        modelID,
        count: bulletCount * (battle.isShared ? 1 : shot.bulletCount),
        attack2: shooter.battleData.attack2,
        start: () => muzzle(battle, shooter, params, 0),
        delay: (k) => ({ vertigoTime: k, missTime: missTime ? 0 : k }),
        launch(bullet) {
          if (actionID >= 0) bullet.runAction(actionID);
          // `turn` is a MODEL_ROTATION_TYPE, and these are not in the order of their angles. So the four straight shots
          // of a shooter that is turned around are one straight and three diagonal ones.
          bullet.onRotation(shooter.isChangeFace() ? (8 - turn) % 8 : turn);
        },
      });
    }
  },
} satisfies Partial<Effects>;

/** How much higher or lower a bullet begins, in pixels. */
const jitter = ({ random }: BattleBaseControl) => (random.battleRandom('jitter') % 10) - 5;

function muzzle(
  { grid }: BattleBaseControl,
  shooter: EntityModel,
  offset: { offsetX: number; offsetY: number; offsetZ: number },
  height: number,
): Start {
  const x = shooter.position.x + ahead(shooter, offset.offsetX);
  const point = vector(x, shooter.position.y + offset.offsetY, shooter.posZ + offset.offsetZ + height);
  return { point, column: grid.columnAt(x) };
}

/** Turns a bullet by quarters of a full turn, mirrored if the shooter is turned around. */
function rotate(bullet: EntityModel, shooter: EntityModel, quarters: number): void {
  if (quarters > 0 && quarters < 4) bullet.onRotation(shooter.isChangeFace() ? 4 - quarters : quarters);
}

/** Throws a bullet so that it comes down `way` further on and `rise` higher. */
function lob(bullet: EntityModel, way: number, rise: number): void {
  bullet.setMoveData(vector(way, 0, LOB_RISE + rise), LOB_FALL, LOB_TIME);
}

/** Where a target will be when the bullet lands. */
const landingX = (target: EntityModel) => target.position.x + target.getMoveXByTimes(LOB_TIME);

function mapEdge({ grid }: BattleBaseControl, shooter: EntityModel): number {
  const { mapStartX, mapColumnCount } = grid.battleMapData;
  return shooter.isChangeFace() ? mapStartX : mapStartX + mapColumnCount * BATTLE_MAP_GRID_ITEM_WIDTH;
}

function columnEdge({ grid }: BattleBaseControl, shooter: EntityModel, distanceType: number): number {
  const { mapStartX, mapColumnCount } = grid.battleMapData;
  const column = shooter.isChangeFace() ? mapColumnCount - distanceType + 1 : distanceType - 1;
  return mapStartX + BATTLE_MAP_GRID_ITEM_WIDTH * column;
}

/**
 * The x to aim at: the first target that is not mouse bread. If there is only bread, the first or (below 0) the last.
 */
function lobTarget(battle: BattleBaseControl, shooter: EntityModel, distanceType: number): number {
  const targets = targetsOf(battle, shooter);
  const target =
    targets.find((model) => !model.hasAttribute(MODEL_ATTRIBUTE.MOUSE_BREAD)) ?? targets.at(distanceType < 0 ? -1 : 0);
  return target ? landingX(target) : mapEdge(battle, shooter);
}
