/*
 * Runs the happy wheel: it loads the prizes, sends draws and resets, turns the wheel and lists
 * what was won. A wheel from the server goes through updateHappyAwardDataList, which draws the
 * slots and the next price, and won entries go through addHappyAwardPropInfo into the row of won
 * prizes. A draw passes from onClickHappyAward through change to rotationNode, which shows the
 * result when the spin stops. Draws and resets share change, and the flags isTurning, isAsking and
 * isCurrent decide whether a tap may send anything.
 */
import { BaseForm, follow, isDoubleTap, onTap } from '../../components/base';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { emptySlot, heldCount, propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, GAME_PROP_ID, MAX_LIMIT, ROLE_BASE_ID } from '../../define';
import { FormPath, HELP_POP_UP_TYPE } from '../../define/client';
import { askToPay } from '../../dialog/ask';
import { fetchFor, told } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type Reply, request, type Send } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, input, type Label, type Node, register, type ScrollView, type Toggle } from '../../engine';
import type { Errand } from '../../net/Errands';
import { logicClient } from '../../net/LogicClient';
import type { HappyAwardData } from '../../protocols/records';
import { fillItems, PropGrid } from '../base/PropGrid';
import { buyDrawProp, happyAngle, happyOdds, prizeRecord, spin, twoDecimals } from './wheels';

const { HAPPY_PROP } = GAME_PROP_ID;

/**
 * The server's entry holds just a type and an index; the item and its count come from the config.
 * Callers have to cope with an entry that has no prize there.
 */
const prizeOf = ({ awardType, awardIndex }: HappyAwardData) =>
  analysesAwardConfig.getHappyAwardPropInfoByIndex(awardType, awardIndex);
const isWon = ({ awardStatus }: HappyAwardData) => awardStatus === 1;

/**
 * The status is left out on purpose: a drawn entry has to match the same entry on the wheel, where
 * it is not yet marked as won.
 */
const isSame = (one: HappyAwardData, other: HappyAwardData) =>
  one.awardType === other.awardType && one.awardIndex === other.awardIndex;

/**
 * Prizes of all groups whose notice is above 0, not just those of the wheel on the screen. The
 * chance is divided by 100 first, so a probability of 250 is shown as 2.5.
 */
const grandPrizes = () =>
  analysesAwardConfig
    .getHappyAwardPropInfoList()
    .flatMap((group) => group.arrHappyPropInfoList)
    .filter(({ notice }) => notice > 0)
    .map(({ propID, propCount, probability }) =>
      prizeRecord(propID, propCount, { probability: twoDecimals(probability / 100) }),
    );

/** The happy wheel with eight prizes. Each draw wins one of the prizes that are left, and the next draw costs more. */
export class HappyAwardForm extends BaseForm {
  static override prefabPath = FormPath.HAPPY_AWARD_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  happyRotationNode!: Node;
  happyAwardNode!: Node;
  awardDisplayGridNode!: Node;
  awardScrollView!: ScrollView;
  happyAwardBtn!: Button;
  resetHappyBtn!: Button;
  defaultResetToggle!: Toggle;
  happyCostLabel!: Label;
  happyCountLabel!: Label;
  happyPointLabel!: Label;
  happyPropCountLabel!: Label;
  buyPropCountBtn!: Button;
  happyAwardHelpBtn!: Button;
  happyPointExchangeBtn!: Button;

  /**
   * The index in this list is the slot on the wheel: the cells, the odds and the angle of the spin
   * all rely on that order.
   */
  arrHappyAwardDataList: HappyAwardData[] = [];
  /** The prizes of this wheel that stand among the won ones. */
  private listed: HappyAwardData[] = [];
  /** False after a lost reply, until the wheel has come: its prizes and its price may have changed. */
  private isCurrent = true;
  /**
   * Set apart from isAsking because rotationNode returns without waiting for the spin, so the
   * request can be over while the wheel still turns.
   */
  private isTurning = false;
  private isAsking = false;

