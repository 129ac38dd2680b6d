import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/client';
import type { Node } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleView } from './RoleView';

/** Shows a couple as whole figures on the children of `places`. A tap on a figure opens the player's profile. */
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
