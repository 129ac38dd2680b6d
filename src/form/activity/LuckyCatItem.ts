// Spare: no tab of the activities leads to this panel.

import { BinderForm, binder, follow, newestRequest, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { accountServerData } from '../../data/accountServerData';
import { describeEntry } from '../../data/activityEntries';
import { heldCount, type ItemRecord, propRecord } from '../../data/items';
import { GAME_PROP_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { request } from '../../dialog/request';
import { type Button, Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { succeeded } from '../../net/success';
import type { OpenGroupActivityData } from '../../protocols/records';
import { showItem } from '../base/PropGrid';
import { windowText } from './hubMenu';
import { LuckyAwardListItem } from './LuckyAwardListItem';

const ASK_TURN = 0;
const SUBMIT_TRY = 1;

/** Seconds with two decimals. */
const toSeconds = (ms: number) => Math.round(ms / 10) / 100;

/** The six characters that the watch shows, such as "003.25" for 3250 ms. */
export const watchText = (ms: number): string => toSeconds(ms).toFixed(2).padStart(6, '0').slice(-6);

/** The stop-watch game: the closer to the target time the player stops the watch, the more the lucky cat gives him. */
export class LuckyCatItem extends BinderForm {
  watchNode!: Node;
  propNode!: Node;
  hintLabel!: Label;
  activityTimeLabel!: Label;
  luckyDescLabel!: Label;
  startBtn!: Button;
  stopBtn!: Button;
  recordListNode!: Node;
  recordList!: ScrollList<ItemRecord>;

  awardIndex = 0;
  /** The target time, in seconds with two decimals. */
  luckyWatchTime = 0;
  /** The time at which the watch was started, in milliseconds; null while it is stopped. */
  startTime: number | null = null;
  private readonly received: ItemRecord[] = [];

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    onTap(this.startBtn, () => this.onClickStartLuckyWatch());
    onTap(this.stopBtn, () => this.onClickStopLuckyWatch());
    this.displayTime();
    this.recordList = await setUpList(this.recordListNode, LuckyAwardListItem);
  }

  override update(): void {
    if (this.startTime !== null) this.displayTime();
  }

  async updateActivityData(record: Pick<OpenGroupActivityData, 'awardDesc' | 'startDay' | 'endDay'>): Promise<void> {
    void follow(this, this.notifyUpdateBaseValue);
    this.stopWatch();
    this.hintLabel.text = record.awardDesc;
    if (accountServerData.getCurrentGroup()) {
      this.activityTimeLabel.text = windowText(accountServerData.getOpenGroupWindow(record));
    }
    const isNewest = newestRequest(this, 'turn');
    const reply = await logicClient.ApiGetLuckyCatAwardData(ASK_TURN, 0);
    if (!isNewest()) return;
    if (succeeded(reply)) {
      this.updateLuckData(reply.res.awardIndex, reply.res.uniqueId);
      return;
    }
    this.luckyDescLabel.text = '系统错误,联系客服';
    this.startBtn.interactable = this.stopBtn.interactable = false;
  }

  updateLuckData(awardIndex = 0, uniqueId = 0): void {
    this.awardIndex = awardIndex;
    this.startBtn.interactable = this.stopBtn.interactable = true;
    const entry = analysesActivityConfig.getActivityInfoByAwardIndex(uniqueId, awardIndex);
    if (!entry) return;
    this.luckyWatchTime = entry.verifyAwardValues[KEY.LUCKY_WATCH_TIME] ?? 0;
    this.luckyDescLabel.text = describeEntry(entry);
  }

  async onClickStartLuckyWatch(): Promise<void> {
    const isStillWanted = newestRequest(this, 'watch');
    this.displayTime();
    this.showStop(true);
    const started = await request(
      this.startBtn,
      () => logicClient.ApiStartLuckyWatch(this.awardIndex, this.luckyWatchTime),
      { lost: null },
    );
    if (started && isStillWanted()) this.startTime = Date.now();
  }

  async onClickStopLuckyWatch(): Promise<void> {
    const measured = toSeconds(this.displayTime());
    this.stopWatch();
    // A try that hits the target exactly is never sent.
    if (measured.toFixed(2) === this.luckyWatchTime.toFixed(2)) return;
    const res = await request(this.startBtn, () => logicClient.ApiGetLuckyCatAwardData(SUBMIT_TRY, measured), {
      lost: null,
    });
    if (!res) return;
    this.updateLuckData(res.awardIndex, res.uniqueId);
    this.addLuckAwardDesc(res.arrBasePropList);
  }

  /** Updates the watch. Returns its time in milliseconds. */
  displayTime(): number {
    const elapsed = this.startTime === null ? 0 : Date.now() - this.startTime;
    const text = watchText(elapsed);
    this.watchNode.children.forEach((digit, i) => {
      digit.findComponent(Label)!.text = text[i]!;
    });
    return elapsed;
  }

  addLuckAwardDesc(items: readonly ItemRecord[]): void {
    this.received.push(...items);
    this.recordList.updateListData(this.received, this.received.length > 4 ? -1 : 0);
  }

  notifyUpdateBaseValue(): void {
    const { PRESTIGE } = GAME_PROP_ID;
    showItem(this.propNode, propRecord(PRESTIGE, heldCount(PRESTIGE)));
  }

  /** Stops the watch. If the server has not confirmed its start yet, the watch won't start any more. */
  private stopWatch(): void {
    newestRequest(this, 'watch');
    this.startTime = null;
    this.showStop(false);
  }

  private showStop(isRunning: boolean): void {
    this.stopBtn.node.active = isRunning;
    this.startBtn.node.active = !isRunning;
  }
}
register('LuckyCatItem', LuckyCatItem);
