/*
 * Drives a tab bar, an accordion menu and a chooser on a headless stage, mostly by taps and drags,
 * as a player would. The stage form is described once as a prefab and built anew before each test,
 * so selections and fillings do not leak from one test to the next. A test awaits the component's
 * init, because the node lists are read right after it, then compares places, active flags and the
 * arguments that reached the callback. Places are centres of nodes, with y falling towards the
 * bottom.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BinderForm } from '../../src/components/base';
import { BaseComboBox, BaseMenu, BaseMenuGrid, SlideMenu, SlideSubMenuGrid } from '../../src/components/menu';
import { comboBox, slideMenu, tab } from '../../src/components/menu/look';
import type { MenuLabelInfo } from '../../src/config/records/scene';
import { RED_DOT_TYPE } from '../../src/define/client';
import { assets, game, instantiate, type Node, prefab, register, Sprite } from '../../src/engine';
import { play, press, tap } from '../../src/engine/headless';
import { openStage } from '../core/stage';

class MenuStage extends BinderForm {
  tabsNode: Node | null = null;
  slideMenuNode: Node | null = null;
  chooserNode: Node | null = null;
}
register('MenuStage', MenuStage);

let stage: Node;

// The image listed after the prefabs is the one that the tab with the picture 'mail' shows later.
// No image 'missing' is listed, which the same test relies on.
beforeAll(() =>
  openStage(
    {
      'prefabs/form/menu/BaseMenuGrid': tab,
      'prefabs/form/MenuStage': prefab(MenuStage, {}, (ui) => [
        ui.node('tabsNode', { at: [-600, 200], with: [BaseMenu] }),
        slideMenu(ui, 'slideMenuNode', { size: [220, 600], at: [-600, -100] }),
        comboBox(ui, 'chooserNode', [500, 0]),
      ]),
    },
    ['image/form/label/mail'],
  ),
);

// The previous stage has to go first, or its nodes would lie in the same place as the new ones and
// could take their taps. Before the first test there is none, hence the optional call.
beforeEach(async () => {
  stage?.destroy();
  stage = instantiate(await assets.load('prefabs/form/MenuStage', 'prefab'));
  game.root.child('Canvas')!.addChild(stage);
});

const labels = (...indexes: number[]): MenuLabelInfo[] =>
  indexes.map((menuIndex) => ({ menuIndex, menuLabel: `tab ${menuIndex}` }));
const active = (nodes: readonly Node[]) => nodes.map((node) => node.active);
/**
 * A node that has no setRedDot child counts as one without a dot.
 */
const dotted = (nodes: readonly Node[]) => nodes.map((node) => node.child('setRedDot')?.active ?? false);

it('lays tabs out, selects by their numbers and reports every tap', async () => {
  const menu = stage.findComponent(BaseMenu)!;
  const list = labels(1, 2, 3, 4);
  const callBack = vi.fn();
  const arrMenuItemDataList = [{ desc: 'first' }, 7];
  await menu.init({ direction: 'horizontal', arrMenuLabelInfoList: list, arrMenuItemDataList, callBack });
  const { width, height, anchorX } = menu.node;
  expect({ width, height, anchorX }).toEqual({ width: 4 * 124, height: 46, anchorX: 0 });
  // Tabs are 124 wide and the bar is anchored at its left end, so the centres are 62, 62 + 124 =
  // 186 and so on.
  expect(menu.arrMenuNodeList.map((node) => node.x)).toEqual([62, 186, 310, 434]);
  expect(menu.getCurrentMenuGrid()).toBeNull();

  // Selecting goes by menuIndex, not by position. It does not call the callback: the list of calls
  // further down holds the tap alone.
  menu.updateMenuStatus(2);
  const looks = menu.arrMenuNodeList.map((node) => node.getComponent(BaseMenuGrid)!.menuDownNode);
  expect(active(looks)).toEqual([false, true, false, false]);
  const { menuIndex, upLabel } = menu.getCurrentMenuGrid()!;
  expect({ menuIndex, text: upLabel!.text }).toEqual({ menuIndex: 2, text: 'tab 2' });
  // No tab has the number 9. All tabs lose the selected look, yet selectIndex keeps the last
  // number that was found.
  menu.updateMenuStatus(9);
  expect({ looksSelected: active(looks), selectIndex: menu.selectIndex }).toEqual({
    looksSelected: [false, false, false, false],
    selectIndex: 2,
  });
  tap(menu.arrMenuNodeList[1]!);
  // The callback gets the number of the tab, the item data at the same position (7 is the second
  // entry) and the label record itself.
  expect(callBack.mock.calls).toEqual([[2, 7, list[1]]]);

  // Red dots are keyed by menuIndex too, so key 3 marks the third tab, at position 2.
  menu.distRedDots = { 3: RED_DOT_TYPE.DOT };
  menu.refreshMenuRedDot();
  expect(dotted(menu.arrMenuNodeList)).toEqual([false, false, true, false]);
});

