import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { ATTACK_TYPE, BATTLE_CODE, GUN_SKILL, MODEL_CAMP, MODEL_ID } from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { BattleGemModel } from '../model/BattleGemModel';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { EntityModel } from '../model/EntityModel';
import type { GridCell } from '../world/Ground';

// What gems do when their player uses them. Every skill is a row of one table.

interface Use {
  battle: BattleBaseControl;
  gem: BattleGemModel;
  avatar: BattlePlayerModel;
  isMirrored: boolean;
}

/**
 * Where a skill creates a model, and the cell that the model belongs to, which need not be the one at that position.
 */
interface Spot extends GridCell {
  position: Vector;
  /** The card on the map that the skill improves. */
  card?: EntityModel;
}

interface Skill {
  spots?: (use: Use) => Spot[];
  /** Id of the model to create, if it is not the gem's own. */
  modelID?: string;
  /** Each model appears after a random wait of fewer logic frames than this. */
  delay?: number;
  each?: (model: EntityModel, gem: BattleGemModel, spot: Spot) => void;
  act?: (use: Use) => void;
}

const NOWHERE = MAP_COLUMN_BEFORE_LINE;

/**
 * `column` counts from the left, or from the right if the avatar looks left.
 * @param told the cell that the model belongs to, if it is not the one where it appears
 */
function spot({ battle: { grid }, isMirrored }: Use, column: number, row: number, told?: GridCell) {
  const ownColumn = isMirrored ? grid.mapColumnCount - 1 - column : column;
  return { position: grid.getMapFixedPosition(ownColumn, row), column: ownColumn, row, ...told };
}

const range = (count: number): number[] => Array.from({ length: count }, (_, i) => i);
const lanes = ({ battle }: Use) => range(battle.grid.mapRowCount);
const lastColumn = ({ battle }: Use) => battle.grid.mapColumnCount - 1;

function shuffledLanes(use: Use): number[] {
  const rows = lanes(use);
  for (let i = rows.length - 1; i > 0; i--) {
    const other = use.battle.random.battleRandom('shuffledLanes') % (i + 1);
    [rows[i], rows[other]] = [rows[other]!, rows[i]!];
  }
  return rows;
}

/** Models that run along as many random lanes as the gem's value says, starting beside the map. */
const runners: Skill = {
  spots: (use) =>
    shuffledLanes(use)
      .slice(0, use.gem.value)
      .map((row) => spot(use, -1, row)),
};

const BOMB_CELLS = [
  { row: 0, fromRight: 0 },
  { row: 2, fromRight: 0 },
  { row: 4, fromRight: 0 },
  { row: 1, fromRight: 2 },
  { row: 3, fromRight: 2 },
];

/** In a team, a gem's value comes from another player's client. A huge number of stars would freeze this client. */
const STARS_MAX = 200;
/** While the gem UP_STAR raises a card, it fights like one from the tables at this star level. */
const LENT_STARS = 10;
const FIRE_BULLET_RATE = 200;
/**
 * The interval in the water wave's own script, in logic frames. The gem's value is how much of it is left at the start.
 */
const WATER_TIME = 15000;
const WATER_TIME_MAX = 14850;

const SKILLS: Partial<Record<string, Skill>> = {
  [GUN_SKILL.STAR_FIRE]: { act: useStarFire },
  [GUN_SKILL.ICE_MOUNTAIN]: { spots: (use) => lanes(use).map((row) => spot(use, 0, row)), delay: 10 },
  [GUN_SKILL.RAY_LIGHT]: runners,
  [GUN_SKILL.CAT]: runners,
  [GUN_SKILL.BOOM]: {
    spots: (use) =>
      BOMB_CELLS.filter(({ row }) => row < use.battle.grid.mapRowCount).map(({ row, fromRight }) =>
        spot(use, lastColumn(use) - fromRight, row, { column: NOWHERE, row: 0 }),
      ),
    delay: 10,
  },
  [GUN_SKILL.HOLY]: {
    spots: ({ battle }) => [{ position: battle.grid.getMapCenter(), column: NOWHERE, row: 0 }],
    each: (model) => {
      model.missTime = 5;
    },
    act: ({ battle: { lists }, gem, avatar }) => {
      const { arrCardTopModelList, arrCardMiddleModelList, arrCardBottomModelList, arrPlayerModelList } = lists;
      const all = [arrCardTopModelList, arrCardMiddleModelList, arrCardBottomModelList, arrPlayerModelList].flat();
      for (const model of all) if (model.modelCamp === avatar.modelCamp) model.battleData.holyTime = gem.value;
    },
  },
  [GUN_SKILL.GAS]: {
    // The topmost lane stays free.
    spots: (use) =>
      lanes(use)
        .slice(0, -1)
        .map((row) => spot(use, lastColumn(use) - 1, row, { column: NOWHERE, row })),
    delay: 10,
    each: (model, gem) => {
      model.battleData.dieTime = gem.value;
    },
  },
  [GUN_SKILL.FLOUR]: {
    modelID: MODEL_ID.MODEL_FOOD_MIANFENDAI,
    spots: (use) => {
      const columns = range(lastColumn(use) + 1).slice(Math.max(0, lastColumn(use) + 1 - use.gem.value));
      const all = lanes(use).flatMap((row) =>
        columns.map((column) => spot(use, column, row, { column: NOWHERE, row })),
      );
      return all.filter(({ position }) => canTakeFlour(use, position));
    },
    delay: 12,
  },
  [GUN_SKILL.WATER]: {
    spots: (use) => lanes(use).map((row) => spot(use, lastColumn(use), row)),
    each: ({ battleData }, gem) => {
      battleData.cdTime = gem.value < WATER_TIME ? WATER_TIME - gem.value : WATER_TIME_MAX;
    },
  },
  [GUN_SKILL.UP_STAR]: {
    spots: ({ battle: { lists }, gem }) =>
      [lists.arrCardBottomModelList, lists.arrCardMiddleModelList, lists.arrCardTopModelList]
        .flat()
        .filter((card) => card.modelStar < gem.level)
        .map((card) => ({ position: card.position, column: card.column, row: card.row, card })),
    each: (_model, gem, { card }) => {
      card!.updateBattleCardData(analysesCardConfig.getBattleCardData(card!.modelData.modelID, LENT_STARS));
      card!.battleData.upStarLevelTime = gem.value;
    },
    delay: 12,
  },
  [GUN_SKILL.FIRE_BULLET]: {
    act: ({ battle, gem }) => {
      battle.upSmallBulletRate = FIRE_BULLET_RATE;
      battle.upSmallBulletTime = gem.value;
    },
  },
};

