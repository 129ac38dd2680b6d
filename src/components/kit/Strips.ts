import { loader } from '../../core/loader';
import { assetPath, assets, Component, Node, register, Sprite, tween, view, Widget } from '../../engine';
import { listen } from '../base/listen';

const SIDES = ['above', 'below'] as const;
const HEIGHT = 240;
const FADE_SECONDS = 0.2;

/**
 * Continues a ground's picture above and below, when the window is higher than the design. The added pictures are named
 * as the ground, with "_above" and "_below". Other windows do not load them.
 */
export class Strips extends Component {
  /** The path of the ground's picture; empty if the node itself shows that picture. */
  path = '';
  /** The nodes with the added pictures, by the pictures' paths. */
  private readonly strips = new Map<string, Node>();

  override onEnable(): void {
    listen(this, { resize: this.show }, view);
    this.show();
  }

  override onDestroy(): void {
    for (const path of this.strips.keys()) loader.releaseResource(path);
  }

  /** Call this when the node has got its picture. */
  show(): void {
    const ground = this.path || assetPath(this.node.getComponent(Sprite)?.frame?.path ?? '');
    const wanted = view.bleed ? SIDES.map((side) => `${ground}_${side}`).filter((path) => assets.hasFile(path)) : [];
    for (const [path, strip] of this.strips) strip.active = wanted.includes(path);
    for (const path of wanted) if (!this.strips.has(path)) void this.add(path);
  }

  private async add(path: string): Promise<void> {
    const strip = new Node('strip');
    this.strips.set(path, strip);
    const frame = await loader.loadOrNull(path, 'spriteFrame');
    if (!this.isValid) loader.releaseResource(path);
    if (!this.isValid || !frame) return;
    const { node } = this;
    const isAbove = path.endsWith(SIDES[0]);
    const sprite = strip.addComponent(Sprite);
    sprite.customSize = true;
    sprite.frame = frame;
    strip.setSize(node.width, HEIGHT);
    strip.setAnchor(0.5, isAbove ? 0 : 1);
    Object.assign(strip.addComponent(Widget), { left: 0, right: 0, [isAbove ? 'top' : 'bottom']: -HEIGHT });
    strip.opacity = 0;
    tween(strip).to(FADE_SECONDS, { opacity: 255 }).start();
    // The strip lies under all that stands on the ground.
    node.addChild(strip, 0);
  }
}
register('Strips', Strips);
