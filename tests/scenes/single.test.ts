/*
 * Plays stages for one player in a headless client, from the first card to the result and the way
 * back to town. A test opens a session, acts by taps, by events or directly on the battle, and
 * then compares the scene, the screens and the player's record on the server. Time passes in
 * awaited calls such as me.wait and me.until, so taps without an await between them fall into the
 * same moment. Faults of the line have to be set before the request they are meant for. Events,
 * configuration and server data are modules shared by the whole client, which is why some tests
 * change them directly.
 */
import { describe, expect, test, vi } from 'vitest';
import { FOOD_IDS, HIGHER_FORMS, THINGS } from '../../content/cast';
import { layouts } from '../../sandbox/logic/layouts';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { loader } from '../../src/core/loader';
import { MathUtil } from '../../src/core/mathUtil';
import { battleServerData } from '../../src/data/battleServerData';
import { roleServerData } from '../../src/data/roleServerData';
import {
  BATTLE_DROP_TYPE,
  BATTLE_STATE,
  GUIDE_BATTLE_STATUS,
  GUN_SKILL,
  NullCard,
  PUNISH_METHOD_TYPE,
  ROLE_BASE_ID,
  SCENE_BATTLE_TYPE,
} from '../../src/define';
import { BATTLE_EVENT } from '../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../src/define/client';
import { game, type Node } from '../../src/engine';
import { play, press, tap } from '../../src/engine/headless';
import type { WithHud } from '../../src/gallery/openBattle';
import type { ApiRoute } from '../../src/protocols';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { grownCard } from '../../src/scene/battle/scenes/fusion';
import { loadModels } from '../../src/scene/battle/scenes/loadBattleMap';
import { cellPoint, enterBattle } from '../play/battle';
import { openAs, type Session } from '../play/openAs';
import { inTown } from '../town/fixture';
import { playing, start } from './alone';

const MAP = 10102;
const { stove, xiaolong, zongzi, pepper } = FOOD_IDS;

