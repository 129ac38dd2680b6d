import { loadFor, loadPrefab, makePart } from '../../components/base';
import { EMOJI_ATLAS } from '../../core/words';
import { Component, type Prefab, register, ScrollView, type SpriteAtlas } from '../../engine';
import type { ChatMessageData } from '../../protocols/records';
import { ChatTalkItem } from './ChatTalkItem';

const SCROLL_SECONDS = 0.1;
const MARGIN = 10;

/** A message, and its place in the list. `top` and `bottom` count from the top of the list. */
interface Line {
  record: ChatMessageData;
  top: number;
  bottom: number;
}

/**
 * Shows the messages of a chat in a plain scroll view of any size. Only those in sight have a bubble:
 *
 *     this.log = await ChatLog.on(this.chatScrollView);
 *     this.log.add(record);
 */
export class ChatLog extends Component {
  private readonly lines: Line[] = [];
  private readonly shown = new Map<Line, ChatTalkItem>();
  private readonly spare: ChatTalkItem[] = [];
  private template: Prefab | null = null;
  private emoji: SpriteAtlas | null = null;

  static async on(scrollView: ScrollView | null): Promise<ChatLog> {
    const { node } = scrollView!;
    const log = node.addComponent(ChatLog);
    node.on('scrolling', log.showLinesInSight, log);
    [log.template, log.emoji] = await Promise.all([
      loadPrefab(node, ChatTalkItem),
      loadFor(node, EMOJI_ATLAS, 'spriteAtlas'),
    ]);
    return log;
  }

  get isEmpty(): boolean {
    return this.lines.length === 0;
  }

  private get scrollView(): ScrollView {
    return this.node.getComponent(ScrollView)!;
  }

  /** Adds a message at the end, and scrolls to it. */
  add(record: ChatMessageData): void {
    if (!this.template || !this.isValid) return;
    const gauge = this.takeBubble();
    gauge.showWords(record);
    this.spare.push(gauge);
    const top = this.lines.at(-1)?.bottom ?? MARGIN;
    const bottom = top + gauge.node.height;
    this.lines.push({ record, top, bottom });
    this.scrollView.content!.height = Math.max(this.node.height, bottom);
    if (!this.enabledInHierarchy) return;
    this.scrollView.scrollToBottom(SCROLL_SECONDS);
    this.showLinesInSight();
  }

  override onEnable(): void {
    this.scrollView.scrollToBottom();
    this.showLinesInSight();
  }

  private showLinesInSight(): void {
    const from = this.scrollView.content!.y - this.node.height / 2;
    const inSight = this.lines.slice(this.lineAt(from), this.lineAt(from + this.node.height) + 1);
    for (const [line, bubble] of this.shown) {
      if (inSight.includes(line)) continue;
      this.shown.delete(line);
      bubble.node.active = false;
      this.spare.push(bubble);
    }
    for (const line of inSight) if (!this.shown.has(line)) this.showLine(line);
  }

  /** The index of the line at this distance from the top. Needed in every frame while scrolling, so it must be fast. */
  private lineAt(depth: number): number {
    let [first, last] = [0, this.lines.length - 1];
    while (first < last) {
      const middle = (first + last) >> 1;
      if (this.lines[middle]!.bottom > depth) last = middle;
      else first = middle + 1;
    }
    return first;
  }

  private showLine(line: Line): void {
    const bubble = this.takeBubble();
    this.shown.set(line, bubble);
    bubble.node.setPosition(-bubble.node.width / 2, -line.top);
    bubble.node.active = true;
    void bubble.updateItem(line.record);
  }

  private takeBubble(): ChatTalkItem {
    return this.spare.pop() ?? this.makeBubble();
  }

  private makeBubble(): ChatTalkItem {
    const bubble = makePart(this.template!, ChatTalkItem);
    for (const words of [bubble.talkLabel, bubble.systemMessageLabel]) words.imageAtlas = this.emoji;
    bubble.node.width = this.node.width - 2 * MARGIN;
    bubble.node.active = false;
    this.scrollView.content!.addChild(bubble.node);
    return bubble;
  }
}
register('ChatLog', ChatLog);
