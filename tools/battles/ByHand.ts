/** A simulated player who plays by hand: how he looks at the field, helps a lane, and finds a place for a card. */
import { FOOD_FORMS, FOOD_IDS, type FoodName } from '../../content/cast';
import { MathUtil } from '../../src/core/mathUtil';
import { MAP_DAY_STATUS, MAP_GRID_STATUS, MAP_HASH_LAYER, MODEL_ATTRIBUTE, SYNCHRO_TYPE } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { miceOf, randomFrom } from './stage';
import { PLATES, type Strategy } from './strategies';

export type Move = SynchroBattleData | null | undefined;

const { FOOD_BOTTOM, FOOD_MIDDLE, MOUSE_TOOL } = MAP_HASH_LAYER;
const { LAND, OBSTACLE } = MAP_GRID_STATUS;
/** The base food of each form, since food can grow into a higher form on the field. */
const KINDS = new Map(FOOD_FORMS.map(({ modelID, base }) => [modelID, FOOD_IDS[base]]));
const RESCUERS: FoodName[] = ['flourBag', 'chestnut', 'noodle', 'mooncake'];
/** Columns for shooters. */
export const FRONT = [2, 3, 4, 5];
/** Columns in which a light reaches most cells, the best first. */
export const LIGHTS = [5, 4, 6, 3, 2];
const STOVES = 6;
/** How many hit points of mice one shooter is expected to beat. */
const TRUST = 2500;
/** With more fire than this, even a safe lane gets one more shooter. */
const PLENTY = 400;
/** Logic frames between two looks at the field. */
const LOOK = 6;

export interface Pace {
  /** The least and the most logic frames between two moves. */
  rest: readonly [number, number];
  /** The share of moves that fail, as if the player had tapped beside the cell. */
  slips: number;
}

/** @param seed decides what the player chooses by chance, such as the lane with which he begins */
export function byHand(
  seed: number,
  { rest: [least, most], slips }: Pace,
  look: (...sight: Sight) => ByHand,
): Strategy {
  const random = randomFrom(seed);
  let rest = LOOK;
  return (battle) => {
    if (--rest > 0) return null;
    const move = look(battle, random).decide() ?? null;
    rest = move ? least + Math.floor(random() * (most - least)) : LOOK;
    return slips && random() < slips ? null : move;
  };
}

export type Sight = [battle: BattleLogicControl, random: () => number];

/** The player at one moment: what he sees on the field, and the move that he makes. */
export abstract class ByHand {
  protected abstract readonly shooters: readonly FoodName[];
  protected readonly rows: number[];
  protected readonly mice: EntityModel[];
  /** Counted once for each row, since nothing moves while the player looks. */
  private readonly shootersByRow: number[] = [];

  constructor(
    protected readonly battle: BattleLogicControl,
    random: () => number,
  ) {
    this.mice = miceOf(battle);
    this.rows = Array.from({ length: battle.grid.mapRowCount }, (_, row) => ({ row, whim: random() }))
      .sort((a, b) => a.whim - b.whim)
      .map(({ row }) => row);
  }

  decide(): Move {
    return this.plug() ?? this.light() ?? this.rescue() ?? this.build();
  }

  // What to do next

  private plug(): Move {
    const [hole] = this.battle.lists.arrEnemyHoleModelList;
    return hole && this.place('ricecake', this.columnOf(hole), this.rowOf(hole));
  }

  /** A lane in which a mouse hides in the dark, if there is one. */
  protected darkRow(): number | undefined {
    const isDark = (row: number) => FRONT.every((column) => this.battle.grid.arrSmogStatusList[column]![row]! <= 0);
    const ghost = this.mice.find((mouse) => mouse.battleData.hideTime > 0 && isDark(this.rowOf(mouse)));
    return ghost && this.rowOf(ghost);
  }

  protected light(): Move {
    const row = this.darkRow();
    return row === undefined ? null : this.put('pepper', LIGHTS, row);
  }

  /** The mouse that has come closest, if one is close. */
  protected closest(): EntityModel | undefined {
    return this.mice.filter((one) => this.columnOf(one) <= 3).sort((a, b) => this.columnOf(a) - this.columnOf(b))[0];
  }

  protected rescue(): Move {
    const mouse = this.closest();
    if (!mouse) return null;
    const [column, row] = [Math.max(1, this.columnOf(mouse)), this.rowOf(mouse)];
    const near = [column - 1, column, 1].filter((one) => one > 0);
    const help = this.first(RESCUERS, (food) => this.put(food, near, row));
    return help ?? (this.shootersIn(row) > 0 ? null : this.shoot(row, [1, 2, 3]));
  }

  /** The next move when nothing is urgent. */
  protected abstract build(): Move;

  /** The weakest lane with too few shooters for its mice. A lane with a shooter has to wait for the third stove. */
  protected attackedRow(): number | undefined {
    const attacked = this.byNeed().find((row) => this.threatIn(row) > this.shootersIn(row) * TRUST);
    return attacked !== undefined && (this.stoves() >= 3 || this.shootersIn(attacked) <= 0) ? attacked : undefined;
  }

