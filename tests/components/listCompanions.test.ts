/*
 * Checks the two companions of a list, `fitted` and `quiet`, and the shade at its lower edge. A
 * pop-up with a title, a note, a list and a button is filled with different numbers of rows, and
 * the tests read how its parts move and what it says. The height of a row and the size of the list
 * in the prefab give all expected numbers.
 */
import { beforeAll, expect, it } from 'vitest';
import { panel } from '../../src/components/kit';
import { fitted, quiet, ScrollListItem, setUpList } from '../../src/components/list';
import { assets, game, instantiate, Label, type Node, prefab, register } from '../../src/engine';
import { play } from '../../src/engine/headless';
import { openStage } from '../core/stage';

class PlainRow extends ScrollListItem<string> {}
register('PlainRow', PlainRow);

class RowsPopup extends ScrollListItem {
  listNode: Node | null = null;
  noteLabel: Label | null = null;
  okNode: Node | null = null;
}
register('RowsPopup', RowsPopup);

/**
 * The list is 450 high in the prefab, so exactly five rows fit.
 */
const ROW = 90;

beforeAll(() =>
  openStage({
    'prefabs/form/PlainRow': prefab(PlainRow, { size: [400, ROW] }, () => []),
    'prefabs/form/RowsPopup': prefab(RowsPopup, {}, (ui) => [
      ...panel(ui, { size: [500, 640], title: '奖励' }, [
        ui.label('noteLabel', { at: [0, 240] }),
        ui.plain({ name: 'ground', size: [420, 460] }, [
          ui.scrollList('listNode', { size: [400, 450], with: [fitted(3), quiet('ledger', 'nothing', 'no more')] }),
        ]),
        ui.node('okNode', { at: [0, -270] }),
      ]),
    ]),
  }),
);

it('a pop-up is as high as its rows, from a few up, and says so when there are none', async () => {
  const popup = instantiate(await assets.load('prefabs/form/RowsPopup', 'prefab'));
  game.root.child('Canvas')!.addChild(popup);
  const content = popup.child('panelContent')!;
  const ground = content.child('ground')!;
  const listNode = ground.child('_Node$listNode')!;
  const list = await setUpList(listNode, PlainRow);
  // Fills the list and reads the result at once, since the heights follow within the same call. A
  // missing picture and a hidden one both count as no words.
  const look = (rows: number) => {
    list.updateListData(Array.from({ length: rows }, () => 'row'));
    const picture = listNode.child('quiet');
    return {
      list: listNode.height,
      tray: popup.child('panel')!.height,
      ground: ground.height,
      parts: ['_Label$noteLabel', '_Node$okNode', 'panelTop'].map((name) => content.child(name)!.y),
      words: picture?.active ? picture.findComponent(Label)!.text : '',
    };
  };
  // Seven rows need 630, more than the 450 of the prefab, so everything keeps its full size.
  const full = look(7);
  expect(full).toMatchObject({ list: 450, ground: 460, parts: [240, -270, 320], words: '' });
  expect(look(0)).toMatchObject({ words: 'nothing' });
  // Three rows are the fewest that `fitted(3)` makes room for: 3 * 90 = 270, which is 180 less
  // than 450. The tray and the ground lose the same 180, and the parts above and below move 90
  // towards the middle, such as the note from 240 to 150.
  const short = { list: 270, tray: full.tray - 180, ground: 280, parts: [150, -180, full.parts[2]! - 90] };
  expect(look(1)).toEqual({ ...short, words: 'no more' });
  expect(look(3)).toEqual({ ...short, words: '' });
  expect(look(4).list).toBe(4 * ROW);
  // Growing back gives exactly the first numbers, so the shifts don't add up over several
  // fillings.
  expect(look(9)).toEqual(full);
  // The new records show from the first row on, although the list has another height now.
  list.replaceListData(['row']);
  // At the first row, the content's y is half the height of the list: 225 for a height of 450, and
  // 135 now that it is 270.
  expect(list.content.y - listNode.height / 2).toBe(0);
});

it('a list is shaded at its lower edge while it goes on there', async () => {
  const popup = instantiate(await assets.load('prefabs/form/RowsPopup', 'prefab'));
  game.root.child('Canvas')!.addChild(popup);
  const listNode = popup.find('panelContent/ground/_Node$listNode')!;
  const list = await setUpList(listNode, PlainRow);
  // A `start` of -1 shows the end of the list. The shade may not exist yet, which counts as
  // opacity 0.
  const shadeAt = async (rows: number, start = 0) => {
    list.updateListData(
      Array.from({ length: rows }, () => 'row'),
      start,
    );
    await play(0.05);
    return listNode.child('moreBelow')?.opacity ?? 0;
  };
  // Five rows fill the 450 exactly and leave nothing below. Nine need 810, so there is a shade,
  // except at the end of the list. The calls share one list and run in turn, so the shade must
  // also come back and go again.
  const shades = [await shadeAt(5), await shadeAt(9), await shadeAt(9, -1), await shadeAt(9), await shadeAt(0)];
  expect(shades).toEqual([0, 255, 0, 255, 0]);
});
