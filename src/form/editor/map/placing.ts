/** Helpers of the two windows that put a model on the map. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { MODEL_TYPE } from '../../../define';
import { fixed } from '../../../define/fixed';
import { baseTips } from '../../../dialog/messageBox';
import type { Node } from '../../../engine';
import type { DropDown } from '../kit';
import { fetchModelData } from '../models/modelStore';

/** What is wrong for players on a map with this model, as long as it isn't finished. */
function flawOf(info: ModelInfo): string | null {
  const data = analysesCardConfig.getModelData(info.modelID);
  if (!data) return '还没有保存脚本，玩家现在进不了这张地图';
  return data.arrActionList.length === 0 && info.modelType === MODEL_TYPE.ENEMY
    ? '还没有动作，既不走也不倒，玩家打不完这张地图'
    : null;
}

/** Loads what the scene needs to show the model. An unfinished model can be placed as well, with a warning. */
export async function readyModel(info: ModelInfo): Promise<void> {
  // A colleague may have made it since this page was loaded.
  if (!(await analysesBattleConfig.loadModelData(info.modelType, info.modelID))) await fetchModelData(info);
  const flaw = flawOf(info);
  if (flaw) void baseTips.openView(`[${info.modelName}]${flaw}`);
  await analysesBattleConfig.loadEntityRes([info]);
}

export function pickStar(list: DropDown, control: Node, draft: { level: number }, onPicked: () => void): void {
  list.open(control, fixed.arrEnemyStarData, { field: 'desc', current: ({ star }) => star === draft.level }, (row) => {
    draft.level = row.star;
    onPicked();
  });
}
