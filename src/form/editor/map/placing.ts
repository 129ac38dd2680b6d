/** Helpers of the two windows that put a model on the map. */
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import type { ModelInfo } from '../../../config/records/card';
import { fixed } from '../../../define/fixed';
import { baseTips } from '../../../dialog/messageBox';
import type { Node } from '../../../engine';
import type { DropDown } from '../kit';
import { findModelData, lacksModelData } from '../models/modelStore';

/**
 * Loads what the scene needs to show the model. A model without data can be placed as well, but nobody can play the map
 * until it has some.
 */
export async function readyModel(info: ModelInfo): Promise<void> {
  await findModelData(info);
  if (lacksModelData(info)) void baseTips.openView(`[${info.modelName}]还没有保存脚本，玩家现在进不了这张地图`);
  await analysesBattleConfig.loadEntityRes([info]);
}

export function pickStar(list: DropDown, control: Node, draft: { level: number }, onPicked: () => void): void {
  list.open(control, fixed.arrEnemyStarData, { field: 'desc', current: ({ star }) => star === draft.level }, (row) => {
    draft.level = row.star;
    onPicked();
  });
}
