import { Container, GraphicsContext, Graphics as PixiGraphics, type Texture, type TextureSource } from 'pixi.js';
import { Skeleton } from '../anim/skeleton';
import type { Component } from '../core/component';
import { type DrawGroup, type DrawItem, isGroup } from '../drawList';
import { Graphics } from '../ui/graphics';
import type { Mask } from '../ui/mask';
import type { Renderer } from '../ui/renderer';
import { Sprite } from '../ui/sprite';
import { TextRenderer } from '../ui/text';
import { GraphicsView } from './graphicsView';
import { changes, Quad, QuadRun } from './quad';
import { SkeletonView } from './skeletonView';
import { SpriteView } from './spriteView';
import { TextView } from './textView';
import { type Part, place, placeable, type Surface, View } from './view';

/** For this many frames, the view of a component that is no longer drawn is kept. */
const KEPT_FRAMES = 1800;

/** Draws nothing, for components that this backend has no drawing for. */
class EmptyView extends View {
  sync(): void {}
}

function makeView(component: Renderer): View {
  if (component instanceof Sprite) return new SpriteView(component);
  if (component instanceof TextRenderer) return new TextView(component);
  if (component instanceof Skeleton) return new SkeletonView(component);
  if (component instanceof Graphics) return new GraphicsView(component);
  return new EmptyView(component);
}

/** The views of all components that were drawn lately. */
export class Views {
  frame = 0;
  private readonly items = new Map<Renderer, View>();
  private readonly masks = new Map<Mask, MaskedLayer>();

  ofItem(component: Renderer): View {
    let view = this.items.get(component);
    if (!view) {
      view = makeView(component);
      this.items.set(component, view);
    }
    return view;
  }

  ofMask(mask: Mask): MaskedLayer {
    let layer = this.masks.get(mask);
    if (!layer) {
      layer = new MaskedLayer(mask);
      this.masks.set(mask, layer);
    }
    return layer;
  }

  /** The textures that this frame shows. */
  shownTextures(): Set<TextureSource> {
    const textures = new Set<TextureSource>();
    for (const { lastShown, parts, count } of this.items.values()) {
      if (lastShown !== this.frame) continue;
      for (const part of parts.slice(0, count)) if ('texture' in part) textures.add((part.texture as Texture).source);
    }
    return textures;
  }

  /** Throws away the views of destroyed components, and of those that were not drawn for a long time. */
  sweep(): void {
    this.sweepMap(this.items);
    this.sweepMap(this.masks);
  }

  private sweepMap<C extends Component>(views: Map<C, View | MaskedLayer>): void {
    for (const [component, view] of views) {
      const unseen = this.frame - view.lastShown;
      if (unseen === 0 || (component.isValid && unseen < KEPT_FRAMES)) continue;
      view.destroy();
      views.delete(component);
    }
  }
}

/** A flat list of parts, kept in step with one group of the draw list. */
export class Layer {
  readonly container = placeable(new Container());
  /** The last frame's views by their place in the draw list, where most components stay from frame to frame. */
  private readonly views: (View | undefined)[] = [];
  private readonly parts: Part[] = [];
  private readonly runs: QuadRun[] = [];
  private count = 0;
  private isChanged = false;

  /** `first` lies under all parts. */
  constructor(private readonly first: Container | null = null) {}

  sync(items: (DrawItem | DrawGroup)[], views: Views, surface: Surface): void {
    this.count = 0;
    this.isChanged = false;
    for (let i = 0; i < items.length; i++) {
      const item = items[i]!;
      if (isGroup(item)) {
        const masked = views.ofMask(item.mask!);
        if (masked.sync(item, views, surface)) this.add(masked.container);
        continue;
      }
      let view = this.views[i];
      if (view?.component !== item.component) this.views[i] = view = views.ofItem(item.component);
      view.lastShown = views.frame;
      view.sync(item, surface);
      for (let part = 0; part < view.count; part++) this.add(view.parts[part]!);
    }
    this.views.length = items.length;
    if (!this.isChanged && this.count === this.parts.length) return;
    this.parts.length = this.count;
    this.arrange();
  }

  private add(part: Part): void {
    if (this.parts[this.count] !== part) {
      this.parts[this.count] = part;
      this.isChanged = true;
    }
    this.count++;
  }

  /** Gathers quads that follow each other, and gives the container its new children. */
  private arrange(): void {
    const wanted: Container[] = this.first ? [this.first] : [];
    let run: QuadRun | null = null;
    let runs = 0;
    for (const part of this.parts) {
      if (!(part instanceof Quad)) {
        wanted.push(part);
        run = null;
        continue;
      }
      if (!run) {
        run = this.runs[runs++] ??= new QuadRun();
        run.quads.length = 0;
        wanted.push(run);
      }
      run.quads.push(part);
    }
    const { container } = this;
    const { children } = container;
    const kept = new Set(wanted);
    for (let i = children.length - 1; i >= 0; i--) if (!kept.has(children[i]!)) container.removeChildAt(i);
    for (const child of wanted) if (child.parent !== container) container.addChild(child);
    // Both lists hold the same objects now, so the order is copied. Moving the children would search the list for each.
    for (let i = 0; i < wanted.length; i++) children[i] = wanted[i]!;
    changes.regroup = true;
  }
}

/** The layer of all that one mask clips. */
class MaskedLayer {
  lastShown = 0;
  private readonly shape = placeable(new PixiGraphics());
  private readonly layer = new Layer(this.shape);
  private shown = '';

  constructor(private readonly mask: Mask) {
    this.container.mask = this.shape;
  }

  get container(): Container {
    return this.layer.container;
  }

  /** False when nothing can be seen through the mask. */
  sync(group: DrawGroup, views: Views, surface: Surface): boolean {
    const { node, shape, inverted } = this.mask;
    const { width, height } = node;
    this.lastShown = views.frame;
    if (!inverted && (!width || !height)) return false;
    const key = `${shape} ${inverted} ${width} ${height}`;
    if (key !== this.shown) {
      this.shown = key;
      this.shape.context = drawShape(this.mask);
    }
    place(this.shape, group.matrix, -node.anchorX * width, (1 - node.anchorY) * height, surface.height);
    this.layer.sync(group.items, views, surface);
    return true;
  }

  destroy(): void {
    this.container.destroy();
    this.shape.destroy(true);
  }
}

/** In design units: far enough to reach beyond every edge of the screen. */
const BEYOND = 20_000;

/** The mask's shape. An inverted mask is a large area with a hole, so that it works inside other masks too. */
function drawShape({ node: { width, height }, shape, inverted }: Mask): GraphicsContext {
  const context = new GraphicsContext();
  const outline = () => {
    if (shape === 'box') context.rect(0, 0, width, height);
    else context.ellipse(width / 2, height / 2, width / 2, height / 2);
  };
  if (!inverted) {
    outline();
    return context.fill('#fff');
  }
  context.rect(-BEYOND, -BEYOND, BEYOND * 2, BEYOND * 2).fill('#fff');
  if (width && height) {
    outline();
    context.cut();
  }
  return context;
}
