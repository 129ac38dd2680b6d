import { drawOne } from '../../sandbox/chance';
import { MathUtil } from '../../src/core/mathUtil';
import { game, type Node, type Point, view } from '../../src/engine';
import { device, holdKey, press, tap, wheel } from '../../src/engine/headless';
import { CardGrid } from '../../src/form/base/CardGrid';
import { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { cellPoint } from '../play/battle';
import { findTargets, pointOf, type Target } from './reach';

/** The player likes one thing up to so many times as much as another. */
const LIKING = 6;
const NEWS = 12;
/** Names of things that lead into battles, or on through them. */
const TEMPTING = /start|battle|开始|挑战|匹配/i;
const KEYS = ['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown', 'W', 'A', 'S', 'D', '1', '2', '3'];
const WORDS = '  1 99999999 -1 0 组队 公会 结婚 demo2 10002 糯米团 <b>厨房</b> 1234'.split(' ');
const LONG_WORD = '灶'.repeat(300);
/**
 * In the editor the player types these words as names of pictures and animations, which the client then reports as
 * missing.
 */
export const MISSING_BY_HIM = new RegExp(
  `(There is no asset ".*/|Animation state for ")(${WORDS.filter(Boolean).join('|')}|${LONG_WORD})["/]`,
);
/** Shares of the inputs: `field` counts in a running battle only. */
const SHARE = { field: 0.4, stray: 0.05, key: 0.03, double: 0.15, drag: 0.06, long: 0.05 };

/** A player who taps, double-taps, drags and types at random, and prefers what he has rarely used. */
export class Wanderer {
  /** How often the player has used each thing and each screen. */
  readonly uses = new Map<string, number>();
  /** How much the player likes each thing, so that every player gets to know another part of the game. */
  private readonly taste = new Map<string, number>();
  /** What was there when the player last looked: he turns to what has just appeared. */
  private seen = new Set<Node>();
  /** What the player has done, the latest last. */
  readonly steps: string[] = [];

  constructor(private readonly onStep: () => void) {}

  act(): void {
    const scene = game.root.findComponent(BattleBaseScene);
    const found = this.choose(findTargets());
    if (scene?.isPlaying && Math.random() < SHARE.field) this.playCard(scene);
    else if (Math.random() < SHARE.key) this.pressKey();
    else if (found && Math.random() > SHARE.stray) this.use(...found);
    else this.touch('somewhere', this.somewhere());
  }

  use({ name, screen, node, kind }: Target, at: Point): void {
    for (const one of [name, screen]) this.uses.set(one, this.usesOf(one) + 1);
    if (kind === 'type') this.type(name, node);
    else if (kind === 'scroll') this.scroll(name, node);
    else this.touch(name, at);
  }

  /** Chooses by name first, and then among all things of that name: a long list must not outweigh the rest. */
  private choose(targets: readonly Target[]): [Target, Point] | undefined {
    const alike = new Map<string, Target[]>();
    for (const target of targets) alike.set(target.name, [...(alike.get(target.name) ?? []), target]);
    const { seen } = this;
    this.seen = new Set(targets.map(({ node }) => node));
    while (alike.size) {
      const [name, same] = drawOne([...alike], ([, [one]]) => this.wish(one!) * (seen.has(one!.node) ? 1 : NEWS));
      const target = MathUtil.randomArray(same);
      const point = pointOf(target);
      if (point) return [target, point];
      alike.delete(name);
    }
    return undefined;
  }

  private wish({ name, screen }: Target): number {
    const taste = this.taste.get(name) ?? LIKING ** Math.random() * (TEMPTING.test(name) ? LIKING : 1);
    this.taste.set(name, taste);
    return taste / (1 + this.usesOf(name)) ** 2 / (1 + this.usesOf(screen));
  }

  private usesOf(name: string): number {
    return this.uses.get(name) ?? 0;
  }

  private touch(name: string, at: Point): void {
    const roll = Math.random();
    if (roll < SHARE.double) {
      this.note(`double tap ${name}`);
      tap(at);
      tap(at, true);
    } else if (roll < SHARE.double + SHARE.drag) {
      const to = this.somewhere();
      this.note(`drag ${name} to ${Math.round(to.x)},${Math.round(to.y)}`);
      press(at).moveTo(to).release();
    } else {
      this.note(`tap ${name}`);
      tap(at);
    }
  }

  private playCard(scene: BattleBaseScene): void {
    const cards = scene.selectBattleCardData ? [] : game.root.findComponents(CardGrid);
    const { mapColumnCount, mapRowCount } = scene.battle.grid;
    const [column, row] = [mapColumnCount, mapRowCount].map((count) => Math.floor(Math.random() * count));
    if (cards.length) this.touch('card', MathUtil.randomArray(cards).node.seenMiddle);
    else this.touch(`cell ${column},${row}`, cellPoint(scene, column!, row!));
  }

  private type(name: string, box: Node): void {
    const word = Math.random() < SHARE.long ? LONG_WORD : MathUtil.randomArray(WORDS);
    this.note(`type "${word.slice(0, 10)}" into ${name}`);
    tap(box);
    const entry = device().textEntry;
    entry?.replace(word);
    entry?.options.onEnd();
  }

  private scroll(name: string, node: Node): void {
    this.note(`scroll ${name}`);
    const way = Math.random() < 0.3 ? -1 : 1;
    wheel(node, way * 300);
    press(node)
      .moveBy(0, way * 20)
      .moveBy(0, way * 60)
      .moveBy(-way * 60, 0)
      .release();
  }

  private pressKey(): void {
    const key = MathUtil.randomArray(KEYS);
    this.note(`key ${key}`);
    const release = holdKey(key);
    device().clock.after(Math.random() * 3000, release);
  }

  private somewhere(): Point {
    return { x: Math.random() * view.width, y: Math.random() * view.height };
  }

  note(step: string): void {
    this.steps.push(step);
    this.onStep();
  }
}