function canTakeFlour({ battle, avatar }: Use, { x, y }: Vector): boolean {
  const flour = analysesCardConfig.getModelData(MODEL_ID.MODEL_FOOD_MIANFENDAI);
  return flour !== undefined && battle.checkCanPutOnMapGrid(x, y, flour, avatar.modelCamp, false) === BATTLE_CODE.NONE;
}

/** What a skill needs to know; null if the gem can't be used now. */
function readyGem(battle: BattleBaseControl, uin: number, gemID: string): Use | null {
  const avatar = battle.getBattlePlayerModel(uin);
  const gem = avatar?.arrBattleGemModelList.find((held) => held.gemID === gemID);
  if (!avatar || !gem?.isNotCDTime() || !avatar.getBaseModelByEquipID(gem.equipID)) return null;
  return { battle, gem, avatar, isMirrored: avatar.isChangeFace() };
}

/** Uses a gem, if it is ready. */
export function useBattleGemSkill(battle: BattleBaseControl, uin: number, gemID: string): void {
  const use = readyGem(battle, uin, gemID);
  if (!use) return;
  const { gem } = use;
  const skill = SKILLS[gem.baseGemID];
  for (const place of skill?.spots?.(use) ?? []) {
    const model = createSkill(use, skill!.modelID ?? gem.baseGemID, place, use.isMirrored);
    if (!model) continue;
    skill!.each?.(model, gem, place);
    if (skill!.delay) model.missTime = battle.random.battleRandom('useBattleGemSkill') % skill!.delay;
  }
  skill?.act?.(use);
  gem.startLoadCDTime();
  battle.outside.emit('ADD_ENTITY_GEM_TITLE', gem.baseGemID);
}

function createSkill({ battle }: Use, modelID: string, place: Spot, isMirrored: boolean): EntityModel | null {
  const { position, column, row } = place;
  const card = analysesCardConfig.getBattleCardData(modelID, 0);
  const model = battle.initEntityModel(modelID, position, column, row, MODEL_CAMP.DEFAULT, card);
  if (!model) return null;
  model.setChangeFace(isMirrored);
  battle.lists.delayAddEntityModel(model);
  return model;
}

/** Stars fall on mice, at most two on each. The remaining stars fall anywhere. */
function useStarFire(use: Use): void {
  const hitCounts = new Map<number, number>();
  let placed = 0;
  const stars = Math.min(use.gem.value, STARS_MAX);
  for (let i = 0; i < stars; i++) if (aimStar(use, hitCounts)) placed++;
  for (; placed < stars; placed++) dropStrayStar(use);
}

function aimStar(use: Use, hitCounts: Map<number, number>): boolean {
  const { battle, gem, isMirrored } = use;
  const { arrEnemyCommonModelList, arrEnemyPriorityModelList, arrEnemyToolModelList } = battle.lists;
  const find = (list: EntityModel[]) => battle.targets.checkTypeWithList(list, hitCounts, isMirrored);
  const target = find(arrEnemyCommonModelList) ?? find(arrEnemyPriorityModelList) ?? find(arrEnemyToolModelList);
  if (!target) return false;
  const place = { position: target.position, column: NOWHERE, row: 0 };
  const star = createSkill(use, gem.baseGemID, place, isMirrored);
  if (!star) return false;
  if (target.battleData.holyTime <= 0) {
    const damage = star.battleData.attack1;
    target.updateDecreaseHp(damage, star.modelData.ignoreShield === 0);
    target.setBeAttackStatus(ATTACK_TYPE.BOMB, star, damage, 0);
  }
  hitCounts.set(target.baseModelUniqueID, (hitCounts.get(target.baseModelUniqueID) ?? 0) + 1);
  return true;
}

function dropStrayStar(use: Use): void {
  const { battle, gem } = use;
  const { mapRowCount, mapColumnCount } = battle.grid;
  const draw = () => battle.random.battleRandom('dropStrayStar');
  const row = draw() % mapRowCount;
  const column = mapColumnCount > 2 ? (draw() % (mapColumnCount - 2)) + 1 : 1;
  const position = battle.grid.getMapFixedPosition(column, row);
  position.x += (draw() % 70) - 70;
  const star = createSkill(use, gem.baseGemID, { position, column: NOWHERE, row: 0 }, false);
  if (star) star.missTime = draw() % 12;
}
