import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  MATCH_CAMP_GROUP,
  MATCH_DATA,
  MATCH_TYPE,
  MODEL_CAMP,
} from '../../../define';
import type {
  BattleCardData,
  BattleGameOverData,
  BattlePlayerData,
  TeamData,
  TeamStatusData,
  Vector,
} from '../../../protocols/records';
import type { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { EntityModel } from '../model/EntityModel';
import type { PlacementResult, SynchroTestResult } from '../rules/cards';
import { pickEntityFireModelByGrid } from '../rules/fire';
import { type CostResult, checkCostFireCount, costBattleCardFire } from '../rules/hand';
import * as match from '../rules/match';
import { costumeOf } from '../rules/players';
import { sortedByNumber } from '../world/sortedByNumber';
import { BattleBaseControl, type BattleOutside, type Watched } from './BattleBaseControl';
import type { BattleRandom } from './battleRandom';
import { MATCH_RULES } from './battleRules';
import {
  checkAllScripts,
  checkModelOutMap,
  dealDelayAddModels,
  delayDeleteModels,
  onAllModelAction,
} from './frameSteps';

const { NONE, OUR_ESCAPE, EXCEPTION, ENEMY_ESCAPE, SUCCESS, FAILED, DRAW } = BATTLE_RESULT_TYPE;

/** The other players pay on their own clients, so here they always have enough fire. */
const FIRE_OF_OTHERS = 100000;

export type Match = Watched<MatchLogicControl>;

/** A match: two sides fight for the towers in the middle. The avatars only hold the players' fire. */
export class MatchLogicControl extends BattleBaseControl {
  ourTowerCount = 0;
  enemyTowerCount = 0;
  /** Each side's hits on towers, which decide if both sides hold the same number of towers. */
  ourTowerAttackedCount = 0;
  enemyTowerAttackedCount = 0;
  /** The camp that was last announced as the holder of each lane's tower. */
  private arrMatchTowerCampList: number[] = [];
  private addFireInterval = 0;

  constructor(outside: BattleOutside, random?: BattleRandom) {
    super(MATCH_RULES, outside, random);
  }

  /** Spare. */
  get currentCampGroup(): number {
    return match.groupOf(this, this.currentUin);
  }

  /** Whether the local player plays from the right side of the map. */
  isChangeDirector(): boolean {
    return match.isSeenFromRight(this);
  }

  // Time

  protected runLogicFrame(): void {
    if (this.upSmallBulletTime > 0) this.upSmallBulletTime--;
    this.addFire();
    checkAllScripts(this);
    onAllModelAction(this);
    checkModelOutMap(this);
    delayDeleteModels(this);
    dealDelayAddModels(this);
    this.checkGameOverCondition();
    this.updateMatchTower();
    match.updateMatchHands(this);
  }

  private addFire(): void {
    if (++this.addFireInterval < MATCH_DATA.addInterval) return;
    this.addFireInterval = 0;
    const { addValue, middleFrame, middleAddValue, maxFire } = MATCH_DATA;
    const income = this.battleGameFrames < middleFrame ? addValue : middleAddValue;
    for (const player of this.getBattlePlayerModelList()) player.addFireValue(income, null, maxFire);
  }

  private checkGameOverCondition(): void {
    const rows = this.grid.mapRowCount;
    this.countTowers();
    const isDecided = this.ourTowerCount === rows || this.enemyTowerCount === rows;
    if (isDecided || this.battleGameFrames >= MATCH_DATA.gameTime) this.setBattleStatus(BATTLE_STATE.GAME_OVER);
  }

  /** A lane without a tower belongs to nobody. */
  private countTowers(): void {
    const countOf = (camp: number) =>
      this.lists.arrMatchTowerModelList.reduce((count, tower) => count + Number(tower.modelCamp === camp), 0);
    this.ourTowerCount = countOf(MODEL_CAMP.MATCH_OUR_CAMP);
    this.enemyTowerCount = countOf(MODEL_CAMP.MATCH_ENEMY_CAMP);
  }

  private updateMatchTower(): void {
    for (const tower of this.lists.arrMatchTowerModelList) {
      if (!tower) continue;
      const { row, modelCamp } = tower;
      // A tower in play can always be hit, even if its data gives it no cube.
      if (tower.missTime === 0) tower.defenseCollisionCube.isCollider = 1;
      if (modelCamp === this.arrMatchTowerCampList[row]) continue;
      this.arrMatchTowerCampList[row] = modelCamp;
      this.outside.emit('FLY_MATCH_TOWER', tower, modelCamp);
    }
  }

  override beTowerAttacked(camp: number): void {
    if (camp === MODEL_CAMP.MATCH_OUR_CAMP) this.ourTowerAttackedCount++;
    if (camp === MODEL_CAMP.MATCH_ENEMY_CAMP) this.enemyTowerAttackedCount++;
  }

  /** In a match, fires lie until they are picked up. */
  override onFireAutoFly(): void {}

  /** The side with more towers wins. If both have the same number, the side that hit towers more often wins. */
  override onBattleSuccess(): void {
    this.battleState = BATTLE_STATE.GAME_OVER;
    const lead = this.ourTowerCount - this.enemyTowerCount || this.ourTowerAttackedCount - this.enemyTowerAttackedCount;
    this.note({ battleResult: lead === 0 ? DRAW : lead > 0 ? SUCCESS : FAILED });
  }

  protected override onBattleFailure(): void {
    this.note({ battleResult: FAILED });
  }

  /** In a single match, an opponent who leaves has lost. */
  battlePlayerLeave(status: TeamStatusData, teamData: TeamData): void {
    const hasFled = status.battleResultType === OUR_ESCAPE || status.battleResultType === EXCEPTION;
    if (teamData.matchType !== MATCH_TYPE.SINGLE_MATCH || status.uin === this.currentUin || !hasFled) return;
    this.battleState = BATTLE_STATE.GAME_OVER;
    const arrTeamStatusList = [...teamData.arrTeamStatusList, status];
    this.note({ battleResult: ENEMY_ESCAPE, teamData: { ...teamData, arrTeamStatusList } });
  }

  /** The player leaves the match, and so has lost it. Returns its record. */
  giveUp(): Readonly<BattleGameOverData> {
    this.setBattleStatus(BATTLE_STATE.PAUSE);
    this.note({ battleResult: OUR_ESCAPE });
    return this.battleGameOverData;
  }

  /** The towers decide, unless somebody has left. */
  override closeRecord(): Readonly<BattleGameOverData> {
    if (this.battleGameOverData.battleResult === NONE) this.onBattleSuccess();
    this.note({ ourTowerCount: this.ourTowerCount });
    return super.closeRecord();
  }

  // Beginning

  initBattleData(uin: number, mapId: number): void {
    this.currentUin = uin;
    this.mapInfo = analysesChapterConfig.getMapInfoById(mapId) ?? null;
    this.setBattleStatus(BATTLE_STATE.READY);
    this.initBattleModelData();
    this.initBattleMapData(mapId);
    this.note({ mapId });
  }

  initBattleMatchMenuCardData(): void {
    match.initBattleMatchMenuCardData(this);
  }

  initBattleMenuCardModel(): void {
    match.initBattleMenuCardModel(this);
  }

  startLogicBattle(): void {
    if (this.battleState === BATTLE_STATE.READY) {
      this.battleGameFrames = 0;
      this.outside.emit('REMOVE_ALL_ENTITY_VIEW', 0);
    }
    this.addFireInterval = 0;
    this.random.setRandomSeed(0);
    for (const data of sortedByNumber(this.distBattlePlayerDatas)) this.addPurse(data);
    this.ourTowerAttackedCount = 0;
    this.enemyTowerAttackedCount = 0;
    this.arrMatchTowerCampList = Array(this.grid.mapRowCount).fill(MODEL_CAMP.SYSTEM);
    match.initBattleTower(this);
    this.setBattleStatus(BATTLE_STATE.PLAYING);
    this.battleGameOver = false;
  }

  private addPurse(data: BattlePlayerData): void {
    const { uin } = data;
    const costume = costumeOf(data);
    const card = this.getBattleCardDataByID(uin, costume);
    const player = this.initPlayerEntityModel(costume, this.grid.getMapFixedPosition(0, 0), 0, 0, card);
    if (!player) return;
    player.initBattlePlayerData(data);
    player.initFireValue(MATCH_DATA.initialFire);
    player.modelCamp = match.groupOf(this, uin);
    player.setChangeFace(player.modelCamp === MATCH_CAMP_GROUP.ENEMY_CAMP);
    this.distBattlePlayerModels.set(uin, player);
  }

  // Cards and fire

  override getSurplusFireValue(uin: number): number {
    return uin === this.currentUin ? super.getSurplusFireValue(uin) : FIRE_OF_OTHERS;
  }

  checkCostFireCount(uin: number, card: BattleCardData): CostResult {
    return checkCostFireCount(this, uin, card);
  }

  sendSynchroUseMenuCard(uin: number, card: BattleCardData, x: number, y: number): SynchroTestResult {
    return match.sendMatchCard(this, uin, card, x, y);
  }

  addBattleEntityModel(senderUin: number, card: BattleCardData, x: number, y: number): PlacementResult {
    return match.placeMatchCard(this, senderUin, card, x, y);
  }

  /** Lets only the local player pay: the others pay on their own clients. */
  costBattleCardFire(uin: number, model: EntityModel): EntityModel | null {
    return uin === this.currentUin ? costBattleCardFire(this, uin, model) : model;
  }

  randomBattleCardData(modelType: number, used: BattleCardData | null = null): BattleCardMenuModel | null {
    return match.randomBattleCardData(this, modelType, used);
  }

  pickEntityFireModelByGrid(point: Pick<Vector, 'x' | 'y'>): EntityModel[] {
    return pickEntityFireModelByGrid(this, point);
  }
}
