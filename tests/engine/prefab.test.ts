/*
 * Describes one form in `source` and checks what `instantiate` makes of it, from a `Prefab` as
 * well as from a live tree. Names given to the `ui` calls are fields of the form's class, and they
 * show again in the names of the built nodes. `build` makes a fresh tree on each call, so a test
 * may change its own freely. Smaller descriptions cover slots and list cells.
 */
import { beforeAll, expect, it } from 'vitest';
import * as engine from '../../src/engine';
import {
  Button,
  Component,
  type ComponentClass,
  feature,
  instantiate,
  Label,
  Node,
  nameOf,
  Prefab,
  ProgressBar,
  prefab,
  register,
  ScrollView,
  type Skeleton,
  Sprite,
  Toggle,
} from '../../src/engine';
import { run } from '../../src/engine/headless';

/**
 * Empty here: `ui.scrollList` is expected to put it on its node beside a `ScrollView`.
 */
class ScrollList extends Component {}
register('ScrollList', ScrollList);

class RoleView extends Component {
  roleLabel: Label | null = null;
  /**
   * A copy carries this setting over, while `record`, set on a live component, starts as null
   * again.
   */
  kind = 0;
  /** Filled at run time. */
  record: object | null = null;
}
register('RoleView', RoleView);

/**
 * The field names end up in node names, such as `_Label$countLabel`, so renaming one changes the
 * expected outline.
 */
class BagForm extends Component {
  countLabel: Label | null = null;
  closeBtn: Button | null = null;
  listNode: Node | null = null;
  expBar: ProgressBar | null = null;
  lockToggle: Toggle | null = null;
  helpScroll: ScrollView | null = null;
  roleSpine: Skeleton | null = null;
  title = '';
}
register('BagForm', BagForm);

/**
 * The order here is the order of the children, so the unbound title is the first label a search
 * finds. `ui.for(RoleView)` binds `roleLabel` to the nested view instead of the form.
 */
const source = prefab(BagForm, { size: [1600, 720], blocker: true }, (ui) => [
  ui.text('背包', { at: [0, 300], fontSize: 32 }),
  ui.label('countLabel', { text: '0/0', at: [-20, 40], angle: -1440 }),
  ui.button('closeBtn', { at: [600, 300], size: [80, 40], text: '关闭', interactable: false }),
  ui.progressBar('expBar', { size: [200, 20], progress: 0.5, bar: { sprite: {} } }),
  ui.toggle('lockToggle', { size: [30, 30], checked: true, mark: { sprite: {} } }),
  ui.scrollList('listNode', { size: [770, 560] }),
  ui.scrollView('helpScroll', { size: [300, 200] }, [ui.text('说明')]),
  ui.spine('roleSpine', { batched: true }),
  ui.plain({ name: 'role#', with: [feature(RoleView, { kind: 3 })], active: false }, [
    ui.for(RoleView).label('roleLabel', { text: '队长', color: '#ff0000' }),
  ]),
]);

beforeAll(() => {
  run();
});

const build = () => instantiate(new Prefab('prefabs/form/bag/BagForm', source));
const outline = (node: Node): unknown => [node.name, ...node.children.map(outline)];

// A bound part is named for its kind and field, an unbound one plainly. The kind need not be the
// class: the `Skeleton` field gives `_Spine`. Inner parts of the scroll list carry `_Node$`, those
// of the scroll view do not.
it('names nodes for the fields they are bound to', () => {
  expect(outline(build())).toEqual([
    'BagForm',
    ['label'],
    ['_Label$countLabel'],
    ['_Button$closeBtn', ['label']],
    ['_ProgressBar$expBar', ['bar']],
    ['_Toggle$lockToggle', ['mark']],
    ['_Node$listNode', ['_Node$view', ['_Node$content']]],
    ['_ScrollView$helpScroll', ['view', ['content', ['label']]]],
    ['_Spine$roleSpine'],
    ['role#', ['_Label$roleLabel']],
  ]);
});

