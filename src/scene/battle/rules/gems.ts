/*
 * Drives the gems in the players' equipment, and drops ice onto the map. Passive powers are looked
 * up once per logic frame in `battle.rules.powers`, act on the model that holds the gem and then
 * wait out their own passive cooldown. Used skills take another path: a row of `SKILLS` yields
 * places, a model is created at each, and a closing action may change cards, players or the battle
 * itself. Chance comes from `battle.random`, so the number and order of draws are part of the
 * outcome: an added, dropped or moved draw changes what later ones return.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import {
  ATTACK_TYPE,
  BATTLE_CODE,
  EQUIP_POS_TYPE,
  GUN_SKILL,
  MODEL_ACTION_FRAME,
  MODEL_CAMP,
  MODEL_ID,
} from '../../../define';
import { MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { BattleCardData, BoxColliderData, Vector } from '../../../protocols/records';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { BattleGemModel } from '../model/BattleGemModel';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { EntityModel } from '../model/EntityModel';
import { collisionCube, vector } from '../model/records';
import { throwFire } from './fire';
import { range } from './range';

// Gems in the avatars' equipment: powers that work by themselves, and skills that players fire.

const { DEFAULT, SYSTEM } = MODEL_CAMP;

/**
 * Reads the table at star level 0, so models created here do not grow with the stars of a card or
 * the level of a gem.
 */
const cardOf = (modelID: string): BattleCardData | null => analysesCardConfig.getBattleCardData(modelID, 0);

// Powers

interface Power {
  /** Works on the equipment that holds the gem. */
  act?: (host: EntityModel, value: number, battle: BattleBaseControl, avatar: BattlePlayerModel) => void;
  /** Logic frames until it works again; without them it works once. */
  every?: number;
}

/** By kind of gem. */
export type Powers = Partial<Record<string, Power>>;

/**
 * Writes the bonus to `addBulletCount` and leaves `bulletCount` alone, unlike `setBullets`. The
 * value is assigned, not added, so acting twice would not stack it.
 */
const addBullets: Power = {
  act: ({ battleData }, value) => {
    battleData.addBulletCount = value;
  },
};
const setBullets: Power = {
  act: ({ battleData }, value) => {
    battleData.bulletCount = value;
  },
};
/**
 * The interval is kept in two places, and both get the gem's value so that they agree. A host
 * without card data gets just the first.
 */
const setInterval: Power = {
  act: ({ battleData, battleCardData }, value) => {
    battleData.defaultTime1 = value;
    if (battleCardData) battleCardData.defaultTime1 = value;
  },
};
const setSecondAttack: Power = {
  act: ({ battleData }, value) => {
    battleData.attack2 = value;
  },
};
const raiseAttack: Power = { act: (host, value) => host.onAttackAddPercent(value) };

/** Those without an act are already in the values that the server sends. */
export const PASS_POWERS: Powers = {
  [GUN_SKILL.BACK_FIRE]: {
    // Pays the wearer directly. The host goes unused, but it must still exist, because
    // `updateBattleGemSkill` skips gems without one.
    act: (_host, value, _battle, avatar) => void avatar.addFireValue(value),
    every: MODEL_ACTION_FRAME,
  },
  [GUN_SKILL.ADD_FIRE]: {
    // No options are passed, so the fire takes the camp of the host, and `throwFire` draws twice
    // for its hop.
    act: (host, value, battle) => throwFire(battle, host, MODEL_ID.MODEL_FIRE, value),
    every: 225,
  },
  [GUN_SKILL.ICE]: { act: (host, _value, battle) => chillAround(battle, host), every: 30 },
  [GUN_SKILL.BOUNCE_ATTACK]: {
    act: ({ battleData }, value) => {
      battleData.bounceAttackValue = value;
    },
  },
  [GUN_SKILL.SEA_GOD_HP]: { act: (host, value) => host.addFullHpPercent(value) },
  [GUN_SKILL.SEA_GOD_COUNT]: addBullets,
  [GUN_SKILL.STAR_RAIN_COUNT]: addBullets,
  [GUN_SKILL.DEAD_GOD_COUNT]: {
    // Sets both counts to the same value, while the demonstration's entry replaces this with
    // `setBullets` and so leaves `addBulletCount` untouched.
    act: ({ battleData }, value) => {
      battleData.addBulletCount = value;
      battleData.bulletCount = value;
    },
  },
  [GUN_SKILL.DEAD_GOD_CD]: setInterval,
  [GUN_SKILL.SPEED]: setInterval,
  [GUN_SKILL.AUTO_GUN_ATTACK2]: setSecondAttack,
  [GUN_SKILL.AUTO_GUN_ATTACK3]: setSecondAttack,
  [GUN_SKILL.SHOT_VERTIGO]: {
    act: ({ battleState }, value) => {
      battleState.scriptRandomPer = value;
    },
  },
  [GUN_SKILL.ATTACK_ADD_PERCENT]: {},
  [GUN_SKILL.HP]: {},
  [GUN_SKILL.SEA_GOD_ATTACK]: {},
  [GUN_SKILL.DEAD_GOD_ATTACK]: {},
  [GUN_SKILL.ATTACK]: {},
};

