/*
 * Joins two panel hosts, an item list and a menu into one window, and routes a tap on an item by
 * the current tab. `updateSelectMenu` resets the choice and the list, loads the panels of the tab,
 * and calls `draw`, which hands the newest data to the panels that are shown and then redraws the
 * list. The panels own their state; `piece` and `batch` read it from them to filter and mark the
 * list. Panels report back through the events bound in `onEnable`. `loadForm` has to finish before
 * a tab is chosen, as it makes the hosts, the shelf and the menu.
 */
import { BaseForm, follow, listen, PanelHost, playTap } from '../../components/base';
import { setUpList } from '../../components/list';
import type { BaseMenu } from '../../components/menu';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { MathUtil } from '../../core/mathUtil';
import { equipServerData } from '../../data/equipServerData';
import { type ItemRecord, isItem, propInfoById } from '../../data/items';
import { roleServerData, vipLevel } from '../../data/roleServerData';
import { EQUIP_WEAR_STATUS } from '../../define';
import { BAG_MENU_INDEX, FORM_EVENT, FormPath, ROLE_TAB } from '../../define/client';
import { ask } from '../../dialog/ask';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { PropData } from '../../protocols/records';
import { roomOf } from '../bag/bagTabs';
import { isLocked, Shelf } from '../bag/Shelf';
import { isSame } from '../base/inPlace';
import { PropGrid } from '../base/PropGrid';
import { type Choice, choiceKey } from './decomposing';
import { type EquipEntry, isEquip, isProp, playSuccess, wornEquips } from './equipment';
import { RoleAttrs } from './RoleAttrs';
import { RoleEquipDecompose } from './RoleEquipDecompose';
import { RoleEquipUpgrade } from './RoleEquipUpgrade';
import { RoleEquipWear } from './RoleEquipWear';
import { setUpRoleMenu } from './roleMenu';
import { listBeside } from './tabs';

const { ATTRS, WEAR, GEMS, DECOMPOSE } = ROLE_TAB;
const { WEARING, UN_WEAR } = EQUIP_WEAR_STATUS;
const COLUMNS = 4;

/** The player's own role: figure and values, and tabs to wear equipment, put gems into it, and take it apart. */
export class RoleForm extends BaseForm {
  static override prefabPath = FormPath.ROLE_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  formTitleLabel!: Label;
  baseMenuNode!: Node;
  leftNode!: Node;
  rightNode!: Node;
  propsScrollViewNode!: Node;

  tab = ATTRS;
  shelf!: Shelf;
  private baseMenu!: BaseMenu;
  private left!: PanelHost;
  private right!: PanelHost;
  /** The cell that was tapped last; it may be an empty one. */
  private chosen: ItemRecord | null = null;
  /** The `topic` that `listBeside` gave when the list was last built. */
  private topic = '';

  /** The piece that the gems tab shows. */
  private get piece(): EquipEntry | null {
    // Null in other tabs and while the panel is still loading, so `drawShelf` can run at any of
    // these moments.
    return (this.tab === GEMS && this.left.shown(RoleEquipUpgrade)?.equipItem) || null;
  }

