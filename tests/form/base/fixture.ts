/*
 * Gives the tests places on the screen to draw in and reads back what can be seen there. Parts
 * that are hidden, or whose parent is hidden, do not count.
 */
import { BinderForm, binder } from '../../../src/components/base';
import { formMgr } from '../../../src/core/formMgr';
import { assets, game, instantiate, Node, Skeleton, Sprite } from '../../../src/engine';
import { PropGrid } from '../../../src/form/base/PropGrid';

/** An empty place on the screen. */
export function place(): Node {
  const node = new Node('place');
  formMgr.fullScreenNode.addChild(node);
  return node;
}

/**
 * Loads a gallery prefab and binds its components before it is hung on the screen.
 */
export async function openPage(name: string): Promise<Node> {
  const node = instantiate(await assets.load(`prefabs/gallery/${name}`, 'prefab'));
  binder.bindComponent(node.getComponent(BinderForm)!);
  place().addChild(node);
  return node;
}

/** The pictures that are seen, from back to front, without "image/" and "form/". */
export const picturesIn = (within: Node): string[] =>
  within
    .findComponents(Sprite)
    .flatMap(({ frame, node }) =>
      frame && node.activeInHierarchy ? [frame.path.replace(/^image\/(form\/)?/, '')] : [],
    );

/** The foremost item cell that shows this prop. */
export function cellWith(propID: string, within = game.root): Node {
  const cells = within.findComponents(PropGrid).filter(({ node }) => node.activeInHierarchy);
  // Records hold numeric ids, hence the conversion. The last match is the foremost cell, for
  // instance one in a pop-up above the bag.
  const cell = cells.findLast(({ itemData }) => itemData?.propsId === Number(propID));
  if (!cell) throw new Error(`no cell shows ${propID}`);
  return cell.node;
}

/**
 * A skeleton without data has nothing to draw yet and is left out.
 */
export const figuresIn = (node: Node): Skeleton[] =>
  node.findComponents(Skeleton).filter((figure) => figure.data && figure.node.activeInHierarchy);
