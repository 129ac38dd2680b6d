/*
 * Keeps a star badge at its model's position; the model arrives through `updateEntityAnStar`, and
 * until then `updateEntityViewMove` does nothing.
 */
import { Component, type Node, register } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import { trail } from './glide';
import { glides } from './look';
import { standInCell } from './nodes';
import { starBadge } from './starBadge';

/** A star badge that follows its card. It is in a layer of its own, where no neighbour covers it. */
export class BattleStarView extends Component {
  entityModel: ShownModel | null = null;
  modelStar = 0;
  starNode: Node | null = null;

  initEntityNode(): void {
    standInCell(this.node);
  }

  updateEntityViewMove(lag = 0): void {
    const { entityModel: model, node } = this;
    if (!model || model.missTime > 0) return;
    const { x, y } = model.position;
    // The step is measured from the node's old place, so this comes before `setPosition`: going
    // from x 100 to 104 gives 4, but afterwards it would give 0.
    if (glides(model)) trail(node, x - node.x, y - node.y, lag);
    node.setPosition(x, y);
  }

  updateEntityAnStar(model: ShownModel): void {
    // The container finds the badge to remove through this model.
    this.entityModel = model;
    this.modelStar = model.modelStar;
    this.starNode = starBadge(model, this.node, this.starNode);
  }

  isDie(): boolean {
    return this.entityModel?.isDie() ?? false;
  }
}
register('BattleStarView', BattleStarView);