/** A demonstration gets no values from the server: its gems raise them here. */
export const MINI_POWERS: Powers = {
  ...PASS_POWERS,
  [GUN_SKILL.ATTACK_ADD_PERCENT]: raiseAttack,
  [GUN_SKILL.ATTACK]: raiseAttack,
  [GUN_SKILL.SEA_GOD_ATTACK]: raiseAttack,
  [GUN_SKILL.DEAD_GOD_ATTACK]: raiseAttack,
  [GUN_SKILL.HP]: { act: (host, value) => host.addFullHp(value) },
  [GUN_SKILL.SEA_GOD_COUNT]: setBullets,
  [GUN_SKILL.STAR_RAIN_COUNT]: setBullets,
  [GUN_SKILL.DEAD_GOD_COUNT]: setBullets,
  [GUN_SKILL.ICE]: { act: PASS_POWERS[GUN_SKILL.ICE]!.act },
};

/** One logic frame of all gems, players in rising order of their ids. */
export function updateBattlePlayerGemList(battle: BattleBaseControl): void {
  for (const avatar of battle.getBattlePlayerModelList()) updateBattleGemSkill(battle, avatar);
}

/**
 * A gem acts when its passive cooldown is over, its kind has an entry in the table and its host is
 * present. If the host is missing, the cooldown is not restarted, so the gem tries again on the
 * next frame.
 */
function updateBattleGemSkill(battle: BattleBaseControl, avatar: BattlePlayerModel): void {
  for (const gem of avatar.arrBattleGemModelList) {
    // Runs before the checks, so time also passes for gems that have no passive power or no host
    // at the moment.
    gem.updateBattleFrame();
    const power = battle.rules.powers[gem.baseGemID];
    const host = gem.isNotPassiveCDTime() && power && hostOf(battle, avatar, gem);
    if (!host) continue;
    power.act?.(host, gem.value, battle, avatar);
    // A power without `every` gets -1, which stands for working once. This includes the empty
    // entries, which change nothing but are marked as done in the same way.
    gem.setPassiveCDTime(power.every ?? -1);
  }
}

/** The equipment that holds the gem. Super weapons stand beside the avatar, in demonstrations also with him. */
function hostOf({ rules }: BattleBaseControl, avatar: BattlePlayerModel, { equipID }: BattleGemModel) {
  const isSuper = analysesCardConfig.getModelInfoByID(equipID)?.pos === EQUIP_POS_TYPE.SUPER_WEAPON;
  return isSuper && !rules.bindsSuperWeapons ? avatar.supperWeaponEntityModel : avatar.getBaseModelByEquipID(equipID);
}

/**
 * Reaches 105 to either side in x and y, so 210 across, and from -30 to 80 in z. `collisionCube()`
 * supplies the remaining fields.
 */
const CHILL_BOX: BoxColliderData = { ...collisionCube(), bottom: vector(-105, -105, -30), top: vector(105, 105, 80) };