describe('playing', () => {
  test('cards are placed by tap and by drag and paid for; the shovel clears a cell', async () => {
    const { me, scene, ready, put, foodAt } = await playing();
    const fire = scene.avatar!.surplusFireValue;
    await put(stove, 1, 0);
    // The same purchase by drag: pressed on the card as soon as it is ready, and let go over the
    // cell in column 2.
    press(await ready(xiaolong))
      .moveTo(cellPoint(scene, 2, 0))
      .release();
    await me.wait(0.1);

    expect([foodAt(1, 0), foodAt(2, 0)].map((food) => food?.modelData.modelID)).toEqual([stove, xiaolong]);
    // The prices are read from the foods that were placed, so the check holds whatever the cards
    // cost.
    const paid = foodAt(1, 0)!.battleCardData!.fireCost + foodAt(2, 0)!.battleCardData!.fireCost;
    expect(me.texts(scene.node)).toContain(String(fire - paid));

    await me.tap('shovelBtn');
    tap(cellPoint(scene, 1, 0));
    await me.until(() => !foodAt(1, 0), 3);
    expect(me.faults()).toEqual([]);
  });

  test('at night a lantern lights the ground around it', async () => {
    const { me, scene, put } = await playing(10106);
    // Counts the lights by the name of their nodes directly under the scene: one after the lantern
    // is placed, none after it is dug up.
    const glows = () => scene.node.children.filter(({ name }) => name === 'LanternNode').length;
    await put(pepper, 7, 2);
    await me.until(() => glows() === 1, 4);
    await me.tap('shovelBtn');
    tap(cellPoint(scene, 7, 2));
    await me.until(() => glows() === 0, 3);
    expect(me.faults()).toEqual([]);
  });

  test("the cooks' way refuses without a word, a taken cell with one; the card stays chosen for another cell", async () => {
    const { me, scene, put, foodAt } = await playing();
    await put(stove, 1, 0);
    // Column 0 belongs to the cooks and refuses silently. The card remains chosen, so the two taps
    // below need no new tap on it: the taken cell answers with a toast, and the free one takes the
    // card.
    await put(xiaolong, 0, 0);
    expect({ food: foodAt(0, 0), toasts: me.toasts }).toEqual({ food: null, toasts: [] });
    tap(cellPoint(scene, 1, 0));
    expect(me.toasts).toHaveLength(1);
    tap(cellPoint(scene, 2, 0));
    expect(foodAt(2, 0)?.modelData.modelID).toBe(xiaolong);
  });

  test('however quick the taps are, each counts: on cards, on one cell and on the next', async () => {
    const { me, scene, ready, foodAt } = await playing();
    // Both cards are awaited beforehand, so that nothing interrupts the row of taps that follows.
    const cards = [await ready(stove), await ready(xiaolong)];
    tap(cards[0]!);
    // Traced through: the stove goes to column 1, xiaolong is chosen, column 1 is taken and costs
    // the one toast, and column 2 accepts xiaolong. A swallowed tap would change the foods or the
    // number of toasts.
    for (const target of [cellPoint(scene, 1, 0), cards[1]!, cellPoint(scene, 1, 0), cellPoint(scene, 2, 0)])
      tap(target, true);
    expect([1, 2].map((column) => foodAt(column, 0)?.modelData.modelID)).toEqual([stove, xiaolong]);
    expect(me.toasts).toHaveLength(1);
  });

  test('the avatar steps into a free cell, but not onto a food', async () => {
    const { me, scene, put, foodAt } = await playing();
    await put(stove, 1, 0);
    await me.tap('battlePlayerNode');
    // Column 1 holds the stove and answers with a toast; the avatar stays chosen and steps into
    // column 2, where foodAt then finds him.
    for (const column of [1, 2]) tap(cellPoint(scene, column, 0));
    expect({ inColumn1: foodAt(1, 0)?.modelData.modelID, inColumn2: foodAt(2, 0), toasts: me.toasts.length }).toEqual({
      inColumn1: stove,
      inColumn2: scene.avatar,
      toasts: 1,
    });
  });

  test('a fire that is touched flies to the counter and is credited there', async () => {
    const { me, scene, battle } = await playing();
    await me.until(() => battle.lists.arrFireModelList.length);
    await me.wait(2);
    const [fire] = battle.lists.arrFireModelList;
    const before = battle.getTotalFireValue();
    tap(scene.node.toWorld({ x: fire!.position.x, y: fire!.position.y + 20 }));
    await me.until(() => battle.getTotalFireValue() > before, 1);
    // Looked at in the moment of the credit: the fire is already over the counter, so it is paid
    // on arrival and not on the touch.
    expect(Math.abs(fire!.position.x - me.find('flame').parent!.x)).toBeLessThan(1);
  });

  test('a quick swipe picks up all fire on its way, however far apart a slow device reports the finger', async () => {
    const { me, scene, battle } = await playing();
    await me.until(() => battle.lists.arrFireModelList.length);
    await me.wait(2);
    const { x, y } = battle.lists.arrFireModelList[0]!.position;
    // The finger comes down 300 to the left of the fire and is reported next 300 to its right.
    // Neither point touches it, so only the line between them can pick it up; the empty list after
    // the press proves the first half.
    const finger = press(scene.node.toWorld({ x: x - 300, y: y + 20 }));
    expect(battle.arrFireFlyingModelList).toEqual([]);
    finger.moveTo(scene.node.toWorld({ x: x + 300, y: y + 20 })).release();
    expect(battle.arrFireFlyingModelList).toEqual([battle.lists.arrFireModelList[0]]);
  });

  test('the speed goes round, a pause holds the tick, and a speed that is no longer allowed falls back to 1', async () => {
    const { me, scene, battle } = await playing();
    // Lets one second of frames pass and counts the ticks of the battle in it: 60 at normal speed,
    // 120 at double speed, 0 in a pause.
    const ticksInASecond = async () => {
      const before = battle.battleGameFrames;
      await play(1);
      return battle.battleGameFrames - before;
    };
    expect(await ticksInASecond()).toBe(60);
    await me.tap('speedValueBtn');
    expect(await ticksInASecond()).toBe(120);
    scene.pauseBattle();
    expect(await ticksInASecond()).toBe(0);
    EventListener.emit(FORM_EVENT.PAUSE_START_BATTLE, BATTLE_STATE.PAUSE);
    // One more than the player may have. The battle must not run at that speed, nor stop, but tick
    // 60 times a second as at speed 1.
    scene.speedValue = roleServerData.getMaxBattleSpeedValue() + 1;
    expect(await ticksInASecond()).toBe(60);
  });

  test('a gem that is ready casts its skill under a banner, which goes again', async () => {
    const { me, scene, gemOf } = await playing();
    const { gem, button } = gemOf(GUN_SKILL.CAT);
    await me.tap(button);
    await me.tap(button);
    // After both taps there is one banner, and the gem is resting: a tap on it must not put a
    // second banner over the first.
    expect({ isReady: gem.isNotCDTime(), banners: me.findAll('GemTitleNode').length }).toEqual({
      isReady: false,
      banners: 1,
    });
    await me.wait(3);
    expect({ banners: me.findAll('GemTitleNode'), faults: me.faults() }).toEqual({ banners: [], faults: [] });
    // Whatever the skill does to the position of the scene, it has to end at the origin, or every
    // later tap on a cell would be off.
    expect(Math.hypot(scene.node.x, scene.node.y)).toBeCloseTo(0);
  });

  test('a card put on its like raises it, for the price of a card', async () => {
    const { put, foodAt } = await playing();
    await put(stove, 1, 0);
    // Kept from before the raise. Its star is read again through this same object, so the standing
    // food has to be raised in place, once for each of the two further cards.
    const food = foodAt(1, 0)!;
    const { star } = food.battleCardData!;
    await put(stove, 1, 0);
    await put(stove, 1, 0);
    expect({ food: foodAt(1, 0), star: food.battleCardData!.star }).toEqual({ food, star: star + 2 });
  });

  // The two forms above xiaolong, in the order of the cast. The table needs their ids, and the
  // cast type admits any number of them, hence the cast to a pair.
  const [second, third] = HIGHER_FORMS.filter(({ base }) => base === 'xiaolong').map(({ modelID }) => modelID) as [
    string,
    string,
  ];
  // The higher of the standing star and the owned level counts. A plain raise adds one: 11 becomes
  // 12, and an owned 8 over a standing 3 gives 9. Stepping up to the next form uses up the raise,
  // so xiaolong at 9 becomes the second form at 9. The stove ends at 12, while the third form goes
  // on to 13.
  test.each([
    [stove, 11, 3, stove, 12],
    [stove, 3, 8, stove, 9],
    [stove, 12, 3, stove, 12],
    [xiaolong, 9, 3, second, 9],
    [xiaolong, 12, 14, second, 14],
    [third, 12, 3, third, 13],
  ])('%s at %i with an owned card at %i grows into %s at %i', async (modelID, star, level, grownID, grownLevel) => {
    await openAs('demo');
    const standing = analysesCardConfig.getBattleCardData(modelID, star)!;
    // Cards carry their id as a number and models as hexadecimal text, so the id is converted on
    // the way in and back on the way out.
    const grown = grownCard({ ...NullCard, cardId: MathUtil.hex2int(modelID), level }, standing);
    expect({ cardID: MathUtil.dec2hex(grown.cardId), star: grown.level }).toEqual({
      cardID: grownID,
      star: grownLevel,
    });
  });
});

