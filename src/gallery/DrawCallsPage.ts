import { BinderForm } from '../components/base';
import { GDcRunMode, GDcRunSortType } from '../core/drawCalls/enums';
import { GDcManager } from '../core/drawCalls/GDcManager';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { find, game, type Label, type Node, register } from '../engine';

/** The first ones after a change prepare textures. */
const SETTLING_FRAMES = 5;
const TIMED_ROUNDS = 200;

const frames = async (count: number): Promise<void> => {
  for (let i = 0; i < count; i++) await new Promise<void>((resolve) => game.once('after-draw', resolve));
};

/** A thousand nodes, drawn with and without the optimiser. */
export class DrawCallsPage extends BinderForm {
  cellsNode: Node | null = null;
  resultLabel: Label | null = null;
  private run: GDcRun | null = null;

  override async start(): Promise<void> {
    this.run = find('Canvas')!.addComponent(GDcRun);
    this.run.mode = GDcRunMode.CutUITransform;
    this.run.sortType = GDcRunSortType.Auto;
    const { without, optimised, cost } = await this.measure();
    this.resultLabel!.text = `绘制调用 ${without}，优化后 ${optimised}，每帧 ${cost.toFixed(2)} 毫秒`;
  }

  /** Draw calls of a frame as the tree stands, and with the optimiser on or off from now on. */
  async drawCalls(isOptimised: boolean): Promise<number> {
    this.run!.enabled = isOptimised;
    await frames(SETTLING_FRAMES);
    return game.stats.drawCalls;
  }

  /** `cost` is the optimiser's own time in a frame, in ms. */
  async measure(): Promise<{ without: number; optimised: number; cost: number }> {
    const without = await this.drawCalls(false);
    const optimised = await this.drawCalls(true);
    const begun = performance.now();
    for (let i = 0; i < TIMED_ROUNDS; i++) {
      GDcManager.instance.drawBefore();
      GDcManager.instance.drawAfter();
    }
    return { without, optimised, cost: (performance.now() - begun) / TIMED_ROUNDS };
  }
}
register('DrawCallsPage', DrawCallsPage);