/**
 * Collects the mice of both lists that the box around the host meets, and only then applies the
 * status. The damage passed is 0, so this hit brings the ice status alone. Mice in the tool list
 * are not looked at.
 */
function chillAround({ targets, lists }: BattleBaseControl, host: EntityModel): void {
  const box = collisionCube();
  host.updateCommonCollisionCube(box, CHILL_BOX);
  const chilled: EntityModel[] = [];
  targets.onAttackTypeWithList(host, lists.arrEnemyPriorityModelList, box, chilled);
  targets.onAttackTypeWithList(host, lists.arrEnemyCommonModelList, box, chilled);
  for (const mouse of chilled) mouse.setBeAttackStatus(ATTACK_TYPE.ICE2, host, 0, 0);
}

const TRANS_FIRE_CHANCE = 30;

/** The best of the gems that turn a burst mouse into fire, for all players. */
export function updateBattleTransGemSkill(battle: BattleBaseControl, target: EntityModel): void {
  const avatars = battle.getBattlePlayerModelList();
  let best: BattleGemModel | null = null;
  for (const gem of avatars.flatMap((avatar) => avatar.arrBattleGemModelList)) {
    // The comparison is strict, so among gems of equal level the first one found stays the best.
    if (gem.baseGemID === GUN_SKILL.TRANS_FIRE && (!best || gem.level > best.level)) best = gem;
  }
  // Without such a gem no number is drawn. Otherwise remainders 0 to 29 act, which is 30 in 100: a
  // roll of 129 leaves 29 and acts, 130 leaves 30 and does not.
  if (!best || battle.random.battleRandom('updateBattleTransGemSkill') % 100 >= TRANS_FIRE_CHANCE) return;
  // The camp is given explicitly, since `throwFire` would otherwise use that of the mouse.
  throwFire(battle, target, MODEL_ID.MODEL_FIRE, best.value, { camp: DEFAULT });
  // Each player gets the full value, also those who wear no such gem.
  for (const avatar of avatars) avatar.addFireValue(best.value);
}

// Skills

interface Use {
  battle: BattleBaseControl;
  gem: BattleGemModel;
  avatar: BattlePlayerModel;
  /**
   * Taken from the avatar once per use, so that the places and the facing of the models agree.
   */
  isMirrored: boolean;
}

/** Where a skill creates a model, and the cell that this model is told. */
interface Spot {
  position: Vector;
  column: number;
  row: number;
  /** The card that the model is for. */
  card?: EntityModel;
}

/**
 * `useBattleGemSkill` runs the parts in a fixed order: `spots` once, then for each created model
 * `each` followed by the random wait, and last `act` once. A skill may consist of `act` alone.
 */
interface Skill {
  spots?: (use: Use) => Spot[];
  /** Instead of the gem's own model. */
  modelID?: string;
  /** The model appears within so many frames. */
  delay?: number;
  each?: (model: EntityModel, gem: BattleGemModel, spot: Spot) => void;
  act?: (use: Use) => void;
}

/**
 * Told to a model in place of a real column. Its position still puts it on the map, so the two
 * need not match.
 */
const NOWHERE = MAP_COLUMN_BEFORE_LINE;

/** Columns count from the players' side; for an avatar that looks left, from the other. */
function spot(
  { battle: { grid }, isMirrored }: Use,
  column: number,
  row: number,
  told?: { column: number; row: number },
) {
  // On a map with 9 columns, column 0 becomes 8 for a mirrored avatar, and -1 becomes 9, which is
  // again just beside the map. `told` then replaces the column and row, but not the position.
  const ownColumn = isMirrored ? grid.mapColumnCount - 1 - column : column;
  return { position: grid.getMapFixedPosition(ownColumn, row), column: ownColumn, row, ...told };
}

const lanes = ({ battle }: Use) => range(battle.grid.mapRowCount);
const lastColumn = ({ battle }: Use) => battle.grid.mapColumnCount - 1;

