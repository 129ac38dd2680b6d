/*
 * Checks the screens that open over a battle: the pause, the first prize, offers of dropped
 * equipment, the bag of drops and the result. Two questions recur: whether battleGameFrames stands
 * still while a screen lies over the battle and moves on afterwards, and which screens remain once
 * the battle goes on, ends or begins anew. Events are gathered with heard before the action that
 * sends them, and server requests are read back from the session. Since several tests turn on
 * fractions of a second, their waits are part of what they check.
 */
import { describe, expect, test, vi } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { PROPS, wrapped } from '../../../content/tables/propIDs';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { formMgr } from '../../../src/core/formMgr';
import { loader } from '../../../src/core/loader';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { TimeUtil } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { battleServerData } from '../../../src/data/battleServerData';
import { guideData, SINGLE_GUIDE_BATTLE_CARD_LIST } from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import {
  BATTLE_DROP_TYPE,
  BATTLE_RESULT_TYPE,
  BATTLE_TYPE,
  MATCH_TYPE,
  ROLE_PRIVILEGE_TYPE,
} from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../../src/define/client';
import { game } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { PropGrid } from '../../../src/form/base/PropGrid';
import { pretendTeam } from '../../../src/gallery/pretendTeam';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { cellPoint } from '../../play/battle';
import { openAs } from '../../play/openAs';
import { after } from '../../play/progress';
import { beforeBattle, fromTown, heard, inBattle, turnPhone } from './fixture';

const { AWARD, EQUIP, CARD } = BATTLE_DROP_TYPE;
/**
 * A drop with a single piece of equipment, used as it stands or copied with a longer list.
 */
const OFFER = {
  battleDropType: EQUIP,
  arrBattleDropDataList: [{ battleDropType: EQUIP, probability: 1, modelID: THINGS.iceBlowpipe.modelID }],
};

