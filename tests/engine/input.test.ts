/*
 * Sends simulated fingers, keys and typing through the engine's input and checks what is heard. A
 * test builds nodes with `add` under a fresh `scene`, `listen` writes their events to the shared
 * `log`, and the expected log fixes the order as well as the content. The engine is started once
 * for all tests, so the scene is destroyed and the listeners on `input` are removed after each.
 * Coordinates are relative to the parent, and 800, 360 is the middle of a 1600 by 720 screen.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import {
  Blocker,
  Button,
  Camera,
  type Component,
  type ComponentClass,
  EditBox,
  game,
  input,
  type KeyEvent,
  Mask,
  Node,
  type NodeTouchEvent,
  type ScreenTouchEvent,
  ScrollView,
  Toggle,
  view,
} from '../../src/engine';
import { device, holdKey, hover, key, play, press, run, tap, tapBlindly, type } from '../../src/engine/headless';
import { type NativeHost, platform } from '../../src/engine/platform';

const TYPES = ['touch-start', 'touch-move', 'touch-end', 'touch-cancel', 'click'];

let scene: Node;
let log: string[];

function add(
  name: string,
  [x, y, width, height]: readonly [number, number, number, number],
  { to = scene, as = [] as ComponentClass<Component>[] } = {},
): Node {
  const node = new Node(name);
  node.setSize(width, height);
  for (const type of as) node.addComponent(type);
  to.addChild(node);
  node.setPosition(x, y);
  return node;
}

/** Notes what the nodes hear: "start card", and "start hud<card" where the touch belongs to another node. */
function listen(...nodes: Node[]): void {
  for (const node of nodes) {
    for (const type of TYPES) {
      // Listening also makes a plain node take touches, which is how the bare card and the HUD get
      // theirs.
      node.on(type, ({ target, currentTarget }: NodeTouchEvent) => {
        expect(currentTarget).toBe(node);
        log.push(`${type.replace('touch-', '')} ${node.name}${target === node ? '' : `<${target.name}`}`);
      });
    }
  }
}

beforeAll(() => {
  run();
});

beforeEach(() => {
  log = [];
  scene = new Node('scene');
  game.root.addChild(scene);
});

afterEach(() => {
  scene.destroy();
  input.removeAllListeners();
});

