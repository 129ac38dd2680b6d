import { Component, type Node, register, Sprite } from '../../engine';

const open = new Set<Veil>();
/** The veil that is visible. Another pop-up may have come to the front in the same frame. */
let foremost: Node | undefined;
/** Its pop-up's panel. */
let foremostTray: Node | null = null;
/** The height of `foremostTray` when `showForemost` last ran. A panel can become higher when its text changes. */
let seenHeight = 0;

/** Darkens all that lies behind a pop-up. If several pop-ups are open, only the veil of the foremost one is visible. */
export class Veil extends Component {
  override onEnable(): void {
    open.add(this);
    showForemost();
  }

  override onDisable(): void {
    open.delete(this);
    showForemost();
  }

  override update(): void {
    const isHigher = foremostTray?.isValid && foremostTray.height !== seenHeight;
    if (isHigher || foremost?.isBehind(this.node)) showForemost();
  }
}
register('Veil', Veil);

function showForemost(): void {
  const [first, ...covered] = [...open].map(({ node }) => node).sort((a, b) => (b.isBehind(a) ? -1 : 1));
  foremost = first;
  foremostTray = foremost?.parent?.child('panel') ?? null;
  seenHeight = foremostTray?.height ?? 0;
  if (!foremost) return;
  const inFront = foremostTray ? [foremostTray, ...ornamentsOf(foremost)] : [];
  for (const node of [foremost, ...covered]) {
    node.getComponent(Sprite)!.enabled = node === foremost;
    // A title or a close button that is half hidden behind another panel would look like a part of that panel.
    for (const one of ornamentsOf(node))
      one.opacity = node === foremost || !inFront.some((part) => overlap(one, part)) ? 255 : 0;
  }
}

const ornamentsOf = (node: Node): readonly Node[] => node.parent?.find('panelContent/panelTop')?.children ?? [];

function overlap(a: Node, b: Node): boolean {
  const [from, to] = [a.toWorld({ x: 0, y: 0 }), b.toWorld({ x: 0, y: 0 })];
  return Math.abs(from.x - to.x) < (a.width + b.width) / 2 && Math.abs(from.y - to.y) < (a.height + b.height) / 2;
}