describe('drops', () => {
  const PLACE = { x: 300, y: 0, z: 0 };
  // The list is a pool that also holds views not in use, so only those that lie on the field count
  // as drops.
  const lying = ({ hud }: WithHud<BattleSingleScene>) =>
    hud.drops.arrBattleDropViewPoolList.filter(({ isLying }) => isLying);

  test('a card joins the hand once, however it is picked up, and can be played', async () => {
    const { me, scene, battle, put, foodAt } = await playing(10103);
    const messages = vi.fn();
    EventListener.on(FORM_EVENT.CLIENT_MESSAGE_INFO, messages, scene);
    // This card is not in the hand, so its models are loaded before it can drop and be played.
    await me.finish(loadModels([zongzi]));
    const size = battle.arrBattleCardMenuModelList.length;
    const drop = { battleDropType: BATTLE_DROP_TYPE.CARD, probability: 1, modelID: zongzi, star: 1 };
    // Stays long enough to be tapped 0.6 seconds later. The second drop gets 5 instead of 30 and
    // no tap: it is picked up by itself within the second.
    battle.drops.addBattleDropData(drop, PLACE, 30);
    await me.wait(0.6);
    await me.tap(lying(scene)[0]!.node);
    await me.wait(3);
    // Counts the messages that the card is already in the hand. The first drop must not cause one,
    // though it was tapped and then left for three seconds; the second must cause exactly one.
    const told = () => messages.mock.calls.filter(([, text]) => text === '当前卡牌已经存在战斗卡槽中').length;
    expect(told()).toBe(0);

    battle.drops.addBattleDropData(drop, PLACE, 5);
    await me.wait(1);
    expect(told()).toBe(1);
    expect(battle.arrBattleCardMenuModelList).toHaveLength(size + 1);
    await put(zongzi, 1, 0);
    expect(foodAt(1, 0)?.modelData.modelID).toBe(zongzi);
  });

  test('equipment holds the mice until the player has chosen, and is worn and explained', async () => {
    const { me, scene, battle } = await playing(10101);
    // Only the first form opened from here on is replaced by the HUD, so the choice of equipment
    // does not open. Later calls go through to the real method, which the explanation at the end
    // needs.
    vi.spyOn(formMgr, 'openFormPath').mockResolvedValueOnce(scene.hud);
    const piece = { battleDropType: BATTLE_DROP_TYPE.EQUIP, probability: 1, modelID: THINGS.iceBlowpipe.modelID };
    battle.drops.addBattleDropEquipData(
      { battleDropType: piece.battleDropType, arrBattleDropDataList: [piece] },
      PLACE,
    );
    await me.wait(0.6);
    await me.tap(lying(scene)[0]!.node);
    // When a talk of the guide ends, the mice stay stopped: only the player's choice of equipment lets them go on.
    EventListener.emit(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS, GUIDE_BATTLE_STATUS.NONE);
    expect(battle.beginnerGuideStatus).toBe(GUIDE_BATTLE_STATUS.STOP_ENEMY);
    // Takes the place of the player's choice in the form that was held back. It alone releases the
    // mice and dresses the avatar.
    EventListener.emit(BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP, piece);
    expect(battle.beginnerGuideStatus).toBe(GUIDE_BATTLE_STATUS.NONE);
    expect(scene.avatar!.getBaseModelByEquipID(piece.modelID)).not.toBeNull();
    await me.until(() => me.screens().includes('BeginnerGuideForm'));
  });
});

