import { ScrollListItem } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { loader } from '../../core/loader';
import { MathUtil } from '../../core/mathUtil';
import { type ItemRecord, isFree, LOCKED_ID } from '../../data/items';
import { BATTLE_STATE, CARD_MAX_STAR, DATA_TYPE, ITEM_BIND_STATUS, MODEL_ACTION_RATE } from '../../define';
import { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { openItemTips } from '../../dialog/itemTips';
import { Node, type ProgressBar, register, Sprite } from '../../engine';
import { HTTP_URL } from '../../env';
import type { BattleCardData } from '../../protocols/records';
import type { BattleCardMenuModel } from '../../scene/battle/model/BattleCardMenuModel';
import { CellParts } from './CellParts';
import { addCoolingBar, CARD_PARTS, CARD_SIZE, cardPicture, groundOf } from './cardParts';
import { cardFace } from './modelPictures';

/** How a chosen card is marked: `BATTLE_SELECT_TYPE` adds a mask and a tick, the others a glow. */
export enum CARD_SELECT_STATUS_TYPE {
  BATTLE_SELECT_TYPE = 'BATTLE_SELECT_TYPE',
  BATTLE_TYPE = 'BATTLE_TYPE',
  BAG_TYPE = 'BAG',
}

/** Colours of the cost, light enough to be read on its dark plate. */
const [WHITE, RED, BLUE] = ['#FFFFFF', '#FF8A78', '#8FD0FF'];

/**
 * The cell for a food card, on any screen. It creates its own parts, so an empty node is enough. In a battle it also
 * shows the cooldown and the cost of one slot of the hand; the slot's `BattleCardMenuModel` computes both.
 */
export class CardGrid extends ScrollListItem<ItemRecord> {
  selectStatusType = CARD_SELECT_STATUS_TYPE.BAG_TYPE;
  selectStatus = SELECT_STATUS.UNSELECT;
  modelID = '';
  battleCardMenuModel: BattleCardMenuModel | null = null;

  readonly parts = new CellParts(this, CARD_PARTS);
  private coolingTimeProgress: ProgressBar | null = null;
  /** The numbers that the labels show now. A text is only written again when its number has changed. */
  private readonly written = { cooling: Number.NaN, cost: Number.NaN, left: Number.NaN };

  /** Creates a cell on a new child node of `parent`. */
  static create(parent: Node): CardGrid {
    const cell = new Node('CardGrid').addComponent(CardGrid);
    parent.addChild(cell.node);
    return cell;
  }

  override onLoad(): void {
    this.node.on('touch-end', () => this.onClickItem());
  }

  private onClickItem(): unknown {
    if (this.callBack) return this.callBack(this, this.itemData, this.selectStatus);
    return this.itemData && openItemTips(this.itemData);
  }

  // ---------------------------------------------------------------- records

  override isBlank = isFree;

  /** `mode` is a `CARD_SELECT_STATUS_TYPE`; an empty text keeps the current one. */
  override updateItem(item: ItemRecord | null, index = 0, mode = ''): void {
    if (!this.node.hasSize) this.node.setSize(...CARD_SIZE);
    this.parts.show('baseGridNode');
    this.parts.hide('lockStatusNode');
    this.setRedDot(RED_DOT_TYPE.NONE);
    this.itemData = item;
    this.scrollItemIdx = index;
    if (!item || item.dataType === DATA_TYPE.NONE) {
      this.clearItem();
      this.setLockImage(item?.id);
      return;
    }
    this.node.active = true;
    if (mode) this.selectStatusType = mode as CARD_SELECT_STATUS_TYPE;
    this.clearMarks();
    this.drawCard(item);
  }

  override refreshItem(item: ItemRecord | null, index = 0, mode = ''): void {
    this.updateItem(item, index, mode);
  }

  private drawCard({ dataType, modelID = '', cardId = 0, level = 0, bind, expiredTime }: ItemRecord): void {
    this.modelID = dataType === DATA_TYPE.MODEL ? modelID : MathUtil.dec2hex(cardId);
    this.parts.setPicture('groundNode', groundOf(dataType === DATA_TYPE.CARD ? level : 0));
    if (dataType === DATA_TYPE.LEVEL_CARD) {
      this.setGridIcon(this.modelID);
      this.setCardLevel(level);
      return;
    }
    const info = analysesCardConfig.getCardInfoByID(this.modelID);
    this.setGridIcon(info ? this.modelID : null);
    if (!info) return;
    this.updateTransferGrade(
      analysesCardConfig.getCardTransferGradeByID(MathUtil.dec2hex(info.baseCardId), this.modelID),
    );
    this.updateFireCost(info.fireCost, info.upFireCost);
    if (dataType !== DATA_TYPE.CARD) return;
    this.setStar(level);
    this.setBindStatus(bind);
    this.setTaste(expiredTime);
  }

  /** Empties the cell, but keeps its battle model: only `releaseBattleModel` removes that. */
  clearItem(): void {
    this.setGridIcon(null);
    this.clearMarks();
    this.updateSurplusCount();
  }

  private clearMarks(): void {
    this.parts.hide('transferNode', 'starNode', 'bindNode', 'tasteNode');
    this.setCardLevel(0);
    this.updateFireCost(-1);
    this.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  setGridIcon(modelID: string | null): void {
    this.parts.setPicture('itemIconNode', modelID ? cardFace(modelID) : '');
    if (modelID) return;
    this.setGridGrayscale(false);
    this.parts.hide('groundNode');
  }

  /** Spare: shows the hall server's picture of the card, or keeps the client's own if loading fails. */
  async updateRemoteImage(): Promise<void> {
    const { itemData, modelID } = this;
    if (itemData?.dataType !== DATA_TYPE.CARD) return;
    const frame = await loader.loadRemoteImg(`${HTTP_URL}/cards/${modelID}.png`)?.catch(() => null);
    const icon = this.isValid && this.itemData === itemData && this.parts.find('itemIconNode')?.getComponent(Sprite);
    if (frame && icon) icon.frame = frame;
  }

  setStar(star: number): void {
    if (star > CARD_MAX_STAR) return;
    this.parts.setPicture('starNode', star > 0 ? cardPicture(star) : '');
    if (this.parts.isShown('itemIconNode')) this.parts.setPicture('groundNode', groundOf(star));
  }

  setCardLevel(level: number): void {
    this.parts.setText('cardLevelLabel', level > 0 ? `Lv${level}` : '');
  }

  updateTransferGrade(grade: number): void {
    this.parts.setPicture('transferNode', grade > 0 ? cardPicture(`transfer_${grade}`) : '');
  }

  /** A "+" before the cost means that it rises each time the card is placed. A negative cost hides the whole plate. */
  updateFireCost(cost: number, upFireCost = 0): void {
    this.written.cost = Number.NaN;
    this.showCost(cost >= 0 ? `${upFireCost > 0 ? '+' : ''}${cost}` : '');
  }

  private showCost(text: string): void {
    this.parts.show('costPlateNode', text !== '');
    this.parts.setText('costFireLabel', text);
  }

  setBindStatus(bind: number | undefined): void {
    this.parts.show('bindNode', bind === ITEM_BIND_STATUS.BIND_ED);
  }

  /** Marks an item that is only lent for a trial: it expires. */
  setTaste(expiredTime: number | undefined): void {
    this.parts.show('tasteNode', Boolean(expiredTime));
  }

  setLockImage(slotId: number | undefined): void {
    this.parts.show('lockStatusNode', slotId === LOCKED_ID);
  }

  override setRedDot(type: RED_DOT_TYPE | undefined): void {
    this.parts.show('redDotNode', type === RED_DOT_TYPE.DOT);
  }

  override setGridGrayscale(gray = false): void {
    this.parts.setGrey('itemIconNode', gray);
    this.parts.setGrey('groundNode', gray);
  }

  override getGirdGrayscale(): boolean {
    return this.parts.isGrey('itemIconNode');
  }

  // ---------------------------------------------------------------- selection

  /**
   * With `SELECT`, marks the cell if `item` is its card (compared by `uniqueId`), and removes the mark if not. A cell
   * with a model entry is marked for any item. Returns true if the cell glows.
   */
  override updateItemStatus(item: ItemRecord | null, status: SELECT_STATUS): boolean {
    const { dataType, uniqueId } = this.itemData ?? {};
    const isMine = dataType === DATA_TYPE.MODEL || (dataType === DATA_TYPE.CARD && uniqueId === item?.uniqueId);
    if (isMine) this.selectStatus = status;
    this.showChosen(isMine && status === SELECT_STATUS.SELECT);
    return this.parts.isShown('selectStatusNode');
  }

  /** `SELECT` only marks a cell that `updateItemStatus` has marked before. */
  override resetItemStatus(status: SELECT_STATUS): void {
    this.selectStatus = status;
    const mark = this.parts.find(this.isMasking ? 'battleSelectNode' : 'selectStatusNode');
    this.showChosen(mark !== null && status === SELECT_STATUS.SELECT);
  }

  private get isMasking(): boolean {
    return this.selectStatusType === CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE;
  }

  protected showChosen(isChosen: boolean): void {
    this.parts.show('selectStatusNode', isChosen && !this.isMasking);
    this.parts.show('selectTickNode', isChosen && !this.isMasking);
    this.parts.show('battleSelectMaskNode', isChosen && this.isMasking);
    this.parts.show('battleSelectNode', isChosen && this.isMasking);
  }

  // ---------------------------------------------------------------- in a battle

  /** Binds the cell to a slot of the hand. Call `updateItem` with that slot's card first. */
  setBattleCardMenuModel(model: BattleCardMenuModel): void {
    this.battleCardMenuModel = model;
    this.coolingTimeProgress ??= addCoolingBar(this.parts.need('coolingTimeProgress'));
    this.parts.need('coolingTimeLabel');
    this.showBattleFireCost();
    this.parts.hide('bindNode');
    this.setCardLevel(model.battleCardData.level);
  }

  /** Undoes `setBattleCardMenuModel`: the cell shows a plain card again. */
  releaseBattleModel(): void {
    this.battleCardMenuModel = null;
    this.updateBattleStateData(BATTLE_STATE.READY);
    this.updateSurplusCount();
    this.setGridGrayscale(false);
    this.setBattleCardColor(WHITE);
  }

  updateBattleStateData(state: BATTLE_STATE): void {
    if (!this.coolingTimeProgress || (state !== BATTLE_STATE.READY && state !== BATTLE_STATE.PLAYING)) return;
    if (state === BATTLE_STATE.READY) this.coolingTimeProgress.progress = 1;
    this.written.cooling = Number.NaN;
    this.parts.show('coolingTimeProgress', state === BATTLE_STATE.PLAYING);
    this.parts.show('coolingTimeLabel', state === BATTLE_STATE.PLAYING);
  }

  updateBattleGridFrame(): void {
    const model = this.battleCardMenuModel;
    if (!model) return;
    const left = model.getSurplusCanPutOnMap();
    const isLimited = model.maxPutOnMap > 0;
    const isOut = isLimited ? left <= 0 : model.currentFireCost > model.battleFireValue;
    this.showCooling(model);
    if (model.currentFireCost !== this.written.cost || left !== this.written.left) this.showBattleFireCost();
    this.setGridGrayscale(isOut);
    if (isOut) this.setBattleCardColor(RED);
    else this.setBattleCardColor(isLimited ? BLUE : WHITE);
  }

  private showCooling({ surplusTime, totalCoolingTime }: BattleCardMenuModel): void {
    if (surplusTime === this.written.cooling) return;
    this.written.cooling = surplusTime;
    this.coolingTimeProgress!.progress = totalCoolingTime > 0 ? surplusTime / totalCoolingTime : 0;
    this.parts.label('coolingTimeLabel')!.text =
      surplusTime > 0 ? ((surplusTime + 1) * MODEL_ACTION_RATE).toFixed(1) : '';
  }

  private setBattleCardColor(color: string): void {
    const label = this.parts.label('costFireLabel');
    if (label) label.color = color;
  }

  /** A card with a limit shows how many more may be placed, in place of its cost. */
  showBattleFireCost(): void {
    const model = this.battleCardMenuModel;
    if (!model) return;
    const left = model.getSurplusCanPutOnMap();
    if (model.maxPutOnMap > 0) this.showCost(`x${left}`);
    else this.updateFireCost(model.currentFireCost, model.battleCardData.upFireCost);
    this.updateSurplusCount();
    this.written.cost = model.currentFireCost;
    this.written.left = left;
  }

  /** Shows how many uses are left. Only challenge battles count them. */
  updateSurplusCount(): void {
    const left = this.getSurplusCount();
    const isCounted = Boolean(this.battleCardMenuModel?.challengeCount) && left >= 0;
    this.parts.show('surplusPlateNode', isCounted);
    this.parts.setText('surplusCountLabel', isCounted ? String(left) : '');
  }

  isCanUseCard(): boolean {
    return this.battleCardMenuModel?.isCanUseCard() ?? false;
  }

  getSurplusCount(): number {
    return this.battleCardMenuModel?.getSurplusCanPutOnMap() ?? 0;
  }

  getBattleCardData(): BattleCardData | null {
    return this.battleCardMenuModel?.battleCardData ?? null;
  }
}
register('CardGrid', CardGrid);
