/*
 * Tries the shared parts that cells are built from: binding nodes to fields by name, filling
 * places with cells, setting pictures, red dots and taps. The two cell classes below are
 * registered and have prefabs on the stage, so `fillSlots` can make them from the class alone. The
 * tests on filling and pictures start several requests without waiting in between, because what
 * counts is which request came last. Each test builds its own nodes and reads the result from
 * them.
 */
import { beforeAll, expect, it, vi } from 'vitest';
import { BinderForm, binder, fillSlots, onTap, setPicture, showRedDot } from '../../src/components/base';
import { RED_DOT_TYPE } from '../../src/define/client';
import { Button, game, type Label, Node, prefab, register, Sprite } from '../../src/engine';
import { device, play, tap } from '../../src/engine/headless';
import { openStage } from '../core/stage';

class PropCell extends BinderForm {
  nameLabel: Label | null = null;
  deepLabel: Label | null = null;
  updateItem(record: string, index: number) {
    this.nameLabel!.text = `${index} ${record}`;
  }
}
register('PropCell', PropCell);

/**
 * Both methods are mocks held by each cell, so calls can be counted and their order compared. The
 * mocked `updateItem` also keeps the inherited one from running, which would fail here: this
 * prefab has no label.
 */
class WiredCell extends PropCell {
  bindComponent = vi.fn(() => binder.bindComponent(this));
  override updateItem = vi.fn();
}
register('WiredCell', WiredCell);

const prefabs = {
  'prefabs/test/PropCell': prefab(PropCell, { size: [60, 60] }, (ui) => [ui.label('nameLabel')]),
  'prefabs/test/WiredCell': prefab(WiredCell, {}),
};

beforeAll(() => openStage(prefabs, ['image/a', 'image/b']));

it('binds nodes by their names', () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const root = new Node('root');
  const add = (name: string, parent = root) => {
    const node = new Node(name);
    parent.addChild(node);
    return node;
  };
  const cell = root.addComponent(PropCell);
  // Neither the node whose name ends in `#` nor the one below it is bound or logged.
  const skipped = add('_Label$nameLabel#');
  add('_Label$nameLabel', skipped);
  // These names don't fit the pattern of one type and one field, or name another type than the
  // field's. Each is logged, and the search ends there: the real labels below them don't reach
  // `deepLabel`.
  for (const name of ['_Label', '_Label$a$b', '_Text$nameLabel'])
    add('_Label$deepLabel', add(name)).addComponent('Label');
  // A well-formed name without a matching field is passed over without a log line.
  add('_Label$unknown');
  binder.bindComponent(cell);
  expect([cell.nameLabel, cell.deepLabel]).toEqual([null, null]);
  expect(log.mock.calls.map(([text]) => text.split(' ')[0])).toEqual(['_Label', '_Label$a$b', '_Text$nameLabel']);

  const label = add('_Label$nameLabel', add('panel')).addComponent<Label>('Label');
  binder.bindComponent(cell);
  expect(cell.nameLabel).toBeNull();
  // A cell that was bound once keeps its `$collector`, and binding it again finds no new nodes.
  // Only with the collector cleared is the tree searched afresh.
  cell.$collector = null;
  binder.bindComponent(cell);
  expect(cell.nameLabel).toBe(label);
});

it('makes one cell for each place and fills it again', async () => {
  const slots = new Node();
  for (let i = 0; i < 3; i++) slots.addChild(new Node());
  const onMake = vi.fn();
  const fill = (...records: string[]) => fillSlots(slots, PropCell, records, { onMake });
  // The two fills overlap, and the later records win in both places. The third place has no
  // record: it gets a cell too, but `updateItem` isn't called for it, or its text would be "2
  // undefined".
  const [, cells] = await Promise.all([fill('old', 'older'), fill('fire', 'coin')]);
  expect(cells.map((cell) => cell.nameLabel?.text)).toEqual(['0 fire', '1 coin', '']);
  expect(await fill('gem')).toEqual(cells);
  expect(slots.children.map((slot) => ({ isShown: slot.active, cells: slot.children.length }))).toEqual([
    { isShown: true, cells: 1 },
    { isShown: false, cells: 1 },
    { isShown: false, cells: 1 },
  ]);
  // Three fills with five records in all have made only three cells, one for each place.
  expect(onMake).toHaveBeenCalledTimes(3);
});

it('lets the cells in its places bind themselves in their own way', async () => {
  const slots = new Node();
  slots.addChild(new Node());
  await fillSlots(slots, WiredCell, ['fire']);
  const [cell] = await fillSlots(slots, WiredCell, ['coin']);
  expect(cell!.bindComponent).toHaveBeenCalledOnce();
  expect(cell!.bindComponent).toHaveBeenCalledBefore(cell!.updateItem);
});

it('shows the picture asked for last, whichever arrives last', async () => {
  const arrive: Record<string, () => void> = {};
  const readPicture = device().readPicture.bind(device());
  // Holds back each picture until the test calls `arrive` with its URL, so the test decides the
  // order of arrival.
  vi.spyOn(device(), 'readPicture').mockImplementation(async (url) => {
    await new Promise<void>((resolve) => {
      arrive[url] = resolve;
    });
    return readPicture(url);
  });
  const sprite = new Node().addComponent(Sprite);
  void setPicture(sprite, 'image/a/spriteFrame');
  void setPicture(sprite, 'image/b');
  // Both requests must have got as far as `readPicture`, or `arrive` would have no entries to
  // call.
  await play(0);
  arrive['/content/image/b.png']!();
  await play(0);
  arrive['/content/image/a.png']!();
  await play(0);
  expect(sprite.frame?.path).toBe('image/b');
  void setPicture(sprite, 'image/a/spriteFrame');
  // An empty path counts as a request too: it clears the sprite, and the picture asked for just
  // before must not come back.
  void setPicture(sprite, '');
  await play(0);
  expect(sprite.frame).toBeNull();
});

it('shows a red dot only while it is asked for', () => {
  const button = new Node();
  button.setSize(100, 40);
  showRedDot(button, RED_DOT_TYPE.NONE);
  expect(button.children).toEqual([]);
  showRedDot(button, RED_DOT_TYPE.DOT);
  // Asking for no dot and then for one again leaves a single child, now at the new place.
  showRedDot(button, undefined);
  showRedDot(button, RED_DOT_TYPE.DOT, 5, 6);
  expect(button.children.map(({ name, active, x, y }) => ({ name, active, x, y }))).toEqual([
    { name: 'setRedDot', active: true, x: 5, y: 6 },
  ]);
});

it('takes no second tap until the first has been dealt with', async () => {
  const node = new Node();
  node.setSize(100, 40);
  game.root.child('Canvas')!.addChild(node);
  const button = node.addComponent(Button);
  let answer = (_error?: Error) => {};
  const onFirst = vi.fn();
  const onSecond = vi.fn(
    () =>
      new Promise<void>((resolve, reject) => {
        answer = (error) => (error ? reject(error) : resolve());
      }),
  );
  onTap(button, onFirst);
  onTap(button, onSecond);
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  // The second tap of each round comes while the first is unanswered and is dropped. A failed
  // answer is logged and frees the button just as a good one does. So five taps give three calls:
  // one in each round and one at the end.
  for (const result of [undefined, new Error('lost')]) {
    tap(node);
    tap(node);
    answer(result);
    await play(0);
  }
  tap(node);
  expect(onFirst).not.toHaveBeenCalled();
  expect(onSecond).toHaveBeenCalledTimes(3);
  expect(error).toHaveBeenCalledOnce();
});
