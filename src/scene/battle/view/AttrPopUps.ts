import { setPicture } from '../../../components/base';
import { CARD_RAND_ATTR } from '../../../define';
import { type Node, Sprite, tween } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import { addNode } from './nodes';

const SIZE = [58.2, 36.6] as const;
const RISE = { seconds: 0.3, height: 30 };

/** The icons that rise from a card when one of its talents takes effect. */
export class AttrPopUps {
  /** The icon of healing in each cell, by "row-column". Cards heal all the time, so only one is shown at a time. */
  readonly distRandAttrNode = new Map<string, Node>();

  /** Shows the newest icon that waits in the model, in the model's own layer of its row. */
  updateRandAttrView(model: ShownModel, rowLayers: readonly Node[] | undefined): void {
    const attrId = rowLayers && model.takeRandAttr();
    const layer = rowLayers?.[model.mapHashValue];
    if (!attrId || !layer) return;
    if (attrId !== CARD_RAND_ATTR.HP_RECOVERY) {
      rise(layer, model, attrId);
      return;
    }
    const cell = `${model.row}-${model.column}`;
    if (!this.distRandAttrNode.get(cell)?.isValid) this.distRandAttrNode.set(cell, rise(layer, model, attrId));
  }
}

function rise(layer: Node, { position, battleState }: ShownModel, attrId: number): Node {
  const node = addNode(layer, 'RandAttrNode');
  const sprite = node.addComponent(Sprite);
  sprite.name = String(attrId);
  sprite.customSize = true;
  void setPicture(sprite, `image/form/attr/${attrId}/spriteFrame`);
  node.setSize(...SIZE);
  node.setPosition(position.x, position.y);
  node.setScale(battleState.isChangeScreen ? -1 : 1, 1);
  tween(node)
    .to(RISE.seconds, { y: position.y + RISE.height }, 'sineOut')
    .call(() => node.destroy())
    .start();
  return node;
}
