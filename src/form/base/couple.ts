import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import type { Node } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleView } from './RoleView';

/** Each partner as a whole figure on a child of `places`; a tap on one tells who that is. */
export function showCouple(places: Node, couple: readonly RoomRoleData[], scale: number): Promise<unknown> {
  places.active = couple.length > 0;
  const shown = places.children.map((place, i) => {
    const partner = couple[i];
    place.active = partner !== undefined;
    if (!partner) return undefined;
    const figure = place.findComponent(RoleView) ?? RoleView.create(place);
    figure.addGridEvent((_figure, uin) => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
    figure.updateRoleDirection(-1, scale);
    return figure.initRoleEquipData(partner.uin, partner.sirdarId, partner.equipIds);
  });
  return Promise.all(shown);
}
