import { BaseForm, listen, PanelHost } from '../../components/base';
import { setUpList } from '../../components/list';
import type { BaseMenu } from '../../components/menu';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import { MathUtil } from '../../core/mathUtil';
import { equipServerData } from '../../data/equipServerData';
import { roleServerData } from '../../data/roleServerData';
import { DATA_TYPE, EQUIP_WEAR_STATUS, ROLE_BASE_ID } from '../../define';
import {
  BAG_MENU_INDEX,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  SELECT_STATUS,
  SERVER_NOTIFY_CLIENT_FROM,
} from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { PropData } from '../../protocols/records';
import { roomOf } from '../bag/bagTabs';
import { isItem, isLocked, Shelf } from '../bag/Shelf';
import { type ItemRecord, openItemTips, propInfoById } from '../base/items';
import { PropGrid } from '../base/PropGrid';
import { positionOf } from '../base/RoleFigure';
import { baseTips } from '../tips/BaseTips';
import { request } from '../tips/request';
import { type Choice, choiceKey } from './decomposing';
import { type EquipEntry, isEquip, isProp, playSuccess, playTap, wornEquips } from './equipment';
import { RoleAttrs } from './RoleAttrs';
import { RoleEquipDecompose } from './RoleEquipDecompose';
import { RoleEquipUpgrade } from './RoleEquipUpgrade';
import { RoleEquipWear } from './RoleEquipWear';
import { setUpRoleMenu } from './roleMenu';
import { ROLE_TAB, TAB_ITEMS, withItsGems } from './tabs';

const { ATTRS, WEAR, GEMS, DECOMPOSE } = ROLE_TAB;
const { WEARING, UN_WEAR } = EQUIP_WEAR_STATUS;
const COLUMNS = 4;

/** The player's own figure and values, and what he does with his equipment: wearing, gems, taking apart. */
export class RoleForm extends BaseForm {
  static override prefabPath = FormPath.ROLE_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;
  override currencyBar = 'wanted' as const;

  closeBtn: Button | null = null;
  formTitleLabel: Label | null = null;
  baseMenuNode: Node | null = null;
  leftNode: Node | null = null;
  rightNode: Node | null = null;
  propsScrollViewNode: Node | null = null;

  tab = ATTRS;
  shelf!: Shelf;
  private baseMenu!: BaseMenu;
  private left!: PanelHost;
  private right!: PanelHost;

  /** Null while another one shows. */
  private panel<P>(type: new () => P): P | null {
    return this.left.current instanceof type ? this.left.current : null;
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.left = new PanelHost(this.leftNode!);
    this.right = new PanelHost(this.rightNode!);
    const list = await setUpList(this.propsScrollViewNode, PropGrid, {
      colCount: COLUMNS,
      itemSpaceX: 11,
      itemSpaceY: 11,
      callBack: (cell, entry) => this.onClickEquipBagGridEvent(cell.scrollItemIdx, entry),
    });
    this.shelf = new Shelf(list, COLUMNS);
    this.baseMenu = await setUpRoleMenu(this.baseMenuNode!, 'role', (tab) => this.updateSelectMenu(tab));
  }

