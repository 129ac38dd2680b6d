/*
 * Shows one piece of equipment with its sockets and runs the upgrade of the gem in the chosen
 * socket. The state is a piece and a socket number; gems and upgrade costs are getters that look
 * them up again at each use. A new piece arrives through `updateEquipData` and a tap on a gem
 * through `chooseSlot`, and both lead to `draw`, which reloads the piece by its unique id and then
 * fills the lower part. Opening a socket and taking out a gem are handed to other forms, while the
 * upgrade is requested here. `bindComponent` has to run first, since `draw` uses the cells made
 * there.
 */
import {
  BinderForm,
  binder,
  hide,
  isDoubleTap,
  onTap,
  playTap,
  setPicture,
  setShown,
  show,
  showAnew,
} from '../../components/base';
import { picture, setGrey } from '../../components/kit';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import type { AwardPropInfo, CurrencyMap } from '../../config/records/prop';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { ObjectUtil } from '../../core/objectUtil';
import { EMPTY_SOCKET, equipServerData } from '../../data/equipServerData';
import { type ItemRecord, propRecord } from '../../data/items';
import { propServerData } from '../../data/propServerData';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE } from '../../define';
import { FORM_EVENT, FormPath, SELECT_STATUS } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { baseTips } from '../../dialog/messageBox';
import { onRequest } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { PropGrid, showItem } from '../base/PropGrid';
import { type EquipEntry, equipEntry, gemLevelOf, hasNextLevel, playSuccess } from './equipment';

/** The value of a gem socket that is still closed. */
const CLOSED = 0;
/**
 * Equals what `findIndex` and `indexOf` return for no match, so their results can be stored and
 * compared directly.
 */
const NO_SLOT = -1;

/** The panel for the three gem sockets of a piece: opens sockets, takes gems out, and upgrades the chosen gem. */
export class RoleEquipUpgrade extends BinderForm {
  equipGridNode!: Node;
  gemGridNode0!: Node;
  gemGridNode1!: Node;
  gemGridNode2!: Node;
  lockBtn0!: Button;
  lockBtn1!: Button;
  lockBtn2!: Button;
  detachGemBtn0!: Button;
  detachGemBtn1!: Button;
  detachGemBtn2!: Button;
  currencyCostLabel0!: Label;
  currencyCostLabel1!: Label;
  currencyCostLabel2!: Label;
  currencyIconNode0!: Node;
  currencyIconNode1!: Node;
  currencyIconNode2!: Node;
  currencyNotEnoughText!: Label;
  /** What the next level of a gem costs. */
  costNode!: Node;
  materialGridNode!: Node;
  materialTipLabel!: Label;
  /** Tells the player what to do; shown in place of `costNode` while no gem can be upgraded. */
  nextStepLabel!: Label;
  equipUpgradeBtn!: Button;
  openEquipGemBagBtn!: Button;

  equipItem: EquipEntry | null = null;
  equipGrid!: PropGrid;
  /**
   * A socket from 0 to 2, or `NO_SLOT`, which lets `draw` pick one.
   */
  selectGemIndex = NO_SLOT;
  /**
   * Filled in `bindComponent`; the position in this array is the socket number, the same as in
   * `gems`.
   */
  private sockets: { cell: PropGrid; lock: Button | null; detach: Button | null }[] = [];

  /**
   * Values by socket number: 0 is a closed socket, and a value above `EMPTY_SOCKET` is the id of a
   * gem. Without a piece the list is empty.
   */
  private get gems(): number[] {
    return this.equipItem ? equipServerData.getEquipGemIds(this.equipItem) : [];
  }

  /** The gem in the chosen socket. */
  private get gemId(): number | undefined {
    // Undefined if no socket is chosen or the chosen one holds no gem, so callers need no check of
    // the socket number.
    return this.gems.find((gem, slot) => slot === this.selectGemIndex && gem > EMPTY_SOCKET);
  }

  bindComponent(): void {
    binder.bindComponent(this);
    this.equipGrid = PropGrid.create(this.equipGridNode);
    this.equipGrid.addGridEvent(() => this.onClickEquipPropGrid());
    // The constant tuple keeps `slot` typed as 0, 1 or 2, which lets the compiler check the
    // composed field names below.
    this.sockets = ([0, 1, 2] as const).map((slot) => {
      const cell = PropGrid.create(this[`gemGridNode${slot}`]);
      const [lock, detach] = [this[`lockBtn${slot}`], this[`detachGemBtn${slot}`]];
      cell.addGridEvent(() => this.onClickGemPropGrid(slot));
      onTap(lock, () => this.onClickEquipSlot());
      // `equipItem` is read at the time of the tap, so handlers bound once serve whichever piece
      // is shown then.
      onTap(detach, () => formMgr.openFormPath(FormPath.EQUIP_DETACH_GEM_FORM, '拆卸宝石', this.equipItem!, slot));
      return { cell, lock, detach };
    });
    onTap(this.openEquipGemBagBtn, () =>
      formMgr.openFormPath(FormPath.EQUIP_GEM_TIPS, this.equipItem!, '可镶嵌以下宝石'),
    );
    const granted = () => {
      playSuccess();
      slideTips.addTips('强化成功');
    };
    onRequest(this.equipUpgradeBtn, () => this.onClickEquipUpgrade(), { lost: null, granted });
  }

