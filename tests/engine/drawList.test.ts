/*
 * Builds the list of what is to be drawn from a tree of nodes and reduces it to names, nested
 * wherever a mask forms a group. Every test starts from the same tree, a page with a, which holds
 * a1, and b. The last test runs the whole loop to see that a failed frame leaves no swapped
 * children behind.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { game } from '../../src/engine/core/loop';
import { Node } from '../../src/engine/core/node';
import { buildDrawList, type DrawGroup, isGroup, placeNodes } from '../../src/engine/drawList';
import { device, play, run } from '../../src/engine/headless';
import { Mask } from '../../src/engine/ui/mask';
import { UIRenderer } from '../../src/engine/ui/renderer';

/**
 * Adds nothing to the base renderer; it just gives a node an entry in the list.
 */
class Stroke extends UIRenderer {}

type Names = (string | Names)[];

function names(group: DrawGroup): Names {
  return group.items.map((entry) => (isGroup(entry) ? names(entry) : entry.component.node.name));
}

function list(): DrawGroup {
  placeNodes(game.root);
  return buildDrawList(game.root);
}

function add(name: string, parent: Node): Node {
  const node = new Node(name);
  node.addComponent(Stroke);
  parent.addChild(node);
  return node;
}

let page: Node;
let a: Node;
let b: Node;

beforeEach(() => {
  // Goes through a copy, because destroying a node takes it out of the children.
  for (const old of [...game.root.children]) old.destroy();
  page = add('page', game.root);
  a = add('a', page);
  add('a1', a);
  b = add('b', page);
});

describe('draw list', () => {
  it('holds what is active and enabled, children over parents, masked parts nested', () => {
    a.addComponent(Mask);
    add('hidden', page).active = false;
    add('disabled', page).getComponent(Stroke)!.enabled = false;
    expect(names(list())).toEqual(['page', 'a', ['a1'], 'b']);
    a.getComponent(Mask)!.enabled = false;
    b.setIndex(0);
    expect(names(list())).toEqual(['page', 'b', 'a', 'a1']);
  });

  it('takes swapped children in their order, with the place and opacity of their real parents', () => {
    page.opacity = 102;
    a.opacity = 127.5;
    a.x = 40;
    const a1 = a.child('a1')!;
    a1.x = 2;
    page.drawChildren = [a1, b, a];
    // Without this a1 would be drawn twice, once for the page and once for its real parent.
    a.drawChildren = [];
    const { items } = list();
    expect(names({ items } as DrawGroup)).toEqual(['page', 'a1', 'b', 'a']);
    // The place and opacity come through a although the page draws a1: 40 + 2 = 42, and 102/255 ×
    // 127.5/255 = 0.4 × 0.5 = 0.2.
    expect(items[1]).toMatchObject({ opacity: 0.2, matrix: { tx: 42 } });
    expect(page.children).toEqual([a, b]);
  });

  it('is left as it was when drawing fails, and drawn again in the next frame', async () => {
    run();
    game.on('before-draw', () => {
      page.drawChildren = [b];
    });
    game.on('after-draw', () => {
      page.drawChildren = null;
    });
    const draw = vi.spyOn(device(), 'draw').mockImplementationOnce(() => {
      throw new Error('context lost');
    });
    await expect(play(1 / 60)).rejects.toThrow('context lost');
    // The handler for after-draw must have run in spite of the error, or the swapped order would
    // stay on the page.
    expect(page.drawChildren).toBeNull();
    await play(1 / 60);
    expect(names(draw.mock.lastCall![0])).toEqual(['page', 'b']);
  });
});
