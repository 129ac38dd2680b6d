import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { BATTLE_EQUIP_POS_LAYER } from '../../../define/client';
import type { Node } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';
import { SkeletonBody } from './bodies';

/** Wings and weapons around the body of a view, each in the layer of its position. */
export class BoundEquipment {
  /** By the index in the model's list. Bodies for parts that the model no longer has are kept here, hidden. */
  readonly distBindEntityNode = new Map<number, SkeletonBody>();

  constructor(private readonly holder: Node) {}

  dress(parts: readonly ShownModel[], scale: number): void {
    for (const { node } of this.distBindEntityNode.values()) node.active = false;
    const worn = parts.flatMap((part, i) => this.wear(part, i) ?? []);
    // In a loop of its own: an index only puts its node in the right layer when all nodes have been added.
    for (const { node, layer } of worn) node.setIndex(layer);
    this.setScale(scale, Math.abs(scale));
  }

  /** The picture of a part, if it has one. */
  bodyOf(index: number): SkeletonBody | null {
    const body = this.distBindEntityNode.get(index);
    return body?.node.active ? body : null;
  }

  setScale(x: number, y: number): void {
    for (const { node } of this.distBindEntityNode.values()) node.setScale(x, y);
  }

  pause(): void {
    for (const body of this.distBindEntityNode.values()) body.paused = true;
  }

  private wear({ modelData: { modelID, modelType } }: ShownModel, index: number): { node: Node; layer: number } | null {
    const pos = analysesCardConfig.getModelInfoByID(modelID)?.pos;
    const layer = BATTLE_EQUIP_POS_LAYER.find((row) => row.pos === pos)?.layer;
    const data = analysesBattleConfig.getSkeletonData(modelType, modelID);
    if (layer === undefined || !data) return null;
    const body = this.distBindEntityNode.get(index) ?? new SkeletonBody('BindEquipNode');
    this.distBindEntityNode.set(index, body);
    body.skeleton.show(data, modelID);
    this.holder.addChild(body.node, layer);
    body.node.active = true;
    return { node: body.node, layer };
  }
}
