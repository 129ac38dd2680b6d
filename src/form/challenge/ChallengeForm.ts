import { fillSlots, follow, onTap, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { emptySlot, type ItemRecord, lockedSlot } from '../../data/items';
import { GAME_CODE } from '../../define';
import { FormPath, HELP_POP_UP_TYPE, SELECT_STATUS } from '../../define/client';
import { ask, askToPay } from '../../dialog/ask';
import { fetchFor } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { BattleSelectCardData, CardData } from '../../protocols/records';
import { buyBattleSlot } from '../bag/buyCells';
import { CARD_SELECT_STATUS_TYPE, CardGrid } from '../base/CardGrid';
import { StageScreen } from '../chapter/StageScreen';
import { fightAlone } from '../chapter/stageStart';
import * as run from './challengeRun';

/** The challenge: twenty stages in a row. A card that was used in a stage stays in the hand until the run is reset. */
export class ChallengeForm extends StageScreen {
  static override prefabPath = FormPath.CHALLENGE_FORM;

  progressLabel!: Label;
  battleCardNode!: Node;
  cardBagListNode!: Node;
  rankBtn!: Button;
  awardBtn!: Button;
  helpBtn!: Button;
  resetBtn!: Button;
  startBattleBtn!: Button;

  cardBagScrollViewList!: ScrollList<ItemRecord | null>;
  /** The cards of this run, and how often each of them can still be placed. */
  arrBattleSelectDataList: BattleSelectCardData[] = [];
  /** The unique ids of the cards in the slots: the run's cards, and the cards that the player has just added. */
  private laid: string[] = [];
  /** Whether the server has sent the run's cards. Without them, a win would save an empty run in their place. */
  private isRunKnown = false;

  /** The cards in the open slots; null for an empty slot. */
  private get slots(): (CardData | null)[] {
    return run.slotsOf(this.laid);
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.startBattleBtn, () => this.onClickEnterBattle());
    onTap(this.resetBtn, () => this.onClickResetBattle());
    onTap(this.awardBtn, () => formMgr.openFormPath(FormPath.CHALLENGE_AWARD_FORM));
    onTap(this.rankBtn, () => formMgr.openFormPath(FormPath.CHALLENGE_RANK_FORM));
    onTap(this.helpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.CHALLENGE));
    this.cardBagScrollViewList = await setUpList(this.cardBagListNode, CardGrid, {
      colCount: run.BAG_COLUMNS,
      itemSpaceX: 8,
      itemSpaceY: 8,
      itemDesc: CARD_SELECT_STATUS_TYPE.BATTLE_SELECT_TYPE,
      callBack: (_cell, card) => this.onClickCardGridEvent(card),
    });
  }

  override async initForm(): Promise<void> {
    this.showProgress();
    await this.fetchRun();
    if (this.isValid) await follow(this, this.draw);
  }

  private showProgress(): void {
    this.progressLabel.text = `当前进度${run.stagesPassed()}波,当月最大波数${run.monthsBest()}`;
    this.showCost(run.nextStage());
  }

  private async fetchRun(): Promise<void> {
    await battleServerData.handover;
    const selection = await fetchFor(this, () => logicClient.ApiGetChallengeSelectCardUidList(), 'run');
    if (selection) this.takeSelection(selection);
  }

  private takeSelection(selection: BattleSelectCardData[]): void {
    this.isRunKnown = true;
    this.arrBattleSelectDataList = selection;
    this.laid = this.arrBattleSelectDataList.map(({ uniqueId }) => uniqueId);
  }

  private draw(): Promise<unknown> {
    const { slots } = this;
    this.showProgress();
    this.cardBagScrollViewList.replaceListData(run.bagCells());
    const cells = Array.from(
      { length: run.SLOTS },
      (_, i) => slots[i] ?? (i < slots.length ? emptySlot() : lockedSlot()),
    );
    this.updateCardBagSelectCardStatus();
    return fillSlots<ItemRecord | null, CardGrid>(this.battleCardNode, CardGrid, cells, {
      onMake: (cell, slot) => cell.addGridEvent(() => this.onClickBattleCardGridEvent(slot)),
    });
  }

  private isInSlot(card: ItemRecord | null): boolean {
    return card?.uniqueId !== undefined && this.slots.some((laid) => laid?.uniqueId === card.uniqueId);
  }

  updateCardBagSelectCardStatus(): void {
    const bag = this.cardBagScrollViewList;
    const marks = bag.arrItemGridDatas.map((card) =>
      this.isInSlot(card) ? SELECT_STATUS.SELECT : SELECT_STATUS.UNSELECT,
    );
    bag.distSelectItemIdx = { ...marks };
    bag.refreshMultipleGridStatus();
  }

  private onClickCardGridEvent(card: ItemRecord): unknown {
    playTap();
    const free = this.slots.indexOf(null);
    if (!card.uniqueId || this.isInSlot(card) || free < 0) return;
    // A card of the run may be in a slot that isn't open now. It leaves that slot, so that it isn't used twice.
    this.laid = this.laid.map((uniqueId) => (uniqueId === card.uniqueId ? '' : uniqueId));
    this.laid[free] = card.uniqueId;
    return this.draw();
  }

  private onClickBattleCardGridEvent(slot: number): unknown {
    playTap();
    const { slots } = this;
    if (slot >= slots.length) return this.openSlot();
    const isInRun = this.arrBattleSelectDataList.some(({ uniqueId }) => uniqueId === slots[slot]?.uniqueId);
    if (isInRun) return slideTips.addTips('已经出战后的卡牌不能被替换了');
    this.laid[slot] = '';
    return this.draw();
  }

  private openSlot(): unknown {
    const question = run.questionBeforeSlot();
    return question ? ask(question, buyBattleSlot) : buyBattleSlot();
  }

  /** Doesn't check the vitality. That is done in the battle, by its start button. */
  private async onClickEnterBattle(): Promise<void> {
    if (run.stagesPassed() >= run.LAST_STAGE) return baseTips.openView(`当前无尽最高是${run.LAST_STAGE}关`);
    const map = run.nextStage();
    if (!map) return;
    // Before the first win there is nothing to lose.
    if (!this.isRunKnown && run.stagesPassed() > 0) return this.showRun();
    const hand = this.slots.filter((card) => card !== null);
    if (!hand.length) return slideTips.addTips(analysesConfig.getLabelById('battle_select_card_tip'));

    const isNewRun = run.stagesPassed() === 0;
    this.arrBattleSelectDataList = run.withNewcomers(this.arrBattleSelectDataList, hand, isNewRun);
    run.handToBattle(hand, this.arrBattleSelectDataList);
    if (isNewRun) await logicClient.ApiSaveChallengeSelectCardUidList(this.arrBattleSelectDataList);
    if (this.isValid) fightAlone(map.mapId);
  }

  /** Shows the player which cards belong to his run before he goes on with it. */
  private async showRun(): Promise<void> {
    await this.fetchRun();
    if (!this.isValid) return;
    slideTips.addTips(this.isRunKnown ? '出战卡牌已取到，请确认后再开始' : '出战卡牌还没有取到，暂时不能开始');
    await this.draw();
  }

  private onClickResetBattle(): unknown {
    const hasBegun = run.stagesPassed() > 0 || this.arrBattleSelectDataList.length > 0;
    if (this.isRunKnown && !hasBegun) return slideTips.addTips('这一轮还没开始，不用重置');
    const deal = run.resetDeal();
    if (!deal) return baseTips.openView(analysesConfig.getLabelById('challenge_reset_count'));
    const reset = () =>
      request(this.resetBtn, () => logicClient.ApiResetChallengeIndexData(), {
        as: 'toast',
        done: () => this.resetChallengeIndexData(),
        lookAgain: () => this.checkRun(),
      });
    return askToPay(deal.question, deal.price, reset);
  }

  /** After a lost reply: asks the server whether the run was reset. If so, it has no cards. */
  private async checkRun() {
    this.isRunKnown = false;
    await this.fetchRun();
    if (!this.isRunKnown) return undefined;
    return !this.arrBattleSelectDataList.length && { code: GAME_CODE.SUCCESS };
  }

  private resetChallengeIndexData(): unknown {
    slideTips.addTips(analysesConfig.getLabelById('reset_success'));
    this.takeSelection([]);
    return this.draw();
  }
}

register('ChallengeForm', ChallengeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.CHALLENGE_FORM]: ChallengeForm;
  }
}
