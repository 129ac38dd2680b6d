import { hide, setPicture, setShown } from '../../../components/base';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { minutesAndSeconds } from '../../../core/timeUtil';
import { GAME_FRAME_RATE } from '../../../define';
import type { Node, ProgressBar } from '../../../engine';
import type { EntityModel } from '../../../scene/battle/model/EntityModel';
import type { BattleForm } from '../BattleForm';

const MOUSE_HEIGHT = 90;
/** The bar's opacity while a mouse is behind it: both can be made out. */
const SEE_THROUGH = 130;

/** The bar at the top: the map and its goals, the clock, the waves and the boss. */
export class TopBar {
  /** Model id of the boss whose head is shown on the bar. */
  private bossID = '';
  /** Which group of waves is coming. A boss hides it. */
  private groupText = '';
  /** What it says once a boss has come. */
  private groupOfBoss = '';

  constructor(private readonly hud: BattleForm) {}

  /** Shows what the bar says before a battle. */
  showMap(): void {
    const { hud } = this;
    const { mapId, mapName, arrStarList } = hud.mapInfo;
    const [, seconds = 0, losses = 0] = arrStarList;
    const rules = analysesActivityConfig.getSeaGodRuleById(mapId)?.arrSeaGodScriptList ?? [];
    hud.mapNameLabel.text = mapName;
    hud.battleLimitTimeLabel.text = `最小通关时间:${minutesAndSeconds(seconds)}`;
    hud.dieCardCountLabel.text = `最小损卡数量:${losses}张`;
    hud.battleDescLabel.text = rules.map(({ scriptDesc }) => `${scriptDesc}/`).join('');
    setShown(rules.length > 0, hud.battleDescLabel.node.parent);
    hud.battleTimeLabel.text = '';
    this.groupText = this.groupOfBoss = '';
    hud.enemyGroupIndexLabel.text = '';
    showProgress(hud.waveProgressBar, hud.progressBarTip, 0);
    hide(hud.passProgressNode, hud.bossProgressNode);
  }

  /** On the highest fields, mice fly behind the bar. It then lets the player see them. */
  showFrame(): void {
    const { battleBaseScene, node, topNode } = this.hud;
    const { lists } = battleBaseScene.battleLogicControl;
    const { x, y } = node.toLocal(topNode.worldPosition);
    const bottom = y - topNode.height / 2;
    const isBehind = ({ position, posZ }: EntityModel) =>
      Math.abs(position.x - x) < topNode.width / 2 && position.y + posZ + MOUSE_HEIGHT > bottom;
    topNode.opacity = lists.hasEnemy(isBehind) ? SEE_THROUGH : 255;
  }

  showDieCardCount(count: number): void {
    const { dieCardCountLabel, mapInfo } = this.hud;
    dieCardCountLabel.text = `最小损卡数量:${count}/${mapInfo.arrStarList[2] ?? 0}张`;
  }

  /** The clock goes by the simulation's steps, like the time in the result. */
  updateBattleTime(_seconds: number, battleGameFrames: number): void {
    this.hud.battleTimeLabel.text = minutesAndSeconds(battleGameFrames * GAME_FRAME_RATE);
  }

  updateBattleEnemyWave(totalWaves: number, currentWave: number, groupIndex: number, groupCount: number): void {
    const { hud } = this;
    showProgress(hud.waveProgressBar, hud.progressBarTip, totalWaves > 0 ? currentWave / totalWaves : 0);
    this.groupText = groupText(groupIndex + 1, groupCount);
    // The last mice are not reported, nor the group of a boss who comes after them: it is the last one.
    this.groupOfBoss = currentWave >= totalWaves - 1 ? groupText(groupCount, groupCount) : this.groupText;
    if (!hud.bossProgressNode.active) hud.enemyGroupIndexLabel.text = this.groupText;
    hud.guide.onWave(currentWave);
  }

  /** While there is a boss, its health takes the place of the waves. */
  updateBattleBossModel(boss: EntityModel | null | undefined): void {
    const { hud } = this;
    setShown(!!boss, hud.bossProgressNode);
    setShown(!boss, hud.passProgressNode);
    if (!boss) {
      hud.enemyGroupIndexLabel.text = this.groupText;
      return;
    }
    this.groupText = this.groupOfBoss;
    const { modelID } = boss.modelData;
    const { hp, fullHp } = boss.battleData;
    showProgress(hud.bossProgressBar, hud.bossProgressBarTip.node, hp / (fullHp || 1));
    hud.enemyGroupIndexLabel.text = analysesCardConfig.getModelInfoByID(modelID)?.modelName;
    if (modelID === this.bossID) return;
    this.bossID = modelID;
    void setPicture(hud.bossProgressBarTip, `image/boss_head/${modelID}`);
  }
}

const groupText = (group: number, count: number) => `第${group}/${count}组`;

/** Moves the marker to the end of the filled part. */
function showProgress(bar: ProgressBar, marker: Node, progress: number): void {
  bar.progress = progress;
  marker.x = bar.node.x + bar.totalLength * (bar.progress - 0.5);
}
