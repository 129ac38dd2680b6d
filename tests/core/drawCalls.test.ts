/*
 * Tests the optimiser that reorders and leaves out nodes so that pictures of one texture are drawn
 * together. A test builds a small scene under `canvas`, plays one frame and compares the names in
 * the order in which they were drawn. The picture must stay the same: nothing may change places
 * with something it overlaps, and only what cannot be seen may be dropped. The last groups check
 * this on random scenes and make sure that no working data stays on the nodes after a frame.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { GDcCutType, GDcRunMode, GDcRunSortType, GDcUnitConfigSetupType } from '../../src/core/drawCalls/enums';
import { GDcConfig } from '../../src/core/drawCalls/GDcConfig';
import { getNodeData } from '../../src/core/drawCalls/GDcDataNode';
import { GDcManager } from '../../src/core/drawCalls/GDcManager';
import { GDcRun } from '../../src/core/drawCalls/GDcRun';
import { GDcUnitConfigSetup } from '../../src/core/drawCalls/GDcUnitConfigSetup';
import { Graphics, game, Label, Mask, Node, Sprite, SpriteFrame } from '../../src/engine';
import { device, drawnNames, play, run as runEngine } from '../../src/engine/headless';

const manager = GDcManager.instance;
const FRAME = 1 / 60;

/**
 * Each letter is a texture of its own and belongs to no atlas, so every change of letter between
 * neighbours in the drawing order begins a new batch.
 */
const frames = new Map(
  [...'ABC'].map((textureId) => {
    const picture = { width: 10, height: 10, textureId, atlasId: null, handle: null, prepare: () => null };
    return [textureId, new SpriteFrame(textureId, picture)];
  }),
);

let canvas: Node;
let run: GDcRun;

/**
 * The default parent is read at each call, so it is the canvas of the scene that is running now.
 */
function add(name: string, x = 0, y = 0, parent = canvas): Node {
  const node = new Node(name);
  node.setPosition(x, y);
  parent.addChild(node);
  return node;
}

/** A picture of 10 x 10; the first letter of its name is its texture. */
function picture(name: string, x = 0, y = 0, parent = canvas): Node {
  const node = add(name, x, y, parent);
  node.addComponent(Sprite).frame = frames.get(name[0]!)!;
  return node;
}

function allNodes(from: Node = game.root): Node[] {
  return [from, ...from.children.flatMap(allNodes)];
}

async function drawn(): Promise<string> {
  await play(FRAME);
  return drawnNames().join(' ');
}

beforeAll(() => {
  runEngine();
  // Runs each time the scene starts, which gives `canvas` and `run` new values. A test must not
  // keep either of them across `runScene`.
  game.addScene('test', (node) => {
    canvas = node;
    run = node.addComponent(GDcRun);
  });
});

beforeEach(() => {
  game.runScene('test');
  run.mode = GDcRunMode.CutUITransform;
  run.sortType = GDcRunSortType.Auto;
});