/**
 * Swaps from the end downwards, each time with a random index up to and including the current one.
 * Every lane therefore stays in the list exactly once, and a map with 7 rows takes 6 draws.
 */
function shuffledLanes(use: Use): number[] {
  const rows = lanes(use);
  for (let i = rows.length - 1; i > 0; i--) {
    const other = use.battle.random.battleRandom('shuffledLanes') % (i + 1);
    [rows[i], rows[other]] = [rows[other]!, rows[i]!];
  }
  return rows;
}

/** Runs down some of the lanes, from beside the map. */
const runners: Skill = {
  // The first lanes of a shuffled list are distinct, so no two runners share one. A value above
  // the number of rows gives one runner per lane.
  spots: (use) =>
    shuffledLanes(use)
      .slice(0, use.gem.value)
      .map((row) => spot(use, -1, row)),
};

/** Rows of the bombs, and their columns from the right. */
const BOMB_CELLS = [
  { row: 0, fromRight: 0 },
  { row: 2, fromRight: 0 },
  { row: 4, fromRight: 0 },
  { row: 1, fromRight: 2 },
  { row: 3, fromRight: 2 },
];

/**
 * The level applies whatever the gem's own level is; that one only decides which cards qualify.
 */
const UP_STAR_LEVEL = 10;
const FIRE_BULLET_RATE = 200;
/** The interval of the wave's own script, from which the gem's value takes. */
const WATER_TIME = 15000;
const WATER_TIME_MAX = 14850;

const SKILLS: Partial<Record<string, Skill>> = {
  [GUN_SKILL.STAR_FIRE]: { act: useStarFire },
  [GUN_SKILL.ICE_MOUNTAIN]: { spots: (use) => lanes(use).map((row) => spot(use, 0, row)), delay: 10 },
  [GUN_SKILL.RAY_LIGHT]: runners,
  [GUN_SKILL.CAT]: runners,
  [GUN_SKILL.BOOM]: {
    // Bombs for rows that a small map lacks are left out: with 4 rows the one in row 4 is gone.
    // With 9 columns the rest stand in columns 8 and 6, or 0 and 2 when mirrored.
    spots: (use) =>
      BOMB_CELLS.filter(({ row }) => row < use.battle.grid.mapRowCount).map(({ row, fromRight }) =>
        spot(use, lastColumn(use) - fromRight, row, { column: NOWHERE, row: 0 }),
      ),
    delay: 10,
  },
  [GUN_SKILL.HOLY]: {
    spots: ({ battle }) => [{ position: battle.grid.getMapCenter(), column: NOWHERE, row: 0 }],
    each: (model) => {
      // This fixed wait holds because the skill has no `delay`, which would overwrite `missTime`
      // after `each`.
      model.missTime = 5;
    },
    // Covers cards and players of the avatar's camp, and runs even if the model in the centre
    // could not be created. The time is assigned, so a second use restarts it and does not add to
    // it.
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
      // Takes the last columns: with 9 columns and a value of 3 these are 6, 7 and 8. The lower
      // bound of 1 matters, because `slice(-0)` would return every column. A value above the
      // column count simply gives all of them.
      const columns = range(lastColumn(use) + 1).slice(-Math.max(1, use.gem.value));
      const all = lanes(use).flatMap((row) =>
        columns.map((column) => spot(use, column, row, { column: NOWHERE, row })),
      );
      // The whole list is checked before the first flour is created, so flours of the same use do
      // not block one another.
      return all.filter(({ position }) => canTakeFlour(use, position));
    },
    delay: 12,
  },
  [GUN_SKILL.WATER]: {
    spots: (use) => lanes(use).map((row) => spot(use, lastColumn(use), row)),
    each: ({ battleData }, gem) => {
      // A value of 3000 leaves 12000 frames. From 15000 on the difference would be zero or
      // negative, so 14850 is used.
      battleData.cdTime = gem.value < WATER_TIME ? WATER_TIME - gem.value : WATER_TIME_MAX;
    },
  },
  [GUN_SKILL.UP_STAR]: {
    // A gem of level 8 takes a card with 7 stars, but not one with 8. Cards already being removed
    // are skipped.
    spots: ({ battle: { lists }, gem }) =>
      [lists.arrCardBottomModelList, lists.arrCardMiddleModelList, lists.arrCardTopModelList]
        .flat()
        .filter((card) => !card.battleState.isDeleteDie && card.modelStar < gem.level)
        .map((card) => ({ position: card.position, column: card.column, row: card.row, card })),
    // `card` is set on every spot that this skill returns, hence the assertions. If the model for
    // a card can't be created, `each` is not called and that card is not raised.
    each: (_model, gem, { card }) => {
      card!.updateBattleCardData(analysesCardConfig.getBattleCardData(card!.modelData.modelID, UP_STAR_LEVEL));
      card!.battleData.upStarLevelTime = gem.value;
    },
    delay: 12,
  },
  [GUN_SKILL.FIRE_BULLET]: {
    // The rate and time belong to the battle and not to the avatar, so a later use by any player
    // overwrites them.
    act: ({ battle, gem }) => {
      battle.upSmallBulletRate = FIRE_BULLET_RATE;
      battle.upSmallBulletTime = gem.value;
    },
  },
};

