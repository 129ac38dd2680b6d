import { MODEL_ATTRIBUTE, MODEL_TYPE } from '../../../define';
import type { BattleRandom } from '../control/battleRandom';
import type { EntityModel } from '../model/EntityModel';
import type { CollisionCube } from '../model/records';
import type { ModelLists } from './ModelLists';

const CARD_BIT = 1 << MODEL_TYPE.CARD;
const ENEMY_BIT = 1 << MODEL_TYPE.ENEMY;
const BULLET_BIT = 1 << MODEL_TYPE.BULLET;

/** How often the star fire may choose the same target. */
const HIT_MAX = 2;

/** Finds the models that a model's attack cubes touch. Its triggers and effects share the result of one scan. */
export class Targets {
  /** Touched models by attack cube, from left to right; from right to left if the attacker is turned around. */
  readonly distCollisionModelList: readonly [EntityModel[], EntityModel[]] = [[], []];
  /** Bits of the model types gathered since the last reset, by attack cube. */
  private readonly collisionIndexStatus = [0, 0];
  /** The card that each leaping mouse has claimed. Both are unique ids. */
  readonly distRandomEnemyList = new Map<number, number>();

  private readonly cardLists: readonly EntityModel[][];
  private readonly enemyLists: readonly EntityModel[][];
  private readonly gridLists: readonly EntityModel[][];
  private readonly bulletLists: readonly EntityModel[][];

  constructor(
    private readonly lists: ModelLists,
    private readonly random: BattleRandom,
  ) {
    const food = [lists.arrCardTopModelList, lists.arrCardMiddleModelList, lists.arrCardBottomModelList];
    this.cardLists = [...food, lists.arrPlayerModelList, lists.arrSkillModelList];
    this.enemyLists = [lists.arrEnemyPriorityModelList, lists.arrEnemyCommonModelList, lists.arrEnemyToolModelList];
    this.gridLists = [...food, lists.arrPlayerModelList, ...this.enemyLists];
    this.bulletLists = [lists.arrBulletModelList];
  }

  initCollision(): void {
    this.collisionIndexStatus.fill(0);
    // Emptied one by one, which keeps the arrays' room for the next scan.
    for (const targets of this.distCollisionModelList) while (targets.length > 0) targets.pop();
  }

  /** Gathers the kinds that the model's action looks for and that this scan has not gathered yet. */
  updateCollision(model: EntityModel, index: number): void {
    const { isWhenMoveCantAttack, moveTime } = model.battleMoveState;
    if (isWhenMoveCantAttack && moveTime > 0) return;
    const gathered = this.collisionIndexStatus[index];
    if (gathered === undefined) return;
    const status = model.getActionCollisionStatus();
    const wanted = status & ~gathered;
    if (wanted === 0) return;
    this.collisionIndexStatus[index] = gathered | status;

    if (wanted & CARD_BIT) this.onCollisionWithLists(model, this.cardLists, index);
    if (model.modelType === MODEL_TYPE.GRID) this.onCollisionWithLists(model, this.gridLists, index);
    if (wanted & ENEMY_BIT) this.onCollisionWithLists(model, this.enemyLists, index);
    if (wanted & BULLET_BIT) this.onCollisionWithLists(model, this.bulletLists, index);
  }

  private onCollisionWithLists(model: EntityModel, lists: readonly EntityModel[][], index: number): void {
    const cube = model.distAttackCollisionCubes[index];
    const targets = this.distCollisionModelList[index];
    if (!cube || !targets) return;
    for (const candidates of lists) this.onAttackTypeWithList(model, candidates, cube, targets);
  }