describe('order', () => {
  // Pictures are 10 wide and centred on their x. At 0, 20, 40, 60 nothing meets, so A2 may join
  // A1. At 0, 10, 20, 30 the edges touch, which already counts as overlapping, and the order
  // stays. In the last case A2 lies on B1 and must stay above it, but B2 is free to move down to
  // B1.
  it.each([
    ['pictures apart', [0, 20, 40, 60], 'A1 A2 B1 B2'],
    ['pictures in a row that touch', [0, 10, 20, 30], 'A1 B1 A2 B2'],
    ['the last one lying on the first of the others', [0, 20, 40, 20], 'A1 A2 B1 B2'],
    ['the third one lying on the second', [0, 20, 20, 60], 'A1 B1 B2 A2'],
  ])('%s', async (_case, [a1, b1, a2, b2], expected) => {
    picture('A1', a1);
    picture('B1', b1);
    picture('A2', a2);
    picture('B2', b2);
    expect(await drawn()).toBe(expected);
    // This counts the draw calls of the order as written, A B A B, whatever the optimiser makes of
    // it.
    expect(manager.count.dcBeforeBreak).toBe(4);
  });

  // Texts gather the other way round from pictures: the first text moves up to the last one, past
  // A1.
  it('brings texts to the last of their texture', async () => {
    for (const [name, x] of Object.entries({ text1: 0, A1: 100, text2: 200 })) {
      if (name === 'A1') picture(name, x);
      else add(name, x).addComponent(Label).text = '1';
    }
    expect(await drawn()).toBe('A1 text1 text2');
  });

  it('moves nothing past what draws beyond its own box', async () => {
    picture('A1', -100);
    const lines = add('lines').addComponent(Graphics);
    // The lines are drawn from 50 to 70, away from the middle of their node, and A2 covers 55 to
    // 65. Judged by the node's box alone, A2 would look free to join A1.
    lines.rect(50, 0, 20, 20);
    lines.stroke();
    picture('A2', 60, 10);
    expect(await drawn()).toBe('A1 lines A2');
  });

  it('keeps translucent nodes, masks and other runs whole, and moves nothing past them', async () => {
    for (const [i, kind] of ['pale', 'masked', 'running'].entries()) {
      picture(`A-${kind}`, -300, i * 20);
      picture(`B-${kind}`, -200, i * 20);
      const whole = add(kind, i * 100);
      whole.setSize(50, 50);
      if (kind === 'pale') whole.opacity = 100;
      if (kind === 'masked') whole.addComponent(Mask);
      if (kind === 'running') whole.addComponent(GDcRun);
      // The three pictures stand 20 apart and do not touch, so their overlaps would allow sorting.
      // Any order that is kept here is kept because of the node around them.
      for (const [at, name] of ['A', 'B', 'A'].entries()) picture(`${name}${i}${at}`, at * 20 - 20, 0, whole);
    }
    // Inside the mask the pictures are sorted as well; the others are left as they were.
    expect(await drawn()).toBe(
      'A-pale B-pale A00 B01 A02 A-masked B-masked A10 A12 B11 A-running B-running A20 B21 A22',
    );
  });

  it('follows the rules of the run, and draws what no rule takes beneath', async () => {
    const { Name, Sprite: sprites, Lable } = GDcUnitConfigSetupType;
    run.sortType = GDcRunSortType.Setup;
    // The rules go from top to bottom: what the first one takes is drawn last. `A-ground` fits
    // both the sprite rule and the name rule and follows the name. The other sprites all lie on
    // one spot and are still grouped by texture, because here the rules decide and not the
    // overlaps.
    run.sortSet = [
      new GDcUnitConfigSetup({ type: Lable }),
      new GDcUnitConfigSetup({ type: sprites, textSortEnable: true }),
      new GDcUnitConfigSetup({ type: Name, nameCnf: 'A-ground' }),
    ];
    add('text').addComponent(Label).text = '1';
    for (const name of ['A1', 'B1', 'A2', 'A-ground']) picture(name);
    add('lines').addComponent(Graphics);
    expect(await drawn()).toBe('lines A-ground A1 A2 B1 text');
  });
});