/**
 * Without table data for the flour no cell qualifies, and the skill creates nothing.
 */
function canTakeFlour({ battle, avatar }: Use, { x, y }: Vector): boolean {
  const flour = analysesCardConfig.getModelData(MODEL_ID.MODEL_FOOD_MIANFENDAI);
  return flour !== undefined && battle.checkCanPutOnMapGrid(x, y, flour, avatar.modelCamp, false) === BATTLE_CODE.NONE;
}

/** Fires a gem that is ready. */
export function useBattleGemSkill(battle: BattleBaseControl, uin: number, gemID: string): void {
  const avatar = battle.getBattlePlayerModel(uin);
  const gem = avatar?.arrBattleGemModelList.find((held) => held.gemID === gemID);
  // The player must exist, carry the gem, have it off cooldown and still have its equipment on the
  // field. Returning here comes before any draw or cooldown, so a refused use leaves no trace.
  if (!avatar || !gem?.isNotCDTime() || !avatar.getBaseModelByEquipID(gem.equipID)) return;
  const skill = SKILLS[gem.baseGemID];
  const use = { battle, gem, avatar, isMirrored: avatar.isChangeFace() };
  for (const place of skill?.spots?.(use) ?? []) {
    const model = createSkill(use, skill!.modelID ?? gem.baseGemID, place, use.isMirrored);
    if (!model) continue;
    skill!.each?.(model, gem, place);
    // Drawn only for models that were created. A `delay` of 10 gives a wait of 0 to 9 frames.
    if (skill!.delay) model.missTime = battle.random.battleRandom('useBattleGemSkill') % skill!.delay;
  }
  skill?.act?.(use);
  // The cooldown starts even if no model was created, for example when no cell could take flour,
  // and also for a kind without a row in `SKILLS`.
  gem.startLoadCDTime();
  battle.outside.emit('ADD_ENTITY_GEM_TITLE', gem.baseGemID);
}

/**
 * Models belong to the default camp whatever the camp of the avatar. A null result means that
 * nothing was queued, and callers must skip their follow-up work.
 */
function createSkill({ battle }: Use, modelID: string, place: Spot, isMirrored: boolean): EntityModel | null {
  const { position, column, row } = place;
  const model = battle.initEntityModel(modelID, position, column, row, DEFAULT, cardOf(modelID));
  if (!model) return null;
  model.setChangeFace(isMirrored);
  battle.lists.delayAddEntityModel(model);
  return model;
}

/** Stars fall on mice, on none more than twice; what is left over falls anywhere. */
function useStarFire(use: Use): void {
  const { gem } = use;
  const hitCounts = new Map<number, number>();
  let placed = 0;
  // Tries once per star and counts the hits. With a value of 8 and two mice at most 4 stars are
  // aimed, and the second loop drops the other 4. That loop counts attempts, so it ends even if a
  // star can't be created.
  for (let i = 0; i < gem.value; i++) if (aimStar(use, hitCounts)) placed++;
  for (; placed < gem.value; placed++) dropStrayStar(use);
}

