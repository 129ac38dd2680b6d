/** The automatic battle: two buttons that take turns, and beside them the run of battles that it belongs to. */
import { setShown } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { battleServerData } from '../../../data/battleServerData';
import { MAP_TYPE } from '../../../define';
import { baseTips } from '../../tips/messageBox';
import type { BattleForm } from '../BattleForm';
import { isGuidedBattle } from './guideHooks';

/** A team may choose it beforehand. The guide teaches playing by hand, and on floating islands nobody else plays. */
const isOffered = (form: BattleForm): boolean =>
  (form.teamId > 0 || form.hasStarted) && form.mapInfo.mapType !== MAP_TYPE.FUSION && !isGuidedBattle(form);

/** In every frame, so that whoever switches anything need not tell. */
export function updateAutoBtnStatus(form: BattleForm): void {
  const { isAutoBattle } = form.battleBaseScene;
  setShown(isOffered(form) && !isAutoBattle, form.autoBattleBtn);
  setShown(isOffered(form) && isAutoBattle, form.cancelAutoBattleBtn);
  form.autoDescLabel.text = runText();
}

/** A task's sentence ends with a stop of its own. */
function runText(): string {
  const { autoRun } = battleServerData;
  return autoRun ? `${autoRun.task?.taskDesc.replace(/。$/, '') ?? '自动通关中'}.点击取消` : '';
}

/** In a run only the run can be ended. */
export function switchAutoBattle({ battleBaseScene: scene, mapInfo }: BattleForm): void {
  if (!scene.isAutoBattle) scene.onClickAutoBattle(mapInfo.mapId);
  else if (battleServerData.autoRun) void baseTips.openView(analysesConfig.getLabelById('battle_auto_stop_tip'));
  else scene.onClickAutoBattle(0);
}

/** The battle under way goes on, and plays itself until that is switched off too. */
export function endAutoRun(): void {
  battleServerData.autoRun = null;
}
