/*
 * Runs the engine headless and checks in which order components, nodes and event listeners are
 * called. `Probe` components write their callbacks into the shared `log`; `events` hands that list
 * over and starts an empty one, so an expectation covers what happened since the previous read,
 * and a bare `events()` discards the set-up. Changes to the tree call back at once, while `start`
 * and `update` wait for `oneFrame`. The tests share one game root, which is emptied before each of
 * them.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { Component, isValid } from '../../src/engine/core/component';
import { find, game } from '../../src/engine/core/loop';
import { Node } from '../../src/engine/core/node';
import { classOf, nameOf, register } from '../../src/engine/core/registry';
import { play, run } from '../../src/engine/headless';

let log: string[] = [];

/** Writes down every callback; `on` adds what a test wants to happen inside one. */
class Probe extends Component {
  on: Partial<Record<'onLoad' | 'onEnable' | 'start' | 'update' | 'onDisable' | 'onDestroy', () => void>> = {};

  override onLoad() {
    this.note('onLoad');
  }
  override onEnable() {
    this.note('onEnable');
  }
  override start() {
    this.note('start');
  }
  override update(): void | Promise<void> {
    this.note('update');
  }
  override onDisable() {
    this.note('onDisable');
  }
  override onDestroy() {
    this.note('onDestroy');
  }

  private note(hook: keyof Probe['on']) {
    // Noted before the handler runs, so whatever the handler sets off stands after it in the log.
    // The name is the component's own, not the node's.
    log.push(`${this.name} ${hook}`);
    this.on[hook]?.();
  }
}

class LateProbe extends Probe {
  static override updateOrder = 5;
}

function probe(name: string, parent: Node | null = null, type: typeof Probe = Probe): Probe {
  const node = new Node(name);
  // The component is added and named while the node has no parent, so nothing is called until
  // `addChild`, and the log gets full names. With a null parent the probe stays silent.
  const component = node.addComponent(type);
  component.name = name;
  parent?.addChild(node);
  return component;
}

/** What happened since the last call. */
function events(): string[] {
  const seen = log;
  log = [];
  return seen;
}

const oneFrame = () => play(1 / 60);

beforeAll(() => {
  run();
});

beforeEach(() => {
  // Copied, because `destroy` takes the node out of the very list being walked. The callbacks this
  // sets off are why the log is emptied afterwards.
  for (const node of [...game.root.children]) node.destroy();
  log = [];
});

describe('life cycle', () => {
  it('runs every callback in its order through a whole life', async () => {
    const top = probe('top');
    const a = probe('a', top.node);
    const b = probe('b', top.node);
    probe('b1', b.node);
    const off = probe('off', top.node);
    // Switched off before it enters the tree, so it is never loaded and leaves no entry, not even
    // at the end.
    off.node.active = false;
    a.on.onLoad = () => {
      // `b` is already in an active tree here, so the new component loads and enables inside
      // `addComponent`, before it gets its name: hence the two entries with an empty one.
      b.node.addComponent(Probe).name = 'added';
    };
    a.on.onEnable = () => {
      b.node.active = false;
    };

    game.root.addChild(top.node);
    // The component added from another's `onLoad` lives within that call; `b` is switched off before its turn.
    expect(events()).toEqual([
      ...['top onLoad', 'a onLoad', ' onLoad', ' onEnable', 'b onLoad', 'b1 onLoad'],
      ...['top onEnable', 'a onEnable', 'added onDisable'],
    ]);

    await oneFrame();
    expect(events()).toEqual(['top start', 'a start', 'top update', 'a update']);

    // Otherwise `a` would switch `b` off again when the tree comes back.
    a.on = {};
    b.node.active = true;
    expect(events()).toEqual(['b onEnable', 'added onEnable', 'b1 onEnable']);

    top.node.remove();
    expect(events()).toEqual(['top', 'a', 'b', 'added', 'b1'].map((name) => `${name} onDisable`));
    await oneFrame();
    expect(events()).toEqual([]);

    game.root.addChild(top.node);
    events();
    // `b`, `added` and `b1` were off before their first frame, so they start now, while `top` and
    // `a` do not start twice. The tree ends within `a`'s update, so those behind it get none.
    a.on.update = () => top.node.destroy();
    await oneFrame();
    expect(events()).toEqual([
      ...['b start', 'added start', 'b1 start', 'top update', 'a update'],
      ...['top', 'a', 'b', 'added', 'b1'].map((name) => `${name} onDisable`),
      // Components that were never loaded get no `onDestroy`.
      ...['top', 'a', 'b', 'added', 'b1'].map((name) => `${name} onDestroy`),
    ]);
    expect([top, off, b.node].map(isValid)).toEqual([false, false, false]);
    expect(a.node.name).toBe('a');
  });

  it('survives children that vanish, and a second end, inside the callbacks', () => {
    const top = probe('top', game.root);
    const child = probe('child', top.node);
    const sibling = probe('sibling', game.root);
    // The child leaves while its parent is being switched off: it gets one `onDisable` and
    // outlives the parent. The nested `destroy` below must not lead to a second `onDestroy`.
    top.on.onDisable = () => top.node.removeChildren();
    top.on.onDestroy = () => top.node.destroy();
    events();
    top.node.destroy();
    expect(events()).toEqual(['top onDisable', 'child onDisable', 'top onDestroy']);
    expect(isValid(child)).toBe(true);
    expect(game.root.children).toEqual([sibling.node]);

    sibling.node.addChild(child.node);
    sibling.on.onDisable = () => child.node.destroy();
    events();
    sibling.node.active = false;
    expect(events()).toEqual(['sibling onDisable', 'child onDisable', 'child onDestroy']);

    game.root.addChild(top.node);
    top.node.active = false;
    top.node.active = true;
    expect(events()).toEqual([]);
  });

  it('updates by order, then by time of enabling, the new ones from the next frame on', async () => {
    probe('late', game.root, LateProbe);
    const first = probe('first', game.root);
    probe('second', game.root);
    first.on.update = () => {
      // Cleared first, or the next frame would add another `new`.
      first.on = {};
      probe('new', game.root);
    };
    await oneFrame();
    // Enabling again sends `first` behind `new` within the same update order, without a second
    // `start`.
    first.enabled = false;
    first.enabled = true;
    events();
    await oneFrame();
    expect(events()).toEqual(['new start', 'second update', 'new update', 'first update', 'late update']);
  });

  it('lets a start switch others off and on', async () => {
    const runs = probe('runs', game.root);
    await oneFrame();
    // Made before `first`, so its own start is over when it is switched off and on; it then
    // updates behind `first`. `second` is switched off before its turn and stays silent.
    const twice = probe('twice', game.root);
    const first = probe('first', game.root);
    const second = probe('second', game.root);
    first.on.start = () => {
      runs.enabled = false;
      second.enabled = false;
      twice.enabled = false;
      twice.enabled = true;
    };
    await oneFrame();
    events();
    await oneFrame();
    expect(events()).toEqual(['first update', 'twice update']);
  });

  it('logs what a callback throws or rejects, and goes on', async () => {
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
    const broken = probe('broken', game.root);
    const fine = probe('fine', game.root);
    broken.on.update = () => {
      throw new Error('one');
    };
    // Replaces the method itself, so the error arrives through the returned promise instead of a
    // throw.
    fine.update = () => Promise.reject(new Error('two'));
    events();
    await oneFrame();
    expect(logged.mock.calls.map(([where, error]) => [where, error.message])).toEqual([
      [expect.stringContaining('"broken"'), 'one'],
      [expect.stringContaining('"fine"'), 'two'],
    ]);
    logged.mockRestore();
  });
});