it('gives components their settings and the parts that belong to them', () => {
  const root = build();
  expect(root.findComponent(Button)!.interactable).toBe(false);
  const { x, y, angle } = root.child('_Label$countLabel')!;
  expect({ x, y, angle }).toEqual({ x: -20, y: 40, angle: -1440 });
  const { progress, bar } = root.findComponent(ProgressBar)!;
  expect(progress).toBe(0.5);
  // Half of 200 is 100, beginning at the left edge, -200 / 2 = -100.
  const { x: barX, width, height } = bar!.node;
  expect({ barX, width, height }).toEqual({ barX: -100, width: 100, height: 20 });
  const { checked, mark } = root.findComponent(Toggle)!;
  expect({ checked, mark: mark!.name, isMarkShown: mark!.active }).toEqual({
    checked: true,
    mark: 'mark',
    isMarkShown: true,
  });
  expect(root.findComponent(RoleView)!.kind).toBe(3);

  const list = root.child('_Node$listNode')!;
  expect(list.getComponent(ScrollList)).not.toBeNull();
  // The content hangs by its top edge from the top of the view, 560 / 2 = 280.
  const content = list.getComponent(ScrollView)!.content!;
  expect(content.name).toBe('_Node$content');
  expect({ y: content.y, anchorY: content.anchorY, width: content.width }).toEqual({ y: 280, anchorY: 1, width: 770 });
});

it('puts slots in centred rows', () => {
  // Three columns 80 apart give -80, 0 and 80, and two rows of 60 give 30 and -30. The short last
  // row starts at the left and is not centred by itself.
  const entry = prefab(BagForm, {}, (ui) => [
    ui.slots('listNode', 5, { at: [10, 0], size: [68, 60], stepX: 80, columns: 3 }, (i) => [ui.text(`${i}`)]),
  ]);
  const slots = instantiate(new Prefab('', entry)).children[0]!;
  expect(slots.x).toBe(10);
  expect(slots.children.map(({ x, y }) => [x, y])).toEqual([
    [-80, 30],
    [0, 30],
    [80, 30],
    [-80, -30],
    [0, -30],
  ]);
  expect(slots.children[4]?.findComponent(Label)?.text).toBe('4');
});

it('copies a live tree with its settings but without what has happened to it', () => {
  const root = build();
  const role = root.findComponent(RoleView)!;
  // Fails the test if it runs, as it would if the copy took over the listeners.
  const clicked = () => expect.unreachable();
  role.record = {};
  root.child('_Button$closeBtn')!.on('click', clicked);
  root.findComponent(Label)!.text = '仓库';
  root.findComponent(ProgressBar)!.progress = 0.25;
  root.setScale(-0.5, 0.5);

  const copy = instantiate(root);
  expect(outline(copy)).toEqual(outline(root));
  const { parent, scaleX, width, active } = copy;
  expect({ parent, scaleX, width, active }).toEqual({ parent: null, scaleX: -0.5, width: 1600, active: true });
  expect(copy.child('role#')?.active).toBe(false);
  expect(copy.findComponents(Label).map((label) => [label.text, label.color, label.node.width])).toEqual(
    root.findComponents(Label).map((label) => [label.text, label.color, label.node.width]),
  );
  const { kind, record } = copy.findComponent(RoleView)!;
  expect({ kind, record }).toEqual({ kind: 3, record: null });
  copy.child('_Button$closeBtn')!.emit('click');

  const bar = copy.findComponent(ProgressBar)!;
  // The reference must lead to the sprite inside the copy: filling the copy's bar leaves the
  // original's at 200 * 0.25 = 50.
  expect(bar.bar).toBe(copy.child('_ProgressBar$expBar')?.child('bar')?.getComponent(Sprite));
  bar.progress = 1;
  expect(root.findComponent(ProgressBar)?.bar?.node.width).toBe(50);
});

it('copies the settings of every component of the engine', () => {
  const classes = Object.values<unknown>(engine).filter((value): value is ComponentClass => {
    return (
      typeof value === 'function' && value.prototype instanceof Component && nameOf(value as ComponentClass) !== ''
    );
  });
  const node = new Node();
  for (const type of classes) node.addComponent(type).name = type.name;
  // Guards the comparison below, which an empty list would pass.
  expect(classes.length).toBeGreaterThan(15);
  expect(instantiate(node).components.map(({ name }) => name)).toEqual(classes.map(({ name }) => name));
});

it('keeps a size given to the shared root, from which lists copy their cells', () => {
  const cell = new Prefab('', prefab(RoleView, { size: [100, 30] }));
  // Written to the prefab's own root, so later copies of that root take 600 x 40 instead of the
  // described 100 x 30.
  cell.root.setSize(600, 40);
  expect(cell.root.width).toBe(600);
  const { width, height } = instantiate(cell.root);
  expect({ width, height }).toEqual({ width: 600, height: 40 });
});
