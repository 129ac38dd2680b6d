/**
 * The rules to which the scripts of the automatic battle refer. A rule proposes moves, the best first, but places no
 * card.
 */
import type { BattleAIScript } from '../../../config/records/chapter';
import { BATTLE_AI_SCRIPT_NAME, BATTLE_CARD_TYPE, MAP_HASH_LAYER, MODEL_ATTRIBUTE } from '../../../define';
import type { BattleCardData } from '../../../protocols/records';
import type { EntityModel } from '../model/EntityModel';
import { checkIsFoodOnGrid } from '../rules/cards';
import type { GridCell } from '../world/Ground';
import { type Survey, span } from './Survey';

const Name = BATTLE_AI_SCRIPT_NAME;
const T = BATTLE_CARD_TYPE;
const { FOOD_BOTTOM, FOOD_MIDDLE } = MAP_HASH_LAYER;

/** A mouse that no defence stops, so that it is worth a bomb. */
const CRUSHER_ID = '0x00000013';
/** The column in which a card is placed against a boss that has not entered the map yet. */
const BOSS_COLUMN = 9;
/** Types of cards whose bullets a brazier sets on fire. */
const STRAIGHT_SHOOTERS = [
  T.SHOOTING_COMMON,
  T.SHOOTING_LINE3,
  T.SHOOTING_LEFT_RIGHT,
  T.SHOOTING_UP_DOWNRIGHT,
  T.SHOOTING_AIR,
];

export interface Move extends GridCell {
  card: BattleCardData;
  /** The type whose counter grows when the card is placed. */
  counted?: number;
}

/** Returned instead of moves: the scripts after this one are skipped. */
export const END_GROUP = 'end';

const move = (card: BattleCardData | undefined, cell: GridCell | undefined, counted?: number): Move[] =>
  card && cell ? [{ card, column: cell.column, row: cell.row, counted }] : [];
const countedMove = (card: BattleCardData | undefined, cell: GridCell | undefined) =>
  move(card, cell, card?.battleCardType);
const cellOf = ({ battle }: Survey, model: EntityModel) => battle.grid.getGridByPos(model.position);

// Against mice

type EnemyRule = (survey: Survey, script: BattleAIScript) => Iterable<Move> | typeof END_GROUP;

export const ENEMY_RULES: Record<string, EnemyRule | undefined> = {
  /** A card in the lane of a certain mouse. */
  [Name.CheckFixedEnemyUseTwoCard](survey, { putBattleCardType: type, arrEnemyIDList }) {
    const mouse = survey.mouseOf(arrEnemyIDList);
    const cell = mouse && survey.cells(2, survey.columnCount - 2, [mouse.row]).find((cell) => survey.isFree(cell));
    return countedMove(survey.cardOf(type), cell);
  },

  /** The card that helps against a certain mouse, in the place where that card belongs. */
  [Name.CheckFixedEnemyUseCard](survey, { putBattleCardType: type, arrEnemyIDList, maxCardCount }) {
    const { grid, lists } = survey.battle;
    const isHole = (model: EntityModel) => model.battleCardData && model.hasAttribute(MODEL_ATTRIBUTE.HOLE);
    const hole = type === T.SPECIAL_REMOVE_HOLE ? lists.arrEnemyHoleModelList.find(isHole) : undefined;
    const [card, target] = [survey.cardOf(type), hole ?? survey.mouseOf(arrEnemyIDList)];
    if (!card || !target) return [];
    switch (type) {
      case T.SPECIAL_REMOVE_HOLE:
        return countedMove(card, cellOf(survey, target));
      case T.SHOOTING_LEFT_RIGHT: {
        const lane = survey.cells(1, survey.columnCount, [grid.getMapRowByY(target.position.y)]);
        const cell = lane.find((cell) => survey.isFree(cell, FOOD_BOTTOM));
        return countedMove(card, cell);
      }
      case T.SPECIAL_LIGHT:
        return maxCardCount && survey.hasReached(type, maxCardCount)
          ? END_GROUP
          : countedMove(card, survey.firstFreeCell());
      default:
        return [];
    }
  },

  /** A card anywhere, as long as a certain mouse is on the field. */
  [Name.CheckFixedEnemyUseDefCard]: (survey, { arrPutBattleCardTypeList: types = [], arrEnemyIDList }) =>
    survey.mouseOf(arrEnemyIDList) ? move(survey.cardOf(...types), survey.firstFreeCell()) : [],

  /** Any card that stops a mouse which has come too close. */
  *[Name.CheckEnemyColumn](survey, { column }) {
    const mouse = survey.findDataNearEntity(column);
    if (!mouse) return;
    const cell = cellOf(survey, mouse);
    if (mouse.battleCardData?.modelID === CRUSHER_ID) yield* countedMove(survey.findBombCard(), cell);
    if (cell.column > 0) yield* countedMove(survey.findDefenseCard(), cell);
    const lane = survey.cells(1, cell.column, [cell.row]);
    const bare = lane.find(({ column, row }) => !checkIsFoodOnGrid(survey.battle, column, row));
    yield* countedMove(survey.findAttackCard(), bare);
  },

  /** A card in the cell of a boss. */
  [Name.CheckBossEnemyUseCard](survey, { arrPutBattleCardTypeList: types = [] }) {
    const boss = survey.findBossEntity();
    if (!boss) return [];
    const { column, row } = cellOf(survey, boss);
    return row < 0 ? [] : move(survey.cardOf(...types), { column: column < 0 ? BOSS_COLUMN : column, row });
  },
};