describe('gestures', () => {
  /** A battle: the map, and over it the HUD with a bare card cell and a button. Some cases open a pop-up over these. */
  function battle() {
    // The HUD comes after the map and so lies in front of it. A touch on the card goes on to its
    // parent, the HUD, but not to the map, which is a sibling of that.
    const map = add('map', [800, 360, 1600, 720]);
    const hud = add('hud', [800, 360, 1600, 720]);
    const card = add('card', [-500, 0, 100, 100], { to: hud });
    const button = add('button', [0, 0, 100, 100], { to: hud, as: [Button] });
    listen(map, hud, card, button);
    return { map, hud, card, button };
  }

  /** A pop-up that holds a cell, over a list whose cells hold buttons. */
  function screens() {
    const list = add('list', [400, 360, 300, 400], { as: [ScrollView] });
    const view = add('view', [0, 0, 300, 400], { to: list, as: [Mask] });
    const content = add('content', [0, 200, 300, 1000], { to: view });
    // Anchored at its top, the content starts level with the upper edge of the view at y 200;
    // scrolling further down the list raises its y.
    content.setAnchor(0.5, 1);
    list.getComponent(ScrollView)!.content = content;
    const cell = add('cell', [0, -100, 300, 100], { to: content, as: [Blocker] });
    const buy = add('buy', [100, 0, 60, 60], { to: cell, as: [Button] });
    const popup = add('popup', [1200, 360, 600, 700], { as: [Blocker] });
    const item = add('item', [0, 0, 80, 80], { to: popup, as: [Blocker] });
    listen(list, content, cell, buy, popup, item);
    return { list, content, cell, buy, popup, item };
  }

  it('tap on a bare card goes on to the HUD', () => {
    tap(battle().card);
    expect(log).toEqual(['start card', 'start hud<card', 'end card', 'end hud<card']);
  });

  it('drag from a card to the map ends as a cancel', () => {
    // From x 300 the finger ends at 600, still over the HUD; what counts is that it is no longer
    // over the card, which owns the touch.
    press(battle().card).moveBy(300, 0).release();
    expect(log).toEqual([
      ...['start card', 'start hud<card', 'move card', 'move hud<card'],
      ...['cancel card', 'cancel hud<card'],
    ]);
  });

  it('tap that slips over the edge of a button, onto its neighbour, is for the one that it began on', () => {
    const { hud, button } = battle();
    listen(add('next', [110, 0, 100, 100], { to: hud, as: [Button] }));
    // Starts 2 units inside the right edge and slips 8 pixels, which are converted to units so
    // that the slip is as long on a screen of any scale.
    press({ x: button.seenMiddle.x + 48, y: 360 })
      .moveBy(8 * view.unitsPerPixel, 0)
      .release();
    expect(log.at(-1)).toBe('click button');
  });

  it('drag out and back into the owner is an end', () => {
    press(battle().button).moveBy(300, 0).moveBy(-300, 0).release();
    expect(log).toEqual(['start button', 'move button', 'move button', 'end button', 'click button']);
  });

  it('a disabled button keeps the touch but does not click', () => {
    const { button } = battle();
    // The touch still belongs to the button: the HUD behind it hears nothing.
    button.getComponent(Button)!.interactable = false;
    const finger = press(button);
    expect(button.drawScale).toBe(1);
    finger.release();
    expect(log).toEqual(['start button', 'end button']);
  });

  it('a blocking item leaves the pop-up alone; beside it the pop-up gets the touch', () => {
    const { popup, item } = screens();
    // Added after `listen`, so 'start popup' is written before the pop-up hides; being hidden, it
    // then gets no end.
    popup.on('touch-start', () => {
      popup.active = false;
    });
    tap(item);
    expect(popup.active).toBe(true);
    tap({ x: 1000, y: 100 });
    expect(popup.active).toBe(false);
    expect(log).toEqual(['start item', 'end item', 'start popup']);
  });

  it.each(['cell', 'buy'] as const)('a drag that starts on a %s scrolls the list', (name) => {
    const nodes = screens();
    // 5 units are too few to start scrolling. The two later moves add 25 and 20, which makes 245;
    // the first 5 are not made up for. The touched node hears a cancel and nothing after it.
    const finger = press(nodes[name]).moveBy(0, 5);
    expect(nodes.content.y).toBe(200);
    finger.moveBy(0, 25).moveBy(0, 20).release();
    expect(log).toEqual([`start ${name}`, `move ${name}`, `cancel ${name}`]);
    expect(nodes.content.y).toBe(245);
    expect(nodes.buy.drawScale).toBe(1);
  });

  it('a pop-up that opens under the finger gets nothing of this touch', () => {
    const { button } = battle();
    const finger = press(button);
    // The owner is settled when the finger goes down, so a node that covers it later changes
    // nothing.
    listen(add('popup', [800, 360, 1600, 720], { as: [Blocker] }));
    finger.release();
    expect(log).toEqual(['start button', 'end button', 'click button']);
  });

  it('ends silently when the owner goes, also in the middle of an event', () => {
    const { card, hud, button } = battle();
    const finger = press(card);
    card.active = false;
    finger.moveBy(1, 1).release();
    // Destroys the parent while the event is being delivered; the listener from `listen` was added
    // first and has written its line by then.
    button.on('touch-start', () => hud.destroy());
    press(button).release();
    expect(log).toEqual(['start card', 'start hud<card', 'start button']);
  });

  it('stops where a listener says so', () => {
    const { card } = battle();
    card.on('touch-end', (event: NodeTouchEvent) => event.stop());
    tap(card);
    expect(log).toEqual(['start card', 'start hud<card', 'end card']);
  });

  it('shows a press by drawing alone', () => {
    const { button } = battle();
    const finger = press(button);
    expect(button.scaleX).toBe(1);
    expect(button.drawScale).toBe(1.1);
    finger.cancel();
    expect(button.drawScale).toBe(1);
    expect(log).toEqual(['start button', 'cancel button']);
  });

  it('flips a toggle by tap alone', () => {
    const node = add('toggle', [100, 100, 50, 50], { as: [Toggle] });
    const toggle = node.getComponent(Toggle)!;
    toggle.mark = add('mark', [0, 0, 20, 20], { to: node });
    node.on('toggle', () => log.push(`toggle ${toggle.checked}`));
    // The listener is already there, yet setting the value in code sends no event: the log holds
    // the tap alone.
    toggle.checked = true;
    tap(node);
    expect(toggle.mark.active).toBe(false);
    expect(log).toEqual(['toggle false']);
  });
});