  /**
   * Adds all models that the cube touches to the targets. This is the busiest loop of a battle: bullets times mice, 135
   * times a second at the highest speed. The lane (y) is compared first, because it rules out most.
   */
  onAttackTypeWithList(
    attacker: EntityModel,
    candidates: readonly EntityModel[],
    cube: CollisionCube,
    targets: EntityModel[],
  ): void {
    if (!cube.isCollider) return;
    const { x: left, y: low, z: floor } = cube.bottom;
    const { x: right, y: high, z: ceiling } = cube.top;
    for (let i = 0; i < candidates.length; i++) {
      const candidate = candidates[i]!;
      const { bottom, top, isCollider } = candidate.defenseCollisionCube;
      if (bottom.y > high || top.y < low || bottom.x > right || top.x < left) continue;
      if (!isCollider || bottom.z > ceiling || top.z < floor || !canAttack(attacker, candidate)) continue;
      insertInOrder(targets, candidate, attacker.isChangeFace());
    }
  }

  isCollisionWithType(index: number, modelType: number): EntityModel | null {
    return this.distCollisionModelList[index]?.find((target) => target.modelType === modelType) ?? null;
  }

  /** The living model that stands furthest to one side and was not chosen twice. */
  checkTypeWithList(
    list: readonly EntityModel[],
    hitCounts: ReadonlyMap<number, number>,
    isLargestX: boolean,
  ): EntityModel | null {
    let best: EntityModel | null = null;
    for (const model of list) {
      if (model.isDie() || (hitCounts.get(model.baseModelUniqueID) ?? 0) >= HIT_MAX) continue;
      const lead = best ? model.position.x - best.position.x : 0;
      if (!best || (isLargestX ? lead > 0 : lead < 0)) best = model;
    }
    return best;
  }

  /**
   * A random living card: from the middle layer if there is one, else from the top, and from the bottom last. With
   * `withPlayers`, an avatar is preferred to a card of the bottom layer.
   */
  getRandomFood(withPlayers: boolean, isSkipClaimed = false): EntityModel | null {
    const { lists } = this;
    return (
      this.getRandomEntityModel(lists.arrCardMiddleModelList, isSkipClaimed) ??
      this.getRandomEntityModel(lists.arrCardTopModelList, isSkipClaimed) ??
      (withPlayers ? this.getRandomEntityModel(lists.arrPlayerModelList, isSkipClaimed) : null) ??
      this.getRandomEntityModel(lists.arrCardBottomModelList, isSkipClaimed)
    );
  }

  /** A random living model of the list. Rolls once if there is one to choose, otherwise not at all. */
  getRandomEntityModel(list: readonly EntityModel[], isSkipClaimed: boolean): EntityModel | null {
    const candidates = list.filter((model) => !model.isDie() && !(isSkipClaimed && this.findFilterEntity(model)));
    if (candidates.length === 0) return null;
    return candidates[this.random.battleRandom('getRandomEntityModel') % candidates.length]!;
  }

  findFilterEntity(food: EntityModel): boolean {
    for (const claimed of this.distRandomEnemyList.values()) if (claimed === food.baseModelUniqueID) return true;
    return false;
  }
}

/** A removed model that has hit points left is a target until the frame ends. */
function canAttack(attacker: EntityModel, target: EntityModel): boolean {
  if (target === attacker || target.isDie()) return false;
  if (target.battleData.hideTime > 0 && !attacker.battleState.isSeedHide) return false;
  return (
    target.modelCamp !== attacker.modelCamp ||
    attacker.hasAttribute(MODEL_ATTRIBUTE.ATTACK_WITH_SELF) ||
    target.hasAttribute(MODEL_ATTRIBUTE.ATTACKED_BY_SELF)
  );
}

/** Inserts a target in the order of rising or falling x. Targets with the same x stay in the order of their lists. */
function insertInOrder(targets: EntityModel[], target: EntityModel, isFallingX: boolean): void {
  const { x } = target.position;
  let index = 0;
  while (index < targets.length && !isFurther(targets[index]!.position.x, x, isFallingX)) index++;
  // No splice: it would leave an array behind for every target.
  targets.push(target);
  for (let i = targets.length - 1; i > index; i--) targets[i] = targets[i - 1]!;
  targets[index] = target;
}

const isFurther = (x: number, than: number, isFallingX: boolean) => (isFallingX ? x < than : x > than);