function aimStar(use: Use, hitCounts: Map<number, number>): boolean {
  const { battle, gem, isMirrored } = use;
  const { arrEnemyCommonModelList, arrEnemyPriorityModelList, arrEnemyToolModelList } = battle.lists;
  const find = (list: EntityModel[]) => battle.targets.checkTypeWithList(list, hitCounts, isMirrored);
  // Common mice come first, then priority ones, then tools; a later list is searched only if the
  // earlier ones gave no target.
  const target = find(arrEnemyCommonModelList) ?? find(arrEnemyPriorityModelList) ?? find(arrEnemyToolModelList);
  if (!target) return false;
  const place = { position: target.position, column: NOWHERE, row: 0 };
  const star = createSkill(use, gem.baseGemID, place, isMirrored);
  if (!star) return false;
  // The hit lands at once, in the call that uses the gem, with the star's own attack. A mouse with
  // holy time left takes no harm, but the star still counts towards its limit.
  if (target.battleData.holyTime <= 0) {
    const damage = star.battleData.attack1;
    target.updateDecreaseHp(damage, star.modelData.ignoreShield === 0);
    target.setBeAttackStatus(ATTACK_TYPE.BOMB, star, damage, 0);
  }
  hitCounts.set(target.baseModelUniqueID, (hitCounts.get(target.baseModelUniqueID) ?? 0) + 1);
  return true;
}

/**
 * Draws row, column, shift and wait in this order. The star is not mirrored, and no target is hit
 * here.
 */
function dropStrayStar(use: Use): void {
  const { battle, gem } = use;
  const { mapRowCount, mapColumnCount } = battle.grid;
  const draw = () => battle.random.battleRandom('dropStrayStar');
  const row = draw() % mapRowCount;
  // Leaves out both outer columns: 9 columns give 1 to 7. The check for more than 2 avoids a
  // remainder by zero, and smaller maps skip this draw.
  const column = mapColumnCount > 2 ? (draw() % (mapColumnCount - 2)) + 1 : 1;
  const position = battle.grid.getMapFixedPosition(column, row);
  // Shifts the star left by 1 to 70.
  position.x += (draw() % 70) - 70;
  const star = createSkill(use, gem.baseGemID, { position, column: NOWHERE, row: 0 }, false);
  if (star) star.missTime = draw() % 12;
}

// The snow maps

/** Ice falls askew onto a cell of the middle. Maps with fewer rows than that have none. */
const ICE_FALL = 240;
/**
 * `createIceModel` divides by the row count less 3, which has to be at least 1.
 */
const ICE_ROWS_MIN = 4;

/**
 * Picks a cell, starts the ice up and to the side of it, and sends it back by the same offset
 * within `frames`.
 */
export function createIceModel(battle: BattleBaseControl, modelID: string, frames: number): void {
  const { mapRowCount } = battle.grid;
  if (mapRowCount < ICE_ROWS_MIN) return;
  const roll = battle.random.battleRandom('createIceModel');
  // One roll sets both parts. With 7 rows, a roll of 10 gives column 2 + 3 = 5 and row 2 + 2 = 4.
  // Columns run from 3 to 6, and rows from 2 to the last but one, or just 2 when there are 4 rows.
  const cell = { column: (roll % 4) + 3, row: (roll % (mapRowCount - 3)) + 2 };
  const { x, y } = battle.grid.getGridPos(cell.column, cell.row);
  const start = vector(x + ICE_FALL, y + ICE_FALL);
  const ice = battle.initEntityModel(modelID, start, NOWHERE, 0, SYSTEM, cardOf(modelID));
  if (!ice) return;
  // The model itself is created with `NOWHERE` and row 0, so this is where it learns the cell that
  // it falls to.
  ice.targetGridData = cell;
  battle.lists.delayAddEntityModel(ice);
  ice.setMoveData(vector(-ICE_FALL, -ICE_FALL), vector(-2, -2), frames);
}