describe('the second half of a double tap', () => {
  const at = { x: 800, y: 360 };
  const middle = [at.x, at.y, 100, 100] as const;
  const button = (name: string, place: readonly [number, number, number, number] = middle, to = scene) =>
    add(name, place, { to, as: [Button] });
  const popup = () => add('popup', [at.x, at.y, 600, 400], { as: [Blocker] });

  it.each<[string, (tapped: Node) => unknown]>([
    ['lay beneath a pop-up that the first has closed', (tapped) => tapped.parent!.destroy()],
    ['has come up in another one', () => listen(button('new', [10, 0, 80, 80], popup()))],
    ['has taken the place of the first', (tapped) => [tapped.destroy(), listen(button('new'))]],
    ['shows something new since the first', (tapped) => input.renew(tapped.parent!)],
  ])('leaves alone what %s, for half a second', (_case, change) => {
    const under = button('under');
    const tapped = button('tapped', [0, 0, 100, 100], popup());
    listen(under, tapped);
    tapped.once('click', () => change(tapped));
    // The first tap sets off the change. The quick one after it, marked by `true`, must do
    // nothing, and the unhurried third one clicks again.
    tap(at);
    log = [];
    tap({ x: at.x + 15, y: at.y }, true);
    expect(log).toEqual([]);
    tap(at);
    expect(log.filter((heard) => heard.startsWith('click'))).toHaveLength(1);
  });

  it('is known also after a slow first half, such as on the close button of a window over another', () => {
    const [first, second] = [popup(), popup()].map((window) => button('close', [0, 0, 100, 100], window));
    for (const close of [first!, second!]) close.on('click', () => close.parent!.destroy());
    // 600 ms go by before the release, more than the half second of protection, so the wait has to
    // be counted from the release and not from the press.
    press(at).rest(600).release();
    tap(at, true);
    expect([first, second].map((close) => close!.isValid)).toEqual([true, false]);
  });

  it('may still scroll what lay beneath', () => {
    const list = add('list', [at.x, at.y, 300, 400], { as: [ScrollView] });
    const content = add('content', [0, 200, 300, 1000], { to: list });
    content.setAnchor(0.5, 1);
    list.getComponent(ScrollView)!.content = content;
    const cover = popup();
    cover.on('touch-end', () => cover.destroy());
    tap(at);
    press(at, true).moveBy(0, 30).moveBy(0, 20).release();
    expect(content.y).toBeGreaterThan(200);
  });

  it('follows a short tap: what came up while a finger dragged or rested has been seen', () => {
    const finger = press(button('card', [200, 100, 100, 100])).moveTo(at);
    // Comes up in the middle of the gesture. The finger has dragged and rested, so that gesture is
    // no short tap and the quick one after it counts.
    listen(button('drop'));
    finger.rest(1000).release();
    tap(at, true);
    expect(log).toContain('click drop');
  });

  it('counts on what was there before, however quick: on the same button, its neighbours and all that lies apart', () => {
    const [plus, next, far] = [
      button('plus'),
      button('next', [at.x + 65, at.y, 30, 100]),
      button('far', [100, 100, 9, 9]),
    ];
    listen(plus, next, far);
    // Drawing their panel anew hides them for a moment.
    plus.on('click', () => {
      // Off and on again within one click must not count as having just come up, or the quick taps
      // below would be ignored.
      for (const active of [false, true]) for (const node of [plus, next]) node.active = active;
    });
    tap(at);
    // 'plus' reaches to x 850 and 'next' from there to 880, so 830 is still 'plus' and 855 is
    // 'next'.
    for (const point of [at, { x: at.x + 30, y: at.y }, { x: at.x + 55, y: at.y }, far, at]) tap(point, true);
    expect(log.filter((heard) => heard.startsWith('click'))).toEqual(
      ['plus', 'plus', 'plus', 'next', 'far', 'plus'].map((name) => `click ${name}`),
    );
  });
});

