/*
 * Runs the window where cards are trained. `cards` and `currentTrainInfo` are the shared state,
 * and the list's indices are indices into `cards`. `listCards` fetches the cards and their order
 * anew, while `draw` keeps the order and renews what is shown. Taps on the buttons send requests,
 * and a training notice comes in through `notifyUpdateTrain`, which chooses the card it names and
 * redraws. Single lessons go through `learn`, and a series goes through `autoUpgradeSkill`.
 */
import { BaseForm, follow, isDoubleTap, listen, onTap, playTap, setShown, showAnew } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import type { TrainInfo } from '../../config/records/card';
import { formMgr } from '../../core/formMgr';
import { cardRecordOfModel, type ItemRecord, modelNameOf, propRecord } from '../../data/items';
import { GAME_PROP_ID } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, SERVER_NOTIFY_CLIENT_FROM } from '../../define/client';
import { ask } from '../../dialog/ask';
import { tellSuccess } from '../../dialog/claim';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, type ProgressBar, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CallResult } from '../../net/rpc/frames';
import type { TrainSkillData } from '../../protocols/records';
import { AlbumCard } from '../base/AlbumCard';
import { CardView } from '../base/CardView';
import { fetchCollection } from '../base/collection';
import { fillItems, showItem } from '../base/PropGrid';
import {
  booksOf,
  DIAMONDS_AN_AWARD,
  heldBookOf,
  idOf,
  isOwned,
  type Lesson,
  lessonsFor,
  levelOf,
  pupils,
  recordOf,
  restsAtTop,
  standingOf,
  topLevelOf,
  trainingAwards,
  vipLessonsLeft,
} from './training';

type Teach = (cardId: number) => Promise<CallResult<Reply>>;

/**
 * The record depends on the card's present level, so it has to be looked up again after a lesson.
 * `draw` does this for the whole list.
 */
const cellOf = (info: TrainInfo) => cardRecordOfModel(info.modelID, levelOf(info).currentLevel);

/** Whether the player has reached the limit of training awards. If so, a message tells him. */
function areAwardsClosed(): boolean {
  const { areTooMany } = trainingAwards();
  // The message isn't awaited. Callers just return when the result is true.
  if (areTooMany) void baseTips.openView('总奖励超过2000次,系统正在升级中');
  return areTooMany;
}

/** Trains the skills of cards, with skill books or with the free daily lessons of a VIP. */
export class TrainSkillForm extends BaseForm {
  static override prefabPath = FormPath.TRAIN_SKILL_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  helpBtn!: Button;
  cardScrollViewNode!: Node;
  cardViewNode!: Node;
  cardNameLabel!: Label;
  trainTimeLabel!: Label;
  skillProgressBar!: ProgressBar;
  skillValueLabel!: Label;
  currentSkillLevelText!: Label;
  currentSkillDescLabel!: Label;
  currentSkillValueLabel!: Label;
  nextSkillLevelText!: Label;
  nextSkillDescLabel!: Label;
  nextSkillValueLabel!: Label;
  trainSkillBookNode!: Node;
  upgradeCardSkillBtn!: Button;
  redDotNode!: Node;
  autoSkillBtn!: Button;
  vipCardSkillBtn!: Button;
  vipTipsLabel!: Label;
  awardPropNode!: Node;
  awardLabel!: Label;
  awardDotNode!: Node;

  cardScrollList!: ScrollList<ItemRecord | null>;
  cardView!: CardView;
  /**
   * Compared by identity with the entries of `cards`, so it has to be one of those objects and not
   * a copy. It is null while there is nothing to choose.
   */
  currentTrainInfo: TrainInfo | null = null;

