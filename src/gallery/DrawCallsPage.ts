import { BinderForm } from '../components/base';
import { GDcRunMode, GDcRunSortType } from '../core/drawCalls/enums';
import { GDcManager } from '../core/drawCalls/GDcManager';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { find, game, type Label, type Node, register } from '../engine';

/** Frames to skip after a change, since the first ones take longer to prepare textures. */
const SETTLING_FRAMES = 5;
const ROUNDS = 40;
const BLOCKS = 15;

interface DrawCost {
  drawCalls: number;
  /** How long the optimiser itself takes in a frame, in milliseconds. */
  time: number;
}

/** Compares the draw calls for a thousand nodes with and without the draw call optimiser (`GDcRun`). */
export class DrawCallsPage extends BinderForm {
  cellsNode!: Node;
  resultLabel!: Label;
  /** Three results: without the optimiser, with a flat list of nodes, and with a sorted list. */
  costs: DrawCost[] | null = null;

  override async start(): Promise<void> {
    const { No, Parent, Auto } = GDcRunSortType;
    const costs = [await costOf(No), await costOf(Parent), await costOf(Auto)];
    const [plain, flat, sorted] = costs.map(({ drawCalls, time }) => [drawCalls, time.toFixed(2)]);
    this.resultLabel.text = `绘制调用：原样 ${plain![0]} 次，铺平 ${flat![0]} 次（${flat![1]} 毫秒），重排 ${sorted![0]} 次（${sorted![1]} 毫秒）`;
    this.costs = costs;
  }
}
register('DrawCallsPage', DrawCallsPage);

/** Measures a frame. With `No`, the optimiser does nothing. */
async function costOf(sortType: GDcRunSortType): Promise<DrawCost> {
  const run = find('Canvas')!.getComponent(GDcRun)!;
  run.mode = sortType === GDcRunSortType.No ? GDcRunMode.No : GDcRunMode.CutUITransform;
  run.sortType = sortType;
  for (let i = 0; i < SETTLING_FRAMES; i++) await new Promise<void>((resolve) => game.once('after-draw', resolve));
  return { drawCalls: game.stats.drawCalls, time: timeOfFrame() };
}

/** Returns a median of blocks of frames, since browsers round their clocks and the first blocks are slower. */
function timeOfFrame(): number {
  const times = Array.from({ length: BLOCKS }, () => {
    const begun = performance.now();
    for (let i = 0; i < ROUNDS; i++) {
      GDcManager.instance.drawBefore();
      GDcManager.instance.drawAfter();
    }
    return (performance.now() - begun) / ROUNDS;
  });
  return times.sort((a, b) => a - b)[BLOCKS >> 1]!;
}
