/*
 * Common steps for the tests of the role screen: finding a piece by its model, opening the screen
 * on a tab, tapping cells and answering message boxes. Cells are matched by numeric id, so
 * hexadecimal ids go through id first.
 */
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import type { ItemRecord } from '../../../src/data/items';
import { FormPath, type ROLE_TAB } from '../../../src/define/client';
import { PropGrid } from '../../../src/form/base/PropGrid';
import type { Session } from '../../play/openAs';

export const id = (hex: string) => MathUtil.hex2int(hex);

export const pieceOf = (player: Player, { modelID }: { modelID: string }) =>
  [...player.equips.values()].find(({ itemId }) => itemId === id(modelID))!;

export const openRole = async (me: Session, tab: ROLE_TAB) =>
  (await me.finish(formMgr.openFormPath(FormPath.ROLE_FORM, tab)))!;

/** The item cells that are to be seen below a node. */
export const cellsIn = (me: Session, holder: string): PropGrid[] =>
  me
    .find(holder)
    .findComponents(PropGrid)
    .filter(({ node }) => me.findAll(node.name, me.find(holder)).includes(node));

/** Taps the cell of that model or prop. */
export function tapItem(me: Session, hex: string, holder = 'propsScrollViewNode'): Promise<void> {
  // Equipment is matched by itemId, and propsId counts only where that is missing. An empty cell
  // yields undefined and fits nothing.
  const fits = (item: ItemRecord | null) => (item?.itemId ?? item?.propsId) === id(hex);
  return me.tap(cellsIn(me, holder).find(({ itemData }) => fits(itemData))!.node);
}

/** Reads the message box and confirms it. */
export async function confirmBox(me: Session): Promise<string> {
  // Read before the tap, which closes the box. The pause afterwards lets a following box appear.
  const text = me.texts('BaseTips').join('|');
  await me.tap('确定');
  await me.wait(0.6);
  return text;
}