describe('a finger that taps one spot twice per second', () => {
  const at = { x: 800, y: 360 };
  let button: Node;
  let cover: Node;

  const show = (node: Node, active = true) => {
    node.active = active;
  };

  /** The button lies in front of the cover, but does not show yet. */
  const rise = () => {
    // Adding it again makes it the last child, in front of the cover.
    scene.addChild(button);
    show(button, false);
  };

  /** Each step is taken at its time, in milliseconds. The result are the times of the taps that the button got. */
  it.each<{
    what: string;
    before?: () => unknown;
    steps?: Record<number, () => unknown>;
    /**
     * Left out, it means a tap every 500 ms from 0 to 2000. After a change at 480 the tap at 500
     * comes 20 ms later and the one at 1000 comes 520 ms later, both too early; 1500 is 1020 ms
     * later and counts.
     */
    taps?: number[];
    reached: number[];
  }>([
    {
      what: 'what has come up could be seen',
      before: rise,
      steps: { 480: () => show(button) },
      reached: [1500, 2000],
    },
    { what: 'what has lost its cover could be seen', steps: { 480: () => show(cover, false) }, reached: [1500, 2000] },
    {
      what: 'what was covered for a moment could be seen again',
      // The button is free at 0. It is uncovered again at 980, so 1000 and 1500 are too early, and
      // 2000, which is 1020 ms later, counts.
      before: () => show(cover, false),
      steps: { 480: () => show(cover), 980: () => show(cover, false) },
      reached: [0, 2000],
    },
    {
      what: 'the new meaning of a button could be seen',
      before: () => show(cover, false),
      steps: { 480: () => input.renew(button) },
      reached: [0, 1500, 2000],
    },
    {
      what: 'it has uncovered something itself',
      // The finger's own tap at 0 causes the change, so the half second until the next tap is
      // enough.
      before: () => cover.on('click', () => show(cover, false)),
      reached: [500, 1000, 1500, 2000],
    },
    {
      what: 'something has come up where quick players know what comes',
      before: () => {
        // Set on the parent, it holds for the button inside: the tap 20 ms after the button shows
        // counts.
        scene.takesQuickTaps = true;
        rise();
      },
      steps: { 480: () => show(button) },
      reached: [500, 1000, 1500, 2000],
    },
    {
      what: 'it has paused for a look, however short what has come up was in sight',
      before: rise,
      steps: { 800: () => show(button) },
      taps: [0, 900],
      reached: [900],
    },
  ])('goes on once $what', async ({ before, steps = {}, taps = [0, 500, 1000, 1500, 2000], reached }) => {
    [button, cover] = ['button', 'cover'].map((name) => add(name, [at.x, at.y, 100, 100], { as: [Button] })) as [
      Node,
      Node,
    ];
    before?.();
    // Lets a second go by after the setup, so that nothing counts as new at the first tap.
    await play(1);
    const times: number[] = [];
    let time = 0;
    button.on('click', () => times.push(time));
    for (; time <= 2000; time += 20) {
      // A step comes before a tap of the same moment. The clock moves by 20 ms, so the times in
      // the table have to be multiples of 20.
      steps[time]?.();
      if (taps.includes(time)) tapBlindly(at);
      await play(0.02);
    }
    expect(times).toEqual(reached);
  });

  it.each([
    ['no longer taps a button that means something else since then', (button: Node) => button, []],
    ['goes on when the whole screen has changed', () => game.root, ['click button']],
  ])('%s, if it lay there already', (_, changed, clicks) => {
    button = add('button', [at.x, at.y, 100, 100], { as: [Button] });
    listen(button);
    const finger = press(at);
    // The finger is already down when the meaning changes. Renewing the button alone voids its
    // click; renewing the root, with the button in it, does not.
    input.renew(changed(button));
    finger.release();
    expect(log.filter((heard) => heard.startsWith('click'))).toEqual(clicks);
  });

  it('reaches nothing anywhere in the moment after the whole screen has changed', async () => {
    const far = add('far', [100, 100, 50, 50], { as: [Button] });
    listen(far);
    input.renew(game.root);
    // 0.3 s after the change is too early; at 0.5 s the tap counts, and the ignored one has not
    // made the wait longer.
    await play(0.3);
    tapBlindly(far);
    await play(0.2);
    tapBlindly(far);
    expect(log.filter((heard) => heard.startsWith('click'))).toEqual(['click far']);
  });
});