  private get isBusy(): boolean {
    return this.isTurning || this.isAsking;
  }

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    onTap(this.buyPropCountBtn, () => buyDrawProp(HAPPY_PROP));
    onTap(this.resetHappyBtn, () => this.onClickResetHappyAward());
    onTap(this.happyAwardBtn, () => this.onClickHappyAward());
    onTap(this.happyAwardHelpBtn, () => formMgr.openFormPath(FormPath.HELP_LIST_FORM, HELP_POP_UP_TYPE.CURRENCY));
    onTap(this.happyPointExchangeBtn, () => formMgr.openFormPath(FormPath.HAPPY_EXCHANGE_FORM));
  }

  override async initForm(): Promise<void> {
    // Not awaited, and neither are the grand prizes: the form goes on to fetch the wheel
    // meanwhile.
    void follow(this, this.notifyUpdateBaseValue);
    void fillItems(this.awardDisplayGridNode, grandPrizes());
    // Both buttons wait for the first answer. A draw would stop at an empty wheel by itself, but a
    // reset has no such check.
    this.happyAwardBtn.interactable = this.resetHappyBtn.interactable = false;
    await this.fetchWheel();
    // The form may have been closed during the fetch.
    if (!this.isValid) return;
    this.happyAwardBtn.interactable = this.resetHappyBtn.interactable = true;
  }

  private async fetchWheel(): Promise<void> {
    const res = await fetchFor(this, () => told(logicClient.ApiGetHappyAwardDataList()), 'wheel');
    // The two kinds of missing answer differ: undefined leaves everything as it is, while null or
    // an empty list shows the error and draws the last known wheel again instead of clearing the
    // slots.
    if (res === undefined) return;
    const wheel = res?.arrHappyAwardDataList ?? [];
    if (!wheel.length) void baseTips.openView(analysesConfig.getLabelById('happy_data_error'));
    this.takeWheel(wheel.length ? wheel : this.arrHappyAwardDataList);
  }

  /**
   * Can be called again with the same wheel. If slots 2 and 5 are won and the prize of slot 2 is
   * already listed, only that of slot 5 is added.
   */
  private takeWheel(wheel: HappyAwardData[]): void {
    this.updateHappyAwardDataList(wheel);
    for (const entry of wheel.filter(isWon)) this.addHappyAwardPropInfo(entry);
  }

  /** Runs after a lost reply, and again until the wheel has come: no message tells of it. */
  private readonly catchUp: Errand = async (client) => {
    // Nothing is left to do when the form is closed, or when another fetch has brought the wheel
    // in the meantime.
    if (!this.isValid || this.isCurrent) return true;
    return client.load('logic/award/GetHappyAwardDataList', {}, ({ arrHappyAwardDataList }) => {
      // Checked again, since the form can close while the answer is on its way.
      if (this.isValid) this.takeWheel(arrHappyAwardDataList);
    });
  };

  /** Sends a draw or a reset. Both change the wheel, so only one of them can run at a time. */
  private async change<R extends Reply>(button: Button, send: Send<R>, done: (res: R) => unknown): Promise<void> {
    // After a lost reply, the tap fetches the wheel and sends no draw or reset, so the player sees
    // the present prizes and price before he pays. He has to tap again to go on.
    if (!this.isCurrent) return this.fetchWheel();
    this.isAsking = true;
    const lost = () => {
      // Has to come before the errand starts, because catchUp ends at once while isCurrent is
      // true.
      this.isCurrent = false;
      void logicClient.errands.run(this.catchUp);
      return '';
    };
    // The flag is cleared on failure as well; otherwise isBusy would block both buttons for as
    // long as the form is open.
    await request(button, send, { lost, done }).finally(() => {
      this.isAsking = false;
    });
  }

  notifyUpdateBaseValue(): void {
    const drawn = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_HAPPY_COUNT);
    this.happyPointLabel.text = roleServerData.getRoleBaseValueById(ROLE_BASE_ID.HAPPY_POINT);
    // The draws left are the daily limit less those of today, so the count goes down as the role's
    // value goes up.
    this.happyCountLabel.text = `剩余次数[${MAX_LIMIT.MAX_HAPPY_DAILY_COUNT - drawn}]`;
    this.happyPropCountLabel.text = heldCount(HAPPY_PROP);
  }

  /**
   * Makes the given wheel the current one and redraws all that depends on it. It adds nothing to
   * the won prizes: callers do that afterwards with addHappyAwardPropInfo.
   */
  updateHappyAwardDataList(wheel: HappyAwardData[]): void {
    this.arrHappyAwardDataList = wheel;
    this.isCurrent = true;
    // Forgets prizes that are not won on this wheel, so that after a reset the same prize can be
    // listed once more. The cells in the scroll view stay, and the row still shows what earlier
    // wheels gave.
    this.listed = this.listed.filter((won) => wheel.some((entry) => isWon(entry) && isSame(entry, won)));
    const odds = happyOdds(wheel);
    const cells = wheel.map((entry, i) => {
      const prize = prizeOf(entry);
      const look = { awardStatus: entry.awardStatus, probability: odds[i], propGrade: prize?.propGrade };
      // An entry without a prize in the config becomes an empty slot and is not dropped, since
      // that would shift the cells behind it away from their slots.
      return prize ? prizeRecord(prize.propID, prize.propCount, look) : emptySlot();
    });
    void fillItems(this.happyAwardNode, cells);
    // The price goes by the number of the next draw: with 3 prizes won, the config is asked for
    // draw 4. If it has no price for that number, the button offers the free reset.
    const cost = analysesAwardConfig.getHappyCostPropInfoByCount(wheel.filter(isWon).length + 1);
    const next = cost ? `x${cost.propCount}` : '免费重置';
    // Compared before the new text is set, for afterwards the two would be equal.
    if (this.happyCostLabel.text !== next) input.renew(this.happyAwardBtn.node);
    this.happyCostLabel.text = next;
  }

  addHappyAwardPropInfo(entry: HappyAwardData): void {
    const prize = prizeOf(entry);
    // A prize can arrive twice, once from its draw and once from a fetched wheel, but gets one
    // cell.
    if (!prize || this.listed.some((won) => isSame(won, entry))) return;
    this.listed.push(entry);
    PropGrid.create(this.awardScrollView.content!).updateItem(propRecord(prize.propID, prize.propCount));
    this.awardScrollView.scrollToRight(0.1);
  }

  // ---------------------------------------------------------------- drawing a prize

  onClickHappyAward(): unknown {
    const wheel = this.arrHappyAwardDataList;
    if (this.isBusy || !wheel.length || isDoubleTap(this.happyAwardBtn.node)) return;
    // When everything is won, the same button resets the wheel, without the question that the
    // reset button may ask.
    if (wheel.every(isWon)) return this.resetHappyAwardDataList();
    const draw = () => logicClient.ApiRequestGetHappyAward();
    return this.change(this.happyAwardBtn, draw, ({ happyAwardData }) => this.rotationNode(happyAwardData!));
  }

  /**
   * Finds the slot of the won prize and turns the wheel to it. The win is kept back until the
   * wheel stops, so that neither the slot nor the new price gives it away during the spin.
   */
  rotationNode(won: HappyAwardData): void {
    const wheel = this.arrHappyAwardDataList;
    const slot = wheel.findIndex((entry) => isSame(entry, won));
    // The server has another wheel than the one that is shown.
    if (slot < 0) {
      // Listed before the fetch, so the player sees his prize even if the new wheel does not come.
      this.addHappyAwardPropInfo(won);
      void this.fetchWheel();
      return;
    }
    this.isTurning = true;
    const stop = () => {
      this.isTurning = false;
      // `with` makes a copy in which just this slot is replaced. The draw is then counted as won,
      // which raises the number that sets the next price.
      this.updateHappyAwardDataList(wheel.with(slot, won));
      AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
      this.addHappyAwardPropInfo(won);
    };
    spin(this.happyRotationNode, happyAngle(slot), stop, this.happyAwardNode.children);
  }

  // ---------------------------------------------------------------- resetting

  onClickResetHappyAward(): unknown {
    // With the box checked, one tap resets without a question, so a quick second tap is dropped
    // here.
    if (this.defaultResetToggle.checked) return isDoubleTap(this.resetHappyBtn.node) || this.resetHappyAwardDataList();
    return askToPay(analysesConfig.getLabelById('happy_cost'), [], () => void this.resetHappyAwardDataList());
  }

  async resetHappyAwardDataList(): Promise<void> {
    // Checked here and not just at the tap: the form may have closed or become busy while the
    // question was open.
    if (!this.isValid || this.isBusy) return;
    const reset = () => logicClient.ApiResetHappyAwardDataList();
    await this.change(this.resetHappyBtn, reset, (res) => {
      // A reset that cost nothing gets no message.
      if (res.costValue) slideTips.addTips(`花费${res.costValue}元宝重置成功积分增加${res.happyPoint}`);
      this.updateHappyAwardDataList(res.arrHappyAwardDataList);
      // The last spin left the wheel and its cells at an angle, and a new wheel starts from 0.
      for (const node of [this.happyRotationNode, ...this.happyAwardNode.children]) node.angle = 0;
    });
  }
}
register('HappyAwardForm', HappyAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HAPPY_AWARD_FORM]: HappyAwardForm;
  }
}
