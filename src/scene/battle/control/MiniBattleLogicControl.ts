/*
 * Sets up and runs a battle under MINI_RULES on the shared frame steps. initBattleData lays out
 * the map and leaves the battle READY, initBattlePlayer then needs that grid to place the avatar,
 * and startLogicBattle begins or resumes play. Avatar and super weapon are only queued at first;
 * they join the model lists when a logic frame reaches dealDelayAddModels.
 */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { BATTLE_STATE, EQUIP_ATTR_TYPE, EQUIP_POS_TYPE } from '../../../define';
import type { BattlePlayerData } from '../../../protocols/records';
import type { BattlePlayerModel } from '../model/BattlePlayerModel';
import { vector } from '../model/records';
import { onFlyFiresMove } from '../rules/fire';
import { updateBattlePlayerGemList } from '../rules/gemPowers';
import { applyOwnBonuses, attrOf, bindWeapon } from '../rules/players';
import { addMapFixedEntityData } from '../rules/setup';
import { BattleBaseControl, type BattleOutside, type Watched } from './BattleBaseControl';
import { BattleRandom, RANDOM_MODE } from './battleRandom';
import { MINI_RULES } from './battleRules';
import {
  checkAllScripts,
  checkGameOverCondition,
  checkModelOutMap,
  dealDelayAddModels,
  delayDeleteModels,
  onAllModelAction,
} from './frameSteps';

const PLAYER_CELL = { column: 2, row: 1 };
const SUPER_WEAPON_X = 100;
/**
 * The element type admits undefined so that `includes` accepts the position of equipment without a
 * record; such equipment is not filtered out here and goes on to bindWeapon.
 */
const NOT_CARRIED: (number | undefined)[] = [EQUIP_POS_TYPE.TITLE, EQUIP_POS_TYPE.COSTUME];

export type MiniBattle = Watched<MiniBattleLogicControl>;

/** A small battle that plays by itself and shows a card, a mouse or a piece of equipment at work. */
export class MiniBattleLogicControl extends BattleBaseControl {
  /** A demonstration has dice of its own, because it may run at the same time as a battle that other clients share. */
  constructor(outside: BattleOutside) {
    super(MINI_RULES, outside, new BattleRandom());
    // In this mode isBattleMode ignores its percentage and only tests whether the roll is even: a
    // roll of 37 against 90 per cent succeeds in BATTLE_MODE, but fails here.
    this.random.setRandomMode(RANDOM_MODE.MINI_BATTLE_MODE);
  }

  protected runLogicFrame(): void {
    if (this.upSmallBulletTime > 0) this.upSmallBulletTime--;
    checkAllScripts(this);
    updateBattlePlayerGemList(this);
    onAllModelAction(this);
    checkModelOutMap(this);
    // Must run before the waiting models join: a model both made and removed in this frame is then
    // taken out of the waiting queue and never enters the lists.
    delayDeleteModels(this);
    dealDelayAddModels(this);
    onFlyFiresMove(this);
    checkGameOverCondition(this);
  }

  override updateBattleTransGemSkill(): void {}

  initBattleData(uin: number, mapId: number): void {
    this.currentUin = uin;
    this.mapInfo = analysesChapterConfig.getMapInfoById(mapId) ?? null;
    this.initBattleModelData();
    this.setBattleStatus(BATTLE_STATE.READY);
    this.initBattleMapData(mapId);
  }

  /** Puts the player's avatar on the map with all its equipment. */
  initBattlePlayer(data: BattlePlayerData | null): void {
    // Without an avatar the battle is not lost: checkGameOverCondition ignores an empty player
    // map. The non-null assertion on the avatar below relies on this check.
    if (!data || !analysesCardConfig.getModelData(data.costumeEquipID)) return;
    const { column, row } = PLAYER_CELL;
    const position = this.grid.getMapFixedPosition(column, row);
    const avatar = this.initPlayerEntityModel(data.costumeEquipID, position, column, row, null)!;
    avatar.initBattlePlayerData(data);
    const strength = attrOf(data, EQUIP_ATTR_TYPE.STRENGTH);
    // The flat values go in before the percentages, and STRENGTH serves as the percentage for both
    // attack and full HP.
    avatar.onAttackAddValue(attrOf(data, EQUIP_ATTR_TYPE.ATTACK));
    avatar.addFullHp(attrOf(data, EQUIP_ATTR_TYPE.HP));
    avatar.onAttackAddPercent(strength);
    avatar.addFullHpPercent(strength);
    applyOwnBonuses(this, avatar, data);
    for (const equipID of Object.keys(data.distEquipGems)) this.carry(avatar, data, equipID);
    this.distBattlePlayerModels.set(data.uin, avatar);
    this.setMapGridModelHash(avatar, column, row);
    this.lists.delayAddEntityModel(avatar);
  }

  private carry(avatar: BattlePlayerModel, { distEquipGems }: BattlePlayerData, equipID: string): void {
    const pos = analysesCardConfig.getModelInfoByID(equipID)?.pos;
    if (NOT_CARRIED.includes(pos)) return;
    // A super weapon whose own model can't be made is not bound either, and its gems are left out.
    if (pos === EQUIP_POS_TYPE.SUPER_WEAPON && !this.addSuperWeapon(avatar, equipID)) return;
    if (bindWeapon(this, avatar, equipID, null)) avatar.addBattleGemModel(equipID, distEquipGems[equipID]!);
  }

  private addSuperWeapon(avatar: BattlePlayerModel, equipID: string): boolean {
    const { battleMapData } = this.grid;
    battleMapData.homeGunCount++;
    const position = vector(battleMapData.mapStartX + SUPER_WEAPON_X, avatar.position.y);
    const weapon = this.initEntityModel(equipID, position, 0, avatar.row, avatar.modelCamp, null);
    if (!weapon) return false;
    avatar.supperWeaponEntityModel = weapon;
    this.lists.delayAddEntityModel(weapon);
    return true;
  }

  addMapFixedEntityData(): void {
    // The bare name is the imported function, not this method, so nothing recurses.
    addMapFixedEntityData(this);
  }

  startLogicBattle(): void {
    // Has to be tested before the status changes. After a pause the state is WAIT, so a battle
    // stopped at frame 120 goes on from 120, while one fresh from initBattleData starts at 0.
    if (this.battleState === BATTLE_STATE.READY) this.battleGameFrames = 0;
    this.setBattleStatus(BATTLE_STATE.PLAYING);
    this.battleGameOver = false;
  }

  pauseBattle(): void {
    this.setBattleStatus(BATTLE_STATE.WAIT);
  }
}