  initEquipUpgrade(): void {
    this.showPiece(null, NO_SLOT);
  }

  /** Shows a piece, and returns the id of the piece that was shown before. */
  updateEquipData(entry: EquipEntry, select = NO_SLOT): string | null {
    // Must be read before `showPiece` replaces the piece. The caller compares the result with the
    // id it passed in: equal ids mean that the same piece was tapped again.
    const before = this.equipItem?.uniqueId ?? null;
    if (before !== entry.uniqueId) showAnew(this);
    // An equal entry changes nothing, so the chosen socket survives a second tap. The same piece
    // with other data is shown anew, with `select` as its socket.
    if (!ObjectUtil.isEqual(entry, this.equipItem)) this.showPiece({ ...entry }, select);
    return before;
  }

  private showPiece(entry: EquipEntry | null, slot: number): void {
    this.equipItem = entry;
    this.chooseSlot(slot);
  }

  private chooseSlot(slot: number): void {
    this.selectGemIndex = slot;
    this.draw();
    // Checked after `draw`, which may itself pick a socket. The message appears if the gem should
    // have a next level but the config has no entry for it. A plain redraw doesn't come through
    // here and so doesn't repeat it.
    if (this.hasNextLevel && !this.upgrade) void baseTips.openView('宝石配置错误');
  }

  // ---------------------------------------------------------------- drawing

  private get hasNextLevel(): boolean {
    return this.gemId !== undefined && hasNextLevel(this.gemId);
  }

  /** Materials and currencies for the next level of the chosen gem. */
  private get upgrade() {
    // The lookup takes the gem's present level: a gem of level 3 asks with 3, not with 4.
    return this.hasNextLevel ? analysesEquipConfig.getGemUpgradeByLevel(gemLevelOf(this.gemId!)!.level) : undefined;
  }

  /** Draws the piece, its gems and the materials from the player's newest data. */
  draw(): void {
    // The old record serves just as a key. If the player no longer has the piece, `equipItem`
    // becomes null and the panel draws itself empty.
    const equip = this.equipItem && equipServerData.getEquipDataByUniqueId(this.equipItem.uniqueId);
    this.equipItem = equip ? equipEntry(equip) : null;
    // Read after the assignment above, because the `gems` getter depends on `this.equipItem`.
    const { gems, equipItem } = this;
    // Picks the first gem that can still grow, or stays at `NO_SLOT` if there is none. A socket
    // that was already chosen is kept, even when its gem has just reached the highest level.
    if (this.selectGemIndex === NO_SLOT) this.selectGemIndex = gems.findIndex(hasNextLevel);
    setShown(equipItem !== null, this.equipGrid, this.openEquipGemBagBtn);
    this.equipGrid.updateItem(equipItem);
    this.sockets.forEach(({ cell, lock, detach }, slot) => {
      const gem = gems[slot] ?? EMPTY_SOCKET;
      setShown(gem === CLOSED, lock);
      setShown(gem > EMPTY_SOCKET, cell, detach);
      // Comes before the status update, which passes on `cell.itemData`.
      if (gem > EMPTY_SOCKET) cell.updateItem(propRecord(MathUtil.dec2hex(gem)));
      cell.updateItemStatus(
        cell.itemData,
        slot === this.selectGemIndex ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT,
      );
    });
    this.showUpgrade();
  }

  private showUpgrade(): void {
    const { equipItem, gemId, upgrade } = this;
    hide(...this.materialGridNode.children);
    // Starts from grey; `showMaterials` lifts this if an upgrade exists and the crystals suffice.
    // The early return below therefore leaves the button grey.
    setGrey(this.equipUpgradeBtn, true);
    this.currencyNotEnoughText.text = '';
    const nextStep = gemId ? '宝石已经达到最大等级' : '选择背包中对应的宝石镶嵌';
    this.nextStepLabel.text = equipItem ? nextStep : '';
    setShown(upgrade !== undefined, this.costNode);
    setShown(upgrade === undefined, this.nextStepLabel);
    if (!upgrade) return;
    this.showMaterials(upgrade.arrUpgradeGemPropList);
    this.showCosts(upgrade.distCurrencyCost);
  }

