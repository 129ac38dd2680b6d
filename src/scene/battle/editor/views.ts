/** Views for screens of the editor that show figures without a battle. */

import { baseTips } from '../../../dialog/messageBox';
import { Component, type Node, register, Widget } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import { BaseMapView, BattleEntityView, BattlePlayerView } from '../view';
import { skeletonOf } from '../view/BattleContainerView';
import { addNode } from '../view/nodes';

export class EditorMapView extends BaseMapView {}
register('EditorMapView', EditorMapView);

/** Shows figures in one layer, sorted by their models' `order`. */
export class EditorContainerView extends Component {
  editorContainerNode: Node | null = null;
  private readonly views: BattleEntityView[] = [];

  addEntityView(model: ShownModel | null): void {
    this.add(BattleEntityView, model);
  }

  addBattlePlayerView(model: ShownModel | null): void {
    this.add(BattlePlayerView, model);
  }

  /**
   * Places the new view by its model's `order`, whatever the order of the calls. A null model only
   * opens a tip, and nothing is added.
   */
  private add(kind: new () => BattleEntityView, model: ShownModel | null): void {
    if (!model) {
      void baseTips.openView('ModelData 为空 ');
      return;
    }
    // Created with the first figure; a node that was assigned beforehand is used instead.
    this.editorContainerNode ??= this.addContainer();
    const view = addNode(this.editorContainerNode, 'BattleEntityView').addComponent(kind);
    view.initEntityData(model, skeletonOf(model));
    // Counts the figures that belong below the new one; equal orders count too, so the newer
    // figure lands on top. With orders 1, 3 and 5 shown, a new 3 gets index 2, between the old 3
    // and the 5. `views` itself stays in order of adding, which the count doesn't mind.
    view.nodeIndex = this.views.filter((other) => other.entityModel!.order <= model.order).length;
    view.node.setIndex(view.nodeIndex);
    this.views.push(view);
  }

  private addContainer(): Node {
    const node = addNode(this.node, 'editorContainerNode');
    Object.assign(node.addComponent(Widget), { left: 0, right: 0, top: 0, bottom: 0 });
    return node;
  }
}
register('EditorContainerView', EditorContainerView);
