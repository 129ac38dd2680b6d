import { BATTLE_CARD_TYPE, MAP_GRID_STATUS, MAP_HASH_LAYER, MODEL_TYPE } from '../../../define';
import type { BattleCardData } from '../../../protocols/records';
import type { WaveBattle } from '../control/BattleLogicControl';
import type { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';

const T = BATTLE_CARD_TYPE;
const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP, MOUSE_TOOL } = MAP_HASH_LAYER;

/** This mouse digs under the defence. It is no danger to its lane, but to the cards that make fire. */
export const BURROWER_ID = '0x00000007';
/** This card counts as a brazier, whatever the tables say. */
const BRAZIER_ID = '0x11190141';

const DEFENSES: number[] = [T.DEFENSIVE_SHIELD, T.DEFENSIVE_BREAD];
const BOMBS: number[] = [T.LINEAR_BOMB, T.ARIES_BOMB, T.RANGE_BOMB, T.COLUMN_BOMB, T.CROSS_BOMB, T.BOMBING_TO_CLOSE];
const FAR_AWAY = 100;

export const kindOf = ({ modelID, battleCardType }: BattleCardData): number =>
  modelID === BRAZIER_ID ? T.BRAZIER : battleCardType;

/** The whole numbers from `first` to `last`, both included; none if `last` is smaller. */
export const span = (first: number, last: number) =>
  Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => first + i);

/** What the automatic battle sees of the field and of the hand. It only reads. */
export class Survey {
  /** The hand's cards that could be placed when the survey began. */
  readonly usable: BattleCardMenuModel[];
  readonly rows: number[];
  readonly columnCount: number;

  constructor(
    readonly battle: WaveBattle,
    private readonly counts: ReadonlyMap<number, number>,
  ) {
    this.usable = this.findCanUseCardMenuModelList();
    this.rows = span(0, battle.grid.mapRowCount - 1);
    this.columnCount = battle.grid.mapColumnCount;
  }

  /** Whether the limit on placed cards of a type is reached. */
  hasReached(type = 0, limit = Number.POSITIVE_INFINITY): boolean {
    return (this.counts.get(type) ?? 0) >= limit;
  }

  // The hand

  findCanUseCardMenuModelList(): BattleCardMenuModel[] {
    return this.battle.arrBattleCardMenuModelList.filter((slot) => slot.isCanUseCard());
  }

  /** The first usable card of the first type that has one. */
  cardOf(...types: (number | undefined)[]): BattleCardData | undefined {
    const cards = this.usable.map((slot) => slot.battleCardData);
    return types.flatMap((type) => cards.find((card) => card.battleCardType === type) ?? [])[0];
  }

  findAttackCard(): BattleCardData | undefined {
    return this.cardNow((type) => type > T.SHOOTING_TYPE && type < T.PASSIVE_TYPE);
  }

  findDefenseCard(): BattleCardData | undefined {
    return this.cardNow((type) => DEFENSES.includes(type));
  }

  findBombCard(): BattleCardData | undefined {
    return this.cardNow((type) => BOMBS.includes(type));
  }

  private cardNow(fits: (type: number) => boolean): BattleCardData | undefined {
    return this.findCanUseCardMenuModelList().find((slot) => fits(slot.battleCardData.battleCardType))?.battleCardData;
  }

  // Mice

  /** The first mouse of one of these kinds. */
  mouseOf(modelIDs: readonly string[] = []): EntityModel | undefined {
    const mice = this.battle.lists.arrEnemyCommonModelList;
    return mice.find(({ battleCardData: card }) => card && modelIDs.includes(card.modelID));
  }

  /** The foremost mouse that has come as far as a column. */
  findDataNearEntity(column = 0): EntityModel | null {
    const { lists, grid } = this.battle;
    let nearest: EntityModel | null = null;
    let nearestColumn = Math.min(column + 1, FAR_AWAY);
    for (const mouse of lists.arrEnemyCommonModelList) {
      const own = grid.getMapColumnByX(mouse.position.x);
      if (!mouse.battleCardData || mouse.battleCardData.modelID === BURROWER_ID || own >= nearestColumn) continue;
      [nearest, nearestColumn] = [mouse, own];
    }
    return nearest;
  }