describe('what is left out', () => {
  it('lies outside the area, is transparent or draws nothing', async () => {
    const far = picture('A-far', 5000);
    // The position is relative to its parent: 5000 - 5000 puts it back in the middle. A child is
    // judged by its own place, even when its parent is left out.
    picture('A-near', -5000, 0, far);
    const clear = picture('A-clear');
    clear.opacity = 0;
    picture('A-in-clear', 0, 0, clear);
    picture('A-off').active = false;
    picture('A-in-group', 0, 0, add('group'));
    expect(await drawn()).toBe('A-near A-in-group');
    // The three cuts are the far picture, the clear one and the group that draws nothing itself.
    // The child of the clear node and the inactive node are not counted.
    expect(manager.count).toMatchObject({ cuts: 3, cutRunCut: 1, cutDisAlpha: 1, cutDisNo: 1 });
  });

  it('is not what an inverted mask shows around itself', async () => {
    const hole = add('hole');
    hole.setSize(10, 10);
    // An ordinary mask would limit what can be seen to its own 10 x 10 box. An inverted one shows
    // everything outside it, so a picture at 300 must be kept.
    hole.addComponent(Mask).inverted = true;
    picture('A-beside', 300, 0, hole);
    expect(await drawn()).toBe('A-beside');
  });

  const { All, UITransform, Rect, RectScale, No } = GDcCutType;
  // The cover is 60 x 60 around 0, from -30 to 30. It hides `A-under`, at 15 to 25, but not
  // `A-beside`, at 195 to 205. At 50 percent of its width it ends at 15 and no longer hides the
  // first. The set size of 900 x 90 reaches both. At 45 degrees the box is no upright rectangle,
  // so it hides nothing; at 90 it is one again. `A-after` is drawn later and so always stays.
  it.each([
    ['everything', { cover: All }, {}, 'A-cover A-after'],
    ['its own box', { cover: UITransform }, {}, 'A-beside A-cover A-after'],
    [
      'a part of its box',
      { cover: RectScale, coverWidth: 50, coverHeight: 100 },
      {},
      'A-under A-beside A-cover A-after',
    ],
    ['a set size', { cover: Rect, coverWidth: 900, coverHeight: 90 }, {}, 'A-cover A-after'],
    ['nothing', { cover: No }, {}, 'A-under A-beside A-cover A-after'],
    ['nothing while translucent', { cover: All }, { opacity: 128 }, 'A-under A-beside A-cover A-after'],
    ['all the same when told so', { cover: All, alphaStop: false }, { opacity: 128 }, 'A-cover A-after'],
    ['nothing when turned', { cover: UITransform }, { angle: 45 }, 'A-under A-beside A-cover A-after'],
    ['its own box after a quarter turn', { cover: UITransform }, { angle: 90 }, 'A-beside A-cover A-after'],
  ])('lies under a cover of %s', async (_case, settings, place, expected) => {
    run.sortType = GDcRunSortType.Parent;
    picture('A-under', 20);
    picture('A-beside', 200);
    // A run of its own keeps the cover from the outer list, which goes on after it.
    const window = add('window');
    window.addComponent(GDcRun);
    const cover = picture('A-cover', 0, 0, window);
    cover.setSize(60, 60);
    Object.assign(cover, place);
    Object.assign(cover.addComponent(GDcConfig), settings);
    picture('A-after', 20);
    expect(await drawn()).toBe(expected);
  });

  // The ground of 50 x 50 hides the list of 40 x 40 completely. The outer run does no cutting
  // here, so the result depends on the mode of the inner run alone.
  it('is a whole run when a cover above hides its area', async () => {
    const list = add('list');
    list.setSize(40, 40);
    picture('A1', 0, 0, list);
    const inner = list.addComponent(GDcRun);
    run.mode = GDcRunMode.No;
    const ground = picture('B-ground');
    ground.setSize(50, 50);
    ground.addComponent(GDcConfig).cover = UITransform;
    for (const [mode, expected] of [
      [GDcRunMode.NormalBlend, 'B-ground'],
      [GDcRunMode.Normal, 'B-ground'],
      [GDcRunMode.No, 'A1 B-ground'],
    ] as const) {
      inner.mode = mode;
      expect(await drawn()).toBe(expected);
    }
  });

  // A cover that is not drawn hides nothing. The hidden run keeps its own picture and drops its
  // children, and the cover among them must not remove `A-under`.
  it('is not what lies under the covers of a hidden run', async () => {
    picture('A-under');
    const hidden = picture('B-window');
    hidden.addComponent(GDcRun).mode = GDcRunMode.Hide;
    picture('B-cover', 0, 0, hidden).addComponent(GDcConfig).cover = All;
    expect(await drawn()).toBe('A-under B-window');
  });
});

/** Numbers that look random and are the same in every run. */
function dice(seed: number): (sides: number) => number {
  let state = seed;
  return (sides) => {
    // The product stays below 2 to the power of 47, so it is exact in a JavaScript number. A state
    // of 0 would stay 0 for good, so the seed must not be a multiple of the modulus.
    state = (state * 48271) % 0x7fffffff;
    return state % sides;
  };
}

interface Box {
  name: string;
  left: number;
  right: number;
  bottom: number;
  top: number;
}

function boxOf(node: Node): Box {
  // The corners are taken to world space first, so turns of the node and its parents count. The
  // result is the upright box around them: a picture turned by 45 degrees gets about 14.1 instead
  // of 10.
  const corners = [-5, 5].flatMap((x) => [-5, 5].map((y) => node.toWorld({ x, y })));
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
  return {
    name: node.name,
    left: Math.min(...xs),
    right: Math.max(...xs),
    bottom: Math.min(...ys),
    top: Math.max(...ys),
  };
}

