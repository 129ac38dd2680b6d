/** Ways to play for simulated players. */
import { FOOD_IDS, type FoodName } from '../../content/cast';
import { MathUtil } from '../../src/core/mathUtil';
import { MAP_GRID_STATUS, MAP_HASH_LAYER, SYNCHRO_TYPE } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { FOOD_LAYERS } from '../../src/scene/battle/world/MapHash';
import { miceOf, randomFrom } from './stage';

const { FOOD_BOTTOM, FOOD_MIDDLE } = MAP_HASH_LAYER;

/** What a player does next; asked once in every logic frame. */
export type Strategy = (battle: BattleLogicControl) => SynchroBattleData | null;

type Step = [food: FoodName, column: number, row: number];

/** All rows, from the middle outwards. */
const rowsOf = ({ grid }: BattleLogicControl) => {
  const middle = Math.floor(grid.mapRowCount / 2);
  return Array.from({ length: grid.mapRowCount }, (_, row) => row).sort(
    (a, b) => Math.abs(a - middle) - Math.abs(b - middle) || a - b,
  );
};
const lanes = (battle: BattleLogicControl, food: FoodName, column: number): Step[] =>
  rowsOf(battle).map((row) => [food, column, row]);

/** Follows a plan: places the first food that is missing on the map, as soon as it can. Eaten food is placed again. */
const inOrder =
  (plan: (battle: BattleLogicControl) => Step[]): Strategy =>
  (battle) => {
    const isMissing = ([food, column, row]: Step) =>
      !FOOD_LAYERS.some(
        (layer) => battle.hash.getMapGridModel(layer, column, row)?.modelData.modelID === FOOD_IDS[food],
      );
    const step = plan(battle).find(isMissing);
    return step ? placing(battle, step) : null;
  };

function placing(battle: BattleLogicControl, [food, column, row]: Step): SynchroBattleData | null {
  const id = MathUtil.hex2int(FOOD_IDS[food]);
  if (!battle.getBattleCardMenuModelById(id)?.isCanUseCard()) return null;
  const { x, y } = battle.grid.getGridPos(column, row);
  return { type: SYNCHRO_TYPE.CARD, uin: battle.currentUin, id, x, y };
}

/** Two stoves, a shooter in every lane, more stoves, more shooters, then a wall: what the first map teaches. */
const plain = inOrder((battle) => [
  ...lanes(battle, 'stove', 1).slice(0, 2),
  ...lanes(battle, 'xiaolong', 2),
  ...lanes(battle, 'stove', 1),
  ...lanes(battle, 'xiaolong', 3),
  ...lanes(battle, 'mooncake', 6),
]);

/** The hit points of a lane's mice, and the column that the first of them has reached. */
function threatOf(battle: BattleLogicControl, row: number): { hp: number; column: number } {
  const { grid } = battle;
  const inRow = miceOf(battle).filter(({ position }) => grid.rowAt(position.y) === row);
  const hp = inRow.reduce((sum, { battleData }) => sum + battleData.hp + Math.max(0, battleData.shieldHp), 0);
  return { hp, column: Math.min(99, ...inRow.map((mouse) => grid.getMapColumnByX(mouse.position.x))) };
}

const GUARDS: FoodName[] = ['xiaolong', 'zongzi', 'ice'];
/** How many hit points one guard takes from the mice on their way. */
const GUARD_STRENGTH = 2500;
const STOVES = 7;
/** On such ground other food only stands on one of these. */
export const PLATES: Record<number, FoodName | undefined> = {
  [MAP_GRID_STATUS.WATER]: 'saucer',
  [MAP_GRID_STATUS.AIR]: 'wonton',
  [MAP_GRID_STATUS.MAGMA]: 'wonton',
};

/** Guards lanes with mice, builds stoves while it is quiet, and stops mice that come close. */
const careful: Strategy = (battle) => {
  const { hash, grid } = battle;
  const at = (layer: number, column: number, row: number) => hash.getMapGridModel(layer, column, row);
  const is = (food: FoodName, column: number, row: number) =>
    at(FOOD_MIDDLE, column, row)?.modelData.modelID === FOOD_IDS[food];
  const count = (food: FoodName, row: number) => [1, 2, 3, 4, 5].filter((column) => is(food, column, row)).length;
  const guardsIn = (row: number) => GUARDS.reduce((sum, food) => sum + count(food, row), 0);
  /** Puts one of these foods on the first free cell of a lane. Where the ground needs a plate, that comes first. */
  const put = (foods: FoodName[], columns: number[], row: number): SynchroBattleData | null => {
    const column = columns.find((free) => !at(FOOD_MIDDLE, free, row) && !grid.getMapGridObstacleAi(free, row));
    if (column === undefined) return null;
    const plate = !at(FOOD_BOTTOM, column, row) && PLATES[grid.getMapGridStatus(column, row)];
    for (const food of plate ? [plate] : foods) {
      const command = placing(battle, [food, column, row]);
      if (command) return command;
    }
    return null;
  };

  const lanes = rowsOf(battle).map((row) => ({ row, ...threatOf(battle, row), guards: guardsIn(row) }));
  const close = lanes.find(({ column, hp, row }) => hp > 0 && column <= 3 && !is('flourBag', column - 1, row));
  const rescue = close && put(['flourBag', 'chestnut', 'mooncake'], [Math.max(1, close.column - 1)], close.row);
  if (rescue) return rescue;
  const weak = lanes
    .filter(({ hp, guards }) => hp > guards * GUARD_STRENGTH)
    .sort((a, b) => a.column - b.column || a.guards - b.guards)[0];
  const stoves = lanes.reduce((sum, { row }) => sum + count('stove', row), 0);
  if (weak && (weak.guards === 0 || stoves >= 3)) return put(['zongzi', 'xiaolong'], [2, 3, 4, 5], weak.row);
  const cold = stoves < STOVES ? lanes.find(({ row }) => !at(FOOD_MIDDLE, 1, row)) : undefined;
  if (cold) return put(['stove'], [1], cold.row);
  const [poorest] = [...lanes].sort((a, b) => a.guards - b.guards);
  return put(poorest!.guards % 2 ? ['zongzi', 'xiaolong'] : ['xiaolong'], [2, 3, 4, 5], poorest!.row);
};

export const STRATEGIES = { plain, careful, idle: () => null } satisfies Record<string, Strategy>;
export type StrategyName = keyof typeof STRATEGIES;

/** Taps anywhere with any card, and sometimes walks or digs. */
export function atRandom(seed: number): Strategy {
  const random = randomFrom(seed);
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)]!;
  return (battle) => {
    if (random() > 0.1) return null;
    const { grid, currentUin: uin } = battle;
    const { x, y } = grid.getGridPos(
      Math.floor(random() * grid.mapColumnCount),
      Math.floor(random() * grid.mapRowCount),
    );
    const digs = random() < 0.05;
    const { cardId } = pick(battle.arrBattleCardMenuModelList).battleCardData;
    return { type: digs ? SYNCHRO_TYPE.SHOVEL : SYNCHRO_TYPE.CARD, uin, id: digs ? 0 : cardId, x, y };
  };
}