  findBossEntity(): EntityModel | null {
    return this.battle.lists.arrBattleBossModelList.find((boss) => boss.battleCardData) ?? null;
  }

  // Cells

  /** The cells of some columns, column by column, each in the order of `rows`. */
  cells(minColumn = 1, maxColumn = this.columnCount, rows = this.rows): GridCell[] {
    return span(minColumn, maxColumn).flatMap((column) => rows.map((row) => ({ column, row })));
  }

  isUsable({ column, row }: GridCell): boolean {
    const { grid, hash } = this.battle;
    const status = grid.getMapGridStatus(column, row);
    const isGround = status !== MAP_GRID_STATUS.OUT && status !== MAP_GRID_STATUS.OBSTACLE;
    // A card is refused on a hole. Who proposed that cell first would propose it for ever, and never place another.
    const tool = hash.getMapGridModel(MOUSE_TOOL, column, row);
    const isOpen = !tool || tool.modelType === MODEL_TYPE.GRID;
    return isGround && isOpen && grid.getMapGridObstacleAi(column, row) <= 0;
  }

  isEmpty({ column, row }: GridCell, layer: number = FOOD_MIDDLE): boolean {
    return !this.battle.hash.checkExistFixedByLocation(layer, column, row);
  }

  isFree(cell: GridCell, layer: number = FOOD_MIDDLE): boolean {
    return this.isUsable(cell) && this.isEmpty(cell, layer);
  }

  cardAt({ column, row }: GridCell, layer: number = FOOD_MIDDLE): BattleCardData | null {
    return this.battle.hash.getMapGridModel(layer, column, row)?.battleCardData ?? null;
  }

  /** Whether a card of one of the types stands in the middle of the cell. */
  holds(cell: GridCell, types: readonly number[]): boolean {
    const card = this.cardAt(cell);
    return card !== null && (types.includes(card.battleCardType) || types.includes(kindOf(card)));
  }

  firstFreeCell(): GridCell | undefined {
    return this.cells().find((cell) => this.isFree(cell));
  }

  /** The first free cell from the lowest row up; in water only on a plate. */
  getCardGridData(layer: number, minColumn?: number, maxColumn?: number): GridCell | undefined {
    return this.cells(minColumn, maxColumn).find((cell) => this.carries(cell, layer, T.IN_WATER));
  }

  /** The first free cell from the highest row down; in water only on a cloud. */
  getCardGridDataByHightRow(layer: number, minColumn?: number, maxColumn?: number): GridCell | undefined {
    return this.cells(minColumn, maxColumn, this.rows.toReversed()).find((cell) => this.carries(cell, layer, T.ON_SKY));
  }

  private carries(cell: GridCell, layer: number, plate: number): boolean {
    const isWater = this.battle.grid.getMapGridStatus(cell.column, cell.row) === MAP_GRID_STATUS.WATER;
    return this.isFree(cell, layer) && (!isWater || this.cardAt(cell, FOOD_BOTTOM)?.battleCardType === plate);
  }

  /** Spare: the first cell right of the avatars' column that has a card, but no plate under it. */
  getProtectCardGridData(): GridCell | undefined {
    return this.cells().find((cell) => !this.isEmpty(cell) && this.isEmpty(cell, FOOD_BOTTOM));
  }

  /** The first cell with a card of one of these types that has neither a plate nor a cover. */
  getProtectCardGridDataByType(types: readonly number[] = []): GridCell | undefined {
    return this.cells(0).find((cell) => {
      const card = this.cardAt(cell);
      return card && types.includes(kindOf(card)) && this.isEmpty(cell, FOOD_TOP) && this.isEmpty(cell, FOOD_BOTTOM);
    });
  }
}
