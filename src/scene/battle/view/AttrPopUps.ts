import { setPicture } from '../../../components/base';
import { CARD_RAND_ATTR } from '../../../define';
import { type Node, Sprite, tween } from '../../../engine';
import type { EntityModel } from '../model/EntityModel';
import { addNode } from './nodes';

/** If more icons than this wait, all are dropped: they would be shown too late to mean anything. */
const BACKLOG = 3;
const SIZE = [58.2, 36.6] as const;
const RISE = { seconds: 0.3, height: 30 };

/** The icons that rise from a card when one of its talents takes effect. */
export class AttrPopUps {
  /** The icon of healing in each cell, by "row-column". Cards heal all the time, so only one is shown at a time. */
  readonly distRandAttrNode = new Map<string, Node>();

  /** Takes the newest icon that waits in the model, and shows it in the model's own layer of its row. */
  updateRandAttrView(model: EntityModel, rowLayers: readonly Node[] | undefined): void {
    const waiting = model.arrRandAttrIdList;
    if (waiting.length > BACKLOG) waiting.length = 0;
    const attrId = rowLayers && waiting.pop();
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

function rise(layer: Node, { position, battleState }: EntityModel, attrId: number): Node {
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