describe('the pause', () => {
  test('holds the battle; its settings act at once and are saved when it goes on', async () => {
    const { me, battle } = await inBattle();
    await me.tap('pauseBattleBtn');
    await me.wait(0.1);
    const frames = battle.battleGameFrames;
    await me.tap('battleBulletNode');
    await me.tap('teamBulletNode');
    // The second tap undoes the first, so this setting ends up off while the one above stays on.
    // That gives the marks 1 and 0 below, and the same values under keys 6 and 7 of the saved
    // data.
    await me.tap('teamBulletNode');
    await me.tap('tickBoxNode');
    await me.wait(1);
    expect(battle.battleGameFrames).toBe(frames);
    expect(['battleBulletSelectNode', 'teamBulletSelectNode'].map((mark) => me.findAll(mark).length)).toEqual([1, 0]);

    await me.tap('继续游戏');
    await me.wait(0.5);
    const saved = me.line.calls('logic/game/SaveSetupData').map(({ setupData }) => JSON.parse(setupData));
    // Matching a whole array also checks its length: several changed settings must lead to a
    // single save.
    expect(saved).toMatchObject([{ 6: 1, 7: 0, sound: 0, music: AudioMgr.instance().musicVolume }]);
    expect(battle.battleGameFrames).toBeGreaterThan(frames);
    expect(me.texts()).toContain('显示子弹');
  });

  test('holds the battle while its screen is on the way, and no longer if that does not come', async () => {
    const { me, battle } = await inBattle();
    let fail = () => {};
    // A load that stays open until fail is called and then yields null, as if the screen could not
    // be fetched. The test can thus look at the battle both while it waits and after the failure.
    const loading = new Promise<null>((resolve) => (fail = () => resolve(null)));
    // Only the next load is replaced; later ones go through as usual.
    vi.spyOn(loader, 'loadOrNull').mockReturnValueOnce(loading);
    await me.tap('pauseBattleBtn');
    const frames = battle.battleGameFrames;
    await me.wait(1);
    expect(battle.battleGameFrames).toBe(frames);
    fail();
    await me.wait(1);
    expect(battle.battleGameFrames).toBeGreaterThan(frames);
  });

  test('comes by itself while the page asks to turn the phone, at the start and later, but to no team', async () => {
    const { me, scene, hud, battle, slots } = await beforeBattle();
    const expectPause = async () => {
      await me.until(() => me.screens().includes('BattleGamePauseForm'));
      await me.wait(0.1);
      const frames = battle.battleGameFrames;
      // Turning the phone back must not resume the battle by itself. The frames are compared after
      // a further second, and only the continue button lets them run.
      turnPhone(false);
      await me.wait(1);
      expect(battle.battleGameFrames).toBe(frames);
      await me.tap('continueBattleBtn');
      await me.wait(1);
      expect(battle.battleGameFrames).toBeGreaterThan(frames);
    };

    // The phone is turned before the first frame of the battle.
    tap(me.find('startBattleBtn'));
    turnPhone(true);
    await expectPause();
    // The battle has started: its buttons are there, and no card bag lies over it.
    const [card] = slots;
    tap(card!.node);
    tap(cellPoint(scene, 1, 0));
    await me.wait(0.2);
    expect(battle.countOnMap(card!.itemData!.uniqueId!)).toBe(1);
    const shown = ['pauseBattleBtn', 'shovelBtn', 'speedValueBtn', 'autoBattleBtn', 'battleCardBagNode'];
    // The first four must be visible and the fifth, the card bag, must not.
    expect(shown.filter((name) => me.findAll(name).length)).toEqual(shown.slice(0, 4));
    turnPhone(true);
    await expectPause();

    // A team id makes this count as a team battle, which one player's phone may not hold up for
    // the others.
    hud.teamId = 1;
    turnPhone(true);
    await me.wait(1);
    expect({ screens: me.screens(), isPaused: game.paused, faults: me.faults() }).toEqual({
      screens: ['BattleForm'],
      isPaused: false,
      faults: [],
    });
  });

  test('leads to a new start that can be played', async () => {
    const { me, battle, start } = await inBattle();
    await me.wait(3);
    await me.tap('pauseBattleBtn');
    await me.tap('battleBulletNode');
    await me.tap('重新开始');
    await me.wait(0.5);
    await start();
    expect(me.texts()).toContain('显示子弹');
    // Before the restart the battle ran for three seconds, about 180 frames. A count under 60
    // shows that it began again from zero.
    expect(battle.battleGameFrames).toBeLessThan(60);
    expect(me.faults()).toEqual([]);
  });

  test('leaving ends the pause and an automatic run', async () => {
    const { me } = await inBattle();
    const left = heard(FORM_EVENT.ENTER_MAIN_SCENE);
    // Gives leaving an automatic run to end, beside the pause.
    battleServerData.autoBattleMapId = 10102;
    await me.tap('pauseBattleBtn');
    await me.tap('返回地图');
    expect({ left, isPaused: game.paused, autoMap: battleServerData.autoBattleMapId }).toEqual({
      left: [[ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 10102]],
      isPaused: false,
      autoMap: 0,
    });
  });

  test('a matched team cannot restart, and is asked before it leaves', async () => {
    const { me } = await inBattle();
    const [restarts, left] = [heard(FORM_EVENT.RESTART_BATTLE), heard(FORM_EVENT.ENTER_MAIN_SCENE)];
    pretendTeam().matchType = MATCH_TYPE.FOUR_PASS;
    await me.tap('pauseBattleBtn');
    await me.tap('重新开始');
    await me.tap('返回地图');
    // Neither button has had an effect yet: the restart is refused, and leaving waits for the
    // answer to a question.
    expect({ restarts, left }).toEqual({ restarts: [], left: [] });
    await me.tap('sureBtn');
    expect(left).toHaveLength(1);
  });
});

