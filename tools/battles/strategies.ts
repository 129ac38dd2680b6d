/** How headless players play. */
import { FOOD_IDS, type FoodName } from '../../content/cast';
import { MathUtil } from '../../src/core/mathUtil';
import { SYNCHRO_TYPE } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { randomFrom } from './stage';

/** What a player does next; asked once in every logic frame. */
export type Strategy = (battle: BattleLogicControl) => SynchroBattleData | null;

type Step = [food: FoodName, column: number, row: number];

/** From the middle lane outwards, as everybody places. */
const rowsOf = ({ grid }: BattleLogicControl) => {
  const middle = Math.floor(grid.mapRowCount / 2);
  return Array.from({ length: grid.mapRowCount }, (_, row) => row).sort(
    (a, b) => Math.abs(a - middle) - Math.abs(b - middle) || a - b,
  );
};
const lanes = (battle: BattleLogicControl, food: FoodName, column: number): Step[] =>
  rowsOf(battle).map((row) => [food, column, row]);

/** Places the first step that is not on the map yet, as soon as it can be had; what was eaten is placed again. */
const inOrder =
  (plan: (battle: BattleLogicControl) => Step[]): Strategy =>
  (battle) => {
    const isMissing = ([food, column, row]: Step) =>
      ![0, 1, 2].some((layer) => battle.hash.getMapGridModel(layer, column, row)?.modelData.modelID === FOOD_IDS[food]);
    const step = plan(battle).find(isMissing);
    return step ? placing(battle, step) : null;
  };

function placing(battle: BattleLogicControl, [food, column, row]: Step): SynchroBattleData | null {
  const id = MathUtil.hex2int(FOOD_IDS[food]);
  if (!battle.getBattleCardMenuModelById(id)?.isCanUseCard()) return null;
  const { x, y } = battle.grid.getGridPos(column, row);
  return { type: SYNCHRO_TYPE.CARD, uin: battle.currentUin, id, x, y };
}

/** Two flames, a shooter in every lane, more flames, more shooters, then a wall: what the first map teaches. */
const plain = inOrder((battle) => [
  ...lanes(battle, 'yam', 1).slice(0, 2),
  ...lanes(battle, 'haw', 2),
  ...lanes(battle, 'yam', 1),
  ...lanes(battle, 'haw', 3),
  ...lanes(battle, 'mooncake', 6),
]);

export const STRATEGIES = { plain, idle: () => null } satisfies Record<string, Strategy>;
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
