import { newestRequest } from '../../../components/base';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import { MODEL_CAMP } from '../../../define';
import { Component, register } from '../../../engine';
import type { BoxColliderData, ModelData } from '../../../protocols/records';
import { BattleRandom } from '../../../scene/battle/control/battleRandom';
import { EntityModel } from '../../../scene/battle/model/EntityModel';
import { vector } from '../../../scene/battle/model/records';
import { BattleEntityView } from '../../../scene/battle/view/BattleEntityView';
import type { SkeletonData } from '../../../scene/battle/view/bodies';
import { loadArtOf } from './art';
import { findModelData } from './modelStore';

/** A model outside any battle, in its pose. */
export function standingView(data: ModelData, skeleton: SkeletonData | null, star = 0): BattleEntityView {
  const model = new EntityModel(new BattleRandom());
  model.initModelData(structuredClone(data), vector(0, 0));
  model.modelCamp = MODEL_CAMP.SYSTEM;
  model.updateBattleCardData(analysesCardConfig.getBattleCardData(data.modelID, star));
  // A configured card has the values of its level, but no star.
  model.modelStar = star;
  model.runAction(data.cardActionID);
  const view = BattleEntityView.create();
  view.initEntityData(model, skeleton);
  if (star) view.updateEntityAnStar(model);
  return view;
}

/** One model at star 0 in its pose, standing on this node. What was asked for last is what shows. */
export class ModelPreview extends Component {
  /** Null while nothing shows: the model's data or art may be missing. */
  battleEntityView: BattleEntityView | null = null;

  /** @param find where the data comes from */
  async showModel(info: ModelInfo | null | undefined, find = findModelData): Promise<void> {
    const isNewest = this.clear();
    const data = info && (await find(info));
    if (data && isNewest()) await this.show(data);
  }

  async show(data: ModelData): Promise<void> {
    const isNewest = newestRequest(this);
    const art = await loadArtOf(data);
    if (!isNewest()) return;
    this.clear();
    if (!art) return;

    this.battleEntityView = standingView(data, art.skeleton);
    this.node.addChild(this.battleEntityView.node);
  }

  /** Also forgets what is still being loaded. Answers whether nothing else was asked for since. */
  clear(): () => boolean {
    this.battleEntityView?.node.destroy();
    this.battleEntityView = null;
    return newestRequest(this);
  }

  /** False when the view has told that it lacks the animation. */
  play(actionName = ''): boolean {
    return !actionName || (this.battleEntityView?.editorPlayAnimation(actionName) ?? true);
  }

  /** 0 for an animation that is not there. */
  totalFrame(actionName: string): number {
    return this.battleEntityView?.editorTotalFrame(actionName) ?? 0;
  }

  /** There is one outline of each kind: 0 is green, 1 red. Without a box it goes. */
  outline(kind: number, box: BoxColliderData | null): void {
    const view = this.battleEntityView;
    if (box) view?.cleanAndDrawCube(view.distCubeGraphicsNode[kind], box, kind);
    else view?.distCubeGraphicsNode[kind]?.clear();
  }
}
register('ModelPreview', ModelPreview);
