import { binder } from '../../core/binder';
import {
  type Button,
  game,
  instantiate,
  type Label,
  type Node,
  register,
  render,
  type Toggle,
  view,
} from '../../engine';
import { BinderForm } from '../base/BinderForm';
import { loadPrefab } from '../base/prefabs';
import { onTap } from '../base/taps';

const GREEN = '#00ff00';
const ORANGE = '#ff6400';
const RED = '#ff0000';

/** The settings that testers have chosen. They take effect in the next frame. */
const wanted = { batching: true, dynamicAtlas: true };

function applySwitches(): void {
  if (render.batching === wanted.batching && render.dynamicAtlas === wanted.dynamicAtlas) return;
  Object.assign(render, wanted);
  for (const renderer of game.activeRenderers) renderer.refresh();
}

/** Shows what frames cost, and lets testers switch off the ways to save draw calls. */
export class expbg extends BinderForm {
  drawcall!: Label;
  fps!: Label;
  render!: Label;
  triangle!: Label;
  batchingToggle!: Toggle;
  atlasToggle!: Toggle;
  exitBtn!: Button;

  override start(): void {
    binder.bindComponent(this);
    Object.assign(wanted, render);
    this.batchingToggle.checked = wanted.batching;
    this.atlasToggle.checked = wanted.dynamicAtlas;
    this.batchingToggle.node.on('toggle', this.btMultexture, this);
    this.atlasToggle.node.on('toggle', this.btAutoBatch, this);
    onTap(this.exitBtn, () => this.btExit());
    this.changeColor();
  }

  changeColor(): void {
    this.drawcall.color = wanted.batching ? (wanted.dynamicAtlas ? GREEN : ORANGE) : RED;
  }

  /** Called by the switch for batching. */
  btMultexture(): void {
    wanted.batching = this.batchingToggle.checked;
    game.once('before-draw', applySwitches);
    this.changeColor();
  }

  /** Called by the switch for the dynamic atlas. */
  btAutoBatch(): void {
    wanted.dynamicAtlas = this.atlasToggle.checked;
    game.once('before-draw', applySwitches);
    this.changeColor();
  }

  /** Starts the client anew. */
  btExit(): void {
    game.restart();
  }

  override lateUpdate(): void {
    const { drawCalls, fps, triangles, renderMs } = game.stats;
    this.drawcall.text = `dc: ${drawCalls}`;
    this.fps.text = `fps: ${fps.toFixed(2)}`;
    this.triangle.text = `triangles: ${triangles}`;
    this.render.text = `render: ${renderMs.toFixed(2)}`;
  }
}
register('expbg', expbg);

/** Shows the panel in the lower left corner of the screen, or takes it away. */
export async function toggleDiagnostics(canvas: Node): Promise<void> {
  const earlier = canvas.child('expbg');
  const prefab = earlier ? null : await loadPrefab(canvas, expbg);
  earlier?.destroy();
  if (!prefab) return;
  const panel = instantiate(prefab);
  panel.setPosition(140 - view.width / 2, 170 - view.height / 2);
  canvas.addChild(panel);
}
