/** Parts that the tips of equipment share with the tips of gifts that contain equipment. */
import { fillSlots, playTap } from '../../components/base';
import type { EquipAttrValue } from '../../config/records/equip';
import { ROLE_GANDER_TYPE } from '../../define';
import { BAG_EQUIP_POS_LAYER } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import type { Node } from '../../engine';
import { AttrGrid } from '../base/AttrGrid';
import { RoleView } from '../base/RoleView';
import { equipAttrText } from './tipTexts';

function showAttrGridTips(_cell: AttrGrid, attr: EquipAttrValue): unknown {
  playTap();
  return baseTips.openView(equipAttrText(attr));
}

/** Shows the attributes in `slots`. A tap on one tells what it does. */
export const showEquipAttrs = (slots: Node | null, attrs: readonly EquipAttrValue[]): Promise<unknown> =>
  fillSlots(slots, AttrGrid, attrs, { onMake: (cell) => cell.addGridEvent(showAttrGridTips) });

/** Shows a figure that wears the pieces `equipIds`. The first call creates the figure in `holder`. */
export function tryOn(holder: Node, equipIds: readonly number[]): Promise<void> {
  const figure = holder.findComponent(RoleView) ?? RoleView.create(holder, BAG_EQUIP_POS_LAYER);
  figure.updateRoleDirection(1, 0.5);
  figure.updateRoleState();
  return figure.initRoleEquipData(0, ROLE_GANDER_TYPE.BOY, equipIds);
}