  override async initForm(tab = ATTRS): Promise<void> {
    await this.updateSelectMenu(tab);
  }

  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_EQUIP_DATA]: this.notifyUpdateEquipData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_PROP_DATA]: this.notifyUpdatePropData,
      [FORM_EVENT.CLICK_WEAR_EQUIP_GRID]: this.clickWearEquipGrid,
      [FORM_EVENT.RESET_EQUIP_GRID_STATUS]: this.showRoleEquipBag,
      [FORM_EVENT.RESET_EQUIP_DECOMPOSE_STATUS]: (_entry: ItemRecord, chosen: Choice) =>
        this.updateDecomposeBagGridStatus(chosen),
    });
  }

  // ---------------------------------------------------------------- tabs

  async updateSelectMenu(tab: ROLE_TAB): Promise<void> {
    const { baseMenu, left } = this;
    this.tab = tab;
    baseMenu.updateMenuStatus(tab);
    this.formTitleLabel!.text =
      baseMenu.option.arrMenuLabelInfoList.find(({ menuIndex }) => menuIndex === tab)?.menuLabel || '角色信息';
    this.right.hide();
    this.propsScrollViewNode!.active = tab !== ATTRS;
    this.showRoleEquipBag();
    if (tab === GEMS) (await left.show(RoleEquipUpgrade))?.initEquipUpgrade();
    else if (tab === DECOMPOSE) (await left.show(RoleEquipDecompose))?.initEquipDecompose();
    else await Promise.all([left.show(RoleEquipWear).then(() => this.showFigure()), tab === ATTRS && this.showAttrs()]);
  }

  private showFigure(): void {
    const role = roleServerData.getRoleData();
    if (role) this.panel(RoleEquipWear)?.initRoleEquipWear(role.uin, role.sirdarId, wornEquips(), this.tab);
  }

  private async showAttrs(): Promise<void> {
    const sheet = await this.right.show(RoleAttrs);
    const role = roleServerData.getRoleData();
    const vip = analysesRoleConfig.getRoleVipLevel(roleServerData.getRoleBaseValueById(ROLE_BASE_ID.VIP));
    if (role) await sheet?.initRoleAttrs(role, vip, roleServerData.getRoleSkillDataList(), wornEquips());
  }

  private showRoleEquipBag(): void {
    this.initRoleEquipBag(TAB_ITEMS[this.tab]());
  }

  private initRoleEquipBag(entries: readonly ItemRecord[]): void {
    const room = roomOf(BAG_MENU_INDEX.EQUIP);
    if (!room) return;
    this.shelf.list.distGirdGrayIdx = entries.map(({ propsCount }) => propsCount === 0);
    this.shelf.fill(entries, room);
  }

  onClickEquipBagGridEvent(place: number, entry: ItemRecord): unknown {
    if (isLocked(entry)) return;
    playTap();
    if (this.tab === WEAR) return this.dealWearEquip(place, entry);
    return this.tab === GEMS ? this.dealUpgradeEquip(place, entry) : this.dealDecomposeEquip(entry);
  }

  // ---------------------------------------------------------------- wearing

  private dealWearEquip(place: number, entry: ItemRecord): unknown {
    if (!isEquip(entry)) return;
    this.shelf.select(place);
    return equipServerData.getRoleWearEquipDataByUid(entry.uniqueId)
      ? openItemTips(entry)
      : this.reqWearEquip(entry, WEARING);
  }

  private clickWearEquipGrid(_cell: PropGrid, entry: ItemRecord): unknown {
    return this.tab === WEAR && isEquip(entry) && this.reqWearEquip(entry, UN_WEAR);
  }

  private reqWearEquip({ uniqueId, itemId }: EquipEntry, status: EQUIP_WEAR_STATUS): unknown {
    const model = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId));
    if (!model) return;
    // Wearing costs nothing, so no tap has to wait for the answer to the one before.
    return request(null, () => logicClient.ApiWearEquip(uniqueId, status, model.pos));
  }

  // ---------------------------------------------------------------- gems

  private dealUpgradeEquip(place: number, entry: ItemRecord): unknown {
    const panel = this.panel(RoleEquipUpgrade);
    if (!panel) return;
    if (isProp(entry))
      return panel.equipItem && entry.propsCount > 0 ? this.askToInlay(panel.equipItem, entry) : openItemTips(entry);
    if (!isEquip(entry)) return this.shelf.select(place);
    return panel.updateEquipData(entry) === entry.uniqueId ? openItemTips(entry) : this.listGemsOfShownPiece();
  }

  private listGemsOfShownPiece(): void {
    const equip = this.panel(RoleEquipUpgrade)?.equipItem;
    if (!equip) return;
    this.initRoleEquipBag(withItsGems(equip));
    this.shelf.select(0);
  }

  private askToInlay({ uniqueId }: EquipEntry, { propsId }: PropData): unknown {
    const { propName = '', propDesc = '' } = propInfoById(propsId) ?? {};
    return baseTips.openView(
      `是否将宝石[${propName}]镶嵌到武器上, ${propDesc} `,
      () => void this.onInlayEquipGem(uniqueId, propsId),
      () => {},
    );
  }

  private onInlayEquipGem(uniqueId: string, gemId: number): Promise<unknown> {
    return request(this, () => logicClient.ApiInlayEquipGem(uniqueId, gemId), {
      granted() {
        playSuccess();
        return baseTips.openView('镶嵌成功');
      },
    });
  }

  // ---------------------------------------------------------------- taking apart

  /** A batch is of one kind, so the first choice narrows the list to its like. */
  private dealDecomposeEquip(entry: ItemRecord): void {
    const panel = this.panel(RoleEquipDecompose);
    if (!panel || !isItem(entry)) return;
    const kindOf = (item: ItemRecord) => (isEquip(item) ? positionOf(item.itemId) : 'gem');
    const items = this.shelf.entries.filter(isItem);
    const alike = items.filter((item) => kindOf(item) === kindOf(entry));
    if (alike.length < items.length) this.initRoleEquipBag(alike);
    this.updateDecomposeBagGridStatus(panel.addDecomposeEquipData(entry));
  }

  private updateDecomposeBagGridStatus(chosen: Choice): void {
    const { list, entries } = this.shelf;
    list.distSelectItemIdx = entries.map((entry) =>
      chosen.has(choiceKey(entry)) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT,
    );
    if (chosen.size) list.refreshMultipleGridStatus();
    else this.showRoleEquipBag();
  }

  // ---------------------------------------------------------------- pushes

  /** The figure follows the push and not the reply, which may come first or never. */
  private notifyUpdateEquipData(): void {
    if (this.tab === DECOMPOSE) this.dropChoice();
    if (this.tab === WEAR) this.showFigure();
    if (this.tab === GEMS) this.panel(RoleEquipUpgrade)?.notifyUpdateEquipData();
    if (this.tab === WEAR || this.tab === GEMS) this.refreshListedPieces();
  }

  private notifyUpdatePropData(): void {
    if (this.tab === GEMS) this.listGemsOfShownPiece();
    if (this.tab === DECOMPOSE) this.dropChoice();
  }

  private refreshListedPieces(): void {
    const listed = new Set(this.shelf.entries.map(({ uniqueId }) => uniqueId));
    const pieces = TAB_ITEMS[this.tab]().filter((entry) => isEquip(entry) && listed.has(entry.uniqueId));
    this.shelf.merge(pieces, DATA_TYPE.EQUIP);
  }

  private dropChoice(): void {
    this.panel(RoleEquipDecompose)?.initEquipDecompose();
    this.showRoleEquipBag();
  }
}
register('RoleForm', RoleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ROLE_FORM]: RoleForm;
  }
}
