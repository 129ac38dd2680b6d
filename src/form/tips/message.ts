/** What the message box is given, and how it reads it. */
import type { ShopPropInfo } from '../../config/records/game';
import { startAnew } from '../../core/leavingPage';

/**
 * By its kind a message gets its picture. "danger" is for what can't be undone: its red button stands where others have
 * the one that changes nothing.
 */
export const MESSAGE_KINDS = ['question', 'payment', 'danger', 'notice'] as const;
export type MessageKind = (typeof MESSAGE_KINDS)[number];

/** As the tables hold it: `costPropID` names what is paid in props. */
export type Price = ShopPropInfo['costCurrency'];

export type Callback = (...args: never[]) => unknown;

export interface Message {
  text: string;
  /** By itself, what can be declined is a question, one with a price is a payment, and the rest are news. */
  kind?: MessageKind;
  /** What "yes" takes from the player, at most two sums. */
  prices?: readonly Price[];
  onSure?: Callback | null;
  /** Without it the player can only confirm. */
  onCancel?: Callback | null;
  args?: unknown[];
  /** A question goes unanswered as soon as this is no longer true: what it asks about is gone. */
  stands?: () => boolean;
  /** False when it goes with its box, null when another message takes its place. */
  onUnanswered?(answer: false | null): unknown;
  /**
   * The kind of what comes from other players, such as an invitation: it waits for any other message and for the end of
   * a battle, and comes again after a message that could not wait. Of each kind only the latest waits, or anybody could
   * bury a player in questions.
   */
  unasked?: string;
}

export const isNews = ({ onSure, onCancel }: Message): boolean => !onSure && !onCancel;

/** The player can only confirm it, and that may be his one way on. */
export const leadsOn = ({ onSure, onCancel }: Message): boolean => Boolean(onSure) && !onCancel;

/** The servers want no more of the player: nothing else leads on, and nothing else that he is told matters any more. */
export const endsSession = ({ onSure }: Message): boolean => onSure === startAnew;

/** Whom the box asks and tells, see messageBox.ts. */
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
