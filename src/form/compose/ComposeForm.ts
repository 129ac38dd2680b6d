/*
 * Shows a list of cards beside a work panel and carries the player's taps from one to the other. A
 * tab picks a job from `JOBS`, which supplies the entries, the class of the panel and the hint. A
 * tapped entry goes to the panel that is open, whose class decides how the card is offered. The
 * way back is the event `RESET_CARD_GRID_STATUS`, after which the list is drawn again with the
 * panel's present selection. While a card waits to inherit a talent, the list shows its possible
 * partners instead of the job's own entries.
 */
import { BaseForm, follow, listen, onTap, PanelHost, playTap, setShown } from '../../components/base';
import { Quiet, type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { baseData } from '../../data/baseData';
import { canRaiseCardLevel } from '../../data/cardLevels';
import { type ItemRecord, isItem, modelNameOf } from '../../data/items';
import { CARD_MAX_LEVEL } from '../../define';
import { COMPOSE_TYPE, FORM_EVENT, FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { CardGrid } from '../base/CardGrid';
import { type CardEntry, cardInfoOf } from '../base/cardChoices';
import { mergeInPlace } from '../base/inPlace';
import { isLastOne } from '../base/lastCard';
import { keepsLocked } from '../base/lockCard';
import { CardAttrInherit } from './CardAttrInherit';
import { CardCompose } from './CardCompose';
import { CardLevelUp } from './CardLevelUp';
import { CardTransfer } from './CardTransfer';
import { CardUpgrade } from './CardUpgrade';
import { heldCard } from './cells';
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
import type { Selection, WorkPanel } from './WorkPanel';

const { CARD_LEVEL, COMPOSE, UPGRADE, TRANSFER, ATTR_INHERIT, MOUSE } = COMPOSE_TYPE;
const ALL_SHOWN = '合适的卡牌都在这里了';
const NO_PARTNER = '没有能传承给它的卡牌：要同类、没转职、7到15星';

/** Describes a tab: the entries of its list, its panel, how to clear that panel, and a text for an empty list. */
function job<P extends WorkPanel>(
  entries: () => ItemRecord[],
  type: new () => P,
  init: (panel: P) => void,
  hint = '还没有合适的卡牌',
) {
  // The closure ties `init` to the class of its panel, so jobs with different panels fit into one
  // record. `show` may yield no panel, and then there is nothing to clear.
  async function open(panels: PanelHost<WorkPanel>): Promise<void> {
    const panel = await panels.show(type);
    if (panel) init(panel);
  }
  return { entries, open, hint };
}

type Job = ReturnType<typeof job>;

/**
 * `UPGRADE` and `MOUSE` share the class `CardUpgrade` and differ in their entries and hints, so
 * the class of the open panel doesn't tell which of the two lists is shown.
 */
const JOBS: Record<COMPOSE_TYPE, Job> = {
  [CARD_LEVEL]: job(levelEntries, CardLevelUp, (panel) => panel.initCardLevelUp()),
  [COMPOSE]: job(makingEntries, CardCompose, (panel) => panel.initCardCompose()),
  [UPGRADE]: job(upgradeEntries, CardUpgrade, (panel) => panel.initCardUpgrade()),
  [TRANSFER]: job(
    transferEntries,
    CardTransfer,
    (panel) => panel.initCardTransfer(),
    '9星以上的一些卡牌可以转职，先去强化吧',
  ),
  [ATTR_INHERIT]: job(
    inheritEntries,
    CardAttrInherit,
    (panel) => panel.initAttrInheritData(),
    '卡牌强化到7星就有天赋，先去强化吧',
  ),
  [MOUSE]: job(mouseEntries, CardUpgrade, (panel) => panel.initCardUpgrade(), '还没有老鼠卡'),
};

/** The top and the heights of the list. In one tab, there is a button below it that leads to the mice. */
const LIST = { top: 261, aboveTheMice: 484, alone: 522 };

/** The compose house: one list of cards, and beside it the panel of the chosen job. */
export class ComposeForm extends BaseForm {
  static override prefabPath = FormPath.COMPOSE_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  roleLeftNode!: Node;
  cardScrollViewNode!: Node;
  upgradeTypeNode!: Node;
  upgradeTypeLabel!: Label;

  menu!: BaseMenu;
  cardList!: ScrollList<ItemRecord | null>;
  panels!: PanelHost<WorkPanel>;
  /**
   * The tab marked in the menu. It stays `UPGRADE` when the player goes on to the mice by the line
   * below the list, because that calls only `showJob`; `job` is then the one for `MOUSE`.
   */
  private tab = CARD_LEVEL;
  private job: Job = JOBS[CARD_LEVEL];
  /** The entries of the list. */
  private entries: ItemRecord[] = [];
  /** The `uniqueId` of the heir for whom the list was made; '' for none. For another heir, the list is made anew. */
  private listedFor: CardEntry['uniqueId'] | null = null;

  /** The card that is going to inherit a talent. */
  private get heir(): CardEntry | null {
    const panel = this.panels.current;
    return panel instanceof CardAttrInherit ? panel.baseCardData : null;
  }

  /**
   * The panels, the menu and the list are all used by `updateSelectMenu`, so they have to exist
   * before `initForm` opens the first tab.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.upgradeTypeNode, () => this.showJob(MOUSE));
    this.panels = new PanelHost(this.roleLeftNode);
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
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

  override async initForm(tab = CARD_LEVEL): Promise<void> {
    // A value that isn't a key of `JOBS` falls back to the first job.
    await this.updateSelectMenu(tab in JOBS ? tab : CARD_LEVEL);
    // The form may have been closed while its panel was loading, so it is checked before the
    // lesson starts.
    if (this.isValid) await this.checkBeginnerGuide();
  }

  /** The chosen cards stay, unless another tab is named. */
  override openedAgain(tab = this.tab): void {
    // Called without a tab, this compares the present tab with itself and does nothing. An unknown
    // tab is ignored here, not replaced by a default as in `initForm`.
    if (tab !== this.tab && tab in JOBS) void this.updateSelectMenu(tab);
  }

  override onEnable(): void {
    listen(this, { [FORM_EVENT.RESET_CARD_GRID_STATUS]: this.resetCardGridStatus });
  }

  override hideForm(): void {
    forgetLessonCard();
  }

  // ---------------------------------------------------------------- tabs

  updateSelectMenu(tab: COMPOSE_TYPE): Promise<void> {
    this.tab = tab;
    this.menu.updateMenuStatus(tab);
    this.upgradeTypeLabel.text = tab === UPGRADE ? '点击强化老鼠' : '';
    setShown(tab === UPGRADE, this.upgradeTypeNode);
    this.cardList.setHeight(tab === UPGRADE ? LIST.aboveTheMice : LIST.alone);
    // Keeps the top edge in place for both heights, so `setHeight` has to come first. A view
    // height of 484 gives 261 - 242 = 19, and 522 gives 261 - 261 = 0.
    this.cardScrollViewNode.y = LIST.top - this.cardList.viewHeight / 2;
    return this.showJob(tab);
  }

  private showJob(tab: COMPOSE_TYPE): Promise<void> {
    this.job = JOBS[tab];
    this.panels.hide();
    // Null differs from '', which stands for a list without an heir. So the next `drawList`
    // replaces the entries of the former job instead of merging the new ones into them.
    this.listedFor = null;
    void follow(this, this.draw);
    // The caller gets the promise of the panel, which lets `initForm` wait for it before the
    // lesson.
    return this.job.open(this.panels);
  }

  private checkBeginnerGuide(): Promise<void> {
    // Finds the first entry whose level can rise. The index is -1 in other tabs or if there is no
    // such entry. It reads `entries`, so the list has to be drawn before.
    const index =
      this.tab === CARD_LEVEL ? this.entries.findIndex((kind) => canRaiseCardLevel(levelInfoOf(kind)!)) : -1;
    return beginLesson(this.cardList.getItemGridByIndex(index)?.node);
  }

  // ---------------------------------------------------------------- drawing

  private draw(): void {
    // The panel goes first: its own redraw may drop cards that are gone, and the list then reads
    // the heir and the chosen cards from it.
    this.panels.current?.draw();
    this.drawList();
    this.menu.showRedDots(baseData.dottedPlaces(FormPath.COMPOSE_FORM));
  }

  private drawList(): void {
    const { heir } = this;
    const fitting = heir ? inheritEntries(cardInfoOf(heir)?.randAttrType) : this.job.entries();
    // Choosing an heir changes the topic from '' to the card's id, which swaps the list for its
    // partners. As long as the topic stays the same, the list is only refreshed in place.
    const topic = heir?.uniqueId ?? '';
    // Also true when nothing fits at all, since `every` holds for an empty array. Either way the
    // heir has no partner but itself.
    const isAlone = heir !== null && fitting.every(({ uniqueId }) => uniqueId === heir.uniqueId);
    const quiet = this.cardScrollViewNode.getComponent(Quiet)!;
    quiet.say(heir ? NO_PARTNER : this.job.hint, isAlone ? NO_PARTNER : ALL_SHOWN);
    if (topic === this.listedFor) this.refresh(fitting);
    else {
      this.entries = fitting;
      this.cardList.updateListData(fitting);
    }
    this.listedFor = topic;
    this.mark();
  }

  /** No card moves under the player's finger, and none disappears just because it doesn't fit any more. */
  private refresh(fitting: readonly ItemRecord[]): void {
    const { entries } = this;
    // Looks up the present state of the listed cards; one that is gone adds nothing, because
    // `flatMap` drops the empty array. With entries [A, B, C], B gone and only C and D fitting,
    // `kept` is [A, C] and the merge gets [A, C, C, D]. A is passed on although it no longer fits.
    const kept = entries.flatMap(({ uniqueId }) => heldCard(uniqueId) ?? []);
    const added = mergeInPlace(entries, [...kept, ...fitting]);
    // New cards go to the end, so those before them keep their index. Only if there are some does
    // the list get its data anew; otherwise the changed cells are refreshed.
    entries.push(...added);
    if (added.length) this.cardList.replaceListData(entries);
    else this.cardList.refreshChangedItems();
  }

  /** Marks the chosen cards, greys out those that can't be made, and gives a red dot to those whose level can rise. */
  private mark(): void {
    // Without an open panel, no card counts as chosen.
    const chosen = this.panels.current?.distSelectCardUniqueIds ?? {};
    this.cardList.mark({
      isChosen: ({ uniqueId = '' }) => uniqueId in chosen,
      isGrey: (entry) => this.tab === COMPOSE && !isAvailable(entry),
      hasDot: (entry) => this.tab === CARD_LEVEL && canRaiseCardLevel(levelInfoOf(entry)!),
    });
  }

  // ---------------------------------------------------------------- choosing

  resetCardGridStatus(selection: Selection): void {
    // Draws the list only, not the panel. The player is pointed to the button only in the panel
    // for levels, and only if the selection isn't empty.
    const panel = this.panels.current;
    this.drawList();
    if (panel instanceof CardLevelUp && Object.keys(selection).length) pointAtLevelUp(panel.levelUpBtn);
  }

  onClickCardGridEvent(entry: ItemRecord): void {
    playTap();
    const panel = this.panels.current;
    // No more than a cast. The branches for `CardLevelUp` and `CardCompose` pass on `entry`
    // itself.
    const card = entry as CardEntry;
    // The list's type allows null entries, and a tap on one ends here.
    if (!isItem(entry)) return;
    if (panel instanceof CardLevelUp) offerKind(panel, entry);
    else if (panel instanceof CardCompose) panel.updateComposeCardData(entry);
    else if (panel instanceof CardUpgrade) offerForUpgrade(panel, card);
    else if (panel instanceof CardTransfer) offerForTransfer(panel, card);
    else if (panel instanceof CardAttrInherit) panel.updateInheritCardData(card);
  }
}
register('ComposeForm', ComposeForm);

function offerKind(panel: CardLevelUp, kind: ItemRecord): void {
  const { limitLevel } = levelInfoOf(kind)!;
  // The message doesn't stop the card: with a limit of 10, one of level 10 brings up the text and
  // is still handed to the panel.
  if (kind.level! >= limitLevel) slideTips.addTips(`已经是最高${limitLevel}级了,不能再提升实力了`);
  panel.updateCardLevelData(kind);
}

function offerForUpgrade(panel: CardUpgrade, card: CardEntry): unknown {
  // There are three ways through. A first card becomes the main card unless it has the highest
  // star. A card already on the bench goes straight to the panel, which takes it off without a
  // question. Any other card is meant as a material, so it is checked for its lock and for doubts
  // first.
  const main = panel.upgradeCardData;
  if (!main && card.level >= CARD_MAX_LEVEL) return slideTips.addTips('已经是最高星级18星了,不能再提升实力了');
  // The player may answer the question after the panel has gone, so its validity is checked when
  // the card is taken, not when it is offered.
  const take = () => panel.isValid && panel.updateUpgradeCardData(card);
  if (!main || card.uniqueId in panel.distSelectCardUniqueIds) return take();
  if (keepsLocked(card)) return;
  // At most one question is asked, and the loss of the last card of its sort goes before the other
  // doubts.
  const doubt = isLastOne(card, panel.materials)
    ? `当副卡用掉它，你就没有${modelNameOf(card.cardId)}了，确定吗？`
    : doubtAbout(card, main);
  return doubt ? askBeforeLoss(doubt, take) : take();
}

function offerForTransfer(panel: CardTransfer, card: CardEntry): void {
  if (transferRuleOf(card)) panel.addTransferCardData(card);
  else slideTips.addTips('已经是最高级别了,不能再提升实力了');
}

/**
 * Merges the form into the `Screens` interface under its path. This exists only for the type
 * checker and does nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.COMPOSE_FORM]: ComposeForm;
  }
}
