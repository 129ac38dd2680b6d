/** The bar at the top: the map and its goals, the clock, the waves and the boss. */
import { hide, setPicture, setShown } from '../../../components/base';
import { analysesActivityConfig } from '../../../config/analysesActivityConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { TimeUtil } from '../../../core/timeUtil';
import { battleServerData } from '../../../data/battleServerData';
import { BATTLE_STATE, GAME_FRAME_RATE } from '../../../define';
import type { Node, ProgressBar } from '../../../engine';
import type { EntityModel } from '../../../scene/battle/model/EntityModel';
import type { BattleForm } from '../BattleForm';
import { checkWaveGuide } from './guideHooks';

/**
 * The formatter is given whole milliseconds: 75.5 seconds go in as 75500.
 */
const clock = (seconds: number) => TimeUtil.formatTime(Math.floor(1000 * seconds), 'mm:ss');

/** All that the bar says before a battle. */
export function showMapFacts(form: BattleForm): void {
  const { mapId, mapName, arrStarList } = form.mapInfo;
  // The first entry is not used here. The second is a time in seconds and the third a number of
  // lost cards; a missing one is shown as 0.
  const [, seconds = 0, losses = 0] = arrStarList;
  const rules = analysesActivityConfig.getSeaGodRuleById(mapId)?.arrSeaGodScriptList ?? [];
  form.mapNameLabel.text = mapName;
  form.battleLimitTimeLabel.text = `最小通关时间:${clock(seconds)}`;
  form.dieCardCountLabel.text = `最小损卡数量:${losses}张`;
  // Each description is followed by a slash, the last one too: two rules give "A/B/", and none
  // gives an empty text.
  form.battleDescLabel.text = rules.map(({ scriptDesc }) => `${scriptDesc}/`).join('');
  // A restart comes through here as well, so what the last battle wrote must be cleared.
  form.battleTimeLabel.text = '';
  form.enemyGroupIndexLabel.text = '';
  showProgress(form.waveProgressBar, form.progressBarTip, 0);
  hide(form.passProgressNode, form.bossProgressNode);
}

export function showDieCardCount(form: BattleForm, count: number): void {
  // Two cards lost with a limit of five reads "2/5", the limit being the same third entry that
  // `showMapFacts` displays.
  form.dieCardCountLabel.text = `最小损卡数量:${count}/${form.mapInfo.arrStarList[2] ?? 0}张`;
}

/** The clock counts steps, so that it agrees with the time that the result reports. */
export function updateBattleTime(form: BattleForm, _seconds: number, battleGameFrames: number): void {
  // The constant is multiplied, not divided by, so it serves as the seconds that one step lasts:
  // at 0.05, 1200 steps would make 60 seconds. The seconds passed in are ignored.
  form.battleTimeLabel.text = clock(battleGameFrames * GAME_FRAME_RATE);
}

export function updateBattleFormFrame(form: BattleForm, state: BATTLE_STATE): void {
  // The state is noted in every case, before the returns below, while gems and speed are refreshed
  // only during play.
  form.battleState = state;
  if (state === BATTLE_STATE.READY) hide(form.shovelBtn);
  if (state !== BATTLE_STATE.PLAYING) return;
  for (const gem of form.arrBattleGemGridList) gem.updateBattleFrameView();
  // The team's speed goes first; without team data the scene's own is shown.
  form.speedValueLabel.text = `x${battleServerData.getTeamData()?.speedValue ?? form.battleBaseScene.getSpeedValue()}`;
}

export function updateBattleEnemyWave(
  form: BattleForm,
  totalWaves: number,
  currentWave: number,
  groupIndex: number,
  groupCount: number,
): void {
  // With no waves the bar stays at 0 instead of dividing by zero; wave 3 of 12 gives 0.25.
  showProgress(form.waveProgressBar, form.progressBarTip, totalWaves > 0 ? currentWave / totalWaves : 0);
  // While a boss is shown this label holds his name, which a wave must not overwrite. The index
  // counts from 0, so the first group reads 1.
  if (!form.bossProgressNode.active) form.enemyGroupIndexLabel.text = `第${groupIndex + 1}/${groupCount}组`;
  checkWaveGuide(form, currentWave);
}

/** A boss's bar takes the place of the waves'. */
export function updateBattleBossModel(form: BattleForm, boss: EntityModel | null | undefined): void {
  setShown(!!boss, form.bossProgressNode);
  setShown(!boss, form.passProgressNode);
  // Without a boss the waves' bar is back, and the label keeps its text until the next wave
  // update.
  if (!boss) return;
  const { modelID } = boss.modelData;
  const { hp, fullHp } = boss.battleData;
  // A full health of 0 is replaced by 1, so that the division cannot give NaN or infinity.
  showProgress(form.bossProgressBar, form.bossProgressBarTip.node, hp / (fullHp || 1));
  form.enemyGroupIndexLabel.text = analysesCardConfig.getModelInfoByID(modelID)?.modelName;
  // The health above is drawn on every call, the picture only when the model changes. The id is
  // stored before loading begins, so calls made meanwhile do not ask for the same picture again.
  if (modelID === form.bossModelID) return;
  form.bossModelID = modelID;
  void setPicture(form.bossProgressBarTip, `image/boss_head/${modelID}`);
}

/** The marker rides on the end of what is filled. */
function showProgress(bar: ProgressBar, marker: Node, progress: number): void {
  bar.progress = progress;
  // Subtracting 0.5 measures from the middle of the bar: with a length of 400 and a progress of
  // 0.25 the marker stands 100 left of the bar's `x`, and at 0 it stands 200 left.
  marker.x = bar.node.x + bar.totalLength * (bar.progress - 0.5);
}
