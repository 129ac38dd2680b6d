import { backend } from '../backend';
import { buildDrawList, placeNodes } from '../drawList';
import type { Renderer } from '../ui/renderer';
import { view } from '../view';
import { Emitter } from './events';
import { Node } from './node';
import { settle } from './settle';
import { runTickers } from './ticker';
import { frame, runUpdates, startEntering } from './updates';

const FRAME_MS = 1000 / 60;
/** Displays call a little early or late; that much before its time a frame is still taken. */
const EARLY_MS = 1.5;
const LONGEST_DT = 0.1;
/** Clocks may differ; by more than this, the device has slept, or somebody has set its date. */
const SLEPT_MS = 60_000;

interface Stats {
  drawCalls: number;
  triangles: number;
  /** These two are averages over a second. */
  fps: number;
  renderMs: number;
}

/** Fills the canvas of a scene; its components wake once the canvas stands in the tree. */
type SceneBuilder = (canvas: Node) => void;

/** The frame loop and the scene. Events: "before-draw" and "after-draw", and "slept" when only the date told of a gap. */
class Game extends Emitter {
  /** Above all scenes; its origin is the lower left of the visible area. */
  readonly root = makeRoot();
  readonly stats: Stats = { drawCalls: 0, triangles: 0, fps: 0, renderMs: 0 };
  /** Drawing components that are enabled on active nodes; they keep this themselves. */
  readonly activeRenderers = new Set<Renderer>();
  /** Length of the frame in seconds, without the bound that `dt` has. */
  realDelta = 0;

  private readonly scenes = new Map<string, SceneBuilder>();
  private readonly persistent = new Set<Node>();
  private canvas: Node | null = null;
  private planned = 0;
  private last = 0;
  private lastDate = 0;
  private readonly second = { from: 0, frames: 0, renderMs: 0 };

  constructor() {
    super();
    view.on('resize', () => this.fitCanvas());
  }

  get paused(): boolean {
    return frame.paused;
  }

  /** Holds the subtrees marked `stopsOnPause`; everything else runs on. */
  pause(): void {
    frame.paused = true;
  }

  resume(): void {
    frame.paused = false;
  }

  /** Called once by `startEngine`. */
  start(): void {
    this.planned = this.last = this.second.from = backend.now();
    this.lastDate = backend.date();
    backend.nextFrame(this.onDisplay);
  }

  /** Reloads the whole client. */
  restart(): void {
    backend.platform.restart();
  }

  addScene(name: string, build: SceneBuilder): void {
    this.scenes.set(name, build);
  }

  /** Ends what stands, apart from persistent nodes, and puts the scene's new "Canvas" in its place. */
  runScene(name: string): void {
    const build = this.scenes.get(name);
    if (!build) throw new Error(`There is no scene "${name}".`);
    for (const node of [...this.root.children]) if (!this.persistent.has(node)) node.destroy();
    this.canvas = new Node('Canvas');
    this.fitCanvas();
    build(this.canvas);
    this.root.addChild(this.canvas, 0);
  }

  /** Lets the node outlive changes of scene. */
  persist(node: Node): void {
    if (node.parent !== this.root) this.root.addChild(node);
    this.persistent.add(node);
  }

  /** The canvas covers what is visible, with its own origin in the middle. */
  private fitCanvas(): void {
    this.canvas?.setSize(view.width, view.height);
    this.canvas?.setPosition(view.width / 2, view.height / 2);
  }

  private readonly onDisplay = (now: number): void => {
    backend.nextFrame(this.onDisplay);
    if (now - this.planned < FRAME_MS - EARLY_MS) return;
    this.planned += FRAME_MS;
    if (now - this.planned > FRAME_MS) this.planned = now;
    this.runFrame(now);
  };

  private runFrame(now: number): void {
    this.realDelta = this.sinceLast(now) / 1000;
    const dt = Math.min(this.realDelta, LONGEST_DT);
    frame.number += 1;
    startEntering();
    runUpdates('update', dt);
    runTickers(dt);
    runUpdates('lateUpdate', dt);
    runUpdates('onAnimate', dt);
    settle();
    this.draw(now);
  }

  /** While a device sleeps, the clock of its frames may stand still: then only the date tells how long that was. */
  private sinceLast(now: number): number {
    const passed = Math.max(0, now - this.last);
    const date = backend.date();
    const byDate = date - this.lastDate;
    this.last = now;
    this.lastDate = date;
    if (byDate - passed <= SLEPT_MS) return passed;
    this.emit('slept');
    return byDate;
  }

  private draw(now: number): void {
    const begun = backend.now();
    placeNodes(this.root);
    try {
      this.emit('before-draw');
      const drawn = backend.draw(buildDrawList(this.root));
      this.stats.drawCalls = drawn.drawCalls;
      this.stats.triangles = drawn.triangles;
    } finally {
      // Who swapped children for the drawing puts them back now, whatever went wrong.
      this.emit('after-draw');
    }
    this.count(now, backend.now() - begun);
  }

  private count(now: number, renderMs: number): void {
    const { second } = this;
    second.frames += 1;
    second.renderMs += renderMs;
    const ms = now - second.from;
    if (ms < 1000) return;
    this.stats.fps = (second.frames * 1000) / ms;
    this.stats.renderMs = second.renderMs / second.frames;
    second.from = now;
    second.frames = 0;
    second.renderMs = 0;
  }
}

function makeRoot(): Node {
  const root = new Node('root');
  root._isRoot = true;
  root._activeInHierarchy = true;
  return root;
}

export const game = new Game();

/** What the screen may do to save draw calls. Testers switch it off to see what it is worth. */
export const render = {
  /** Lets pictures of several textures share a draw call. */
  batching: true,
  /** Draws fast-changing texts from one shared picture of characters. Texts follow after their `refresh`. */
  dynamicAtlas: true,
};

/** The node at a path of names from the top: "Canvas/GameUI". */
export function find(path: string): Node | null {
  return game.root.find(path);
}