describe('tree', () => {
  it('places children by an index that is applied once', () => {
    const parent = new Node();
    const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name) => new Node(name)) as [Node, Node, Node, Node];
    const names = () => parent.children.map((child) => child.name).join('');
    // An index past the end means the end and is not remembered: `a` at 1000 and `b` at 2 give
    // "ab", then `c` at 0 gives "cab". A child added again is taken out first: `d` at 2 in "abc"
    // gives "abdc".
    parent.addChild(a, 1000);
    parent.addChild(b, 2);
    parent.addChild(c, 0);
    expect(names()).toBe('cab');
    parent.addChild(d, 1);
    c.setIndex(100);
    expect(names()).toBe('dabc');
    parent.addChild(d, 2);
    expect(names()).toBe('abdc');
    expect(() => a.addChild(parent)).toThrow();
  });

  it('finds nodes by path, and components by class, base class or name', () => {
    register('Probe', Probe);
    game.addScene('test', (canvas) => probe('GameUI', canvas, LateProbe));
    game.runScene('test');
    const late = find('Canvas/GameUI')?.getComponent(Probe);
    expect(late).toBeInstanceOf(LateProbe);
    expect(game.root.findComponents('Probe')).toEqual([late]);
    expect(find('Canvas/Nothing/GameUI')).toBeNull();
    // A subclass does not inherit the registered name of its base.
    expect([nameOf(Probe), nameOf(LateProbe)]).toEqual(['Probe', '']);
    expect(() => classOf('NoSuchForm')).toThrow('NoSuchForm');
  });

  it('keeps persistent nodes over a change of scene', () => {
    game.addScene('test', () => {});
    game.runScene('test');
    const music = probe('music', find('Canvas'));
    game.persist(music.node);
    // Fetched before the change, since afterwards the path leads to the new canvas.
    const old = find('Canvas');
    game.runScene('test');
    expect([isValid(old), isValid(music)]).toEqual([false, true]);
    expect(game.root.children.map((node) => node.name)).toEqual(['Canvas', 'music']);
  });
});

describe('events', () => {
  it('calls the listeners of the moment, each once', () => {
    const node = new Node();
    const calls: string[] = [];
    const owner = { tag: 'owner' };
    function listener(this: typeof owner, value: number) {
      calls.push(`${this.tag} ${value}`);
      node.off('hit', removed);
      node.on('hit', added);
    }
    const removed = () => calls.push('removed');
    const added = () => calls.push('added');
    // The same listener with the same owner counts once. In the first emit `removed` goes before
    // its turn, and `added` waits for the next emit.
    node.on('hit', listener, owner);
    node.on('hit', listener, owner);
    node.once('hit', () => calls.push('once'));
    node.on('hit', removed);
    node.emit('hit', 1);
    expect(calls).toEqual(['owner 1', 'once']);
    node.emit('hit', 2);
    expect(calls.slice(2)).toEqual(['owner 2', 'added']);
  });

  it('forgets listeners with the component they belong to', () => {
    const node = new Node();
    const gone = probe('gone');
    const heard = vi.fn();
    // The owner also sets the listener's lifetime: destroying `gone` takes it off a different
    // node.
    node.on('hit', heard, gone);
    gone.destroy();
    node.emit('hit');
    expect(heard).not.toHaveBeenCalled();
    expect(node.listensTo('hit')).toBe(false);
  });
});
