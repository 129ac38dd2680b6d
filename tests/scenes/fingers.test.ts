/** Two fingers at once, and the mouse pointer, which needs no touch. */
import { describe, expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS, THINGS } from '../../content/cast';
import { formMgr } from '../../src/core/formMgr';
import { BATTLE_DROP_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { hover, press, tap } from '../../src/engine/headless';
import { CardGrid } from '../../src/form/base/CardGrid';
import { closeBattle } from '../../src/gallery/openBattle';
import { cellPoint } from '../play/battle';
import { playing } from './alone';

const { stove, xiaolong } = FOOD_IDS;
const ROW = 0;

/** One finger drags a stove over column 4. `planted` is the column of a dumpling that was placed before. */
async function dragging(planted?: number) {
  const game = await playing();
  const { me, scene, ready, put, foodAt } = game;
  if (planted !== undefined) await put(xiaolong, planted, ROW);
  // The dumpling is made ready before the stove is gripped, so that a second finger can use it at
  // any moment of the drag.
  const other = await ready(xiaolong);
  const at = (column: number) => cellPoint(scene, column, ROW);
  const finger = press(await ready(stove)).moveTo(at(4));
  const growing = async () => {
    await me.wait(0.2);
    // Lists the foods from left to right and leaves out empty columns. A dumpling in column 2 and
    // a stove in column 4 give the same list as one in column 1 and one in column 3, so the order
    // tells the places apart, not the exact columns.
    return [0, 1, 2, 3, 4].map((column) => foodAt(column, ROW)?.modelData.modelID).filter(Boolean);
  };
  return { ...game, other, at, finger, growing };
}

describe('the card that a finger drags', () => {
  test('goes where that one lets go; others only pick up fire meanwhile', async () => {
    const { me, scene, hud, battle, other, at, finger, growing, foodAt } = await dragging();
    await me.until(() => battle.lists.arrFireModelList.length > 0);
    const fire = battle.lists.arrFireModelList[0]!;
    // A copy of the position. The node's own object might be changed in place and would then be
    // compared with itself.
    const place = { ...hud.choice.battleEntityView!.node.position };

    // Three ways in which a second finger might place or choose something: a slide over the field,
    // a tap on another card and a drag of that card. None may move the stove that hangs on the
    // first finger.
    press(at(1)).moveTo(at(2)).release();
    tap(other);
    press(other).moveTo(at(2)).release();
    tap(scene.node.toWorld({ x: fire.position.x, y: fire.position.y + 25 }));
    expect(battle.arrFireFlyingModelList).toContain(fire);
    expect(hud.choice.battleEntityView!.node.position).toMatchObject(place);
    expect(await growing()).toEqual([]);

    finger.moveTo(at(3)).release();
    expect({ growing: await growing(), inColumn3: foodAt(3, ROW)?.modelData.modelID }).toEqual({
      growing: [stove],
      inColumn3: stove,
    });
    // Once the stove has been let go, the same two taps work as usual. The dumpling goes to column
    // 1 and so stands before the stove in column 3.
    tap(other);
    tap(at(1));
    expect(await growing()).toEqual([xiaolong, stove]);
  });

  test('goes back when another finger takes the shovel, and digs up nothing where it is let go', async () => {
    const { me, at, finger, growing } = await dragging(2);
    tap(me.find('shovelBtn'));
    // Let go right over the dumpling in column 2. If the finger's release counted for the shovel,
    // the dumpling would be gone, and if it counted for the stove, there might be something new.
    finger.moveTo(at(2)).release();
    await me.wait(2);
    expect(await growing()).toEqual([xiaolong]);
  });

  test('is not placed when the system takes the finger away, as for a call', async () => {
    const { scene, hud, at, finger, growing } = await dragging();
    finger.cancel();
    expect({ growing: await growing(), isUnderFinger: hud.choice.battleEntityView!.node.active }).toEqual({
      growing: [],
      isUnderFinger: false,
    });
    // The cancelled drag leaves the card chosen, which is why a single tap on a cell is enough to
    // place it below.
    expect(scene.selectBattleCardData?.modelID).toBe(stove);
    tap(at(2));
    expect(await growing()).toEqual([stove]);
  });

  test('lights no cells after a call has taken the finger away, nor after a slide that ends on a taken cell', async () => {
    const { scene, other, at, finger, foodAt } = await dragging(2);
    const lit = () =>
      Object.values(scene.mapGridView.distMapGridNodes).filter(
        ({ mapGridStatusNode }) => mapGridStatusNode?.activeInHierarchy,
      ).length;
    finger.cancel();
    const slide = press(other).moveTo(at(4));
    // Shows that the slide does light cells. Without this, the zeros that follow could come from a
    // count that finds nothing at all.
    expect(lit()).toBeGreaterThan(0);
    slide.cancel();
    expect(lit()).toBe(0);
    // Starts on the taken column 2, crosses the free column 3 and ends on column 2 again. Nothing
    // may be left behind in column 3, neither light nor food.
    press(at(2)).moveTo(at(3)).moveTo(at(2)).release();
    expect({ lit: lit(), onField: foodAt(3, ROW) }).toEqual({ lit: 0, onField: null });
  });

  test('stays in the hand when a window opens under the finger', async () => {
    const { me, scene, at, finger, growing } = await dragging();
    const opening = formMgr.openFormPath(FormPath.SET_UP_FORM);
    await me.finish(opening);
    // The drag began before the window was open and ends after it, over a cell that is free. Only
    // the window keeps the card from being placed.
    finger.moveTo(at(3)).release();
    expect({ growing: await growing(), chosen: scene.selectBattleCardData?.modelID }).toEqual({
      growing: [],
      chosen: stove,
    });
  });

  test('is followed by the one that another finger has taken hold of meanwhile', async () => {
    const { other, at, finger, growing } = await dragging();
    const second = press(other).moveTo(at(1));
    // The first finger places the stove in column 4, and the dumpling under the second finger then
    // takes its turn and goes to column 2.
    finger.release();
    second.moveTo(at(2)).release();
    expect(await growing()).toEqual([xiaolong, stove]);
  });

  test('may be placed by the other thumb while the first one still rests on it', async () => {
    const { at, finger, growing, ready } = await dragging();
    finger.release();
    const thumb = press(await ready(xiaolong));
    // The tap places the dumpling while the thumb is still down on its card. Lifting the thumb
    // afterwards must not undo or repeat that.
    tap(at(1));
    thumb.release();
    expect(await growing()).toEqual([xiaolong, stove]);
  });
});

describe('the card that was chosen by a tap', () => {
  const EDGE = { x: 1300, y: 12 };

  async function choosing() {
    const game = await playing();
    const { scene, ready, foodAt } = game;
    const other = await ready(xiaolong);
    const card = await ready(stove);
    // Chosen by a full tap, press and release, so no finger holds the card when a test begins.
    tap(card);
    const at = (column: number) => cellPoint(scene, column, ROW);
    const chosen = () => scene.selectBattleCardData?.modelID;
    return { ...game, other, card, at, chosen, onField: (column: number) => foodAt(column, ROW)?.modelData.modelID };
  }

  test('is let go when the automatic battle has played it, and is not placed once more before it has cooled down', async () => {
    const { me, battle, card, at, chosen } = await choosing();
    const { uniqueId } = card.getComponent(CardGrid)!.getBattleCardData()!;
    // The finger holds on to the card while the automatic battle plays the very same one. Its
    // release over column 4 must not place a second, so the count stays at 1.
    const finger = press(card).moveTo(at(4));
    tap(me.find('autoBattleBtn'));
    await me.until(() => battle.countOnMap(uniqueId));
    await me.wait(0.1);
    expect(chosen()).toBeUndefined();
    finger.release();
    await me.wait(0.1);
    expect(battle.countOnMap(uniqueId)).toBe(1);
  });

  test('is placed, or left for another, while a palm rolls at the edge; lifting the palm lets go of nothing', async () => {
    const { other, at, chosen, onField } = await choosing();
    const palm = press(EDGE).moveBy(15, 0);
    // While the palm is down, one tap places the stove and the next chooses the dumpling. The
    // palm's release comes last and must not take that choice away.
    tap(at(1));
    tap(other);
    palm.moveBy(15, 0).release();
    expect({ placed: onField(1), chosen: chosen() }).toEqual({ placed: stove, chosen: xiaolong });
    press(EDGE).moveBy(15, 0).release();
    expect(chosen()).toBe(xiaolong);
  });

  test('stays where it is when a palm rolls from the edge onto the field', async () => {
    const { scene, hud, at, chosen, onField } = await choosing();
    const place = { ...hud.choice.battleEntityView!.node.position };
    // The slide ends on a free cell, but it began at the edge and not on the field or on a card,
    // so it places nothing.
    press(EDGE).moveTo(at(2)).release();
    const cells = Object.values(scene.mapGridView.distMapGridNodes);
    expect(cells.filter(({ mapGridStatusNode }) => mapGridStatusNode?.activeInHierarchy)).toEqual([]);
    expect({ onField: onField(2), chosen: chosen() }).toEqual({ onField: undefined, chosen: stove });
    expect(hud.choice.battleEntityView!.node).toMatchObject({ position: place, active: true });
  });

  test('is not dragged along from another card, which is dragged itself as soon as it has cooled down', async () => {
    const { me, other, card, at, chosen, onField } = await choosing();
    tap(at(1));
    tap(other);
    // The stove has just been placed and is cooling down, so dragging its card does nothing, nor
    // does it carry the chosen dumpling along to column 2.
    press(card).moveTo(at(2)).release();
    expect({ onField: onField(2), chosen: chosen() }).toEqual({ onField: undefined, chosen: xiaolong });
    tap(at(2));
    // Pressed while the card is still cooling down and held until it is ready. The drag then works
    // without a new press.
    const finger = press(card);
    await me.until(() => card.getComponent(CardGrid)!.isCanUseCard());
    finger.moveTo(at(3)).release();
    expect(onField(3)).toBe(stove);
  });

  test('follows a finger that slides on from a cell that is taken', async () => {
    const { other, at, onField } = await choosing();
    tap(at(1));
    tap(other);
    // Begins on the stove in column 1, where nothing can be placed, and ends on the free column 2,
    // where the dumpling then goes.
    press(at(1)).moveTo(at(2)).release();
    expect(onField(2)).toBe(xiaolong);
  });

  test('is not chosen again by a finger that rested on it while it was placed', async () => {
    const { me, card, at, chosen, onField } = await choosing();
    const thumb = press(card);
    tap(at(1));
    tap(me.find('shovelBtn'));
    // The stove has been placed and the shovel chosen under the resting thumb. If the release
    // counted as a tap on the card, the stove would take the shovel's place.
    thumb.release();
    expect({ placed: onField(1), chosen: chosen() }).toEqual({ placed: stove, chosen: THINGS.shovel.modelID });
  });
});

describe('what lies on the field', () => {
  const PLACE = { x: 300, y: 0, z: 0 };
  // A single entry with probability 1, so the box leaves no choice of what is in it.
  const box = {
    battleDropType: BATTLE_DROP_TYPE.EQUIP,
    arrBattleDropDataList: [
      { battleDropType: BATTLE_DROP_TYPE.EQUIP, probability: 1, modelID: THINGS.iceBlowpipe.modelID },
    ],
  };

  async function withBox() {
    const game = await playing();
    onTestFinished(closeBattle);
    const { me, hud, battle } = game;
    battle.drops.addBattleDropEquipData(box, PLACE);
    await me.wait(0.6);
    // The pause before this gives the drop time to come to rest, as only a view that is lying is
    // looked for.
    return { ...game, lying: hud.drops.arrBattleDropViewPoolList.find(({ isLying }) => isLying)!.node };
  }

  test.each([
    ['the pause', 'pauseBattleBtn', '继续游戏'],
    ['a window', 'battleBagBtn', 'closeBtn'],
  ])("is out of the pointer's reach behind %s", async (_, opener, closer) => {
    const { me, lying } = await withBox();
    await me.tap(opener);
    // Noted with the pause or window already open, so the hover may add nothing to it.
    const screens = me.screens();
    hover(lying);
    await me.wait(0.5);
    expect(me.screens()).toEqual(screens);
    await me.tap(closer);
    // The same hover at the same spot opens the form once nothing covers it. This proves that the
    // first one was held back by the cover and did not simply miss.
    hover(lying);
    await me.until(() => me.screens().includes('BattleDropEquipForm'));
  });

  test('stays there when the battle is paused under the finger that touches it', async () => {
    const { me, lying } = await withBox();
    const finger = press(lying);
    await me.tap('pauseBattleBtn');
    // The press came before the pause and the release after it. The touch as a whole must not open
    // the box's form.
    finger.release();
    await me.wait(0.5);
    expect(me.screens()).toEqual(['BattleForm', 'BattleGamePauseForm']);
  });
});