  /** The items that are chosen to be taken apart. */
  private get batch(): Choice {
    // The panel's own map, not a copy. Elsewhere an empty map takes its place, so that callers can
    // use `has` without a check.
    return (this.tab === DECOMPOSE && this.left.shown(RoleEquipDecompose)?.distDecomposeEquipGems) || new Map();
  }

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.left = new PanelHost(this.leftNode);
    this.right = new PanelHost(this.rightNode);
    const list = await setUpList(this.propsScrollViewNode, PropGrid, {
      colCount: COLUMNS,
      itemSpaceX: 11,
      itemSpaceY: 11,
      isBlank: () => false,
      callBack: (_cell, entry) => this.onClickEquipBagGridEvent(entry),
    });
    this.shelf = new Shelf(list, COLUMNS);
    this.baseMenu = await setUpRoleMenu(this.baseMenuNode, 'role', (tab) => this.updateSelectMenu(tab));
  }

  override initForm(tab = ATTRS): Promise<void> {
    return this.updateSelectMenu(tab);
  }

  override onEnable(): void {
    listen(this, {
      [FORM_EVENT.CLICK_WEAR_EQUIP_GRID]: this.clickWearEquipGrid,
      // The gems panel has already emptied itself when this event comes. Dropping the mark also
      // redraws the list, now without a piece to filter by.
      [FORM_EVENT.RESET_EQUIP_GRID_STATUS]: () => this.choose(null),
      [FORM_EVENT.RESET_EQUIP_DECOMPOSE_STATUS]: this.drawShelf,
    });
  }

  // ---------------------------------------------------------------- tabs

  async updateSelectMenu(tab: ROLE_TAB): Promise<void> {
    const { baseMenu, left, right } = this;
    // Set before anything is drawn, because `piece`, `batch` and `drawShelf` go by this field.
    this.tab = tab;
    baseMenu.updateMenuStatus(tab);
    this.formTitleLabel.text =
      baseMenu.option.arrMenuLabelInfoList.find(({ menuIndex }) => menuIndex === tab)?.menuLabel || '角色信息';
    right.hide();
    this.propsScrollViewNode.active = tab !== ATTRS;
    this.chosen = null;
    this.shelf.clear();
    // Draws the list now: the panels below may take longer to load.
    void follow(this, this.draw);
    // The gems and decompose panels start empty at each switch: what was chosen on an earlier
    // visit is dropped here, before the final `draw` below.
    if (tab === GEMS) (await left.show(RoleEquipUpgrade))?.initEquipUpgrade();
    else if (tab === DECOMPOSE) (await left.show(RoleEquipDecompose))?.initEquipDecompose();
    else await Promise.all([left.show(RoleEquipWear), tab === ATTRS && right.show(RoleAttrs)]);
    // The form may have been closed while its panels were loading.
    if (this.isValid) this.draw();
  }

  // ---------------------------------------------------------------- drawing

  private draw(): void {
    // Without role data the figure and the values are left as they are, but the other panels and
    // the list are still drawn.
    const role = roleServerData.getRoleData();
    const worn = wornEquips();
    if (role) {
      this.left.shown(RoleEquipWear)?.initRoleEquipWear(role.uin, role.sirdarId, worn, this.tab);
      void this.right.shown(RoleAttrs)?.initRoleAttrs(role, vipLevel(), roleServerData.getRoleSkillDataList(), worn);
    }
    // These panels come before the list: their `draw` drops what the player no longer has, and
    // `drawShelf` reads the piece and the batch from them afterwards.
    this.left.shown(RoleEquipUpgrade)?.draw();
    this.left.shown(RoleEquipDecompose)?.draw();
    this.drawShelf();
  }

  /** When the filter has changed, the list is built anew. Otherwise all items keep their cells. */
  private drawShelf(): void {
    const { shelf, piece, batch } = this;
    const { topic, items } = listBeside(this.tab, piece, batch);
    if (topic !== this.topic) shelf.clear();
    this.topic = topic;
    shelf.draw(items, roomOf(BAG_MENU_INDEX.EQUIP));
    shelf.list.mark({
      // Two kinds of mark meet here: the cell tapped last, and the batch. In the decompose tab
      // `chosen` stays null, so just the batch counts there.
      isChosen: (entry) => isSame(entry, this.chosen) || batch.has(choiceKey(entry)),
      isGrey: ({ propsCount }) => propsCount === 0,
    });
  }

  onClickEquipBagGridEvent(entry: ItemRecord): unknown {
    // Locked places are dismissed before the sound, so a tap on them has no effect at all.
    if (isLocked(entry)) return;
    playTap();
    if (this.tab === WEAR) return this.dealWearEquip(entry);
    // The list is hidden in the tab `ATTRS`, so what remains after the other two is `DECOMPOSE`.
    return this.tab === GEMS ? this.dealUpgradeEquip(entry) : this.dealDecomposeEquip(entry);
  }

  private choose(entry: ItemRecord | null): void {
    this.chosen = entry;
    this.drawShelf();
  }

  // ---------------------------------------------------------------- wearing

  private dealWearEquip(entry: ItemRecord): unknown {
    if (!isEquip(entry)) return;
    this.choose(entry);
    // A piece that is already worn opens its tips. It is taken off through its cell beside the
    // figure, which leads to `clickWearEquipGrid`.
    return equipServerData.getRoleWearEquipDataByUid(entry.uniqueId)
      ? openItemTips(entry)
      : this.reqWearEquip(entry, WEARING);
  }

  private clickWearEquipGrid(_cell: PropGrid, entry: ItemRecord): unknown {
    return this.tab === WEAR && isEquip(entry) && this.reqWearEquip(entry, UN_WEAR);
  }

  private reqWearEquip({ uniqueId, itemId }: EquipEntry, status: EQUIP_WEAR_STATUS): unknown {
    // The config is asked with the id in hexadecimal form and supplies the position for the
    // request. Without an entry there, nothing is sent.
    const model = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId));
    if (!model) return;
    // Nothing is spent here, so the player may go on tapping before the server has answered.
    return request(null, () => logicClient.ApiWearEquip(uniqueId, status, model.pos), { lost: null });
  }

  // ---------------------------------------------------------------- gems

  private dealUpgradeEquip(entry: ItemRecord): unknown {
    const panel = this.left.shown(RoleEquipUpgrade);
    if (!panel) return;
    // A gem is offered for inlaying if a piece is shown and the count is above 0; otherwise its
    // tips open. The count matters because entries with 0 can be in the list, where they are drawn
    // grey.
    if (isProp(entry))
      return panel.equipItem && entry.propsCount > 0 ? this.askToInlay(panel.equipItem, entry) : openItemTips(entry);
    // `updateEquipData` returns the id shown before. The first tap on piece B while A is shown
    // returns A, so B gets marked; the next tap returns B and opens the tips.
    const isShown = isEquip(entry) && panel.updateEquipData(entry) === entry.uniqueId;
    return isShown ? openItemTips(entry) : this.choose(entry);
  }

  private askToInlay({ uniqueId }: EquipEntry, { propsId }: PropData): unknown {
    const { propName = '', propDesc = '' } = propInfoById(propsId) ?? {};
    // Both ids were taken when the question was asked, so a yes applies to that piece even if
    // another one is shown by then.
    const inlay = () => void this.onInlayEquipGem(uniqueId, propsId);
    return ask(`是否将宝石[${propName}]镶嵌到武器上, ${propDesc} `, inlay);
  }

  /**
   * Names the piece and the gem but no socket.
   */
  private onInlayEquipGem(uniqueId: string, gemId: number): Promise<unknown> {
    return request(this, () => logicClient.ApiInlayEquipGem(uniqueId, gemId), {
      lost: null,
      granted() {
        playSuccess();
        return baseTips.openView('镶嵌成功');
      },
    });
  }

  // ---------------------------------------------------------------- taking apart

  private dealDecomposeEquip(entry: ItemRecord): void {
    if (!isItem(entry)) return;
    // Adds or removes the entry and redraws the panel, but emits no event on this path. The marks
    // in the list therefore have to be redrawn here.
    this.left.shown(RoleEquipDecompose)?.addDecomposeEquipData(entry);
    this.drawShelf();
  }
}
register('RoleForm', RoleForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ROLE_FORM]: RoleForm;
  }
}
