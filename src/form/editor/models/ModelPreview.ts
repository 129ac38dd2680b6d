import { newestRequest } from '../../../components/base';
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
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

/** Makes the view of a model that stands in its usual pose, without a battle around it. */
export function standingView(data: ModelData, skeleton: SkeletonData | null, star = 0): BattleEntityView {
  const model = new EntityModel(new BattleRandom());
  model.initModelData(structuredClone(data), vector(0, 0));
  model.modelCamp = MODEL_CAMP.SYSTEM;
  model.updateBattleCardData(analysesCardConfig.getBattleCardData(data.modelID, star));
  // The card's data have the values for this star, but don't set the star itself.
  model.modelStar = star;
  model.runAction(data.cardActionID);
  const view = BattleEntityView.create();
  view.initEntityData(model, skeleton);
  if (star) view.updateEntityAnStar(model);
  return view;
}

const loadData = async ({ modelType, modelID }: ModelInfo): Promise<ModelData | null> =>
  (await analysesBattleConfig.loadModelData(modelType, modelID)) ?? null;

/** Shows a model without stars on this node, in its usual pose. Of several requests, only the last one counts. */
export class ModelPreview extends Component {
  /** Null while nothing shows: the model's data or art may be missing. */
  battleEntityView: BattleEntityView | null = null;

  /** @param find where the data comes from */
  async showModel(info: ModelInfo | null | undefined, find = loadData): Promise<void> {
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

  /** Removes the model and cancels a running load. The result tells later whether this is still the latest request. */
  clear(): () => boolean {
    this.battleEntityView?.node.destroy();
    this.battleEntityView = null;
    return newestRequest(this);
  }

  /** Returns false when the model doesn't have the animation; the view has then told the user. */
  play(actionName = ''): boolean {
    return !actionName || (this.battleEntityView?.editorPlayAnimation(actionName) ?? true);
  }

  /** The length of an animation in frames; 0 for one that doesn't exist. */
  totalFrame(actionName: string): number {
    return this.battleEntityView?.editorTotalFrame(actionName) ?? 0;
  }

  /** Draws the outline of a collision box; null removes it. Each kind has its own: 0 is green, 1 red. */
  outline(kind: number, box: BoxColliderData | null): void {
    const view = this.battleEntityView;
    if (box) view?.cleanAndDrawCube(view.distCubeGraphicsNode[kind], box, kind);
    else view?.distCubeGraphicsNode[kind]?.clear();
  }
}
register('ModelPreview', ModelPreview);
