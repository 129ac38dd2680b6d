import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { EnemyGroup, SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import {
  BATTLE_STATE,
  ENEMY_GROUP_TYPE,
  ENEMY_OUT_TYPE,
  MAP_GRID_STATUS,
  MODEL_ATTRIBUTE,
  MODEL_CAMP,
} from '../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, MAP_COLUMN_BEFORE_LINE } from '../../../define/battle';
import type { ModelData, Vector } from '../../../protocols/records';
import { vector } from '../model/records';
import { cardAtStar } from '../rules/mapCards';
import type { BattleBaseControl } from './BattleBaseControl';

/** The longest wait before the first two waves of a group, in logic frames. */
const FIRST_WAIT_MAX = 105;
/** A value of `waveDelayTime` that is longer than the wait of any wave. */
const LONG_AGO = 10000;
/** Logic frames with an empty field after which the battle is won. */
const SUCCESS_FRAMES = 30;

const { LAND, WATER, AIR, OBSTACLE, MAGMA } = MAP_GRID_STATUS;
/** A row has one of these grounds if at least two of its cells do. If several fit, the last one in this list counts. */
const ROW_GROUNDS = [WATER, AIR, OBSTACLE];
/**
 * The ground of the rows in which mice with an attribute enter. All others enter on land, also in rows with obstacles.
 */
const OWN_GROUNDS: [attribute: number, ground: number][] = [
  [MODEL_ATTRIBUTE.WATER, WATER],
  [MODEL_ATTRIBUTE.MAGMA, MAGMA],
  [MODEL_ATTRIBUTE.AIR, AIR],
];

/** Sends the mice of a map: its groups one after another, a group's bosses first, then its waves. */
export class EnemyWaveControl {
  private arrEnemyGroupList: EnemyGroup[] = [];
  private enemyGroupIndex = 0;
  private enemyGroupDelayTime = 0;
  /** The time limit of the last group that has begun, in logic frames; 0 for none. */
  private maxFrameLimit = 0;

  private enemyWaveIndex = 0;
  private currentWaveEnemyData: WaveEnemy | null = null;
  /** Logic frames since the wave began. */
  private waveDelayTime = -1;
  /** Index of the wave's next entry. */
  private enemyIndex = 0;
  /** Logic frames since the wave's last entry came. */
  private enemyDelayTime = -1;

  /** Groups whose bosses have not come yet. */
  private readonly bossGroups = new Set<number>();
  /** The bosses of the running group, once they have come. */
  private arrBossEnemyList: SingleEnemy[] = [];

  private distRowMapGridTypes: number[] = [];
  /** The entries of all waves together, and those that have come. The player's progress bar counts these, not waves. */
  private totalWaveCount = 0;
  private currentWaveCount = 0;
  /** How many groups have come that ask for a chapter's stars: see `checkWaveSkip`. */
  private waveSkipTimes = 0;
  private gameSuccessDelay = 0;

  constructor(private readonly battle: BattleBaseControl) {}

  initBattleEnemyData(mapId: number): void {
    const info = this.battle.mapInfo && analysesChapterConfig.getMapEnemyInfoById(mapId);
    this.arrEnemyGroupList = info?.arrEnemyGroupList ?? [];
    this.enemyGroupIndex = 0;
    this.enemyGroupDelayTime = 0;
    this.maxFrameLimit = 0;
    this.enemyWaveIndex = 0;
    this.currentWaveEnemyData = null;
    this.waveDelayTime = -1;
    this.enemyIndex = 0;
    this.enemyDelayTime = -1;
    this.bossGroups.clear();
    this.arrBossEnemyList = [];
    this.currentWaveCount = 0;
    this.waveSkipTimes = 0;
    this.gameSuccessDelay = 0;
    this.totalWaveCount = this.arrEnemyGroupList
      .filter((group) => group.enemyGroupType === ENEMY_GROUP_TYPE.ENEMY)
      .flatMap((group) => group.arrWaveEnemyList)
      .reduce((sum, wave) => sum + wave.arrSingleEnemyList.length, 0);
    this.arrEnemyGroupList.forEach((group, index) => {
      if (group.arrBossEnemyList.length > 0) this.bossGroups.add(index);
    });
    if (!info) return;
    this.distRowMapGridTypes = this.groundOfRows();
    this.updateEnemyGroupData();
    this.reportProgress();
  }

  getWaveSkipTimes(): number {
    return this.waveSkipTimes;
  }

  /** Everything that decides which mouse comes next, and when. */
  getCourse(): number[][] {
    return [
      [this.enemyGroupIndex, this.enemyGroupDelayTime, this.enemyWaveIndex, this.waveDelayTime],
      [this.enemyIndex, this.enemyDelayTime, this.currentWaveCount, this.gameSuccessDelay],
      [this.arrBossEnemyList.length, ...this.bossGroups],
    ];
  }

  /** One logic frame. */
  updateWaveFrame(): void {
    const { lists } = this.battle;
    if (this.areBossesBeaten()) {
      lists.setAllEntityDie();
      this.currentWaveEnemyData = null;
    }
    if (this.bossGroups.has(this.enemyGroupIndex) && this.arrBossEnemyList.length === 0) this.sendBosses();
    if (this.maxFrameLimit > 0 && ++this.enemyGroupDelayTime > this.maxFrameLimit) {
      this.endOverdueGroup();
      return;
    }

    this.waveDelayTime++;
    if (this.currentWaveEnemyData) {
      const isFirst = this.enemyWaveIndex === 0;
      if (!isFirst && (lists.getSurplusEnemyCount() === 0 || this.isOnlyBossLeft())) this.waveDelayTime = LONG_AGO;
      this.checkNextWave();
      const wave = this.currentWaveEnemyData;
      if (wave) {
        // The second wave too: `checkNextWave` may just have begun it.
        if (isFirst) wave.duration = Math.min(wave.duration, FIRST_WAIT_MAX);
        this.dealWaveEnemy(wave);
        return;
      }
    }
    this.checkNextEnemyGroup();
  }

  /** No wave comes after the time limit. Who fights alone wins when the field is empty; a team can't win any more. */
  private endOverdueGroup(): void {
    if (this.battle.isShared) return;
    this.currentWaveEnemyData = null;
    this.checkSuccess();
  }

  // Groups

  private updateEnemyGroupData(): void {
    this.currentWaveEnemyData = null;
    const group = this.arrEnemyGroupList[this.enemyGroupIndex];
    if (!group) return;
    const { waveSkipChapterId, waveSkipMapType } = group;
    if (waveSkipChapterId && waveSkipMapType) {
      if (!this.battle.checkWaveSkip(waveSkipMapType, waveSkipChapterId)) {
        this.enemyGroupIndex = this.arrEnemyGroupList.length;
        this.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
        return;
      }
      this.waveSkipTimes++;
    }
    this.enemyWaveIndex = 0;
    this.enemyGroupDelayTime = 0;
    this.maxFrameLimit = group.maxFrameLimit;
    this.updateWaveEnemyData();
  }

  private checkNextEnemyGroup(): void {
    if (this.checkSuccess()) return;
    const { lists } = this.battle;
    const bossCount = lists.checkBattleBossCount();
    if (bossCount === 0 && this.arrBossEnemyList.length === 0) this.bossGroups.delete(this.enemyGroupIndex);

    if (bossCount === 1 && this.bossGroups.size === 1) this.restartWaves();
    else if (this.areBossesBeaten()) {
      // Beaten bosses have already taken everybody along. New ones, not on the field yet, do so only in teams' battles.
      if (this.battle.isShared) lists.setAllEntityDie();
    } else {
      this.arrBossEnemyList = [];
      this.enemyGroupIndex++;
      this.updateEnemyGroupData();
    }
  }

  /** Returns whether no wave runs and no mouse is left. If this lasts for SUCCESS_FRAMES, the battle is won. */
  private checkSuccess(): boolean {
    if (this.currentWaveEnemyData || this.battle.lists.getSurplusEnemyCount() > 0) return false;
    if (++this.gameSuccessDelay >= SUCCESS_FRAMES) this.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    return true;
  }

  /** Whether the bosses of the running group are dead, and no group has bosses left to send. */
  private areBossesBeaten(): boolean {
    const { bossGroups, arrBossEnemyList, battle } = this;
    return bossGroups.size === 0 && arrBossEnemyList.length > 0 && battle.lists.checkBattleBossCount() === 0;
  }

  private sendBosses(): void {
    const { arrBossEnemyList } = this.arrEnemyGroupList[this.enemyGroupIndex]!;
    for (const { enemyID, level } of arrBossEnemyList) {
      if (this.sendEnemy(enemyID, level)) this.bossGroups.delete(this.enemyGroupIndex);
    }
    this.arrBossEnemyList = arrBossEnemyList;
  }

  // Waves

  private isOnlyBossLeft(): boolean {
    const { lists } = this.battle;
    return lists.getSurplusEnemyCount() === 1 && lists.checkBattleBossCount() > 0;
  }

  /** Goes on to the next wave. While exactly one boss lives, the last wave begins again and again instead. */
  private updateWaveEnemyData(): void {
    const wave = this.arrEnemyGroupList[this.enemyGroupIndex]!.arrWaveEnemyList[this.enemyWaveIndex];
    if (this.battle.lists.checkBattleBossCount() === 1) {
      if (!wave) this.restartWaves();
      return;
    }
    // A copy, because its `duration` may be shortened.
    this.currentWaveEnemyData = wave ? { ...wave } : null;
    this.enemyIndex = 0;
    this.waveDelayTime = -1;
  }

  private restartWaves(): void {
    const waves = this.arrEnemyGroupList[this.enemyGroupIndex]?.arrWaveEnemyList ?? [];
    if (this.enemyWaveIndex < waves.length) return;
    this.enemyWaveIndex = 0;
    this.enemyIndex = 0;
    this.waveDelayTime = -1;
  }

  private checkNextWave(): void {
    const wave = this.currentWaveEnemyData;
    if (!wave || this.enemyIndex < wave.arrSingleEnemyList.length) return;
    if (this.waveDelayTime <= wave.duration && !this.isOnlyBossLeft()) return;
    this.enemyWaveIndex++;
    this.updateWaveEnemyData();
  }

  /** Sends the next entry when its time has come: one in a frame at most. */
  private dealWaveEnemy({ duration, arrSingleEnemyList }: WaveEnemy): void {
    if (this.waveDelayTime <= duration) return;
    this.enemyDelayTime++;
    const entry = arrSingleEnemyList[this.enemyIndex];
    if (!entry || entry.delay > this.enemyDelayTime) return;
    this.enemyIndex++;
    this.enemyDelayTime = -1;
    this.currentWaveCount++;
    for (let i = 0; i < entry.count; i++) this.sendEnemy(entry.enemyID, entry.level, entry.out);
    if (this.currentWaveCount >= this.totalWaveCount) return;
    if (this.bossGroups.has(this.enemyGroupIndex)) this.currentWaveCount = this.totalWaveCount;
    this.reportProgress();
  }

  private reportProgress(): void {
    const { totalWaveCount, currentWaveCount, enemyGroupIndex, arrEnemyGroupList, battle } = this;
    if (arrEnemyGroupList.length === 0) return;
    const progress = [totalWaveCount, currentWaveCount, enemyGroupIndex, arrEnemyGroupList.length] as const;
    battle.outside.emit('UPDATE_BATTLE_ENEMY_WAVE', ...progress, battle.currentUin);
  }

  // Mice

  /** Sends a mouse. Returns false if there was no place where it could enter. */
  private sendEnemy(modelID: string, level: number, out: number = ENEMY_OUT_TYPE.USUAL): boolean {
    const modelData = analysesCardConfig.getModelData(modelID);
    if (!modelData) return false;
    const entry = out === ENEMY_OUT_TYPE.SPECIAL ? this.entryByHole() : this.entryByRow(modelData);
    if (!entry) return false;
    const { SYSTEM } = MODEL_CAMP;
    const card = cardAtStar(modelID, level);
    const mouse = this.battle.initEntityModel(modelID, entry.position, MAP_COLUMN_BEFORE_LINE, entry.row, SYSTEM, card);
    if (!mouse) return false;
    mouse.isDrop = true;
    this.battle.lists.delayAddEntityModel(mouse);
    return true;
  }

  private entryByHole(): { position: Vector; row: number } | null {
    const holes = this.battle.lists.arrEnemyHoleModelList;
    if (holes.length === 0) return null;
    const share = (this.battle.random.battleRandom('entryByHole') % 100) / 100;
    const { x, y } = holes[Math.floor(share * holes.length)]!.position;
    return { position: vector(x, y), row: this.battle.grid.rowAt(y) };
  }

  private entryByRow(modelData: ModelData): { position: Vector; row: number } | null {
    const row = this.randomRowByAttribute(modelData);
    if (row < 0) return null;
    const { enemyStartX, gridOriginY, mapRowCount } = this.battle.grid.battleMapData;
    const jitter = (this.battle.random.battleRandom('entryByRow') + mapRowCount) & 15;
    return { position: vector(enemyStartX - jitter, gridOriginY + BATTLE_MAP_GRID_ITEM_HEIGHT * row), row };
  }

  /** The next row of a ground that suits the mouse; -1 when there is none. */
  randomRowByAttribute({ attribute }: ModelData, isFirstRow = false): number {
    const turn = this.battle.random.randomRow('randomRowByAttribute');
    const own = OWN_GROUNDS.find(([bit]) => attribute & bit)?.[1];
    const suits = (ground: number) => (own === undefined ? ground === LAND || ground === OBSTACLE : ground === own);
    const rows = this.distRowMapGridTypes.flatMap((ground, row) => (suits(ground) ? row : []));
    return rows[isFirstRow ? 0 : turn % rows.length] ?? -1;
  }

  private groundOfRows(): number[] {
    const cells = this.battle.grid.getMapGridInfoDataList();
    const isGround = (row: number, ground: number) =>
      cells.filter((cell) => cell.row === row && cell.mapGridType === ground).length > 1;
    return Array.from(
      { length: this.battle.grid.mapRowCount },
      (_, row) => ROW_GROUNDS.findLast((ground) => isGround(row, ground)) ?? LAND,
    );
  }
}