describe('the first prize', () => {
  async function present(propID: string) {
    const me = await openAs('demo');
    // Opens the form directly for map 10102, so no battle has to be won for it.
    await me.finish(
      formMgr.openFormPath(FormPath.FIRST_PASS_AWARD_FORM, 10102, { battleDropType: AWARD, probability: 0, propID }),
    );
    return me;
  }

  test('a card is introduced, shown at work and unpacked; the result follows once', async () => {
    const me = await present(PROPS.iceGift);
    const results = heard(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
    await me.wait(1);
    const line = '恭喜你获得首次通关奖励,5星刨冰婆婆：沿直线射击，能让大多数老鼠减速。';
    expect(me.texts('npcTalkLabel')).toEqual([line]);
    // The gift is opened on the server while the card is still being shown, before the player
    // closes the form.
    expect(me.line.calls('logic/prop/OpenGift')).toMatchObject([{ giftId: Number(PROPS.iceGift), useCount: 1 }]);
    expect(me.line.calls('logic/game/RecordBeginnerGuideData')).toMatchObject([
      { beginnerIndex: 10102, beginnerName: line },
    ]);
    expect(
      me
        .find('battleMiniScene')
        .findComponents('BattleEntityView')
        .some(({ node }) => node.active),
    ).toBe(true);
    const close = me.find('closeBtn');
    // Two taps at the same moment must close the form once; a second event would start the result
    // twice.
    await Promise.all([me.tap(close), me.tap(close)]);
    expect({ results, faults: me.faults() }).toEqual({ results: [[]], faults: [] });
  });

  test('a card without a line of its own is introduced by what it does', async () => {
    const me = await present(wrapped(FOOD_IDS.saucer));
    // The pattern accepts any number of stars, so the test does not depend on the level of the
    // card in the gift.
    expect(me.texts('npcTalkLabel')).toEqual([
      expect.stringMatching(/^首次通关奖励\[\d+\]星\[青花渡碟\],青花瓷碟漂在水上/),
    ]);
  });

  test('a gift of several things stays closed', async () => {
    const me = await present(PROPS.lunchBox);
    expect(me.texts('npcTalkLabel')[0]).toMatch(/^恭喜你获得首次通关奖励\[[^[]+\],.+/);
    expect({ cardIntros: me.findAll('awardCardNode'), giftsOpened: me.line.calls('logic/prop/OpenGift') }).toEqual({
      cardIntros: [],
      giftsOpened: [],
    });
  });
});

test('a level that has had its pop-up is no news any more', async () => {
  const me = await openAs('demo');
  // Raises the level directly; closing the pop-up must then mark it as seen.
  roleServerData.updateCurrentRoleLevel(12);
  await me.finish(formMgr.openFormPath(FormPath.ROLE_LEVELUP_FORM));
  expect(me.texts()).toContain('恭喜您角色升级到Lv.12级');
  await me.tap('知道了');
  expect(roleServerData.checkRoleUpLevel()).toBe(false);
});

test("the drops' screen counts down what runs, the server's own hours too, and offers the rest", async () => {
  const { me } = await inBattle();
  const now = systemTimeMgr.systemTime;
  // The server's hours are counted in seconds from the start of the day, not as a full time stamp.
  // At 36000 seconds into the day the window ends at 36090, so 90 seconds are left, shown as
  // 00:01:30.
  const hours = { startSecondTime: 0, endSecondTime: now - TimeUtil.systemZeroTime() + 90 };
  roleServerData.setRolePrivilegeDataList([
    { privilegeType: ROLE_PRIVILEGE_TYPE.BATTLE_SPEED, value: 3, privilegeTime: now + 2 },
  ]);
  // Only double experience has hours of the server's own. The empty list for other types leaves
  // double drops unused, so that panel offers itself.
  vi.spyOn(activityServerData, 'getSystemPrivilegeDataByType').mockImplementation((_group, type) =>
    type === ROLE_PRIVILEGE_TYPE.DOUBLE_EXP ? [{ arrDailyIntervalTimeList: [hours] } as never] : [],
  );
  await me.tap('battleBagBtn');
  const panels = () =>
    ['doubleDropNode', 'doubleExpNode', 'battleSpeedNode'].map((name) => ({
      texts: me.texts(name),
      isRunning: me.findAll('running').some((part) => part.parent === me.find(name)),
    }));
  expect(panels()).toEqual([
    { texts: ['双倍掉落', '点击使用'], isRunning: false },
    { texts: ['双倍经验', '00:01:30'], isRunning: true },
    { texts: ['3倍加速', '00:00:02'], isRunning: true },
  ]);
  // Longer than the two seconds of the faster speed, so its panel must have returned to the plain
  // name and the offer.
  await me.wait(4.5);
  expect(panels()[2]).toEqual({ texts: ['战斗加速', '点击使用'], isRunning: false });
});

test('all pieces of equipment that an operator lets drop at once can be chosen', async () => {
  const { me } = await inBattle();
  const [piece] = OFFER.arrBattleDropDataList!;
  // The same piece nine times over: the form has to show one cell for each entry, even for equal
  // ones.
  const drop = { ...OFFER, arrBattleDropDataList: Array(9).fill(piece) };
  const form = (await me.finish(formMgr.openFormPath(FormPath.BATTLE_DROP_EQUIP_FORM, drop)))!;
  expect(form.arrBattleDropEquipGridList).toHaveLength(9);
});

test("the battle's own pop-ups make way for its result", async () => {
  const { me, win } = await fromTown(10102);
  await me.tap('battleBagBtn');
  await me.tap('doubleDropNode');
  // Together with the bag and what the tap in it opened, this leaves several screens for the
  // result to clear away.
  await me.finish(formMgr.openFormPath(FormPath.BATTLE_DROP_EQUIP_FORM, { battleDropType: EQUIP }));
  await win();
  expect(me.screens()).toEqual(['BattleForm', 'BattleGameOverForm']);
});

type InBattle = Awaited<ReturnType<typeof inBattle>>;

test.each<[string, (battle: InBattle) => Promise<unknown>]>([
  [
    'an offer of equipment',
    async ({ me, battle, hud }) => {
      battle.drops.addBattleDropEquipData(OFFER, { x: 300, y: 0, z: 0 });
      // The drop has to land first; only one that is lying can be found and tapped on the next
      // line.
      await me.wait(0.6);
      await me.tap(hud.drops.arrBattleDropViewPoolList.find(({ isLying }) => isLying)!.node);
    },
  ],
  ['the bag of what was found', ({ me }) => me.tap('battleBagBtn')],
])('%s does not outlast the battle that is begun anew', async (_, open) => {
  const game = await inBattle();
  const { me, battle } = game;
  await open(game);
  await me.until(() => me.screens().length > 1);
  // Turning the phone brings up the pause over the pop-up that is already open, and with it the
  // button to begin anew.
  turnPhone(true);
  await me.until(() => me.screens().includes('BattleGamePauseForm'));
  turnPhone(false);
  await me.tap('restartBattleBtn');
  await me.wait(1);
  // Besides the screens, the hold on the battle must be gone, or the new battle would stand still
  // with nothing over it.
  expect({ screens: me.screens(), hold: battle.beginnerGuideStatus }).toEqual({ screens: ['BattleForm'], hold: 0 });
});

test.each(['battleBagBtn', 'enableMicBtn', 'starAwardNode', 'newRoleAwardNode'])(
  'the battle stands still while the page of %s lies over it',
  async (button) => {
    const { me, battle } = await inBattle(10102, 'fresh', after(1, 1));
    const before = me.screens().length;
    const target = me.find(button);
    // The award nodes hold a PropGrid, whose own node takes the tap. The other two names are
    // tapped directly.
    await me.tap(target.findComponent(PropGrid)?.node ?? target);
    await me.until(() => me.screens().length > before);
    const frames = battle.battleGameFrames;
    await me.wait(1);
    expect(battle.battleGameFrames).toBe(frames);
    formMgr.closeAllForm([FormPath.BATTLE_FORM]);
    await me.wait(0.5);
    expect(battle.battleGameFrames).toBeGreaterThan(frames);
  },
);

test('a late tap on the button of the guide, which has just closed, opens no page that lies under it', async () => {
  const { me } = await inBattle(10102, 'fresh', after(1, 1));
  const award = me.find('newRoleAwardNode').findComponent(PropGrid)!.node;
  const before = me.screens();
  await guideData.show(SINGLE_GUIDE_BATTLE_CARD_LIST[THINGS.shovel.modelID]);
  await me.wait(1);
  guideData.hide();
  // A tap 0.6 seconds after the guide has gone is still taken as meant for its button and opens
  // nothing. After a further second the same tap opens the war order.
  await me.wait(0.6);
  await me.tap(award);
  expect(me.screens()).toEqual(before);
  await me.wait(1);
  await me.tap(award);
  await me.until(() => me.screens().includes('WarOrderForm'));
});

describe('what comes up by itself takes no tap before the player can have seen it:', () => {
  const open = (path: string, ...args: unknown[]) => formMgr.openFormPath(path, ...(args as never[]));
  const lost = { battleType: BATTLE_TYPE.PASS, mapId: 10102, resultType: BATTLE_RESULT_TYPE.FAILED };

  test.each<[string, string, (scene: BattleSingleScene) => unknown]>([
    ['an offer', 'closeBtn', () => open(FormPath.BATTLE_DROP_EQUIP_FORM, { battleDropType: EQUIP })],
    ['the first prize', 'closeBtn', () => open(FormPath.FIRST_PASS_AWARD_FORM, 10102, null)],
    ['the result', 'againBattleBtn', () => open(FormPath.BATTLE_GAME_OVER_FORM, lost)],
    ['a question of the battle', 'closeBtn', (scene) => scene.battleTipNextGroup(0)],
    ['an explanation', 'closeBtn', () => guideData.show(SINGLE_GUIDE_BATTLE_CARD_LIST[THINGS.shovel.modelID])],
  ])('%s', async (_name, button, comeUp) => {
    const { me, scene } = await inBattle();
    const before = me.screens();
    // Not awaited, because the test has to act while the screen is still coming up.
    void comeUp(scene);
    await me.until(() => me.screens().length > before.length && me.findAll(button).length);
    const shown = me.screens();
    // The first tap comes as soon as the button can be found and must change nothing. Half a
    // second later the same tap closes the screen.
    tap(me.find(button));
    await me.wait(0.1);
    expect(me.screens()).toEqual(shown);
    await me.wait(0.5);
    tap(me.find(button));
    await me.until(() => me.screens().length < shown.length);
  });
});

describe('dropped equipment', () => {
  const choice = (modelID: string, battleDropType = EQUIP) => ({ battleDropType, probability: 0, modelID });
  const [plain, icy] = [choice(THINGS.blowpipe.modelID), choice(THINGS.iceBlowpipe.modelID)];

  // Each row gives the pieces offered, the taps in order and the one answer expected. In the first
  // row a card stands in front, yet confirming without a choice yields the equipment. Declining
  // answers null, also for a piece that no table knows.
  test.each([
    ['one of those shown is chosen already', [choice(FOOD_IDS.stove, CARD), icy], ['确定'], icy],
    ['a tap chooses another', [plain, icy], ['slot0', '确定'], plain],
    ['it can be declined', [icy], ['取消'], null],
    ['an unknown piece holds nothing up', [choice('0x14999999')], ['取消'], null],
  ])('%s', async (_name, arrBattleDropDataList, taps, answer) => {
    const me = await openAs('demo');
    const answers = heard(BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP);
    // Fixes which piece is chosen beforehand. An index drawn as floor(0.99 * 2) is 1, the icy
    // piece, so the tap on slot0 in the second row really changes the choice.
    const random = vi.spyOn(Math, 'random').mockReturnValue(0.99);
    await me.finish(
      formMgr.openFormPath(FormPath.BATTLE_DROP_EQUIP_FORM, { battleDropType: EQUIP, arrBattleDropDataList }),
    );
    // The fixed number is needed only while the form opens, so the taps run with real chance
    // again.
    random.mockRestore();
    for (const target of taps) await me.tap(target);
    expect({ answers, screens: me.screens(), faults: me.faults() }).toEqual({
      answers: [[answer]],
      screens: [],
      faults: [],
    });
  });
});