describe('hits', () => {
  const at = { x: 800, y: 360 };

  it.each<[string, () => void, string | null]>([
    ['the later sibling', () => add('top', [800, 360, 10, 10], { as: [Button] }), 'top'],
    ['nothing that takes no touches', () => add('picture', [800, 360, 100, 100]), 'below'],
    ['nothing without a size', () => add('empty', [800, 360, 0, 0], { as: [Button] }), 'below'],
    [
      'no disabled component',
      () => {
        add('off', [800, 360, 100, 100], { as: [Blocker] }).getComponent(Blocker)!.enabled = false;
      },
      'below',
    ],
    [
      'nothing that a mask cuts off',
      () => {
        // The mask shows x 0 to 200, while its child lies at 100 + 700 = 800, right under the
        // point.
        const view = add('view', [100, 360, 200, 200], { as: [Mask] });
        add('cut', [700, 0, 100, 100], { to: view, as: [Button] });
      },
      'below',
    ],
    [
      'what lies beneath the hole of an inverted mask',
      () => {
        const hole = add('hole', [800, 360, 100, 100], { as: [Mask] });
        hole.getComponent(Mask)!.inverted = true;
        add('dim', [0, 0, 1600, 720], { to: hole, as: [Blocker] });
      },
      'below',
    ],
    [
      'the dimmed page beside an oval hole, inside its box',
      () => {
        const hole = add('hole', [760, 320, 100, 100], { as: [Mask] });
        // The point is 40 off in x and in y, inside the box but outside the oval: 40² + 40² = 3200
        // is more than 50² = 2500.
        Object.assign(hole.getComponent(Mask)!, { inverted: true, shape: 'ellipse' });
        add('dim', [0, 0, 1600, 720], { to: hole, as: [Blocker] });
      },
      'dim',
    ],
    [
      'what a camera shows there',
      () => {
        // The camera sits at x 2000, so the middle of the screen shows what lies there.
        add('camera', [2000, 360, 0, 0], { as: [Camera] });
        add('building', [2000, 360, 100, 100], { as: [Button] }).layer = 1;
      },
      'building',
    ],
  ])('%s', (_, build, expected) => {
    add('below', [800, 360, 1600, 720], { as: [Blocker] });
    build();
    expect(input.hit(at)?.name).toBe(expected);
  });
});

