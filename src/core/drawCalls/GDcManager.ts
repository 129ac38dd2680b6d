import { game, type Node } from '../../engine';
import { type GDcEntry, orderOf } from './drawOrder';
import { GDcCutType, GDcRunMode } from './enums';
import type { GDcConfig } from './GDcConfig';
import { GDcCount } from './GDcCount';
import { delNodeData, type GDcDataNode, getNodeData, getNodeReSet } from './GDcDataNode';
import { type GDcRect, rectCoverRect } from './GDcRect';
import type { GDcRun } from './GDcRun';

/**
 * Saves draw calls, for which `GDc` stands. Just before a frame is drawn, every `GDcRun` gets a flat list of all
 * visible nodes below it, sorted so that neighbours share a texture. The list is dropped after the frame; the tree of
 * nodes itself never changes.
 */
export class GDcManager {
  static readonly instance = new GDcManager();

  enable = true;
  /** Off: the lists keep the order of the tree. */
  enableSort = true;
  /** On: the lists are kept after the frame, so that one can look at them. */
  show = false;
  /** On: runs draw nothing. */
  hide = false;
  /** On: drawn nodes are named by their batch keys. */
  debug = false;

  readonly count = new GDcCount();
  readonly units: GDcRun[] = [];
  readonly cnfs: GDcConfig[] = [];
  /** Runs and covers in the order in which this frame draws them. */
  runing: GDcEntry[] = [];
  /** Covers that are drawn after the node whose turn it is, and may hide it. */
  global: GDcConfig[] = [];
  /** Nodes that have a record (`GDcDataNode`). */
  private readonly noted: Node[] = [];

  add(run: GDcRun): void {
    if (!this.units.includes(run)) this.units.push(run);
    game.on('before-draw', this.drawBefore, this);
    game.on('after-draw', this.drawAfter, this);
  }

  del(run: GDcRun): void {
    if (!remove(this.units, run)) return;
    run.unit.handleReset();
    if (this.units.length) return;
    this.reset();
    game.off('before-draw', this.drawBefore, this);
    game.off('after-draw', this.drawAfter, this);
  }

  addCnf(cover: GDcConfig): void {
    if (!this.cnfs.includes(cover)) this.cnfs.push(cover);
  }

  delCnf(cover: GDcConfig): void {
    remove(this.cnfs, cover);
  }

  drawBefore(): void {
    if (!this.enable) {
      if (this.hide) for (const { unit } of this.units) unit.handleHide();
      return;
    }
    try {
      this.arrange();
    } catch (error) {
      // An unfinished list would show only a part of the picture.
      this.reset();
      throw error;
    }
  }

  drawAfter(): void {
    if (!this.show || !this.enable) this.reset();
  }

  /** Whether a cover that is drawn later hides the whole area. Without an area, only covers of the type `All` do. */
  isHidden(node: Node, rect: GDcRect | null): boolean {
    for (const cover of this.global) {
      if (isBelow(node, cover.node)) return false;
      if (covers(cover, rect)) return true;
    }
    return false;
  }

  /** Gives the record of the next node in drawing order. Its own covers hide nothing that is drawn after it. */
  note(node: Node): GDcDataNode {
    const data = this.look(node);
    if (data.isCnf) this.global = this.global.filter((cover) => cover.node !== node);
    return data;
  }

  /** Skips a node that draws its children itself: covers below it hide nothing that is drawn after it. */
  pass(node: Node): void {
    if (this.global.length) this.global = this.global.filter((cover) => !node.isAncestorOf(cover.node));
  }

  /** Runs and covers below a node that is not drawn do nothing in this frame. */
  handleCutNode(node: Node): void {
    for (const entry of this.runing) if (node.isAncestorOf((entry.run ?? entry.cover)!.node)) entry.live = false;
    this.pass(node);
  }

  private arrange(): void {
    this.reset();
    this.count.clear();
    this.runing = orderOf(this.units, this.cnfs);
    for (const { cover } of this.runing) if (cover) this.look(cover.node);
    for (const { run } of this.runing) {
      if (run?.mode !== GDcRunMode.Hide) continue;
      run.unit.handleHide();
      this.handleCutNode(run.node);
    }
    this.runing.forEach(({ run, live }, place) => {
      if (!run || !live || run.mode === GDcRunMode.No) return;
      this.global = this.runing.flatMap(({ cover, live }, at) => (cover && live && at > place ? cover : []));
      if (this.hide || this.isRunHidden(run, place)) run.unit.handleHide();
      else run.unit.handleStart();
    });
  }

  /** Asks only the topmost of the covers that are drawn after the whole run. */
  private isRunHidden({ mode, node, unit }: GDcRun, place: number): boolean {
    if (mode === GDcRunMode.Normal) return false;
    const above = this.runing.findLast(
      ({ cover, live }, at) => cover && live && at > place && !isBelow(node, cover.node),
    );
    return !!above && covers(above.cover!, unit.getRectCnf());
  }

  private look(node: Node): GDcDataNode {
    if (!getNodeData(node)) this.noted.push(node);
    return getNodeReSet(node);
  }

  private reset(): void {
    for (const { unit } of this.units) unit.handleReset();
    this.runing.length = this.global.length = 0;
    // In debug mode the nodes keep their records, and with them the names that can be read between frames.
    if (this.debug) return;
    for (const node of this.noted) delNodeData(node);
    this.noted.length = 0;
  }
}

const isBelow = (node: Node, other: Node): boolean => node !== other && node.isAncestorOf(other);

function covers({ cover, node }: GDcConfig, rect: GDcRect | null): boolean {
  if (cover === GDcCutType.All) return true;
  const cut = getNodeData(node)?.cut;
  return !!cut && !!rect && rectCoverRect(cut, rect);
}

function remove<T>(list: T[], item: T): boolean {
  const at = list.indexOf(item);
  if (at >= 0) list.splice(at, 1);
  return at >= 0;
}
