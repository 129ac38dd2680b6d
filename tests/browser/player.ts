import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import type { Node, Point } from '../../src/engine';
import { watchErrors } from '../../tools/browser';

declare global {
  /** The page's own. */
  var dev: typeof import('../../src/startup/dev').dev;
}

const READING_MS = 600;

/** Plays on the page as people do: looks for texts, taps what it finds, types. */
export class Player {
  readonly errors: string[];

  private constructor(
    readonly page: Page,
    private readonly hasTouch: boolean,
  ) {
    this.errors = watchErrors(page);
  }

  /** A device of its own: nothing is remembered from other players. */
  static async open(browser: Browser, address: string, options: BrowserContextOptions = {}): Promise<Player> {
    const context = await browser.newContext({ viewport: { width: 800, height: 360 }, ...options });
    const player = new Player(await context.newPage(), options.hasTouch ?? false);
    await player.page.goto(address);
    await player.page.waitForFunction('globalThis.dev');
    return player;
  }

  async reload(): Promise<void> {
    await this.page.reload();
    await this.page.waitForFunction('globalThis.dev');
  }

  /** Without a graphics card nearly all of a page's time goes into its pixels: for tests that look at none. */
  async drawNothing(): Promise<void> {
    const skipDrawing = () => {
      for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext])
        prototype.drawElements = prototype.drawArrays = () => {};
    };
    await this.page.addInitScript(skipDrawing);
    await this.page.evaluate(skipDrawing);
  }

  leave(): Promise<void> {
    return this.page.context().close();
  }

  /** Waits until a text that contains this one is shown. */
  async sees(text: string): Promise<void> {
    const isShown = (wanted: string) => globalThis.dev?.shownTexts().some((shown) => shown.includes(wanted));
    await this.page.waitForFunction(isShown, text, { timeout: 60_000 }).catch(() => this.misses(text));
  }

  private async misses(text: string): Promise<never> {
    throw new Error(`"${text}" is not to be seen, but: ${(await this.texts()).join(' | ')}`);
  }

  texts(): Promise<string[]> {
    return this.page.evaluate(() => dev.shownTexts());
  }

  /** Taps the topmost node that has this name or is bound under it, or that shows this text; or a point of the world. */
  async tap(target: string | Point): Promise<void> {
    // He reads what he agrees to: a question takes no answer from the second half of a double tap.
    if (target === 'sureBtn') await this.page.waitForTimeout(READING_MS);
    const { x, y } = await this.whereIs(target);
    await (this.hasTouch ? this.page.touchscreen.tap(x, y) : this.page.mouse.click(x, y));
  }

  /** For a screen that may still be sliding in: waits until the node has stood still for some frames. */
  async tapAtRest(target: string): Promise<void> {
    const someFrames = async () => {
      for (let i = 0; i < 6; i++) await new Promise((drawn) => dev.game.once('after-draw', drawn));
    };
    for (let last = '', place = 'unknown'; place !== last; await this.page.evaluate(someFrames))
      [last, place] = [place, JSON.stringify(await this.whereIs(target))];
    await this.tap(target);
  }

  /** Where `tap` taps, in the page's pixels. */
  async whereIs(target: string | Point): Promise<Point> {
    return this.onPage(typeof target === 'string' ? await this.placeOf(target) : target);
  }

  /** Between two points of the game's world. */
  async drag(from: Point, to: Point): Promise<void> {
    const [start, end] = [await this.onPage(from), await this.onPage(to)];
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

  /** From the welcome screen, until his figure stands in the town. */
  async startGame(): Promise<void> {
    await this.tap('startGameBtn');
    await this.page.waitForFunction(
      () => dev.find('Canvas/MainScene/TOWN_SCENE_NODE/CURRENT_PLAYER_NODE')?.children[0]?.isValid,
    );
  }

  /** The whole way of a first visit. */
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

  private async placeOf(target: string): Promise<Point> {
    const found = await this.page
      .waitForFunction(
        (wanted) => {
          const all = (node: Node): Node[] => [node, ...node.children.flatMap(all)];
          const shows = (node: Node) =>
            node.name.split('$').at(-1) === wanted || node.getComponent(dev.Label)?.text === wanted;
          const node = all(dev.game.root)
            .filter((one) => one.activeInHierarchy && shows(one))
            .at(-1);
          if (!node) return null;
          const { width, height, anchorX, anchorY } = node;
          return node.toWorld({ x: (0.5 - anchorX) * width, y: (0.5 - anchorY) * height });
        },
        target,
        { timeout: 60_000 },
      )
      .catch(() => this.misses(target));
    return (await found.jsonValue())!;
  }
}