describe('the end', () => {
  const REPORT = 'logic/battle/SendBattleGameOver';

  test('a win is reported once, also over a pause; its field is saved, and stands there when the player plays again', async () => {
    const { me, scene, battle, put, foodAt } = await playing();
    await put(stove, 1, 0);
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => scene.battleGameResultData);
    // The result is already there. Pausing and going on must not send the report a second time.
    scene.pauseBattle();
    scene.pauseStartBattle();
    await me.wait(0.5);

    const reports = me.line.calls(REPORT).map(({ battleGameOverData }) => battleGameOverData);
    // The expected array has one element, and toMatchObject compares lengths, so a second report
    // would fail. The time is in seconds: ticks divided by 60.
    expect(reports).toMatchObject([{ mapId: MAP, battleResult: 1, time: battle.battleGameFrames / 60, speedValue: 1 }]);
    expect(layouts(me.player)['chapter 1']!.arrBattleGridDataList).toContainEqual(
      expect.objectContaining({ modelID: stove, column: 1 }),
    );

    // The player starts before the saved field has arrived. The battle has to wait for it.
    const release = me.line.delay('logic/battle/GetChapterBattleGridDataList');
    await me.until(() => me.findAll('againBattleBtn').length);
    await me.tap('againBattleBtn');
    await me.wait(0.1);
    await me.tap('startBattleBtn');
    release();
    await me.until(() => scene.isPlaying);
    await me.wait(0.2);
    expect(foodAt(1, 0)?.modelData.modelID).toBe(stove);
    // A fresh count: after 0.2 seconds some 12 ticks have passed. Had the old battle gone on, or
    // had the new one run while the field was missing, there would be more.
    expect(battle.battleGameFrames).toBeLessThan(60);
  });

  test('a win whose answer is lost is sent again, and paid once', async () => {
    const { me, scene, battle } = await playing();
    const coins = me.player.value(ROLE_BASE_ID.COIN);
    // The server handles the report and pays, but its answer is lost. The second report, sent from
    // the message box, must therefore not pay again.
    me.line.lose(REPORT);
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => me.screens().includes('BaseTips'));
    await me.tap('sureBtn');
    await me.until(() => scene.battleGameResultData);
    expect(me.line.calls(REPORT)).toHaveLength(2);
    // The coins have grown by exactly one prize, although two reports were sent.
    expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(coins + scene.battleGameResultData!.coin);
  });

  test('who lets the mice through has lost, and saves no field', async () => {
    const { me, scene } = await playing();
    // Double speed shortens the wait. No food is placed, so nothing but the avatar stands in the
    // way of the mice.
    await me.tap('speedValueBtn');
    await me.until(() => scene.battleGameResultData, 200);
    expect(scene.battleGameResultData).toMatchObject({ resultType: -1, passStar: 0 });
    expect(layouts(me.player)).toEqual({});
  });
});

