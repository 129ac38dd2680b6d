import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { FormPath } from '../../define/constant';
import { isValid } from '../../engine';
import { BaseTips } from './BaseTips';
import { type Callback, endsSession, isNews, leadsOn, type Message, type MessageKeeper } from './message';

const MAINTENANCE = '系统正在维护中,请稍后再试.....';

/**
 * Decides which message stands in the box, which ones wait, and who hears the answer. `BaseTips` draws it.
 *
 * A question waits until the box is free, and news until no question is open. Only what leads the player on, such as out
 * of a battle that has failed, takes the box at once. Nothing takes it from the end of the session.
 */
class MessageBox implements MessageKeeper {
  /** Until it is answered, also while its box is still being loaded. */
  private current: Message | null = null;
  private opening: Promise<BaseTips | null> | null = null;
  /** Under their texts, so that none waits twice, and what comes unasked under its kind. */
  private readonly waiting = new Map<string, Message>();

  /** Resolves when the box is up. Without `onCancel` the player can only confirm. A technical fault is not spelt out. */
  openView(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.openVerbatim(text.includes('Error') ? MAINTENANCE : text, onSure, onCancel, ...args);
  }

  /** For a text that holds a player's name or words: whatever they are, they must not pass for a fault. */
  openVerbatim(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.show({ text, onSure, onCancel, args });
  }

  async show(message: Message): Promise<void> {
    if (message.stands?.() === false) return void message.onUnanswered?.(false);
    // It lies over the box, which could then never be confirmed, nor what waits for it.
    if (!message.unasked) formMgr.hideLoadingScene();
    if (this.hasToWait(message)) return this.park(message);
    const { current } = this;
    this.current = message;
    if (current) this.leaveUnanswered(current, null);
    // One that all screens were closed with does not come any more.
    if (!formMgr.checkFormIsLoading(FormPath.BASE_TIPS)) this.opening = formMgr.openForm(BaseTips, this);
    const box = await this.opening;
    if (this.current !== message) return;
    if (!isValid(box)) return this.giveUp();
    box.args = message.args ?? [];
    box.showDesc(message.text, message.onSure, message.onCancel, message);
  }

  /**
   * Whether the player agrees. A question that goes with its box is declined; null says that he could not answer, since
   * something that leads him on has taken its place.
   */
  ask(question: string, more: Pick<Message, 'kind' | 'stands'> = {}): Promise<boolean | null> {
    return new Promise((resolve) => {
      const answer = { onSure: () => resolve(true), onCancel: () => resolve(false), onUnanswered: resolve };
      void this.show({ ...more, ...answer, text: question });
    });
  }

  closeView(): true {
    const { current } = this;
    this.current = null;
    current?.onUnanswered?.(false);
    formMgr.closeFormPath(FormPath.BASE_TIPS);
    this.goOn();
    return true;
  }

  /** Takes a message back, but not another that stands in the box. */
  withdraw(text: string): void {
    if (this.current?.text === text) this.closeView();
    else this.waiting.delete(text);
  }

  /** What no battle may sweep away, nor the way back from it. */
  get hasToStay(): boolean {
    return this.current !== null && endsSession(this.current);
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    formMgr.getBaseForm(BaseTips)?.hideSureBtn();
  }

  stands(): boolean {
    return this.current?.stands?.() !== false;
  }

  /** The callback may open the next message, which then takes over the box. */
  answer(callback: Callback | null, args: readonly unknown[]): void {
    // What it asks about may have gone since the last frame.
    if (!this.stands()) return void this.closeView();
    this.current = null;
    try {
      callback?.(...(args as never[]));
    } finally {
      if (!this.current) this.closeView();
    }
  }

  /** Nobody may have answered: then a battle, or the way back from it, has swept the box away with all other screens. */
  onGone(): void {
    const { current } = this;
    const isSwept = current !== null && this.stands();
    this.current = null;
    if (isSwept) this.dropWhatScreensAsked();
    if (current) this.leaveUnanswered(current, false);
    this.goOn();
  }

  /** The box could not be had, or was swept away before it was there. */
  private giveUp(): void {
    this.dropWhatScreensAsked();
    this.closeView();
  }

  /** Tells what has waited for the box, or for the end of a loading screen. */
  goOn(): void {
    // The box may still be closing.
    void Promise.resolve().then(() => {
      for (const [key, message] of this.waiting) {
        if (this.current) return;
        if (message.stands?.() !== false && this.hasToWait(message)) continue;
        this.waiting.delete(key);
        void this.show(message);
      }
    });
  }

  private hasToWait(message: Message): boolean {
    const { current } = this;
    const { unasked } = message;
    const isBusy = battleServerData.battleCurrentMapId !== 0 || formMgr.checkFormIsShowing(FormPath.LOADING_SCENE);
    if (unasked && isBusy) return true;
    if (!current) return false;
    if (endsSession(current)) return !endsSession(message);
    // The next step of a proposal is newer news of the same.
    if (unasked) return current.unasked !== unasked || !isNews(current);
    if (leadsOn(message)) return false;
    return isNews(message) ? !isNews(current) : current.text !== message.text;
  }

  private park(message: Message): void {
    const key = message.unasked ?? message.text;
    this.waiting.get(key)?.onUnanswered?.(null);
    this.waiting.set(key, message);
  }

  /** What came unasked comes again, if nothing newer of its kind has come. */
  private leaveUnanswered(message: Message, answer: false | null): void {
    message.onUnanswered?.(answer);
    const { unasked } = message;
    if (unasked && this.current?.unasked !== unasked && !this.waiting.has(unasked)) this.waiting.set(unasked, message);
  }

  private dropWhatScreensAsked(): void {
    for (const [key, message] of this.waiting) {
      if (message.unasked) continue;
      this.waiting.delete(key);
      message.onUnanswered?.(false);
    }
  }
}

export const baseTips = new MessageBox();