// For the ground

/**
 * One move for each column: its first free cell of the wanted ground, or else the last cell found in earlier columns.
 */
export function* groundMoves(survey: Survey, script: BattleAIScript, card: BattleCardData): Iterable<Move> {
  const { minColumn = 1, maxColumn = survey.columnCount, gridType } = script;
  const isBare = (cell: GridCell) =>
    survey.battle.grid.getMapGridStatus(cell.column, cell.row) === gridType && survey.isEmpty(cell, FOOD_BOTTOM);
  let cell: GridCell | undefined;
  for (const column of span(minColumn, maxColumn)) {
    cell = survey.cells(column, column).find(isBare) ?? cell;
    yield* countedMove(card, cell);
  }
}

// For each card of the hand

type CardRule = (survey: Survey, script: BattleAIScript, card: BattleCardData) => Move[];

const limited =
  (rule: CardRule): CardRule =>
  (survey, script, card) =>
    survey.hasReached(script.battleCardType, script.maxCardCount) ? [] : rule(survey, script, card);

export const CARD_RULES: Record<string, CardRule | undefined> = {
  /** A brazier in front of the straight shooters of a lane that has no brazier yet. */
  [Name.CheckPutBrazierCardOnMapGrid]: limited((survey, script, card) => {
    const { battleCardType: type = 0, minColumn = 1, maxColumn = survey.columnCount } = script;
    const hasShooter = (row: number) =>
      survey
        .cells(0, maxColumn - 1, [row])
        .some((cell) => survey.isUsable(cell) && survey.holds(cell, STRAIGHT_SHOOTERS));
    const hasOne = (row: number) =>
      survey.cells(0, survey.columnCount, [row]).some((cell) => survey.holds(cell, [type]));
    const row = survey.rows.find(
      (row) => hasShooter(row) && survey.isEmpty({ column: minColumn, row }) && !hasOne(row),
    );
    return row === undefined ? [] : move(card, { column: maxColumn, row }, type);
  }),

  /** The next free cell in the columns of the script. */
  [Name.CheckPutCardOnMapGrid]: limited((survey, { battleCardType: type, minColumn, maxColumn }, card) => {
    const search = type === T.SHOOTING_LINE4 ? 'getCardGridDataByHightRow' : 'getCardGridData';
    return move(card, survey[search](FOOD_MIDDLE, minColumn, maxColumn), type);
  }),

  /** The cells that the script lists. */
  [Name.CheckPutDefAirCardOnMapGrid]: limited((survey, { battleCardType: type, arrRowColumnList = [] }, card) =>
    arrRowColumnList.filter((cell) => survey.isEmpty(cell)).flatMap((cell) => move(card, cell, type)),
  ),

  /** Protects a valuable card, if the player has enough fire. */
  [Name.CheckProtectCardOnMapGrid]: limited((survey, script, card) => {
    const { battle } = survey;
    if (battle.getSurplusFireValue(battle.currentUin) < (script.minFireValue ?? 0)) return [];
    return move(card, survey.getProtectCardGridDataByType(script.arrBattleCardTypeList), script.battleCardType);
  }),

  /** An ice card, if there are many mice. */
  [Name.CheckIceCardOnMapGrid]: (survey, { battleCardType: type, maxEnemyCount = 0 }) =>
    survey.battle.lists.arrEnemyCommonModelList.length >= maxEnemyCount
      ? move(survey.cardOf(type), survey.firstFreeCell())
      : [],

  /** A card for the moment when a mouse has nearly got past the players. */
  [Name.CheckEndColumnUseCardOnMapGrid]: (survey, { battleCardType: type, maxColumn = survey.columnCount }) =>
    survey.findDataNearEntity(maxColumn) ? move(survey.cardOf(type), survey.firstFreeCell()) : [],

  /** A card in column 0, behind cards that also shoot backwards. */
  [Name.CheckPutReboundOnMapGrid](survey, { battleCardType: type, arrBattleCardTypeList: types = [] }, card) {
    const hasShooter = (row: number) =>
      survey.cells(1, survey.columnCount, [row]).some((cell) => survey.holds(cell, types));
    const row = survey.rows.findLast((row) => survey.isEmpty({ column: 0, row }) && hasShooter(row));
    return row === undefined ? [] : move(card, { column: 0, row }, type);
  },
};
