import { loadPrefab, makePart } from '../../../components/base';
import { MESSAGE_TYPE } from '../../../define';
import { type Node, type Prefab, tween } from '../../../engine';
import type { ChatMessageData } from '../../../protocols/records';
import { SystemNotice, TALK } from './SystemNotice';

const WAIT_SECONDS = 1;
const SPEED = 150;
const GAP = 50;
/** The most messages that move at once. Any more are only in the chat window. Players' talk has a lower limit. */
const MOST_MOVING = { talk: 10, all: 30 };
/** The most messages that wait, for example while the page is hidden. Talk is dropped first, then the oldest. */
const MOST_WAITING = 10;

const isTalk = ({ messageType }: ChatMessageData) => TALK.includes(messageType);

/** `level` is the star that somebody's card has reached. The notice changes its look at 12, 14 and 16 stars. */
export function noticePrefabOf({ messageType, prop, level = 0 }: ChatMessageData): string {
  if (messageType !== MESSAGE_TYPE.NOTICE) return 'systemNotice';
  if (level >= 12 && level <= 18) return `upgradeNotice${Math.min(3, Math.floor(level / 2) - 5)}`;
  return prop ? 'propNotice' : 'systemNotice';
}

/** Moves messages across a strip from right to left, one behind the other. Without any, the frame is hidden. */
export class Marquee {
  /** The oldest message is the first. */
  private readonly waiting: ChatMessageData[] = [];
  private isLettingIn = false;

  constructor(
    private readonly frame: Node,
    private readonly strip: Node,
  ) {}

  add(record: ChatMessageData): void {
    const { waiting } = this;
    const room = isTalk(record) ? MOST_MOVING.talk : MOST_MOVING.all;
    if (!record.message || this.strip.children.length >= room) return;
    waiting.push(record);
    if (waiting.length > MOST_WAITING) waiting.splice(Math.max(0, waiting.findIndex(isTalk)), 1);
    if (!this.isLettingIn) void this.letIn();
  }

  private async letIn(): Promise<void> {
    this.isLettingIn = true;
    await new Promise<void>((go) => this.frame.parent!.after(WAIT_SECONDS, go));
    while (this.waiting.length > 0) {
      const record = this.waiting.shift()!;
      const template = await loadPrefab(this.strip, noticePrefabOf(record));
      if (!this.strip.isValid) return;
      if (template) this.startMove(template, record);
    }
    this.isLettingIn = false;
  }

  private startMove(template: Prefab, record: ChatMessageData): void {
    const notice = makePart(template, SystemNotice);
    const { node } = notice;
    notice.updateSystemNotice(record);
    const edge = this.strip.width / 2;
    // The first message begins at the strip's edge, so that the strip is never empty while it is visible.
    const from = Math.max(edge, ...this.strip.children.map(({ x, width }) => x + width + GAP));
    const to = -(edge + node.width);
    node.setPosition(from, 0);
    this.strip.addChild(node);
    this.frame.active = true;
    tween(node)
      .to((from - to) / SPEED, { x: to })
      .call(() => {
        node.destroy();
        this.frame.active = this.strip.children.length > 0;
      })
      .start();
  }
}
