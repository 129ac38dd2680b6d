/*
 * Fills a card tile from a model id and a star count, loading figure and stars side by side, so
 * `updateItem` ends when both are done.
 */
import { BinderForm, makePart, SkeletonView } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { type Label, type Node, type Prefab, register } from '../../engine';
import { figurePath } from '../base/figurePaths';

/**
 * 5 stars give "spine/star/0x00000005/root". The digits stay decimal: 10 would give "0x00000010".
 */
const starPath = (star: number) => `spine/star/0x${String(star).padStart(8, '0')}/root`;

/** A card that the guide talks about: its figure, its stars and its name. */
export class GuideCardGridView extends BinderForm {
  cardViewNode!: Node;
  cardStarNode!: Node;
  cardNameLabel!: Label;

  /** Creates a view in `slot`, ready for `updateItem`. */
  static create(template: Prefab, slot: Node): GuideCardGridView {
    const view = makePart(template, GuideCardGridView);
    slot.addChild(view.node);
    return view;
  }

  async updateItem(modelId: string, star: number): Promise<void> {
    const info = analysesCardConfig.getModelInfoByID(modelId);
    // An unknown id leaves the tile as it was.
    if (!info) return;
    this.cardNameLabel.text = `${star}星${info.modelName}`;
    // With no stars the second entry is just false, and the star node isn't touched.
    await Promise.all([
      showIdle(this.cardViewNode, figurePath(info.modelType, info.resourceID)),
      star > 0 && showIdle(this.cardStarNode, starPath(star)),
    ]);
  }
}
register('GuideCardGridView', GuideCardGridView);

async function showIdle(node: Node, path: string): Promise<void> {
  const figure = node.getComponent(SkeletonView)!;
  // The loop starts only after `load` has reported success.
  if (await figure.load(path)) figure.loop();
}