it('shows the tabs of the last filling alone, with pictures in place of texts', async () => {
  const menu = stage.findComponent(BaseMenu)!;
  await menu.init({ direction: 'vertical', arrMenuLabelInfoList: [] });
  // Both fillings are under way at once. The later one must win whatever the order in which their
  // loading ends, leaving two tabs and not four or six.
  await Promise.all([menu.updateMenuData(labels(0, 1, 2, 3)), menu.updateMenuData(labels(5, 6))]);
  expect(active(menu.arrMenuNodeList)).toEqual([true, true]);
  expect([menu.node.width, menu.node.height]).toEqual([124, 2 * 46]);

  const grid = menu.arrMenuNodeList[0]!.getComponent(BaseMenuGrid)!;
  // The label node is pointed at the stage, which gets a Sprite of its own, so that the picture
  // set for the label can be read back from there.
  grid.upLabelNode = stage;
  const sprite = stage.addComponent(Sprite);
  const shows = async (upLabelImage?: string) => {
    await menu.updateMenuData([{ menuIndex: 5, menuLabel: 'mail', upLabelImage }]);
    return { text: grid.upLabel.text, picture: sprite.frame?.name };
  };
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(await shows('mail')).toEqual({ text: '', picture: 'mail' });
  // Without a picture the text returns and the old frame must be cleared, or the tab would show
  // both. A picture that cannot be loaded ends the same way.
  expect(await shows()).toEqual({ text: 'mail', picture: undefined });
  expect(await shows('missing')).toEqual({ text: 'mail', picture: undefined });
});

it('opens one entry of the accordion and moves the others down', async () => {
  const menu = stage.findComponent(SlideMenu)!;
  // The heights are set on the roots of the loaded prefabs, before init makes cells from them. The
  // places expected below follow from 80 for an entry and 60 for a sub-entry.
  for (const [name, height] of Object.entries({ SlideMenuGrid: 80, SlideSubMenuGrid: 60 })) {
    (await assets.load(`prefabs/form/menu/${name}`, 'prefab')).root.height = height;
  }
  const subs = (menuIndex: number, ...indexes: number[]) => ({
    menuIndex,
    menuLabel: `entry ${menuIndex}`,
    arrSubMenuLabelList: indexes.map((subMenuIndex) => ({ menuIndex, subMenuIndex, subMenuLabel: `${subMenuIndex}` })),
  });
  const callBack = vi.fn();
  const list = [...labels(1), subs(2, 10, 11, 12), subs(3, 20), ...labels(4)];
  await menu.init({ rowSpaceY: 5, subSpaceY: 1, arrMenuLabelInfoList: list, callBack });
  const layout = () => ({ entries: menu.arrMenuNodeList.map((node) => node.y), height: menu.menuGridNode!.height });
  // An entry takes 80 + 5 = 85, so the centres are 85 apart and four entries make 340.
  expect(layout()).toEqual({ entries: [-40, -125, -210, -295], height: 340 });

  const subNodes = menu.arrSubMenuNodeList;
  const chosen = () => subNodes.map((node) => node.active && node.getComponent(SlideSubMenuGrid)!.subDownNode.active);
  tap(menu.arrMenuNodeList[1]!);
  // Three sub-entries take 3 * (60 + 1) = 183. The entries below move from -210 to -393 and from
  // -295 to -478, and the height grows from 340 to 523.
  expect(layout()).toEqual({ entries: [-40, -125, -393, -478], height: 523 });
  // The opened entry ends at -125 - 40 = -165. A gap of 1 and half a sub-entry of 30 lead to -196,
  // then each next one is 61 lower.
  expect(subNodes.map((node) => node.y)).toEqual([-196, -257, -318]);
  expect(chosen()).toEqual([true, false, false]);
  tap(subNodes[2]!);
  expect(chosen()).toEqual([false, false, true]);
  // Tapping the entry that is already open neither folds it nor reports again, as the calls
  // compared at the end show.
  tap(menu.arrMenuNodeList[1]!);
  expect(menu.getCurrentMenuGrid()?.menuLabelInfo).toBe(list[1]);

  menu.distSubRedDots = { 11: RED_DOT_TYPE.DOT };
  menu.refreshSubMenuRedDot();
  expect(dotted(subNodes)).toEqual([false, true, false]);
  // The sub-entry nodes are reused: the third entry has one sub-entry, so the first node stays
  // active and the other two are hidden.
  tap(menu.arrMenuNodeList[2]!);
  expect(active(subNodes)).toEqual([true, false, false]);
  // An entry without sub-entries reports -1 in place of a sub-entry's number.
  tap(menu.arrMenuNodeList[3]!);
  expect(active(subNodes)).toEqual([false, false, false]);
  expect(callBack.mock.calls).toEqual([
    [2, 10],
    [2, 12],
    [3, 20],
    [4, -1],
  ]);
});

