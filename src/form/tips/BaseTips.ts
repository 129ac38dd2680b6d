import { BaseForm } from '../../components/base/BaseForm';
import { onTap } from '../../components/base/taps';
import { formMgr } from '../../core/formMgr';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { type Button, isValid, type Label, register, timers } from '../../engine';

type Callback = (...args: never[]) => unknown;

interface Message {
  text: string;
  onSure?: Callback | null;
  onCancel?: Callback | null;
  args?: unknown[];
  /** A question goes unanswered as soon as this is no longer true: what it asks about is gone. */
  stands?: () => boolean;
}

const MAINTENANCE = '系统正在维护中,请稍后再试.....';
const SURE_BUTTON_RETURNS_MS = 10_000;

/** The last message wins, also over one whose box is still being loaded or answered. */
let newest: Message | null = null;
let opening: Promise<BaseTips | null> | null = null;
/** Ends the question in the box unanswered: another message has taken its place, or the box was closed. */
let decline = () => {};
/** What has come unasked while the box was up. Only the latest waits, or anybody could bury a player in questions. */
let guest: (() => unknown) | null = null;
/** What the message in the box leads to, if the player can only confirm it: that may be his one way on. */
let wayOn: (() => unknown) | null = null;
/** No question may take that from him, such as what to do about a result that was lost when the servers closed. */
const barsQuestions = () => wayOn !== null && formMgr.checkFormIsShowing(FormPath.BASE_TIPS);

/** The message box. Call it through `baseTips`. */
export class BaseTips extends BaseForm {
  static override prefabPath = FormPath.BASE_TIPS;
  override formType = FORM_TYPE.UI_LOADING;
  override canDestroy = true;
  override onlyWhile = () => newest?.stands?.() !== false;

  titleText: Label | null = null;
  sureDesc: Label | null = null;
  cancelDesc: Label | null = null;
  descLabel: Label | null = null;
  sureBtn: Button | null = null;
  closeBtn: Button | null = null;

  callSure: Callback | null = null;
  callCancel: Callback | null = null;
  /** For the confirm callback. */
  args: unknown[] = [];

  /** Resolves when the box is up. Without `onCancel` the player can only confirm. A technical fault is not spelt out. */
  openView(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.openVerbatim(text.includes('Error') ? MAINTENANCE : text, onSure, onCancel, ...args);
  }

  /** For a text that holds a player's name or words: whatever they are, they must not pass for a fault. */
  openVerbatim(text: string, onSure?: Callback | null, onCancel?: Callback | null, ...args: unknown[]): Promise<void> {
    return this.show({ text, onSure, onCancel, args });
  }

  async show({ text, onSure, onCancel, args = [], stands }: Message): Promise<void> {
    if (onCancel && barsQuestions()) return;
    decline();
    const isUp = opening !== null || formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
    // Mere news that takes the box must not take the way on with it.
    const sure = onSure ?? (isUp && !onCancel ? wayOn : null);
    wayOn = sure && !onCancel ? () => sure(...(args as never[])) : null;
    newest = { text, onSure: sure, onCancel, args, stands };
    // It lies over the box, which could then never be confirmed.
    formMgr.hideLoadingScene();
    opening ??= formMgr.openForm(BaseTips).finally(() => {
      opening = null;
    });
    const box = await opening;
    if (!isValid(box)) return decline();
    baseTips = box;
    box.args = newest.args ?? [];
    box.showDesc(newest.text, newest.onSure, newest.onCancel);
  }

  /** Whether the player agrees. A question that he never answers is declined, as is one that would take his way on. */
  async ask(question: string, stands?: () => boolean): Promise<boolean> {
    if (barsQuestions()) return false;
    return new Promise((resolve) => {
      void this.show({ text: question, onSure: () => resolve(true), onCancel: () => resolve(false), stands });
      decline = () => resolve(false);
    });
  }

  /** For what comes unasked, such as an invitation: it must not take the place of a question that is still open. */
  whenFree(tell: () => unknown): unknown {
    const isUp = opening !== null || formMgr.checkFormIsShowing(FormPath.BASE_TIPS);
    guest = isUp ? tell : null;
    return isUp ? undefined : tell();
  }

  /** Also when a battle sweeps all screens away. */
  override onDisable(): void {
    decline();
    // It is still closing.
    void Promise.resolve().then(() => guest && this.whenFree(guest));
  }

  closeView(): true {
    wayOn = null;
    return formMgr.closeForm(BaseTips);
  }

  /** Takes a message back, but not another that has taken its place. */
  withdraw(text: string): void {
    if (newest?.text === text) this.closeView();
  }

  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void {
    const node = this.sureBtn?.node;
    if (!node) return;
    node.active = false;
    timers.after(SURE_BUTTON_RETURNS_MS, () => {
      node.active = true;
    });
  }

  showDesc(text: string, onSure: Callback | null = null, onCancel: Callback | null = null): void {
    this.callSure = onSure;
    this.callCancel = onCancel;
    this.descLabel!.text = text;
    this.sureBtn!.node.active = true;
    this.closeBtn!.node.active = onCancel !== null;
  }

  override loadForm(): void {
    onTap(this.sureBtn, () => this.answer(this.callSure, this.args));
    onTap(this.closeBtn, () => this.answer(this.callCancel, []));
  }

  /** The callback may open the next message, which then takes over this box. */
  private answer(callback: Callback | null, args: unknown[]): void {
    const answered = newest;
    wayOn = null;
    try {
      if (this.onlyWhile()) callback?.(...(args as never[]));
    } finally {
      if (newest === answered) this.closeView();
    }
  }
}
register('BaseTips', BaseTips);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BASE_TIPS]: BaseTips;
  }
}

/** The box shown last; before the first message it has no node. */
export let baseTips = new BaseTips();
