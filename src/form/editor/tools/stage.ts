/** Helpers of `EditorTestModelForm` and `FirstForm`, the test screens that show many views at once. */
import { SkeletonView } from '../../../components/base';
import { type AssetKinds, Node } from '../../../engine';

const AREA = { width: 500, height: 600 };

const somewhereIn = (length: number) => Math.floor(length * Math.random()) - length / 2;

/** Puts `count` new nodes at random places on a stage. */
export function scatter(stage: Node, count: number, make: () => Node): void {
  for (let i = 0; i < count; i++) {
    const node = make();
    node.setPosition(somewhereIn(AREA.width), somewhereIn(AREA.height));
    stage.addChild(node);
  }
}

/** A bare skeleton that plays one animation over and over. When `data` is missing, the node is empty. */
export function loopingNode(nodeName: string, data: AssetKinds['skeleton'] | null | undefined, action = 'IDLE1'): Node {
  const view = new Node(nodeName).addComponent(SkeletonView);
  if (data && view.show(data, nodeName)) view.loop(action);
  return view.node;
}

export function clearStage(stage: Node): void {
  for (const node of [...stage.children]) node.destroy();
}
