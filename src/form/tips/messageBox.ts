import { formMgr } from '../../core/formMgr';
import { FormPath } from '../../define/constant';
import { isValid } from '../../engine';
import { BaseTips } from './BaseTips';
import type { Callback, Message, MessageKeeper } from './message';

const MAINTENANCE = '系统正在维护中,请稍后再试.....';

/** Decides which message stands in the box, which ones wait, and who hears the answer. `BaseTips` draws it. */
class MessageBox implements MessageKeeper {
  /** The last message wins, also over one whose box is still being loaded or answered. */
  private newest: Message | null = null;
  private opening: Promise<BaseTips | null> | null = null;
  /** Ends the question in the box unanswered: null when another message takes its place, false when the box goes. */
  private decline: (answer: false | null) => void = () => {};
  /** What has come unasked while the box was up. Of each kind only the latest waits, or anybody could bury a player in questions. */
  private readonly guests = new Map<string, () => unknown>();
  /** What the message in the box leads to, if the player can only confirm it: that may be his one way on. */
  private wayOn: (() => unknown) | null = null;

  /** Resolves when the box is up. Without `onCancel` the player can only confirm. A technical fault is not spelt out. */
  openView(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.openVerbatim(text.includes('Error') ? MAINTENANCE : text, onSure, onCancel, ...args);
  }

  /** For a text that holds a player's name or words: whatever they are, they must not pass for a fault. */
  openVerbatim(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.show({ text, onSure, onCancel, args });
  }

  async show(message: Message): Promise<void> {
    const { onSure, onCancel, args = [] } = message;
    if (onCancel && this.barsQuestions) return;
    this.decline(null);
    // Mere news that takes the box must not take the way on with it.
    const sure = onSure ?? (this.isTaken && !onCancel ? this.wayOn : null);
    this.wayOn = sure && !onCancel ? () => sure(...(args as never[])) : null;
    this.newest = { ...message, onSure: sure };
    // It lies over the box, which could then never be confirmed.
    formMgr.hideLoadingScene();
    this.opening ??= formMgr.openForm(BaseTips, this).finally(() => {
      this.opening = null;
    });
    const box = await this.opening;
    if (!isValid(box)) return this.decline(false);
    box.args = this.newest.args ?? [];
    box.showDesc(this.newest.text, this.newest.onSure, this.newest.onCancel, this.newest);
  }

  /**
   * Whether the player agrees. A question that he never answers is declined; null says that he could not answer, since
   * another message has taken the box, or leads to his way on.
   */
  async ask(question: string, more: Pick<Message, 'kind' | 'stands'> = {}): Promise<boolean | null> {
    if (this.barsQuestions) return null;
    return new Promise((resolve) => {
      void this.show({ ...more, text: question, onSure: () => resolve(true), onCancel: () => resolve(false) });
      this.decline = resolve;
    });
  }

  /** For what comes unasked, such as an invitation: it must not take the place of a question that is still open. */
  whenFree(tell: () => unknown, kind = 'invitation'): unknown {
    if (!this.isTaken) return tell();
    return void this.guests.set(kind, tell);
  }

  closeView(): true {
    this.wayOn = null;
    return formMgr.closeForm(BaseTips);
  }

  /** Takes a message back, but not another that has taken its place. */
  withdraw(text: string): void {
    if (this.newest?.text === text) this.closeView();
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    formMgr.getBaseForm(BaseTips)?.hideSureBtn();
  }

  stands(): boolean {
    return this.newest?.stands?.() !== false;
  }

  /** The callback may open the next message, which then takes over the box. */
  answer(callback: Callback | null, args: readonly unknown[]): void {
    const answered = this.newest;
    this.wayOn = null;
    try {
      if (this.stands()) callback?.(...(args as never[]));
    } finally {
      if (this.newest === answered) this.closeView();
    }
  }

  onGone(): void {
    this.decline(false);
    // It is still closing.
    void Promise.resolve().then(() => this.receiveGuests());
  }

  private get isTaken(): boolean {
    return this.opening !== null || formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
  }

  /** No question may take the way on from him, such as what to do about a result that was lost when the servers closed. */
  private get barsQuestions(): boolean {
    return this.wayOn !== null && formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
  }

  private receiveGuests(): void {
    for (const [kind, tell] of this.guests) {
      if (this.isTaken) return;
      this.guests.delete(kind);
      tell();
    }
  }
}

export const baseTips = new MessageBox();
