import { fillSlots, setPicture, setShown } from '../../../components/base';
import { COLOR, picture, setButtonKind, setGrey } from '../../../components/kit';
import { ScrollListItem } from '../../../components/list';
import type { ItemRecord, PropRecord } from '../../../data/items';
import { type Button, type Label, type Node, type ProgressBar, Sprite } from '../../../engine';
import { ExchangeGrid } from '../ExchangeGrid';
import { fillItems } from '../PropGrid';

export interface AwardLook {
  /** 'ready' to be claimed, 'unmet' while it can't be taken, 'offer' to buy or exchange, 'done' once received. */
  state: 'ready' | 'unmet' | 'offer' | 'done';
  text: string;
  /** The text of the button; '' hides the button. */
  action: string;
  /** For offers that can be taken again: shows the seal "received" beside the button. */
  isSealed?: boolean;
  progress?: readonly [value: number, goal: number];
  goods: readonly ItemRecord[];
  /** What an exchange costs, shown as "held/needed". */
  costs?: readonly PropRecord[];
}

/** A row has room for so many costs. */
export const COST_PLACES = 3;
const SEAL_ASIDE = 130;
const WORDS_WIDTH = 304;
const GROUNDS = { ready: 'row_ready', unmet: 'section', offer: 'section', done: 'row_done' };

/**
 * The base of rows with a task, its awards and one button. Their prefab is `awardRowPrefab(Class)`. A row calls
 * `showAward` from `updateItem`, and sets what `actionBtn` does. The button also reacts to taps while it is grey.
 */
export class AwardRow<T = unknown> extends ScrollListItem<T> {
  descLabel!: Label;
  progressBar!: ProgressBar;
  progressLabel!: Label;
  costGridNode: Node | null = null;
  arrowNode: Node | null = null;
  awardGridNode!: Node;
  actionBtn!: Button;
  actionLabel!: Label;
  receivedNode!: Node;

  async showAward({ state, text, action, isSealed = false, progress, goods, costs = [] }: AwardLook): Promise<void> {
    const isDone = state === 'done';
    void setPicture(this.node.getComponent(Sprite), picture(GROUNDS[state]));
    this.descLabel.text = text;
    this.descLabel.color = isDone ? COLOR.muted : COLOR.ink;
    this.showProgress(progress);
    this.actionLabel.text = action;
    this.actionBtn.node.active = !isDone && action !== '';
    this.receivedNode.active = isDone || isSealed;
    this.receivedNode.x = this.actionBtn.node.x - (isSealed ? SEAL_ASIDE : 0);
    setButtonKind(this.actionBtn, state === 'offer' ? 'secondary' : 'primary');
    setGrey(this.actionBtn, state === 'unmet');
    this.awardGridNode.opacity = isDone ? 173 : 255;
    await Promise.all([fillItems(this.awardGridNode, goods), this.showCosts(costs)]);
  }

  private showProgress(progress: AwardLook['progress']): void {
    const [value, goal] = progress ?? [0, 0];
    // Without the bar there is room for a second line.
    this.descLabel.maxWidth = progress ? WORDS_WIDTH : 0;
    this.descLabel.wrapWidth = progress ? 0 : WORDS_WIDTH;
    this.progressBar.node.active = progress !== undefined;
    this.progressBar.progress = goal > 0 ? value / goal : 0;
    this.progressLabel.text = `${value}/${goal}`;
  }

  private async showCosts(costs: readonly PropRecord[]): Promise<void> {
    setShown(costs.length > 0, this.costGridNode, this.arrowNode);
    if (costs.length) await fillSlots(this.costGridNode, ExchangeGrid, costs);
  }
}
