import { formMgr } from '../core/formMgr';
import { battleServerData } from '../data/battleServerData';
import { FormPath } from '../define/client';
import { isValid } from '../engine';
import {
  type Callback,
  endsSession,
  isNews,
  leadsOn,
  type Message,
  type MessageKeeper,
  type MessageView,
} from './message';

const MAINTENANCE = '系统正在维护中,请稍后再试.....';

/** Whether the player is in a battle or waits for a screen to load. What he has not asked for waits until then. */
export const isBusy = (): boolean =>
  battleServerData.battleCurrentMapId !== 0 || formMgr.checkFormIsShowing(FormPath.LOADING_SCENE);

/**
 * Decides which message is shown, which ones wait, and who gets the answer. `BaseTips` draws the box.
 *
 * A question waits until the box is free, and news wait until no question is open. Only a message that the player needs
 * to go on, for example after a failed battle, replaces another one at once. Nothing replaces the end of the session.
 */
class MessageBox implements MessageKeeper {
  /** The message that is shown, or that will be shown when the box has loaded; null once it is answered. */
  private current: Message | null = null;
  private opening: Promise<MessageView | null> | null = null;
  /** Waiting messages. The key is the text, so that none waits twice, or the kind for a message from other players. */
  private readonly waiting = new Map<string, Message>();

  /**
   * Shows a text, and resolves when the box is open. Without `onCancel`, the player can only confirm. A text that
   * contains "Error" is replaced, since players should not read technical messages.
   */
  openView(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.openVerbatim(readable(text), onSure, onCancel, ...args);
  }

  /** Does the same as `openView`, for a message that no tap of the player has led to. */
  interrupt(text: string, onSure?: Callback, onCancel?: Callback): Promise<void> {
    return this.show({ text: readable(text), onSure, onCancel, isSudden: true });
  }

  /**
   * Does the same as `openView`, but never replaces the text. For texts with a player's name, which may contain
   * "Error".
   */
  openVerbatim(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.show({ text, onSure, onCancel, args });
  }

  async show(message: Message): Promise<void> {
    if (message.stands?.() === false) return void message.onUnanswered?.(false);
    // The loading screen lies over the box: the player could not confirm the message.
    if (!message.unasked) formMgr.hideLoadingScene();
    if (this.hasToWait(message)) return this.park(message);
    const { current } = this;
    this.current = message;
    if (current) this.leaveUnanswered(current, null);
    // If the box is loading already, wait for that. Otherwise open it anew: after all screens were closed, an earlier
    // `opening` gives no box.
    if (!formMgr.checkFormIsLoading(FormPath.BASE_TIPS)) this.opening = formMgr.openFormPath(FormPath.BASE_TIPS, this);
    const box = await this.opening;
    if (this.current !== message) return;
    if (!isValid(box)) return this.giveUp();
    box.args = message.args ?? [];
    box.showDesc(message.text, message.onSure, message.onCancel, message);
  }

  /**
   * Asks the player, and resolves with true if he agrees. The result is false if he declines or the box closes, and
   * null if an urgent message has replaced the question before he could answer.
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

  /** Removes the message with this text, whether it is shown or still waiting. Other messages stay. */
  withdraw(text: string): void {
    if (this.current?.text === text) this.closeView();
    else this.waiting.delete(text);
  }

  isShowing(message: Message | undefined): boolean {
    return message !== undefined && message === this.current;
  }

  /** Whether the box must stay open when the start or the end of a battle closes all other screens. */
  get hasToStay(): boolean {
    return this.current !== null && endsSession(this.current);
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    formMgr.getComponentByUid(FormPath.BASE_TIPS)?.hideSureBtn();
  }

  stands(): boolean {
    return this.current?.stands?.() !== false;
  }

  /** The callback may open the next message, which then takes over the box. */
  answer(callback: Callback | null, args: readonly unknown[]): void {
    // The message's subject may have disappeared since the last frame.
    if (!this.stands()) return void this.closeView();
    this.current = null;
    try {
      callback?.(...(args as never[]));
    } finally {
      if (!this.current) this.closeView();
    }
  }

  /**
   * Called when the box has closed. If its message was not answered, the start or the end of a battle has closed all
   * screens.
   */
  onGone(): void {
    const { current } = this;
    const isSwept = current !== null && this.stands();
    this.current = null;
    // The closed box would keep what its message was about.
    this.opening = null;
    if (isSwept) this.dropWhatScreensAsked();
    if (current) this.leaveUnanswered(current, false);
    this.goOn();
  }

  /** Called if the box could not be loaded, or was closed while it was loading. */
  private giveUp(): void {
    this.dropWhatScreensAsked();
    this.closeView();
  }

  /** Shows the messages that have waited for the box, for the end of a loading screen, or until `isHeld` was false. */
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
    if (unasked && (isBusy() || message.isHeld?.())) return true;
    if (!current) return false;
    if (endsSession(current)) return !endsSession(message);
    // News may be replaced by newer news of the same kind, such as the next step of a marriage proposal.
    if (unasked) return current.unasked !== unasked || !isNews(current);
    if (leadsOn(message)) return false;
    return isNews(message) ? !isNews(current) : current.text !== message.text;
  }

  private park(message: Message): void {
    const key = message.unasked ?? message.text;
    this.waiting.get(key)?.onUnanswered?.(null);
    this.waiting.set(key, message);
  }

  /** A message from another player is shown again later, unless a newer one of its kind has come. */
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

const readable = (text: string) => (text.includes('Error') ? MAINTENANCE : text);

export const baseTips = new MessageBox();
