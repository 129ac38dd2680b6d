import { BinderForm } from '../components/base';
import { GDcRunMode, GDcRunSortType } from '../core/drawCalls/enums';
import { GDcManager } from '../core/drawCalls/GDcManager';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { find, game, type Label, type Node, register } from '../engine';

/** The first ones after a change prepare textures. */
const SETTLING_FRAMES = 5;
const ROUNDS = 40;
const BLOCKS = 15;

interface DrawCost {
  drawCalls: number;
  /** The optimiser's own time in a frame, in ms. */
  time: number;
}

/** A thousand nodes, drawn as they stand and by the optimiser. */
export class DrawCallsPage extends BinderForm {
  cellsNode!: Node;
  resultLabel!: Label;
  /** As they stand, as a flat list, and sorted. */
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

/** `No` stands for a frame that the optimiser leaves alone. */
async function costOf(sortType: GDcRunSortType): Promise<DrawCost> {
  const run = find('Canvas')!.getComponent(GDcRun)!;
  run.mode = sortType === GDcRunSortType.No ? GDcRunMode.No : GDcRunMode.CutUITransform;
  run.sortType = sortType;
  for (let i = 0; i < SETTLING_FRAMES; i++) await new Promise<void>((resolve) => game.once('after-draw', resolve));
  return { drawCalls: game.stats.drawCalls, time: timeOfFrame() };
}

/** Median of some blocks: browsers round their clocks, and the first ones run slower. */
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
