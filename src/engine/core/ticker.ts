import type { Node } from './node';
import { guard } from './report';
import { frame, isPaused, ROUNDING } from './updates';

/**
 * Something that runs on a node by frame time: a timer or a tween.
 * It runs while the node is part of the scene, active or not, and ends with the node.
 */
export abstract class Ticker {
  private running = false;
  private begunIn = -1;

  constructor(readonly node: Node) {}

  get isRunning(): boolean {
    return this.running && this.node.isValid;
  }

  /** Time counts from the next frame on. */
  begin(): void {
    this.running = true;
    this.begunIn = frame.number;
    tickers.add(this);
  }

  stop(): void {
    this.running = false;
    tickers.delete(this);
  }

  /** Called once a frame. */
  step(dt: number): void {
    if (!this.node.isValid) this.stop();
    else if (!this.node.isAttached) this.park();
    else if (this.begunIn !== frame.number && !isPaused(this.node)) this.tick(dt);
  }

  protected abstract tick(dt: number): void;

  /** From now on only the node refers to the ticker, so that the memory of both can be freed together. */
  private park(): void {
    tickers.delete(this);
    this.node._parked ??= [];
    this.node._parked.push(this);
  }
}

const tickers = new Set<Ticker>();

/** Called when the node gets a parent: its tickers, which stood still without one, may go on. */
export function unpark(node: Node): void {
  for (const ticker of node._parked ?? []) if (ticker.isRunning) tickers.add(ticker);
  node._parked = null;
}

export function runTickers(dt: number): void {
  for (const ticker of tickers) ticker.step(dt);
}

class NodeTimer extends Ticker {
  constructor(
    node: Node,
    private left: number,
    private readonly fn: () => unknown,
  ) {
    super(node);
  }

  protected tick(dt: number): void {
    this.left -= dt;
    if (this.left > ROUNDING) return;
    this.stop();
    guard(this.node, 'timer', this.fn);
  }
}

export function startNodeTimer(node: Node, seconds: number, fn: () => unknown): () => void {
  const timer = new NodeTimer(node, seconds, fn);
  if (node.isValid) timer.begin();
  return () => timer.stop();
}