it('keeps a heading under the finger that has scrolled to it, and all others within reach', async () => {
  const menu = stage.findComponent(SlideMenu)!;
  const arrSubMenuLabelList = Array.from({ length: 15 }, (_, i) => ({
    menuIndex: 1,
    subMenuIndex: i,
    subMenuLabel: String(i),
  }));
  const list = [{ ...labels(1)[0]!, arrSubMenuLabelList }, ...labels(2, 3)];
  await menu.init({ rowSpaceY: 5, subSpaceY: 1, arrMenuLabelInfoList: list });
  menu.updateMenuStatus(1, 0);
  // The drag is far longer than the content, so the list ends up at its lower end. The second of
  // play lets it settle before the taps.
  press(menu.arrSubMenuNodeList[3]!).moveBy(0, 2000).release();
  await play(1);
  // Tapped last, the first entry opens again and pushes the others down.
  for (const index of [3, 2, 1]) {
    tap(menu.arrMenuNodeList[index - 1]!);
    await play(0.1);
    expect(menu.selectIndex).toBe(index);
  }
});

it('scrolls to the page that a screen opens', async () => {
  const menu = stage.findComponent(SlideMenu)!;
  const indexes = Array.from({ length: 30 }, (_, i) => i + 1);
  await menu.init({ rowSpaceY: 5, subSpaceY: 1, arrMenuLabelInfoList: labels(...indexes) });
  const tapped = vi.fn();
  for (const index of [30, 1, 15]) {
    menu.updateMenuStatus(index);
    const node = menu.arrMenuNodeList[index - 1]!;
    // The listener sits on the node itself, so it counts a tap only if the scrolling has brought
    // that node to where a finger can reach it.
    node.on('touch-end', tapped);
    tap(node);
  }
  expect(tapped).toHaveBeenCalledTimes(3);
});

it('is shaded at its lower edge while it goes on there', async () => {
  const menu = stage.findComponent(SlideMenu)!;
  const shadeWith = async (count: number, edge: 'Top' | 'Bottom') => {
    const indexes = Array.from({ length: count }, (_, i) => i + 1);
    await menu.init({ rowSpaceY: 5, subSpaceY: 1, arrMenuLabelInfoList: labels(...indexes) });
    menu.scrollView[`scrollTo${edge}`]();
    await play(0.05);
    // A shade that does not exist counts as invisible, which is as good for a list short enough to
    // fit.
    return menu.scrollView.node.child('moreBelow')?.opacity ?? 0;
  };
  expect([await shadeWith(3, 'Top'), await shadeWith(30, 'Top'), await shadeWith(30, 'Bottom')]).toEqual([0, 255, 0]);
});

it('takes a double tap on an entry for one choice, though folding up has moved another under the finger', async () => {
  const menu = stage.findComponent(SlideMenu)!;
  const callBack = vi.fn();
  const arrSubMenuLabelList = [0, 1, 2].map((subMenuIndex) => ({ menuIndex: 1, subMenuIndex, subMenuLabel: '' }));
  const list = [{ ...labels(1)[0]!, arrSubMenuLabelList }, ...labels(2, 3, 4, 5, 6)];
  await menu.init({ rowSpaceY: 5, subSpaceY: 1, arrMenuLabelInfoList: list, callBack });
  menu.updateMenuStatus(1, 0);
  // The point is read before the first tap. That tap folds up the three sub-entries of the first
  // entry and moves the second one away, so a later entry lies at this point for the second tap.
  const at = menu.arrMenuNodeList[1]!.seenMiddle;
  tap(at);
  await play(0.1);
  tap(at, true);
  expect(callBack.mock.calls).toEqual([[2, -1]]);
});

it('opens the chooser, reports a choice and shows it', async () => {
  const box = stage.findComponent(BaseComboBox)!;
  const callBack = vi.fn();
  const choices = ['on', 'busy', 'off'].map((comboBoxLabel, i) => ({
    comboBoxLabel,
    comboBoxIndex: i,
    comboStatus: i,
  }));
  const option = {
    comboItemClassName: 'BaseComboListItem',
    distComboBoxStatusIcon: {},
    arrComboBoxDataList: ['a', 'b'],
  };
  await box.init({ ...option, arrComboBoxLabelInfoList: choices, callBack });
  await box.updateComboBoxData(1, choices);
  const list = box.comboBoxListNode;
  expect({ choice: box.comboBoxNameLabel.text, isListOpen: list.active }).toEqual({
    choice: 'busy',
    isListOpen: false,
  });
  tap(box.comboBoxNode);
  expect({ isListOpen: list.active, arrowAngle: box.upDownStatusNode.angle }).toEqual({
    isListOpen: true,
    arrowAngle: 180,
  });
  tap(box.arrComboListItemList[0]!);
  // The first argument is left out of the comparison. The others are the record of the choice and
  // the data at the same position.
  expect(callBack.mock.calls[0]!.slice(1)).toEqual([choices[0], 'a']);
  // A choice leaves the list open; a second tap on the box closes it and turns the arrow back.
  expect(list.active).toBe(true);
  tap(box.comboBoxNode);
  expect({ isListOpen: list.active, arrowAngle: box.upDownStatusNode.angle }).toEqual({
    isListOpen: false,
    arrowAngle: 0,
  });
});