  /** A lane that still needs a stove. */
  protected coldRow(): number | undefined {
    const isCold = (row: number) => this.isFree(1, row) && this.groundAt(1, row) === LAND;
    return this.stoves() < STOVES ? this.rows.find(isCold) : undefined;
  }

  /** The lane with the fewest shooters, if possible one that has room for more. */
  protected weakestRow(): number {
    const rows = this.byNeed();
    return rows.find((row) => this.hasRoom(row)) ?? rows[0]!;
  }

  protected hasRoom(row: number): boolean {
    return FRONT.some((column) => this.isFree(column, row));
  }

  /** One more shooter for the weakest lane, unless all have enough. */
  protected strengthen(): Move {
    const weakest = this.weakestRow();
    return this.shootersIn(weakest) < (this.hasPlenty() ? 4 : 3) ? this.shoot(weakest) : null;
  }

  // How a move is made

  protected shoot(row: number, columns = FRONT): Move {
    const isAwake = (food: FoodName) => food !== 'tangyuan' || this.battle.getDayStatus() === MAP_DAY_STATUS.NIGHT;
    return this.first(this.shooters.filter(isAwake), (food) => this.put(food, columns, row));
  }

  protected first(foods: readonly FoodName[], move: (food: FoodName) => Move): Move {
    for (const food of foods) {
      const made = move(food);
      if (made) return made;
    }
    return null;
  }

  /** Puts the food on the first free cell. Where the ground needs a plate, that comes first. */
  protected put(food: FoodName, columns: number[], row: number): Move {
    const column = columns.find((one) => this.isFree(one, row));
    if (column === undefined) return null;
    const plate = PLATES[this.groundAt(column, row)];
    const isBare = !this.battle.hash.getMapGridModel(FOOD_BOTTOM, column, row);
    return this.place(plate && isBare ? plate : food, column, row);
  }

  protected place(food: FoodName, column: number, row: number): Move {
    const id = MathUtil.hex2int(FOOD_IDS[food]);
    return this.isReady(food) ? this.command(SYNCHRO_TYPE.CARD, id, column, row) : null;
  }

  protected dig(column: number, row: number): Move {
    return this.command(SYNCHRO_TYPE.SHOVEL, 0, column, row);
  }

  protected isReady(food: FoodName): boolean {
    return this.battle.getBattleCardMenuModelById(MathUtil.hex2int(FOOD_IDS[food]))?.isCanUseCard() ?? false;
  }

  private command(type: SYNCHRO_TYPE, id: number, column: number, row: number): SynchroBattleData {
    const { battle } = this;
    return { type, uin: battle.currentUin, id, ...battle.grid.getGridPos(column, row) };
  }

  // What stands where

  protected rowOf({ position }: EntityModel): number {
    return this.battle.grid.rowAt(position.y);
  }

  protected columnOf({ position }: EntityModel): number {
    return this.battle.grid.getMapColumnByX(position.x);
  }

  private groundAt(column: number, row: number): number {
    return this.battle.grid.getMapGridStatus(column, row);
  }

  protected foodAt(column: number, row: number): string | undefined {
    const modelID = this.battle.hash.getMapGridModel(FOOD_MIDDLE, column, row)?.modelData.modelID;
    return modelID && (KINDS.get(modelID) ?? modelID);
  }

  protected isFree(column: number, row: number): boolean {
    const isHole = this.battle.hash.getMapGridModel(MOUSE_TOOL, column, row)?.hasAttribute(MODEL_ATTRIBUTE.HOLE);
    const isRail = this.battle.grid.getMapGridObstacleAi(column, row) > 0;
    return !this.foodAt(column, row) && !isHole && !isRail && this.groundAt(column, row) !== OBSTACLE;
  }

  protected shootersIn(row: number): number {
    this.shootersByRow[row] ??= [1, ...FRONT].filter((column) => this.isShooter(this.foodAt(column, row))).length;
    return this.shootersByRow[row];
  }

  protected isShooter(modelID = ''): boolean {
    return this.shooters.some((food) => FOOD_IDS[food] === modelID);
  }

  private byNeed(): number[] {
    return [...this.rows].sort((a, b) => this.shootersIn(a) - this.shootersIn(b));
  }

  private stoves(): number {
    return this.rows.filter((row) => this.foodAt(1, row) === FOOD_IDS.stove).length;
  }

  private hasPlenty(): boolean {
    return this.battle.getSurplusFireValue(this.battle.currentUin) > PLENTY;
  }

  private threatIn(row: number): number {
    const hpOf = ({ battleData: { hp, shieldHp } }: EntityModel) => hp + Math.max(0, shieldHp);
    return this.mice.filter((mouse) => this.rowOf(mouse) === row).reduce((sum, mouse) => sum + hpOf(mouse), 0);
  }
}
