/** The messages that the message box can show, and what follows from their fields. */
import type { ShopPropInfo } from '../config/records/game';
import { startAnew } from '../core/leavingPage';

/**
 * The kind of a message decides which picture it gets. "danger" is for something that cannot be undone: its button to
 * confirm is red, and the two buttons have changed places.
 */
export const MESSAGE_KINDS = ['question', 'payment', 'danger', 'notice'] as const;
export type MessageKind = (typeof MESSAGE_KINDS)[number];

/** A price, as the tables describe it. If it is paid in props, `costPropID` names them. */
export type Price = ShopPropInfo['costCurrency'];

export type Callback = (...args: never[]) => unknown;

export interface Message {
  text: string;
  /** Default: 'notice' if the player can only confirm, 'payment' if there is a price, otherwise 'question'. */
  kind?: MessageKind;
  /** What the player pays if he agrees: one or two prices. */
  prices?: readonly Price[];
  onSure?: Callback | null;
  /** Without it the player can only confirm. */
  onCancel?: Callback | null;
  args?: unknown[];
  /** The message closes unanswered as soon as this returns false, because its subject no longer exists. */
  stands?: () => boolean;
  /**
   * Called if nobody has answered: with false when the box has closed, with null when another message replaces this
   * one.
   */
  onUnanswered?(answer: false | null): unknown;
  /**
   * Set for what the player has not asked for, such as another player's invitation: it names the kind of message. These
   * wait until the box is free and the battle is over, and return later if an urgent message replaces them. Only the
   * latest of each kind waits, so that nobody can flood a player with questions.
   */
  unasked?: string;
  /** Set for what comes up by itself and can't wait. For a moment it takes no answer, as all `unasked` messages. */
  isSudden?: boolean;
  /** An `unasked` message waits while this returns true. Call `goOn` of the box when that ends. */
  isHeld?: () => boolean;
}

export const isNews = ({ onSure, onCancel }: Message): boolean => !onSure && !onCancel;

/** Whether the player can only confirm, and something happens then. It may be his only way to go on. */
export const leadsOn = ({ onSure, onCancel }: Message): boolean => Boolean(onSure) && !onCancel;

/** Whether the message ends the session. The player can only log in again, so no other message matters any more. */
export const endsSession = ({ onSure }: Message): boolean => onSure === startAnew;

/** The screen that draws the box: `BaseTips`. */
export interface MessageView {
  readonly isValid: boolean;
  /** Arguments for `onSure`. */
  args: unknown[];
  showDesc(text: string, onSure?: Callback | null, onCancel?: Callback | null, more?: Partial<Message>): void;
  /** Keeps the player from confirming for a while. */
  hideSureBtn(): void;
}

/** What this screen calls when something happens to it; implemented in messageBox.ts. */
export interface MessageKeeper {
  stands(): boolean;
  answer(callback: Callback | null, args: readonly unknown[]): void;
  onGone(): void;
}

export function kindOf({ kind, prices, onCancel }: Pick<Message, 'kind' | 'prices' | 'onCancel'>): MessageKind {
  if (kind) return kind;
  if (!onCancel) return 'notice';
  return prices?.length ? 'payment' : 'question';
}
