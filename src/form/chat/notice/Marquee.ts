import { binder, loadFor } from '../../../components/base';
import { MESSAGE_TYPE } from '../../../define';
import { instantiate, type Node, type Prefab, tween } from '../../../engine';
import type { ChatMessageData } from '../../../protocols/records';
import { SystemNotice } from './SystemNotice';

const WAIT_SECONDS = 1;
const SPEED = 150;
const GAP = 50;
/** What comes faster than it can be read is left to the chat window: the players' talk first. */
const LONGEST_QUEUE = { talk: 10, all: 30 };

export function noticePrefabOf({ messageType, prop, level = 0 }: ChatMessageData): string {
  if (messageType !== MESSAGE_TYPE.NOTICE) return 'systemNotice';
  if (level >= 12 && level <= 18) return `upgradeNotice${Math.min(3, Math.floor(level / 2) - 5)}`;
  return prop ? 'propNotice' : 'systemNotice';
}

/** Messages that cross a strip from right to left, one behind the other. The frame shows while there are any. */
export class Marquee {
  private queued = 0;

  constructor(
    private readonly frame: Node,
    private readonly strip: Node,
    /** Whether something else has the player's eye now, or waits for it. */
    private readonly isHeld: () => boolean,
  ) {}

  get isWanted(): boolean {
    return this.queued > 0;
  }

  async add(record: ChatMessageData): Promise<void> {
    const room = record.messageType === MESSAGE_TYPE.HALL ? LONGEST_QUEUE.talk : LONGEST_QUEUE.all;
    if (!record.message || this.queued >= room) return;
    this.queued++;
    const [template] = await Promise.all([
      loadFor(this.strip, `prefabs/form/chat/notice/${noticePrefabOf(record)}`, 'prefab'),
      this.wait(),
    ]);
    while (this.strip.isValid && this.isHeld()) await this.wait();
    if (!this.strip.isValid) return;
    if (template) this.startMove(template, record);
    else this.countOut();
  }

  private wait(): Promise<void> {
    return new Promise((resolve) => this.frame.parent!.after(WAIT_SECONDS, resolve));
  }

  private startMove(template: Prefab, record: ChatMessageData): void {
    const node = instantiate(template);
    const notice = node.getComponent(SystemNotice)!;
    binder.bindComponent(notice);
    notice.updateSystemNotice(record);
    const edge = this.strip.width / 2;
    // The strip is never empty: the first begins at its edge, and it goes with the last.
    const from = Math.max(edge, ...this.strip.children.map(({ x, width }) => x + width + GAP));
    const to = -(edge + node.width);
    node.setPosition(from, 0);
    this.strip.addChild(node);
    this.frame.active = true;
    tween(node)
      .to((from - to) / SPEED, { x: to })
      .call(() => {
        node.destroy();
        this.countOut();
      })
      .start();
  }

  private countOut(): void {
    this.queued--;
    this.frame.active = this.strip.children.length > 0;
  }
}