test('the prize of a first pass is kept off the field, and presented before the result', async () => {
  const { me, scene, battle, hud } = await playing(10104);
  const [prize] = scene.mapInfo.arrFirstPassPropList;
  // The spy only watches; the real presentation still runs.
  const present = vi.spyOn(hud.drops, 'moveFirstAwardView');
  battle.drops.addBattleDropData(
    { ...prize, battleDropType: BATTLE_DROP_TYPE.AWARD, probability: 1 },
    { x: 0, y: 0, z: 0 },
  );
  // The prize is added to the drops like any other, yet no view of it may lie on the field.
  expect(hud.drops.arrBattleDropViewPoolList.filter(({ isLying }) => isLying)).toEqual([]);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => scene.battleGameResultData);
  // Checked as soon as the result exists, so by then the prize must have been presented, and only
  // once.
  expect(present.mock.calls).toEqual([[10104, expect.anything(), prize]]);
});

describe('when the way in fails', () => {
  // For the saved field it makes no difference whether the server refuses or does not answer. For
  // the map the two cases have different messages: a lost answer invites another try, a refusal
  // reports a wrong map.
  test.each<[ApiRoute, 'refuse' | 'lose', string]>([
    ['logic/battle/GetChapterBattleGridDataList', 'refuse', '获取战斗数据出错'],
    ['logic/battle/GetChapterBattleGridDataList', 'lose', '获取战斗数据出错'],
    ['hall/map/GetMapEnemyInfo', 'lose', '网络有点慢，请再试一次 '],
    ['hall/map/GetMapEnemyInfo', 'refuse', '战斗地图配置错误'],
  ])('%s (%s): a message, and then the town', async (route, fault, message) => {
    const { me, town } = await inTown('demo');
    // Forgets what is already known about this map. With it in store the client would not need to
    // ask, and the fault would not be met.
    delete analysesChapterConfig.distMapEnemyInfos[MAP];
    me.line[fault](route);
    battleServerData.autoBattleMapId = MAP;
    await me.until(() => me.screens().includes('BaseTips'));
    // The loading scene has to be gone, or it would lie over the message and its button.
    expect(me.screens()).not.toContain('LoadingScene');
    expect(me.texts()).toContain(message);
    await me.tap('sureBtn');
    await me.until(() => town.townSceneView);
    // Leaves time for anything still loading to open the battle after all, which the next check
    // rules out.
    await me.wait(3);
    expect(town.battleBaseScene).toBeNull();
  });

  test.each([
    ['获取战斗数据出错', (me: Session) => me.line.refuse('logic/battle/GetBattlePlayerData')],
    [
      '账号被封禁',
      () => Object.assign(roleServerData.getRoleData()!, { punishMethod: PUNISH_METHOD_TYPE.ACCOUNT_BANNED }),
    ],
  ])('a start that ends in "%s" can be tried again', async (text, spoil) => {
    const me = await openAs('demo');
    const scene = await enterBattle(me);
    // Spoiled only after the battle has been entered, so that the loading succeeds and it is the
    // start that fails: once through the server's answer, once through the player's own data.
    spoil(me);
    await me.tap('startBattleBtn');
    await me.until(() => me.texts().some((shown) => shown.includes(text)));
    await me.tap('sureBtn');
    // A server may go on naming a ban that has ended.
    roleServerData.getRoleData()!.validTime = 1;
    await start(me, scene);
    expect(me.screens()).toEqual(['BattleForm']);
  });

  test('who leaves while the battle loads is not followed by its screens', async () => {
    const { me, town } = await inTown('demo');
    const release = me.line.delay('logic/battle/GetChapterBattleGridDataList');
    EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);
    // Makes sure that the request is under way, so that the player leaves in the middle of the
    // loading and not before it.
    await me.until(() => me.line.calls('logic/battle/GetChapterBattleGridDataList').length);
    EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 0);
    await me.until(() => town.townSceneView);
    // The answer comes when the town is back. What would normally open the HUD or a message must
    // notice that its battle is gone.
    release();
    await me.wait(1);
    expect(me.screens().filter((name) => /Battle|Loading|Tips/.test(name))).toEqual([]);
  });
});

test('after twenty battles nodes, listeners and assets stand where they stood after the second', async () => {
  const { me, town } = await inTown('demo');
  // Counts a node together with everything below it: a node with two childless children gives 3.
  const countNodes = (node: Node): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);
  // The listeners are private to EventListener, so they are reached by reflection. Each target has
  // a record with one list per event.
  const tables = Reflect.get(EventListener, 'listeners') as Map<string, Record<string, unknown[]>>;
  const counts = [];
  for (let round = 0; round < 20; round++) {
    EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP);
    await me.until(() => town.battleBaseScene?.intervalFrame === PHASE.READY);
    await start(me, town.battleBaseScene as BattleSingleScene);
    await me.wait(3);
    EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 0);
    await me.until(() => town.townSceneView);
    // Things may still be cleared away after the town has appeared; counting at once would take
    // them for leaks.
    await me.wait(3);
    const listeners = [...tables.values()].flatMap(Object.values).flat().length;
    counts.push({ nodes: countNodes(game.root), listeners, assets: loader.resources.size });
  }
  // Compared with the second round, not the first, because the first battles fill caches that are
  // meant to stay. Anything left behind per battle would have added up over the 18 rounds since.
  expect(counts.at(-1)).toEqual(counts[1]);
});
