/*
 * Gallery examples that open the role screen and its pop-ups in chosen states. `tapping` opens the
 * screen at a tab and then selects cells in order, while the pop-ups are given a piece straight
 * from `equipServerData`. Those entries therefore need the player's equipment to be loaded and to
 * include a suitable piece.
 */
import { formMgr } from '../../core/formMgr';
import { equipServerData } from '../../data/equipServerData';
import { FormPath, ROLE_TAB } from '../../define/client';
import { enterTown } from '../../gallery/enterTown';
import type { Examples } from '../../gallery/examples';

const open = (tab: ROLE_TAB) => formMgr.openFormPath(FormPath.ROLE_FORM, tab);

/** Opens a tab, and taps the cells at these places of its list. */
const tapping =
  (tab: ROLE_TAB, ...places: number[]) =>
  async () => {
    const form = (await open(tab))!;
    // The form may open before the tab's panel has loaded; this waits for the panel.
    await form.updateSelectMenu(tab);
    // `entries` is read anew after each awaited tap, so a place counts in the list as the earlier
    // taps have left it.
    for (const place of places) await form.onClickEquipBagGridEvent(form.shelf.entries[place]!);
  };

/**
 * The detach example opens slot index 0, so it needs a piece whose `gem0` is set.
 */
const weapon = () => equipServerData.getEquipDataList().find(({ gem0 }) => gem0)!;
const closedPiece = () => equipServerData.getEquipDataList().find(({ gem0 }) => !gem0)!;

export default {
  RoleForm: () => enterTown().then(() => open(ROLE_TAB.ATTRS)),
  'RoleForm.wear': tapping(ROLE_TAB.WEAR, 2, 3, 4, 5, 6),
  'RoleForm.gemsEmpty': tapping(ROLE_TAB.GEMS),
  'RoleForm.gems': tapping(ROLE_TAB.GEMS, 0),
  'RoleForm.sockets': tapping(ROLE_TAB.GEMS, 2),
  'RoleForm.decompose': tapping(ROLE_TAB.DECOMPOSE, 0),
  EquipAttrForm: () => formMgr.openFormPath(FormPath.EQUIP_ATTR_FORM, '装备属性'),
  EquipOpenSlotForm: () => formMgr.openFormPath(FormPath.EQUIP_OPEN_SLOT_FORM, '装备开槽', closedPiece(), 0),
  EquipDetachGemForm: () => formMgr.openFormPath(FormPath.EQUIP_DETACH_GEM_FORM, '拆卸宝石', weapon(), 0),
  EquipGemTips: () => formMgr.openFormPath(FormPath.EQUIP_GEM_TIPS, closedPiece(), '可镶嵌以下宝石'),
  // One more than the `uin` on the player's piece, so this entry and the next ask for two
  // different ids.
  RoleInfoForm: () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, weapon().uin + 1),
  'RoleInfoForm.inGuild': () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, weapon().uin),
} satisfies Examples;
