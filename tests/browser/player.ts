import type { JSHandle, Page } from 'playwright-core';
import type { Node, Point } from '../../src/engine';
import { watchErrors } from '../../tools/browser';

declare global {
  /** The client's objects for tests. They exist only on the page, in functions that run there. */
  var dev: typeof import('../../src/startup/dev').dev;
  /** The node that a player is about to tap, and since when it has stood still at this place, in milliseconds. */
  var look: { node: Node; place: Point; since: number } | undefined;
}

/**
 * What to tap: the topmost node that has this name, is bound to this field or shows this text; a node that the page has
 * returned; or a point of the world.
 */
export type Target = string | JSHandle<Node | undefined> | Point;

/** A function, since a strict page would not run a text. */
const isLoaded = () => Boolean(globalThis.dev);

/** Whether the last touch is long ago: a tap soon after it would be the second half of a double tap. */
const isTapOfItsOwn = () => performance.now() - globalThis.dev?.input.touchTime > 500;

/** Plays on the page as people do: looks for texts, taps what it finds, types. */
export class Player {
  readonly errors: string[];

  private constructor(
    readonly page: Page,
    private readonly hasTouch: boolean,
  ) {
    this.errors = watchErrors(page);
  }

  static async open(page: Page, address: string, hasTouch = false): Promise<Player> {
    const player = new Player(page, hasTouch);
    await page.goto(address);
    await page.waitForFunction(isLoaded);
    return player;
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.page.waitForFunction(isLoaded);
  }

  /** Waits until a text that contains this one is shown. */
  async sees(text: string): Promise<void> {
    const isShown = (wanted: string) => globalThis.dev?.shownTexts().some((shown) => shown.includes(wanted));
    await this.page.waitForFunction(isShown, text).catch(() => this.misses(text));
  }

  /** Waits until no text is exactly this one. */
  async losesSightOf(text: string): Promise<void> {
    await this.page.waitForFunction((unwanted) => !dev.shownTexts().includes(unwanted), text);
  }

  private async misses(text: string): Promise<never> {
    const texts = await this.texts().catch(() => []);
    throw new Error(`"${text}" is not to be seen, but: ${texts.join(' | ')}`);
  }

  texts(): Promise<string[]> {
    return this.page.evaluate(() => dev.shownTexts());
  }

  /** People look at what their last tap has done before they choose the next one. */
  async looks(): Promise<void> {
    await this.page.waitForFunction(isTapOfItsOwn);
  }

  /**
   * Taps the target once it has stood still since the last tap, with nothing over it, for long enough to be seen. On the
   * small pages of tests, most taps meet the same spot for the game.
   */
  async tap(target: Target): Promise<void> {
    await this.looks();
    const { x, y } = await this.whereIs(target);
    await (this.hasTouch ? this.page.touchscreen.tap(x, y) : this.page.mouse.click(x, y));
  }

  /** Where `tap` taps, in the page's pixels. */
  async whereIs(target: Target): Promise<Point> {
    const isNode = typeof target === 'string' || 'jsonValue' in target;
    return this.onPage(isNode ? await this.placeOf(target) : target);
  }

  async drag(from: Target, to: Point): Promise<void> {
    const [start, end] = [await this.whereIs(from), await this.onPage(to)];
    if (this.hasTouch) {
      const device = await this.page.context().newCDPSession(this.page);
      await device.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [start] });
      await device.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [end] });
      await device.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      return;
    }
    const { mouse } = this.page;
    await mouse.move(start.x, start.y);
    await mouse.down();
    await mouse.move(end.x, end.y, { steps: 4 });
    await mouse.up();
  }

  /** Replaces the text of a box. */
  async type(box: string, text: string): Promise<void> {
    await this.tap(box);
    await this.page.keyboard.press('ControlOrMeta+A');
    await this.page.keyboard.type(text);
  }

  async logIn(account: string, password = account): Promise<void> {
    await this.type('accountNameEditBox', account);
    await this.type('passwordEditBox', password);
    await this.page.keyboard.press('Enter');
  }

  /** Leaves the welcome screen, and waits until the player's figure stands in the town. */
  async startGame(): Promise<void> {
    await this.tap('startGameBtn');
    await this.page.waitForFunction(
      () => dev.find('Canvas/MainScene/TOWN_SCENE_NODE/CURRENT_PLAYER_NODE')?.children[0]?.isValid,
    );
  }

  /** Logs in for the first time on this device, and enters the town. */
  async enterTown(account: string, group = '灶台一区'): Promise<void> {
    await this.logIn(account);
    await this.sees(`${group}-1区`);
    await this.tap('agreementBtn');
    await this.startGame();
  }

  private onPage(point: Point): Promise<Point> {
    return this.page.evaluate(({ x, y }) => {
      const canvas = document.querySelector('canvas')!.getBoundingClientRect();
      const { width, height, bleed } = dev.view;
      const scale = canvas.width / width;
      return { x: canvas.left + x * scale, y: canvas.top + (height + bleed - y) * scale };
    }, point);
  }

  private async placeOf(target: Exclude<Target, Point>): Promise<Point> {
    const find = (wanted: string | Node | undefined) => {
      const all = (node: Node): Node[] => [node, ...node.children.flatMap(all)];
      const isWanted = (node: Node) =>
        node === wanted || node.name.split('$').at(-1) === wanted || node.getComponent(dev.Label)?.text === wanted;
      const isOnTop = (node: Node) => {
        const top = dev.input.hit(node.seenMiddle);
        return top !== null && (top.isAncestorOf(node) || node.isAncestorOf(top));
      };
      // The page may be loading anew.
      const nodes = globalThis.dev ? all(dev.game.root) : [];
      const node = nodes.filter((one) => one.activeInHierarchy && isWanted(one) && isOnTop(one)).at(-1);
      if (!node) return null;
      const place = node.seenMiddle;
      const { look } = globalThis;
      const isStill = look?.node === node && Math.hypot(place.x - look.place.x, place.y - look.place.y) < 1;
      const now = performance.now();
      const since = isStill ? look.since : now;
      globalThis.look = { node, place, since };
      return now - Math.max(since, dev.input.touchTime) > 650 ? place : null;
    };
    const found = await this.page.waitForFunction(find, target).catch(() => this.misses(String(target)));
    return (await found.jsonValue())!;
  }
}