  /** Bound and unbound crystals are added up: both can pay. */
  private showMaterials(lines: readonly AwardPropInfo[]): void {
    // With 3 bound and 4 unbound crystals a line that needs 8 is short, as 7 < 8: its cell turns
    // grey, and so does the button.
    const { bindPropsCount, propsCount } = propServerData.getPebblePropDataById();
    const isShort = ({ propCount }: AwardPropInfo) => bindPropsCount + propsCount < propCount;
    this.materialTipLabel.text = `绑定水晶[${bindPropsCount}]水晶[${propsCount}]`;
    setGrey(this.equipUpgradeBtn, lines.some(isShort));
    for (const [i, slot] of this.materialGridNode.children.entries()) {
      const line = lines[i];
      // Fewer lines than cells is normal: the remaining cells stay hidden, as `showUpgrade` hid
      // them all beforehand.
      if (!line) return;
      show(slot);
      showItem(slot, propRecord(line.propID, line.propCount)).setGridGrayscale(isShort(line));
    }
  }

  /** Missing diamonds are paid with ingots, which come last. The signs of the amounts don't matter. */
  private showCosts(costs: CurrencyMap): void {
    const amounts = Object.entries(costs).map(([currency, amount]) => [currency, Math.abs(amount)]);
    const {
      [COST_TYPE.INSURANCE]: diamonds = 0,
      [COST_TYPE.MONEY]: ingots = 0,
      ...others
    }: CurrencyMap = Object.fromEntries(amounts);
    // For a cost of 50 diamonds and 10 ingots with 30 diamonds in hand, 20 are missing. The rows
    // then show 30 diamonds and 10 + 20 = 30 ingots.
    const missing = Math.max(0, diamonds - roleServerData.getRoleBaseValueById(COST_TYPE.INSURANCE));
    // Amounts of 0 are dropped before the rows are numbered, so no gap appears: a cost in ingots
    // alone takes the first row. Three rows exist, and entries beyond them would not be drawn.
    const paid = [
      ...Object.entries(others),
      [COST_TYPE.INSURANCE, diamonds - missing] as const,
      [COST_TYPE.MONEY, ingots + missing] as const,
    ].filter(([, amount]) => amount > 0);
    for (const i of [0, 1, 2] as const) {
      const [currency, amount] = paid[i] ?? [];
      const icon = this[`currencyIconNode${i}`];
      setShown(amount !== undefined, icon.parent);
      if (amount === undefined) continue;
      void setPicture(icon.getComponent(Sprite), picture(`currency_${currency}`));
      this[`currencyCostLabel${i}`].text = amount;
    }
    if (missing) this.currencyNotEnoughText.text = '钻石不足元宝来凑';
  }

  private onClickGemPropGrid(slot: number): unknown {
    playTap();
    const gemId = this.gems[slot]!;
    // A gem without a next level opens its tips and leaves the chosen socket as it is.
    if (!hasNextLevel(gemId)) return openItemTips(this.sockets[slot]!.cell.itemData!);
    // The upgrade request names the gem by id and not by socket, so equal gems share one mark, on
    // the last of them. With ids [7, 9, 7] a tap on socket 0 marks socket 2.
    return this.chooseSlot(this.gems.lastIndexOf(gemId));
  }

  private onClickEquipUpgrade() {
    const { gemId, equipItem } = this;
    // Without a gem in the chosen socket, or on a double tap, no call to the server is made.
    if (!gemId || isDoubleTap(this.equipUpgradeBtn.node)) return;
    return logicClient.ApiUpgradeEquipGem(equipItem!.uniqueId, gemId);
  }

  /** Sockets open one after another: a tap on any lock opens the first closed socket. */
  private onClickEquipSlot(): unknown {
    const equip = equipServerData.getEquipDataByUniqueId(this.equipItem!.uniqueId);
    // For the values [7, 0, 0] this gives 1, whichever of the two locks was tapped. A piece that
    // is gone from the data gives `NO_SLOT`, and no form opens.
    const slot = equip ? equipServerData.getEquipGemIds(equip).indexOf(CLOSED) : NO_SLOT;
    return slot !== NO_SLOT && formMgr.openFormPath(FormPath.EQUIP_OPEN_SLOT_FORM, '装备开槽', equip!, slot);
  }

  private onClickEquipPropGrid(): void {
    // Taken before `initEquipUpgrade` sets `this.equipItem` to null, because the event still has
    // to carry the piece that was shown.
    const { equipGrid, equipItem } = this;
    playTap();
    this.initEquipUpgrade();
    EventListener.emit(FORM_EVENT.RESET_EQUIP_GRID_STATUS, equipGrid, equipItem, equipGrid.selectStatus);
  }
}
register('RoleEquipUpgrade', RoleEquipUpgrade);

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.RESET_EQUIP_GRID_STATUS]: [cell: PropGrid, entry: ItemRecord | null, status: SELECT_STATUS];
  }
}
