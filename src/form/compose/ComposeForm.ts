import { BaseForm, listen, onTap, PanelHost, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { baseData } from '../../data/baseData';
import { affordsCardLevel, canRaiseCardLevel } from '../../data/cardLevels';
import { AUDIO_FILE_PATH, CARD_MAX_LEVEL, DATA_TYPE } from '../../define';
import {
  COMPOSE_TYPE,
  FORM_EVENT,
  FORM_TYPE,
  FormPath,
  RED_DOT_TYPE,
  SELECT_STATUS,
  SERVER_NOTIFY_CLIENT_FROM,
} from '../../define/constant';
import { type Button, type Label, type Node, register } from '../../engine';
import type { CardData, CardLevelData } from '../../protocols/records';
import { CardGrid } from '../base/CardGrid';
import { type CardEntry, cardEntry, cardInfoOf } from '../base/cardChoices';
import { emptySlot, type ItemRecord } from '../base/items';
import { baseTips } from '../tips/BaseTips';
import { slideTips } from '../tips/slideTips';
import { CardAttrInherit } from './CardAttrInherit';
import { CardCompose } from './CardCompose';
import { CardLevelUp } from './CardLevelUp';
import { CardTransfer } from './CardTransfer';
import { CardUpgrade } from './CardUpgrade';
import { beginLesson, forgetLessonCard, pointAtLevelUp } from './lesson';
import {
  inheritEntries,
  isAvailable,
  levelEntries,
  levelInfoOf,
  makingEntries,
  mouseEntries,
  transferEntries,
  transferRuleOf,
  upgradeEntries,
} from './lists';
import { doubtAbout } from './upgradeRules';
import { playSound, type Selection, type WorkPanel } from './WorkPanel';

const { CARD_LEVEL, COMPOSE, UPGRADE, TRANSFER, ATTR_INHERIT, MOUSE } = COMPOSE_TYPE;

/** A tab's list, how its panel comes to show with nothing chosen, and what is told while the list is empty. */
function job<P extends WorkPanel>(
  entries: () => ItemRecord[],
  type: new () => P,
  init: (panel: P) => void,
  hint = '还没有合适的卡牌',
) {
  async function open(panels: PanelHost<WorkPanel>): Promise<void> {
    const panel = await panels.show(type);
    if (panel) init(panel);
  }
  return { entries, open, hint };
}

const JOBS = {
  [CARD_LEVEL]: job(levelEntries, CardLevelUp, (panel) => panel.initCardLevelUp()),
  [COMPOSE]: job(makingEntries, CardCompose, (panel) => panel.initCardCompose()),
  [UPGRADE]: job(upgradeEntries, CardUpgrade, (panel) => panel.initCardUpgrade()),
  [TRANSFER]: job(
    transferEntries,
    CardTransfer,
    (panel) => panel.initCardTransfer(),
    '9星以上的一些卡牌可以转职，\n先去强化吧',
  ),
  [ATTR_INHERIT]: job(
    inheritEntries,
    CardAttrInherit,
    (panel) => panel.initAttrInheritData(),
    '卡牌强化到7星就有天赋，\n先去强化吧',
  ),
  [MOUSE]: job(mouseEntries, CardUpgrade, (panel) => panel.initCardUpgrade(), '还没有老鼠卡'),
};

/** The compose house: one list of cards, and beside it the panel of the chosen job. */
export class ComposeForm extends BaseForm {
  static override prefabPath = FormPath.COMPOSE_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;
  override currencyBar = 'wanted' as const;

  closeBtn: Button | null = null;
  baseMenuNode: Node | null = null;
  roleLeftNode: Node | null = null;
  cardScrollViewNode: Node | null = null;
  upgradeTypeNode: Node | null = null;
  upgradeTypeLabel: Label | null = null;
  emptyLabel: Label | null = null;

  menu: BaseMenu | null = null;
  cardList: ScrollList<ItemRecord | null> | null = null;
  panels: PanelHost<WorkPanel> | null = null;
  private tab = CARD_LEVEL;
  /** The list's records. A push changes them in their places, so that no card moves under the player's finger. */
  private entries: ItemRecord[] = [];

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.upgradeTypeNode, () => this.showJob(MOUSE));
    this.panels = new PanelHost(this.roleLeftNode!);
    this.menu = this.baseMenuNode!.getComponent(BaseMenu)!;
    await this.menu.init({
      direction: 'vertical',
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('compose') ?? [],
      callBack: (tab) => this.updateSelectMenu(tab),
    });
    this.cardList = await setUpList(this.cardScrollViewNode, CardGrid, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 5,
      callBack: (_cell, entry) => this.onClickCardGridEvent(entry),
    });
  }

  override async initForm(tab: number = CARD_LEVEL): Promise<void> {
    await this.updateSelectMenu(tab in JOBS ? tab : CARD_LEVEL);
    if (this.isValid) await this.checkBeginnerGuide();
  }

  override onEnable(): void {
    listen(this, {
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_PROP_DATA]: this.notifyUpdatePropData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_CARD_DATA]: this.notifyUpdateCardData,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_CARD_LEVEL_DATA]: this.notifyUpdateCardLevelData,
      [FORM_EVENT.RESET_CARD_GRID_STATUS]: this.resetCardGridStatus,
    });
  }

  override hideForm(): void {
    forgetLessonCard();
  }

  // ---------------------------------------------------------------- tabs

  updateSelectMenu(tab: COMPOSE_TYPE): Promise<void> {
    this.tab = tab;
    this.menu!.updateMenuStatus(tab);
    this.upgradeTypeLabel!.text = tab === UPGRADE ? '点击强化老鼠' : '';
    setShown(tab === UPGRADE, this.upgradeTypeNode);
    this.showMenuDots();
    return this.showJob(tab);
  }

  private showJob(tab: COMPOSE_TYPE): Promise<void> {
    this.panels!.hide();
    this.emptyLabel!.text = JOBS[tab].hint;
    this.fill(JOBS[tab].entries());
    return JOBS[tab].open(this.panels!);
  }

  private showMenuDots(): void {
    baseData.checkCardLevelUpDot();
    this.menu!.distRedDots = { ...baseData.distRedDotDataList[FormPath.COMPOSE_FORM] };
    this.menu!.refreshMenuRedDot();
  }

  private checkBeginnerGuide(): Promise<void> {
    const index = this.tab === CARD_LEVEL ? this.entries.findIndex((kind) => affordsCardLevel(levelInfoOf(kind)!)) : -1;
    return beginLesson(this.cardList!.getItemGridByIndex(index)?.node);
  }

  // ---------------------------------------------------------------- the list

  private fill(entries: ItemRecord[]): void {
    this.entries = entries;
    setShown(entries.length === 0, this.emptyLabel);
    this.cardList!.updateListData(entries);
    this.mark(() => false);
  }

  /** Draws what lies over the cards: the choice, grey for what cannot be made, and dots for what can rise. */
  private mark(isChosen: (entry: ItemRecord) => boolean): void {
    const list = this.cardList!;
    const byIndex = <T>(markOf: (entry: ItemRecord) => T): Record<number, T> => ({ ...this.entries.map(markOf) });
    const canRise = (entry: ItemRecord) => this.tab === CARD_LEVEL && canRaiseCardLevel(levelInfoOf(entry)!);
    list.distSelectItemIdx = byIndex((entry) => (isChosen(entry) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT));
    list.distGirdGrayIdx = byIndex((entry) => this.tab === COMPOSE && !isAvailable(entry));
    list.distItemRedDotIdx = byIndex((entry) => (canRise(entry) ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE));
    list.refreshMultipleGridStatus();
    list.refreshGridGray();
    list.refreshGridRedDot();
  }

  resetCardGridStatus(selection: Selection): void {
    const isEmpty = Object.keys(selection).length === 0;
    const panel = this.panels!.current;
    if (this.tab === ATTR_INHERIT && isEmpty) this.fill(inheritEntries());
    this.mark(({ uniqueId = '' }) => Boolean(selection[uniqueId]));
    if (panel instanceof CardLevelUp && !isEmpty) pointAtLevelUp(panel.levelUpBtn!.node);
  }

  onClickCardGridEvent(entry: ItemRecord): void {
    playSound(AUDIO_FILE_PATH.BUTTON);
    const panel = this.panels!.current;
    const card = entry as CardEntry;
    if (entry.dataType === DATA_TYPE.NONE) return;
    if (panel instanceof CardLevelUp) offerKind(panel, entry);
    else if (panel instanceof CardCompose) panel.updateComposeCardData(entry);
    else if (panel instanceof CardUpgrade) offerForUpgrade(panel, card);
    else if (panel instanceof CardTransfer) offerForTransfer(panel, card);
    else if (panel instanceof CardAttrInherit) {
      if (!panel.baseCardData) this.fill(inheritEntries(cardInfoOf(card)?.randAttrType));
      panel.updateInheritCardData(card);
    }
  }

  // ---------------------------------------------------------------- pushes

  /** Changed cards are marked, and those that are gone leave empty cells. */
  notifyUpdateCardData(updated: CardData[], deletedIds: string[]): void {
    const panel = this.panels!.current;
    if (this.tab === CARD_LEVEL || this.tab === COMPOSE) return;
    const changed = new Map(updated.map((card) => [card.uniqueId, card]));
    this.entries.forEach(({ uniqueId = '' }, i) => {
      const card = changed.get(uniqueId);
      if (card) this.entries[i] = cardEntry(card);
      else if (deletedIds.includes(uniqueId)) this.entries[i] = emptySlot();
    });
    this.cardList!.refreshItemData();
    panel?.notifyUpdateCardData();
    // Materials that a payment has saved are still in the fire, and would be used again.
    const chosen = panel?.distSelectCardUniqueIds ?? {};
    this.mark(({ uniqueId = '' }) => uniqueId in chosen || (this.tab !== TRANSFER && changed.has(uniqueId)));
  }

  notifyUpdatePropData(): void {
    this.panels!.current?.notifyUpdatePropData();
  }

  notifyUpdateCardLevelData(record: CardLevelData): void {
    const panel = this.panels!.current;
    this.showMenuDots();
    if (!(panel instanceof CardLevelUp)) return;
    for (const kind of this.entries) if (kind.cardId === record.cardId) kind.level = record.level;
    this.cardList!.refreshItemData();
    this.mark(() => false);
    panel.notifyUpdateCardLevelData(record);
  }
}
register('ComposeForm', ComposeForm);

function offerKind(panel: CardLevelUp, kind: ItemRecord): void {
  const { limitLevel } = levelInfoOf(kind)!;
  if (kind.level! >= limitLevel) slideTips.addTips(`已经是最高${limitLevel}级了,不能再提升实力了`);
  panel.updateCardLevelData(kind);
}

function offerForUpgrade(panel: CardUpgrade, card: CardEntry): void {
  const main = panel.upgradeCardData;
  const doubt = main && !(card.uniqueId in panel.distSelectCardUniqueIds) && doubtAbout(card, main);
  const take = () => panel.isValid && panel.updateUpgradeCardData(card);
  if (!main && card.level >= CARD_MAX_LEVEL) slideTips.addTips('已经是最高星级18星了,不能再提升实力了');
  else if (doubt) void baseTips.openView(doubt, take, () => {});
  else take();
}

function offerForTransfer(panel: CardTransfer, card: CardEntry): void {
  if (transferRuleOf(card)) panel.addTransferCardData(card);
  else slideTips.addTips('已经是最高级别了,不能再提升实力了');
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.COMPOSE_FORM]: ComposeForm;
  }
}
