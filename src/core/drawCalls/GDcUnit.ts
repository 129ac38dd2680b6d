import { Mask, type Node } from '../../engine';
import { Pool } from '../Pool';
import { showKey } from './debugNames';
import { GDcDisType, GDcRunMode, GDcRunSortType } from './enums';
import type { GDcCount } from './GDcCount';
import type { GDcDataNode } from './GDcDataNode';
import { GDcManager } from './GDcManager';
import { GDcRect, getRectWH, rectWithRect } from './GDcRect';
import { followRules } from './GDcRunSetup';
import { GDcRunSort } from './GDcRunSort';
import type { GDcUnitConfigSetup } from './GDcUnitConfigSetup';

const NOTHING: readonly Node[] = [];
const { CutRect, CutRectScale, CutUITransform, Normal } = GDcRunMode;

/** The settings of a run. */
export interface GDcUnitConfig {
  mode: GDcRunMode;
  cutNode: Node | null;
  cutTran: Node | null;
  cutWidth: number;
  cutHeight: number;
  sortType: GDcRunSortType;
  stopMask: boolean;
  stopAlpha: boolean;
  stopUnit: boolean;
  sortSet: readonly GDcUnitConfigSetup[];
}

const MASK: GDcUnitConfig = {
  mode: CutUITransform,
  cutNode: null,
  cutTran: null,
  cutWidth: 0,
  cutHeight: 0,
  sortType: GDcRunSortType.No,
  stopMask: true,
  stopAlpha: true,
  stopUnit: true,
  sortSet: [],
};

/** Does the work of one `GDcRun`. Each mask below the run's node gets a unit of its own. */
export class GDcUnit {
  private static readonly pool = new Pool(() => new GDcUnit({ ...MASK }), 0);
  node: Node | null = null;
  /** Units of the masks met in this frame. */
  private readonly child: GDcUnit[] = [];
  /** All nodes that are drawn below the run's node, in their order. */
  private readonly list: Node[] = [];
  /** The nodes that come next on the list. Sorting never moves a node from one layer to another. */
  private readonly layer: GDcDataNode[] = [];
  /** Nodes that have got other `drawChildren` for this frame. */
  private readonly baks: Node[] = [];
  /** Nodes outside this area are left out. */
  private cut: GDcRect | null = null;
  private readonly cutRect = new GDcRect();

  constructor(private readonly cnf: GDcUnitConfig) {}

  free(): void {
    this.node = null;
  }

  /** The area that the run shows: it lies at `cutNode` and has the size of `cutTran`. Null if `cutTran` has no size. */
  getRectCnf(): GDcRect | null {
    const { mode, cutNode, cutTran, cutWidth, cutHeight } = this.cnf;
    const place = cutNode ?? this.node!;
    const size = cutTran ?? place;
    if (!size.hasSize) return null;
    let { width, height } = size;
    if (mode === CutRect) [width, height] = [cutWidth, cutHeight];
    if (mode === CutRectScale) [width, height] = [(width * cutWidth) / 100, (height * cutHeight) / 100];
    return getRectWH(size, width, height, place.drawMatrix, this.cutRect);
  }

  /** Gives the node a flat list of what is to be seen below it. */
  handleStart(): void {
    const { node } = this;
    const { mode } = this.cnf;
    if (!node?.activeInHierarchy || !node.children.length) return;
    const area = this.getRectCnf();
    this.cut = mode === CutRect || mode === CutRectScale || mode === CutUITransform ? area : null;
    if (mode !== Normal && GDcManager.instance.isHidden(node, area)) {
      GDcManager.instance.handleCutNode(node);
      this.handleHide();
      return;
    }
    if (GDcManager.instance.note(node).alpha <= 0) this.leaveOut(node, 'cutDisAlpha');
    else for (const child of node.children) this.handleChild(child);
    this.endLayer();
    this.draw(node, this.list);
  }

  /** Draws nothing below the node. */
  handleHide(): void {
    if (this.node) this.draw(this.node, NOTHING);
  }

  /** Lets all nodes draw their own children again. */
  handleReset(): void {
    for (const node of this.baks) node.drawChildren = null;
    for (const unit of this.child) {
      unit.handleReset();
      GDcUnit.pool.free(unit);
    }
    this.baks.length = this.child.length = this.list.length = this.layer.length = 0;
  }

  private draw(node: Node, children: readonly Node[]): void {
    this.baks.push(node);
    node.drawChildren = children;
  }

  private handleChild(node: Node): void {
    if (!node.active) return;
    const data = GDcManager.instance.note(node);
    const { stopUnit, stopMask, stopAlpha } = this.cnf;
    if (data.alpha <= 0) this.leaveOut(node, 'cutDisAlpha');
    else if (GDcManager.instance.isHidden(node, data.rect)) this.leaveOut(node, 'cutCnfCut');
    else if (data.dcRun) this.keepWhole(data, stopUnit);
    else if (data.isMask) {
      this.handleChildPush(data, stopMask);
      this.startMask(node);
    } else if (data.alpha < 1) this.keepWhole(data, stopAlpha);
    else this.lift(data);
  }

  /** Leaves the node out with all that is below it. */
  private leaveOut(node: Node, why: 'cutDisAlpha' | 'cutCnfCut'): void {
    this.skip(why);
    GDcManager.instance.handleCutNode(node);
  }

  private skip(why: Exclude<keyof GDcCount, 'clear'>): void {
    const { count } = GDcManager.instance;
    count[why]++;
    count.cuts++;
  }

  /** Puts the node on the list, but lets it draw its children itself. */
  private keepWhole(data: GDcDataNode, stops: boolean): void {
    const { node } = data;
    // The children may reach anywhere, so no other node may be sorted past them.
    if (node.children.length) data.rect = (data.rect ?? GDcRect.pool.alloc()).spread();
    GDcManager.instance.pass(node);
    this.handleChildPush(data, stops);
  }

  /** The nodes inside a mask get a list of their own, without those outside the mask's area. */
  private startMask(node: Node): void {
    const unit = GDcUnit.pool.alloc();
    this.child.push(unit);
    unit.node = node;
    const isInverted = node.getComponents(Mask).some((mask) => mask.inverted);
    const { sortType, sortSet } = this.cnf;
    Object.assign(unit.cnf, { mode: isInverted ? Normal : CutUITransform, sortType, sortSet });
    unit.handleStart();
  }

  /** Takes the node and its children into the list, one after the other. */
  private lift(data: GDcDataNode): void {
    const { node, disType, rect } = data;
    if (disType === GDcDisType.No) this.skip('cutDisNo');
    else if (this.cut && rect && !rectWithRect(rect, this.cut)) this.skip('cutRunCut');
    else this.handleChildPush(data, false);
    if (!node.children.length) return;
    this.draw(node, NOTHING);
    for (const child of node.children) this.handleChild(child);
  }

  private handleChildPush(data: GDcDataNode, stops: boolean): void {
    if (stops) this.endLayer();
    this.layer.push(data);
  }

  private endLayer(): void {
    const { layer, list } = this;
    const { sortType, sortSet } = this.cnf;
    const { enableSort, debug, count } = GDcManager.instance;
    count.runs++;
    if (debug) layer.forEach(showKey);
    if (enableSort && sortType === GDcRunSortType.Auto) count.dcBeforeBreak += GDcRunSort.unit(layer);
    else if (enableSort && sortType === GDcRunSortType.Setup) count.dcBeforeBreak += followRules(layer, sortSet);
    for (const { node } of layer) list.push(node);
    layer.length = 0;
  }
}