describe('the whole screen', () => {
  beforeEach(() => {
    for (const type of ['touch-start', 'touch-move', 'touch-end', 'mouse-move']) {
      input.on(type, (event: ScreenTouchEvent) => log.push(`${event.type} ${event.touch.x}`));
    }
    for (const type of ['key-down', 'key-up']) {
      input.on(type, (event: KeyEvent) => log.push(`${event.type} ${event.key}`));
    }
  });

  it('follows the finger after the nodes, whatever lies above', () => {
    const popup = add('popup', [800, 360, 1600, 720], { as: [Blocker] });
    popup.on('touch-start', () => log.push('popup'));
    // The pop-up hears the touch before `input` does, and a cancelled finger is reported here as
    // 'touch-end'.
    press({ x: 10, y: 10 }).moveTo({ x: 20, y: 10 }).cancel();
    hover({ x: 30, y: 10 });
    // Begins outside the screen, so nothing of it is reported, not even the move back inside.
    press({ x: -5, y: 10 }).moveTo({ x: 5, y: 10 }).release();
    expect(log).toEqual(['popup', 'touch-start 10', 'touch-move 20', 'touch-end 20', 'mouse-move 30']);
  });

  it('knows some keys, and lets all go when the window is left', () => {
    key('W');
    key('Q');
    holdKey('1');
    holdKey('ArrowLeft');
    device().input.key({ down: true, code: 'Digit1', repeat: true });
    const card = add('card', [100, 100, 50, 50]);
    listen(card);
    press(card);
    // What follows comes from the blur alone: the touch goes first, then the held keys in the
    // order in which they went down. 'W' was let go before and is not among them, and the repeat
    // of '1' adds no second 'key-up'.
    log.length = 0;
    device().input.blur();
    expect(log).toEqual(['cancel card', 'touch-end 100', 'key-up DIGIT_1', 'key-up ARROW_LEFT']);
  });
});

