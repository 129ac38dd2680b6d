import type { ChatMessageData } from '../protocols/records';
import { netEnvironment } from './environment';

const LOOK_EVERY_MS = 500;
/** How often each line is looked at before it counts as an intruder's. */
const LOOKS = 10;
/** Nobody can fill the memory with lines that never come to be heard. */
const MOST_LINES = 20;

/**
 * Lines of a guild or a team that have come before the news that their speaker belongs to it: another server tells that.
 * They wait for the news for some seconds.
 */
export class EarlyLines {
  private waiting: { line: ChatMessageData; looks: number }[] = [];
  private stopTimer: (() => void) | null = null;

  constructor(
    private readonly isMember: (line: ChatMessageData) => boolean,
    private readonly hear: (line: ChatMessageData) => void,
  ) {}

  add(line: ChatMessageData): void {
    this.waiting = [...this.waiting, { line, looks: LOOKS }].slice(-MOST_LINES);
    this.stopTimer ??= netEnvironment().clock.after(LOOK_EVERY_MS, () => this.lookAgain());
  }

  /** Passes on the lines of those who have turned out to be members. */
  release(): void {
    const due = this.waiting.filter(({ line }) => this.isMember(line));
    this.waiting = this.waiting.filter((one) => !due.includes(one));
    for (const { line } of due) this.hear(line);
  }

  clear(): void {
    this.stopTimer?.();
    this.stopTimer = null;
    this.waiting = [];
  }

  private lookAgain(): void {
    this.stopTimer = null;
    this.release();
    this.waiting = this.waiting.filter((one) => --one.looks > 0);
    if (this.waiting.length) this.stopTimer = netEnvironment().clock.after(LOOK_EVERY_MS, () => this.lookAgain());
  }
}