  /** All cards that can be trained, in the order of the list. */
  private cards: TrainInfo[] = [];
  /**
   * True during a series of lessons. It blocks a second series, and it keeps a tap on a card from
   * enabling the button again.
   */
  private isRunning = false;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.TRAIN_SKILL));
    onTap(this.upgradeCardSkillBtn, () => this.onClickUpgradeSkill());
    onTap(this.vipCardSkillBtn, () => this.onClickVipUpgradeSkill());
    onTap(this.autoSkillBtn, () => this.onClickAutoUpgradeSkill());
    const prize = showItem(this.awardPropNode, propRecord(GAME_PROP_ID.INSURANCE_PROPS_ID, DIAMONDS_AN_AWARD));
    prize.addGridEvent(() => this.onClickAwardPropGrid());
    this.cardView = CardView.create(this.cardViewNode);
    this.cardScrollList = await setUpList(this.cardScrollViewNode, AlbumCard, {
      colCount: 4,
      itemSpaceX: 5,
      itemSpaceY: 5,
      // Passes the place and not the data, because the cell holds an item record, while the
      // training info lies in `cards` at the same index.
      callBack: (cell) => this.onClickCardGridEvent(cell.scrollItemIdx),
    });
  }

  override onEnable(): void {
    listen(this, { [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_TRAIN]: this.notifyUpdateTrain });
  }

  override initForm(): void {
    this.listCards();
    // The list appears at once with the cards known so far, and is built again if the fetch
    // reports more. The form may be gone by then, hence the check of `isValid`.
    void fetchCollection().then((hasMore) => hasMore && this.isValid && this.listCards());
  }

  // ---------------------------------------------------------------- drawing

  /** Fills the list, with the player's own cards first. The chosen card stays chosen when its place changes. */
  private listCards(): void {
    this.cards = pupils();
    // Chooses the first card only when none is chosen yet.
    this.currentTrainInfo ??= this.cards[0] ?? null;
    this.cardScrollList.replaceListData(this.cards.map(cellOf));
    void follow(this, this.draw);
  }

  private draw(): void {
    const list = this.cardScrollList;
    // Refreshes the cells in place, where `listCards` replaces the list. That is enough here,
    // because the number and order of the cards are the same and only their records may differ.
    list.arrItemGridDatas = this.cards.map(cellOf);
    list.refreshItemData();
    list.mark({
      isChosen: (_cell, i) => this.cards[i] === this.currentTrainInfo,
      isGrey: (_cell, i) => !isOwned(this.cards[i]!),
      hasDot: (_cell, i) => heldBookOf(this.cards[i]!) !== undefined,
    });
    this.showChosen();
    this.showAwards();
  }

  private showChosen(): void {
    const info = this.currentTrainInfo;
    // Covers the case without a card too: the buttons and the dot are switched off before the
    // return below, which leaves the other labels unchanged.
    const hasBook = info !== null && heldBookOf(info) !== undefined;
    this.upgradeCardSkillBtn.interactable = hasBook;
    this.autoSkillBtn.interactable = hasBook;
    setShown(hasBook, this.redDotNode);
    if (!info) return;
    void this.cardView.updateView(info.modelID, 0);
    this.cardNameLabel.text = `${levelOf(info).currentLevel}级${modelNameOf(info.modelID)}`;
    this.showStanding(info);
    void this.showBooks(info);
  }

  private showStanding(info: TrainInfo): void {
    const { note, progress, current, next } = standingOf(info);
    const [value, goal] = progress;
    this.trainTimeLabel.text = note;
    // A goal of 0 gives an empty bar and avoids a division by zero. A value of 150 with a goal of
    // 600 gives 0.25.
    this.skillProgressBar.progress = goal > 0 ? value / goal : 0;
    this.skillValueLabel.text = `${value}/${goal}`;
    // Both arrays hold level, description and value, so their order in `standingOf` has to match
    // the labels here.
    [this.currentSkillLevelText.text, this.currentSkillDescLabel.text, this.currentSkillValueLabel.text] = current;
    [this.nextSkillLevelText.text, this.nextSkillDescLabel.text, this.nextSkillValueLabel.text] = next;
  }

  private async showBooks(info: TrainInfo): Promise<void> {
    const cells = await fillItems(this.trainSkillBookNode, booksOf(info), { keepSlots: true });
    // A cell without data or with a count of 0 is drawn as a sketch, which sets it apart from
    // books that the player holds.
    for (const cell of cells) cell.parts.setSketched('itemIconNode', !cell.itemData?.propsCount);
  }

  private showAwards(): void {
    const left = vipLessonsLeft();
    // Undefined and 0 differ in the text: undefined leaves the line empty, while 0 says that no
    // lessons are left today. The button is disabled in both cases.
    this.vipCardSkillBtn.interactable = left !== undefined && left > 0;
    this.vipTipsLabel.text = left === undefined ? '' : `VIP当日剩余[${left}]次,每次升级增加400点技能`;
    const { earned, claimed } = trainingAwards();
    // With 5 awards earned and 3 claimed, the label reads 3/5 and the dot is shown. Before the
    // first award, a caption stands in its place.
    this.awardLabel.text = earned > 0 ? `${claimed}/${earned}` : '训练奖励';
    setShown(earned > claimed, this.awardDotNode);
  }

  // ---------------------------------------------------------------- taps

  onClickCardGridEvent(index: number): void {
    playTap();
    // After a lost reply, a button's next tap only reminds the player. Choosing a card ends that, but not during a
    // series of lessons, whose button has to stay disabled.
    if (!this.isRunning) showAnew(this);
    this.updateTrainInfo(index);
  }

  /** The screen goes on to the card that has learnt something. */
  notifyUpdateTrain({ cardId }: TrainSkillData): void {
    // The index is -1 for a card that isn't in the list. Such a notice is ignored, and the chosen
    // card stays.
    const index = this.cards.findIndex((info) => idOf(info) === cardId);
    if (index >= 0) this.updateTrainInfo(index);
  }

  /**
   * An index outside the list clears the choice, and `draw` then disables the book buttons.
   */
  updateTrainInfo(index: number): void {
    this.currentTrainInfo = this.cards[index] ?? null;
    this.draw();
  }

  /**
   * Uses one book on the chosen card. The book is picked before any question is asked, so
   * confirming sends the book that was found at the tap.
   */
  onClickUpgradeSkill(): unknown {
    const info = this.currentTrainInfo;
    const button = this.upgradeCardSkillBtn;
    if (!info || isDoubleTap(button.node)) return;
    const propsId = heldBookOf(info);
    if (!propsId) return slideTips.addTips('技能书不足');
    // The limit of awards stops only a card that already has a training record. Without one, the
    // lesson goes on.
    if (recordOf(info) && areAwardsClosed()) return;
    const read = () => learn(button, info, (cardId) => logicClient.ApiUpgradeCardSkill(cardId, propsId), '使用成功');
    // Below the top level the lesson starts at once. A card that rests there needs the player's
    // consent first, and if its top level can't be found, nothing is sent.
    if (!restsAtTop(info)) return read();
    const top = topLevelOf(info);
    return top && ask(`满级后继续使用技能书,将获得100钻石,技能有效期${top.time}天,是否继续?`, read);
  }

  onClickVipUpgradeSkill(): unknown {
    const info = this.currentTrainInfo;
    const button = this.vipCardSkillBtn;
    // The double tap is checked first, so the second of two quick taps doesn't open the limit
    // message again.
    if (isDoubleTap(button.node) || areAwardsClosed() || !info) return;
    return learn(button, info, (cardId) => logicClient.ApiRequestVipTrainSkill(cardId), 'vip训练成功');
  }

  async onClickAutoUpgradeSkill(): Promise<void> {
    if (this.isRunning || isDoubleTap(this.autoSkillBtn.node) || areAwardsClosed()) return;
    // The queue is fixed before the first lesson, so redraws caused by notices during the series
    // don't change it.
    const queue = lessonsFor(this.cards);
    this.isRunning = true;
    // The flag is cleared even if the series throws. Otherwise later taps on this button would be
    // ignored.
    const isDone = await this.autoUpgradeSkill(queue).finally(() => {
      this.isRunning = false;
    });
    // An empty queue also ends with true, so its length is checked to avoid announcing a success
    // when nothing was taught.
    if (isDone && queue.length) tellSuccess('vip训练成功');
  }

  /** Gives the lessons one after another. A refusal or a lost reply stops this, and then the result is false. */
  async autoUpgradeSkill(queue: readonly Lesson[]): Promise<boolean> {
    // Shared by all requests of the series. The promises that they leave in it are awaited
    // together after the loop.
    const untold: Promise<unknown>[] = [];
    let isDone = true;
    for (const { cardId, propsId } of queue) {
      const teach = () => logicClient.ApiUpgradeCardSkill(cardId, propsId);
      // `&&=` sends a lesson only while all earlier ones have succeeded. If the second of five
      // returns null, two requests go out and the other three are passed over.
      isDone &&= (await request(this.autoSkillBtn, teach, { lost: null, untold })) !== null;
    }
    // Otherwise the next run would begin with the same lessons.
    await Promise.all(untold);
    return isDone;
  }

  onClickAwardPropGrid(): unknown {
    playTap();
    if (areAwardsClosed()) return;
    // Taken once per tap, so that the question and the claim rest on the same numbers. With 5
    // earned and 3 claimed, the question names two awards' worth of diamonds.
    const { earned, claimed } = trainingAwards();
    const text =
      earned > claimed
        ? `获得${DIAMONDS_AN_AWARD * (earned - claimed)}钻石,是否领取?`
        : `20w钻石等你拿,等级满级后,训练固定经验,获得100钻石,已领取:${claimed}/${earned}`;
    // When there is nothing to claim, the text only informs, and confirming it sends no request.
    const claim = () =>
      earned > claimed &&
      request(this, () => logicClient.ApiReceiveTrainSkillAwardList(), {
        granted: () => tellSuccess('领取成功'),
      });
    return ask(text, claim);
  }
}
register('TrainSkillForm', TrainSkillForm);

/**
 * Sends one lesson and shows `success` only if it is granted. It doesn't change the card's data or
 * redraw the form.
 */
function learn(button: Button, info: TrainInfo, teach: Teach, success: string): Promise<unknown> {
  return request(button, () => teach(idOf(info)), { granted: () => tellSuccess(success) });
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TRAIN_SKILL_FORM]: TrainSkillForm;
  }
}