describe('text boxes', () => {
  function editBox(x: number): EditBox {
    const node = add(`box${x}`, [x, 100, 200, 40], { as: [EditBox] });
    for (const type of ['edit-began', 'text-changed', 'edit-return', 'edit-ended']) {
      node.on(type, () => log.push(`${type} ${node.name}`));
    }
    return node.getComponent(EditBox)!;
  }

  it('tell of what the player types, not of what code writes', () => {
    const box = editBox(200);
    box.text = 'old';
    type(box.node, '小厨师');
    expect(box.text).toBe('小厨师');
    // 'old' is erased letter by letter, which makes three events, while the composed word arrives
    // as one. Setting the text in code made none.
    const [erased, composed] = [Array(3).fill('text-changed box200'), 'text-changed box200'];
    expect(log).toEqual(['edit-began box200', ...erased, composed, 'edit-ended box200']);
  });

  it.each([
    ['replaced in one for numbers', 'numeric', '5'],
    ['continued in one for codes, which also asks for digits', 'code', '205'],
    ['continued in any other', '', '205'],
  ] as const)('that are tapped let their text be %s', (_, inputMode, typed) => {
    const box = editBox(200);
    Object.assign(box, { inputMode, text: '20' });
    tap(box.node);
    device().textEntry!.type('5');
    expect(box.text).toBe(typed);
  });

  it('hand the cursor on with Tab, round and round, past those that are covered or disabled', () => {
    const [first, , disabled, last] = [100, 400, 700, 1000].map(editBox);
    // Covers the second box, and the third is disabled, so Tab goes from the first to the last,
    // round to the first, and back to the last.
    add('cover', [400, 100, 240, 80], { as: [Blocker] });
    disabled!.enabled = false;
    tap(first!.node);
    const visited = ([1, 1, -1] as const).map((step) => {
      device().textEntry!.options.onTabAway(step);
      return input.editing?.node.name;
    });
    expect(visited).toEqual([last, first, last].map((box) => box!.node.name));
  });

  it('end with Enter, unless the screen has a use for it', () => {
    // `editBox` listens for 'edit-return' and the plain box has no such listener; that decides
    // whether editing goes on.
    const stayAfterEnter = [editBox(200).node, add('plain', [600, 100, 200, 40], { as: [EditBox] })].map((node) => {
      tap(node);
      device().textEntry!.options.onReturn();
      return input.editing !== null;
    });
    expect(stayAfterEnter).toEqual([true, false]);
  });

  it('may be rewritten while being typed in', () => {
    const box = editBox(200);
    // Setting the text here sends no new 'text-changed', so the listener does not call itself.
    box.node.on('text-changed', () => {
      box.text = box.text.slice(0, 2);
    });
    tap(box.node);
    device().textEntry!.type('12345');
    expect(device().textEntry!.text).toBe('12');
  });

  it('do not disturb the word being composed when only their size changes', () => {
    const box = editBox(200);
    tap(box.node);
    const entry = device().textEntry!;
    // Written to the entry without telling the box, which still holds its old text; if resizing
    // wrote that text back, the word would be lost.
    entry.text = 'chu';
    box.node.setSize(300, 40);
    expect(entry.text).toBe('chu');
  });

  it('end with a touch elsewhere, which still arrives, and hold back keys meanwhile', () => {
    const box = editBox(200);
    const send = add('send', [600, 100, 80, 40], { as: [Button] });
    listen(send);
    input.on('key-down', () => log.push('key'));
    tap(box.node);
    // Swallowed because a box is being edited; of the two presses only the later one is logged.
    key('W');
    tap(send);
    key('W');
    expect(device().textEntry).toBeNull();
    expect(log).toEqual(['edit-began box200', 'edit-ended box200', 'start send', 'end send', 'click send', 'key']);
  });

  it("take the text of the host's keyboard, in the box edited last, and keep a password out of the log", () => {
    const listeners = new Set<(text: string) => void>();
    const keyboard: NativeHost['keyboard'] = {
      onComplete: (fn) => listeners.add(fn),
      off: (fn) => listeners.delete(fn),
    };
    const logged = vi.spyOn(console, 'log').mockImplementation(() => {});
    platform.native = { keyboard } as NativeHost;
    // Runs also when an expectation fails, so that later tests do not find the host's keyboard.
    onTestFinished(() => {
      platform.native = null;
      logged.mockRestore();
    });
    const [name, password] = [editBox(200), editBox(600)];
    password.password = true;
    for (const [box, text] of [
      [name, '小厨师'],
      [password, 'secret'],
    ] as const) {
      tap(box.node);
      // Editing is over before the text comes, so the box has to be remembered; every listener
      // gets the text, yet one box takes it.
      box.finish();
      for (const listener of listeners) listener(text);
    }
    expect([name.text, password.text]).toEqual(['小厨师', 'secret']);
    expect(log.filter((line) => line.startsWith('text-changed'))).toHaveLength(2);
    expect(logged.mock.calls.flat()).not.toContain('secret');
    scene.active = false;
    expect(listeners.size).toBe(0);
  });

  it('hand over to one another, and end with their screen', () => {
    const [first, second] = [editBox(200), editBox(600)];
    tap(first.node);
    tap(second.node);
    scene.active = false;
    expect(log).toEqual(['edit-began box200', 'edit-ended box200', 'edit-began box600', 'edit-ended box600']);
    expect(input.editing).toBeNull();
  });

  it('that are disabled take no text but go on showing theirs', () => {
    const box = editBox(200);
    // With its component disabled, the node takes touches through these listeners.
    listen(box.node);
    box.text = '13800000000';
    box.enabled = false;
    tap(box.node);
    expect(device().textEntry).toBeNull();
    expect(box.runs.map((run) => run.text)).toEqual(['13800000000']);
  });
});