// Draws the same random scene twice, first with the settings a new run begins with and then with
// cutting and sorting on. The order may change as long as each overlapping pair keeps its lower
// and upper member.
it('never changes what lies over what', async () => {
  let saved = 0;
  for (let seed = 1; seed <= 30; seed++) {
    const roll = dice(seed * 7919);
    game.runScene('test');
    const nodes = [canvas];
    for (let i = 0; i < 80; i++) {
      // The parent is any node made so far, so the scene becomes a tree of mixed depth in which
      // turns, opacity and masks pass down to children.
      const node = picture(`${'ABC'[roll(3)]}${i}`, roll(200) - 100, roll(200) - 100, nodes[roll(nodes.length)]);
      node.angle = roll(4) ? 0 : roll(360);
      if (!roll(8)) node.opacity = 100;
      if (!roll(12)) Object.assign(node.addComponent(Mask), { inverted: true });
      nodes.push(node);
    }
    const authored = (await drawn()).split(' ');
    run.mode = GDcRunMode.CutUITransform;
    run.sortType = GDcRunSortType.Auto;
    const optimised = (await drawn()).split(' ');
    const boxes = new Map(nodes.map((node) => [node.name, boxOf(node)]));
    // Lists each overlapping pair as lower before upper. The comparisons are strict, so boxes that
    // only touch count as overlapping, just as they do for the optimiser.
    const pairs = (order: string[]) =>
      order.flatMap((below, i) =>
        order.slice(i + 1).flatMap((above) => {
          const [a, b] = [boxes.get(below)!, boxes.get(above)!];
          const isApart = a.left > b.right || b.left > a.right || a.bottom > b.top || b.bottom > a.top;
          return isApart ? [] : `${below}<${above}`;
        }),
      );
    expect(new Set(pairs(optimised)), `seed ${seed}`).toEqual(new Set(pairs(authored)));
    // Counts the places where the letter differs from the one before; the first name always
    // counts. A, B, B, A makes 3.
    const batches = (order: string[]) => order.filter((name, i) => name[0] !== order[i - 1]?.[0]).length;
    saved += batches(authored) - batches(optimised);
  }
  // Without this, an optimiser that sorts nothing would pass, since it keeps every pair.
  expect(saved).toBeGreaterThan(0);
});

describe('after the frame', () => {
  // Clean means that no node has a changed list of children to draw or any data of the optimiser.
  const isClean = () => allNodes().every((node) => node.drawChildren === null && !getNodeData(node));

  // Leaves a trace of each kind: a mask with nested pictures, a cover, and a transparent picture
  // in a group that draws nothing.
  function fill(): void {
    const list = add('list');
    list.setSize(100, 100);
    list.addComponent(Mask);
    picture('A1', 0, 0, picture('B1', 0, 0, list));
    picture('B2', 30).addComponent(GDcConfig).cover = GDcCutType.UITransform;
    picture('A3', 0, 0, add('group')).opacity = 0;
  }

  it('leaves nothing behind, also when drawing or the optimiser itself fails', async () => {
    fill();
    const seen: boolean[] = [];
    const look = () => seen.push(isClean());
    // Registered after the optimiser's own listener, so it looks while the prepared order is in
    // place. The expected false shows that there was something to clean up.
    game.on('before-draw', look);
    await play(FRAME);
    expect(seen).toEqual([false]);
    expect(isClean()).toBe(true);
    game.off('before-draw', look);

    // Fails for a single frame only, so the frames after it draw as usual.
    const draw = vi.spyOn(device(), 'draw').mockImplementationOnce(() => {
      throw new Error('context lost');
    });
    await expect(play(FRAME)).rejects.toThrow('context lost');
    expect(isClean()).toBe(true);

    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    const broken = add('C-broken').addComponent(Label);
    broken.text = '1';
    // The optimiser reads `runs` while it prepares the frame, so the error strikes with its work
    // half done. The frame is then drawn in the order as written, including the transparent A3,
    // which is normally left out.
    Object.defineProperty(broken, 'runs', {
      get: () => {
        throw new Error('no runs');
      },
    });
    expect(await drawn()).toBe('B1 A1 B2 A3 C-broken');
    expect(log).toHaveBeenCalledOnce();
    expect(isClean()).toBe(true);
    log.mockRestore();
    draw.mockRestore();
  });

  it('stops listening with the last run, and begins again with the next', async () => {
    fill();
    run.enabled = false;
    // Both listeners must be gone, or a scene without runs would still pay for them in each frame.
    expect([game.listensTo('before-draw'), game.listensTo('after-draw')]).toEqual([false, false]);
    run.enabled = true;
    expect(await drawn()).toBe('B1 A1 B2');
  });

  it('gives nodes their names back when debugging ends', async () => {
    fill();
    const names = () => allNodes().map(({ name }) => name);
    const before = names();
    manager.debug = true;
    // Two frames are played, so a name that was marked again in the second would no longer match
    // the one expected below.
    await play(FRAME * 2);
    expect(names()).toContain('A【图片 合批】A1');
    manager.debug = false;
    // The names come back with the next frame, not at the moment the switch is turned off.
    await play(FRAME);
    expect(names()).toEqual(before);
    expect(isClean()).toBe(true);
  });
});
