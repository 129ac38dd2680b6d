import { backend } from '../backend';
import { buildDrawList, placeNodes } from '../drawList';
import type { Renderer } from '../ui/renderer';
import { view } from '../view';
import { Emitter } from './events';
import { Node } from './node';
import { settle } from './settle';
import { look } from './sight';
import { runTickers } from './ticker';
import { frame, runUpdates, startEntering } from './updates';

const FRAME_MS = 1000 / 60;
/** Displays ask for frames a little early or late. A frame that is early by no more than this still runs. */
const EARLY_MS = 1.5;
const LONGEST_DT = 0.1;
/** If the date has moved on by this much more than the frames' clock, the device has slept, or its date was changed. */
const SLEPT_MS = 60_000;

interface Stats {
  drawCalls: number;
  triangles: number;
  /** Frames in a second. `fps` and `renderMs` are averages over the last second. */
  fps: number;
  renderMs: number;
}

/** Fills the canvas of a scene. Its components become active only when the canvas is added to the tree. */
type SceneBuilder = (canvas: Node) => void;

/**
 * The frame loop and the scene. Events: "before-draw", "after-draw", "slept" when the date shows a long gap, and "online"
 * when the device has a network again.
 */
class Game extends Emitter {
  /** The node that holds every scene. Its origin is the lower left corner of the visible area. */
  readonly root = makeRoot();
  readonly stats: Stats = { drawCalls: 0, triangles: 0, fps: 0, renderMs: 0 };
  /** All drawing components that are enabled on active nodes. They add and remove themselves. */
  readonly activeRenderers = new Set<Renderer>();
  /** Length of the frame in seconds, which may be longer than `dt` ever gets. */
  realDelta = 0;

  private readonly scenes = new Map<string, SceneBuilder>();
  private readonly persistent = new Set<Node>();
  private canvas: Node | null = null;
  /** When the latest frame was due, in milliseconds of the backend's clock. The display may have asked for it late. */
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

  /** Stops time for the nodes marked `stopsOnPause`, with all below them. Everything else runs on. */
  pause(): void {
    frame.paused = true;
  }

  resume(): void {
    frame.paused = false;
  }

  /** Whether a picture that hides the whole screen lies in front of the node. */
  isCovered(node: Node): boolean {
    return [...this.activeRenderers].some((one) => one.drawRole === 'cover' && node.isBehind(one.node));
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

  /** Destroys the present scene, but not persistent nodes, and builds the new one in a new "Canvas". */
  runScene(name: string): void {
    const build = this.scenes.get(name);
    if (!build) throw new Error(`There is no scene "${name}".`);
    for (const node of [...this.root.children]) if (!this.persistent.has(node)) node.destroy();
    this.canvas = new Node('Canvas');
    this.fitCanvas();
    build(this.canvas);
    this.root.addChild(this.canvas, 0);
  }

  /** Keeps the node when the scene changes. */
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
      // Sent even after an error: whoever has set `drawChildren` for this frame resets it now.
      this.emit('after-draw');
    }
    const done = backend.now();
    look(done);
    this.count(now, done - begun);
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

/** Ways to save draw calls. Testers switch them off to see how much they help. */
export const render = {
  /** Lets pictures of several textures share a draw call. */
  batching: true,
  /** Draws fast-changing texts from one shared picture of characters. A change shows after a text's `refresh`. */
  dynamicAtlas: true,
};

/** The node at a path of names from the top: "Canvas/GameUI". */
export function find(path: string): Node | null {
  return game.root.find(path);
}
