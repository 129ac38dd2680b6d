/*
 * Moves a player between the town and battles by emitting form events on the shared EventListener,
 * then reads the screens, the node tree and the recorded server calls to see what the move left
 * behind. Nearly all tests start from inTown, and toBattle and toTown are the two moves that many
 * of them share. Both wait on conditions rather than fixed times, with isWhole as the sign that
 * the town has been rebuilt. Singletons such as formMgr, battleServerData and propServerData hold
 * the state under test, so setting a value on them is enough to steer the next move.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { listen } from '../../src/components/base';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { loader } from '../../src/core/loader';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { accountServerData } from '../../src/data/accountServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { propServerData } from '../../src/data/propServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE, MAP_TYPE, MATCH_TYPE, MESSAGE_TYPE, ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath, SERVER_NOTIFY_CLIENT_FROM } from '../../src/define/client';
import { logicMessageInfo } from '../../src/dialog/connection';
import { game, type Node, SpriteFrame } from '../../src/engine';
import { ChapterForm } from '../../src/form/chapter/ChapterForm';
import { TownForm } from '../../src/form/town/TownForm';
import { enterTown } from '../../src/gallery/enterTown';
import { logIn } from '../../src/gallery/logIn';
import { LOGIC_MESSAGE } from '../../src/net/BaseClient';
import { logicClient } from '../../src/net/LogicClient';
import { roomClient } from '../../src/net/RoomClient';
import { teamClient } from '../../src/net/TeamClient';
import type { GameGroupData, TeamData } from '../../src/protocols/records';
import type { GameMainScene } from '../../src/scene/town/GameMainScene';
import { TOWN_PHASE } from '../../src/scene/town/phase';
import { returnFromMap } from '../../src/scene/town/returns';
import type { Session } from '../play/openAs';
import { addVisitor, inTown } from './fixture';

const { SINGLE, TEAM, PVP } = SCENE_BATTLE_TYPE;
const { END_BATTLE, LEAVE_BATTLE } = ENTER_MAIN_SCENE_TYPE;
const MAP = 10101;
const LOG_IN_AGAIN = '检测到游戏网络不稳定，请重新登录游戏';

// The spies sit on singletons and prototypes shared by the tests of this file. Left in place, a
// bag count of 501 would refuse the battles of the tests that follow.
afterEach(() => vi.restoreAllMocks());

/**
 * The running phase alone does not count as arrival: the town view must exist and already hold the
 * player's own figure.
 */
const isWhole = (town: GameMainScene) =>
  town.intervalFrame === TOWN_PHASE.RUNNING && !!town.townSceneView?.getPlayerView(roleServerData.getCurrentUin());
/**
 * Looks for battle scenes by node name under the Canvas, so a scene that the town no longer refers
 * to is still counted.
 */
const battleNodes = () => game.root.child('Canvas')!.children.filter(({ name }) => name === 'BattleSceneNode');
/**
 * The sum starts at 1 for the node itself, so a leaf gives 1 and a parent with two leaves gives 3.
 */
const countNodes = (node: Node): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);

async function toBattle(me: Session, town: GameMainScene, mapId = MAP): Promise<void> {
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SINGLE, mapId);
  // The scene is set while the loading screen may still cover it, so both are waited for. The
  // condition reads loadingScene only once there is a battle scene.
  await me.until(() => town.battleBaseScene && !formMgr.loadingScene!.node.active);
}

async function toTown(me: Session, town: GameMainScene): Promise<void> {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, LEAVE_BATTLE, MAP);
  await me.until(() => isWhole(town));
  // isWhole says nothing about screens. The extra half second lets those that follow the return
  // open before a caller lists them.
  await me.wait(0.5);
}

/**
 * Adds up the listener arrays over events and targets: an event with one listener on one target
 * and two on another counts 3. The field is not part of the visible type, hence the cast.
 */
function countListeners(): number {
  const { listeners } = EventListener as unknown as { listeners: Map<string, Record<string, unknown[]>> };
  return [...listeners.values()].flatMap((targets) => Object.values(targets).flat()).length;
}

test('the town stays undecoded behind the chapter map, to which a stage leads back', async () => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // Spied on only now, in battle, so that pictures prepared during the first entry into the town
  // do not count.
  const prepare = vi.spyOn(SpriteFrame.prototype, 'prepare');
  // A mock's contexts hold the `this` of each call, which here is the frame being prepared, so its
  // path tells slices from other pictures.
  const slices = () => prepare.mock.contexts.filter((frame) => (frame as SpriteFrame).path.includes('/slices/')).length;
  await toTown(me, town);
  expect({ screens: me.screens(), slices: slices() }).toEqual({
    screens: expect.arrayContaining(['ChapterForm', 'TownForm']),
    slices: 0,
  });

  await me.tap('closeBtn');
  // With the chapter map out of the way, the view is sent to the far end of the town, where slices
  // have to be prepared for drawing.
  town.townSceneView!.lookAt(town.townSceneView!.sceneMapAsset!.width);
  await me.wait();
  expect(slices()).toBeGreaterThan(0);
});

test('twenty battles leave no nodes, listeners or loaded art behind', async () => {
  const { me, town } = await inTown('demo', (player) => addVisitor(player, 900, { petId: 5 }));
  const sizes = [];
  for (let round = 0; round < 20; round++) {
    await toBattle(me, town);
    // During a battle the town is taken down, not hidden: its view is null and its node has no
    // children.
    expect({ townView: town.townSceneView, townNodes: town.node.children, battles: battleNodes().length }).toEqual({
      townView: null,
      townNodes: [],
      battles: 1,
    });
    await toTown(me, town);
    await me.wait(2);
    sizes.push({
      nodes: countNodes(game.root),
      renderers: game.activeRenderers.size,
      listeners: countListeners(),
      assets: loader.resources.size,
    });
  }
  // The last round is compared with the second, not with the first, so that things which are
  // loaded once and then kept do not count as a leak. A single listener or node left per round
  // would make a difference of 18 here.
  expect(sizes.at(-1)).toEqual(sizes[1]);
  expect({ battles: battleNodes(), mapId: battleServerData.battleCurrentMapId }).toEqual({ battles: [], mapId: 0 });
});

test('a new level shows on the name plate, for the others too, whether won in battle or in the town', async () => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // The experience changes during the battle, when there is no name plate to update, so the return
  // has to find the new level and report it.
  me.player.setValues({ [ROLE_BASE_ID.EXP]: 88_000 });
  await toTown(me, town);
  expect(me.texts()).toContain('lv.42');
  me.player.setValues({ [ROLE_BASE_ID.EXP]: 98_000 });
  await me.wait(1);
  expect(me.texts()).toContain('lv.44');
  // toMatchObject also compares the length of an array, so a repeated report would fail. The rise
  // from 42 to 44 skips a level and is still one report.
  expect(me.line.calls('room/UpdateRoomRoleData')).toMatchObject([{ level: 42 }, { level: 44 }]);
});

// 501 is the first count over the limit. The other rows use exactly 500, which passes the bag
// check, so their refusals come from the map, the team or the kind of battle.
test.each([
  ['a bag of 501', SINGLE, MAP, 501, '总道具数量501,不能超过500个'],
  ['an unknown map', SINGLE, 4711, 500, '找不到关卡'],
  ['a team battle without a team', TEAM, MAP, 500, '队伍已解散'],
  ['a kind of battle without a scene', PVP, MAP, 500, '暂时无法进入'],
])('%s leaves the player in the town, or in his battle', async (_name, type, mapId, props, words) => {
  const { me, town } = await inTown();
  // Runs twice, once from the town and once from inside a battle, because a refusal must leave
  // either one as it was.
  const refuse = async () => {
    const bag = vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(props);
    EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, type, mapId);
    await me.wait();
    expect(me.texts()).toContainEqual(expect.stringContaining(words));
    expect(me.screens()).not.toContain('LoadingScene');
    await me.tap('sureBtn');
    // The real count has to be back before toBattle is called between the two refusals, or that
    // battle would be refused too.
    bag.mockRestore();
  };
  await refuse();
  expect(isWhole(town)).toBe(true);
  await toBattle(me, town);
  // Taken before the second refusal, so that the running battle and its screens can be compared
  // with what is there afterwards.
  const [scene, screens] = [town.battleBaseScene, me.screens()];
  await refuse();
  expect({ isValid: scene!.isValid, mapId: battleServerData.battleCurrentMapId, screens: me.screens() }).toEqual({
    isValid: true,
    mapId: MAP,
    screens,
  });
});

test('used-up props that the server goes on listing keep nobody out of battles', async () => {
  const { me, town } = await inTown();
  // 501 entries with different ids would exceed the limit if entries were counted, but each has a
  // count of 0. There is no expect: toBattle finishes only when the battle has really begun.
  const usedUp = Array.from({ length: 501 }, (_, i) => ({ propsId: 0x7000_0000 + i, propsCount: 0 }));
  propServerData.updatePropDataList(usedUp, []);
  await toBattle(me, town);
});

test('automatic battles: one is asked for after each return, until it is refused', async () => {
  const { me, town } = await inTown();
  // Setting the map id is enough. No event is emitted, so the running town has to notice the wish
  // by itself.
  battleServerData.autoBattleMapId = MAP;
  await me.until(() => town.battleBaseScene);
  // Kept to tell the second battle from the first, since battleBaseScene may still hold the old
  // one just after the event.
  const first = town.battleBaseScene;
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, END_BATTLE, MAP);
  await me.until(() => town.battleBaseScene && town.battleBaseScene !== first);
  await me.wait(1);
  expect({ battles: battleNodes().length, townView: town.townSceneView }).toEqual({ battles: 1, townView: null });
  // The next battle starts straight from the return, so neither the town's buttons nor the chapter
  // map may have opened in between.
  expect(me.screens().filter((name) => /TownForm|ChapterForm/.test(name))).toEqual([]);

  // From here on the bag is too full. The next automatic battle is refused, which sets the map id
  // back to 0 and so ends the series; otherwise toTown could not settle.
  vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(501);
  await toTown(me, town);
  expect(battleServerData.autoBattleMapId).toBe(0);
  expect(me.texts()).toContainEqual(expect.stringContaining('不能超过500个'));
});

test('the next stage follows when it is open, and otherwise the chapter map, once', async () => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // The event names the stage just played, and the battle that follows is the one after it: 10101
  // leads to 10102.
  EventListener.emit(FORM_EVENT.NEXT_BATTLE, MAP);
  await me.until(() => town.battleBaseScene?.mapId === MAP + 1);
  expect(battleNodes()).toHaveLength(1);

  const opened = vi.spyOn(formMgr, 'openFormPath');
  // Two requests in a row, both of which end at the chapter map. They must be merged into one
  // return that opens it a single time.
  EventListener.emit(FORM_EVENT.NEXT_BATTLE, MAP + 2);
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, LEAVE_BATTLE, MAP + 2);
  await me.until(() => isWhole(town));
  const chapterMaps = opened.mock.calls.filter(([path]) => path === FormPath.CHAPTER_FORM);
  expect(chapterMaps).toEqual([[FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 1]]);
});

test('a full bag on the way to the next stage leads back to the town, and is told there', async () => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // Set after the first battle has begun, so only the step to the next stage meets the full bag.
  vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(501);
  EventListener.emit(FORM_EVENT.NEXT_BATTLE, MAP);
  await me.until(() => isWhole(town));
  expect(me.texts()).toContainEqual(expect.stringContaining('不能超过500个'));
});

test.each([
  ['the chapter map', ChapterForm],
  ["the town's own buttons", TownForm],
])('%s may fail on the way back, but the town is there', async (_name, screen) => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // The error is thrown while the screen is set up. The return has to go on past it, or the
  // loading screen would stay up for good.
  vi.spyOn(screen.prototype, 'initForm').mockImplementation(() => {
    throw new Error('odd data');
  });
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, END_BATTLE, MAP);
  await me.until(() => isWhole(town));
  expect(me.screens()).not.toContain('LoadingScene');
});

test('a battle that begins while the town is still being built has the screen to itself', async () => {
  const { me, town } = await inTown();
  await toBattle(me, town);
  // Holds back the answer to this call until release, which keeps the town half built: its view
  // exists, but its entry is not finished.
  const release = me.line.delay('comm/EntryComm');
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, LEAVE_BATTLE, MAP);
  await me.until(() => town.townSceneView);
  await toBattle(me, town);
  // The answer comes when the battle already has the screen. The interrupted entry must not carry
  // on and open the town's buttons over it.
  release();
  await me.wait();
  expect(me.screens()).not.toContain('TownForm');
  expect(town.intervalFrame).toBe(TOWN_PHASE.SUSPENDED);
  // The abandoned entry must not block a later one, so the player goes back once more.
  await toTown(me, town);
});

test.each([
  ['his new line', 2],
  ['the one that he has left', 1],
])('who went to another line during a battle is gone after it, if his record names %s', async (_name, channelId) => {
  const { me, town } = await inTown();
  const { uin } = addVisitor(me.player, 900);
  await toBattle(me, town);
  const roomRoleData = { ...roleServerData.getRoomRoleDataByUin(uin)!, channelId };
  me.player.push('room/notify/NotifyLeaveChannel', { uin, channelId: 1, roomRoleData });
  await toTown(me, town);
  expect(town.townSceneView!.getPlayerView(uin)).toBeNull();
});

const { NONE, FOUR_PASS, SINGLE_MATCH, DOUBLE_MATCH } = MATCH_TYPE;
// The columns are the match type (null for no team), the kind of map, whether the battle was
// played out, the arguments with which screens open, and whether the team is left. The two guild
// rows differ only in being played out: that keeps the team, while walking away gives it up.
test.each([
  ['alone', null, MAP_TYPE.GUILD_EXPEDITION, true, [[FormPath.GUILD_FORM, 3, 2]], false],
  ['alone among the golems', null, MAP_TYPE.DEMONIC, true, [], false],
  ['with friends', NONE, MAP_TYPE.ELITE, true, [[FormPath.TEAM_FORM, MAP_TYPE.ELITE, 1, 1]], false],
  ['four strangers', FOUR_PASS, MAP_TYPE.FOUR_PASS, true, [[FormPath.FOUR_MATCH_FORM]], true],
  ['a pair', DOUBLE_MATCH, MAP_TYPE.PVP, true, [], false],
  ["a guild's match, played out", SINGLE_MATCH, MAP_TYPE.GUILD_TEAM, true, [], false],
  ["a guild's match, left", SINGLE_MATCH, MAP_TYPE.GUILD_TEAM, false, [], true],
])('after a battle: %s', async (_name, matchType, mapType, isPlayedOut, screens, leavesTeam) => {
  await inTown();
  // The info of a real map with its type exchanged, so the same id can stand for each kind of map
  // in the table.
  const map = { ...analysesChapterConfig.getMapInfoById(MAP)!, mapType };
  vi.spyOn(analysesChapterConfig, 'getMapInfoById').mockReturnValue(map);
  const team = { teamId: 1, matchType, arrTeamStatusList: [] as TeamData['arrTeamStatusList'] } as TeamData;
  battleServerData.setTeamData(matchType === null ? null : team);
  // Answers null without opening anything, so that only the path and its arguments are compared.
  const opened = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  const left = vi.spyOn(teamClient, 'ApiLeaveTeam').mockClear();
  await returnFromMap(MAP, isPlayedOut);
  expect({ screens: opened.mock.calls, leavesTeam: left.mock.calls.length > 0 }).toEqual({ screens, leavesTeam });
});

test.each([
  ['waits for it', true, ['队伍已经开打了 ']],
  ['has no use for it', false, []],
])("a refused report of a friends' battle is told where the server %s", async (_name, isStartBattle, told) => {
  const { me, town } = await inTown();
  // The report goes over the team connection, which entering the town alone does not guarantee, so
  // it is opened first.
  await me.finish(teamClient.connServer());
  const own = { uin: me.player.uin, isStartBattle, battleResultType: 1 } as TeamData['arrTeamStatusList'][0];
  const team = { teamId: 1, matchType: NONE, arrTeamStatusList: [own] } as Partial<TeamData> as TeamData;
  battleServerData.setTeamData(team);
  // Puts the state of a finished friends' battle in place by hand. Building the town view then
  // sends the report for it.
  battleServerData.teamBattle = { team, leavers: [] };
  me.line.refuse('team/battle/EndTeamBattle', GAME_CODE.TEAM_IS_GAME_PLAYING);
  await me.finish(town.initTownSceneView());
  await me.wait(1);
  // The report goes out once in both rows; only the message to the player depends on
  // isStartBattle.
  expect(me.line.calls('team/battle/EndTeamBattle')).toHaveLength(1);
  expect(me.screens().includes('BaseTips') ? me.texts('descLabel') : []).toEqual(told);
});

// The first start returns a promise and is awaited until the battle is paused. The second returns
// at once, so the kick arrives while the battle is loading.
test.each([
  ['in a paused battle', (me: Session, town: GameMainScene) => toBattle(me, town).then(() => game.pause())],
  ['on the way into one', () => EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SINGLE, MAP)],
])('a kick %s ends on the welcome screen, and another role finds a whole town', async (_name, start) => {
  const { me, town } = await inTown();
  await start(me, town);
  EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_KICK_ACCOUNT, {});
  me.player.kick();
  await me.wait(1);
  expect(me.screens()).toContain('WelcomeForm');
  expect(me.screens().filter((name) => /Loading|Town|Battle/.test(name))).toEqual([]);
  // The first row paused the game, and a pause that outlived the kick would freeze the welcome
  // screen.
  expect({ battles: battleNodes(), townNodes: town.node.children, isPaused: game.paused }).toEqual({
    battles: [],
    townNodes: [],
    isPaused: false,
  });

  await me.finish(logIn('demo2').then(enterTown));
  await me.until(() => isWhole(town));
  // Apart from the level plates, the only text left in the town is the new role's name, so no
  // figure of the former role has stayed.
  expect(me.texts(town.node).filter((text) => !text.startsWith('lv.'))).toEqual(['锅铲侠']);
});

// The three waits are all shorter than the 0.7 by which the line is slowed, so the request comes
// at different moments of the loading.
test.each([0, 0.1, 0.5])(
  'no battle that has loaded for %s s takes the request to log in anew from the player',
  async (seconds) => {
    const { me } = await inTown();
    // Replaced because a real restart would take down the engine in which the test runs.
    const restart = vi.spyOn(game, 'restart').mockImplementation(() => {});
    me.line.slow(0.7);
    EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SINGLE, MAP);
    await me.until(() => me.screens().includes('LoadingScene'));
    await me.wait(seconds);
    void logicClient.stop(true);
    logicMessageInfo(LOGIC_MESSAGE.LOGIN_AGAIN, '');
    // Long enough for the battle to finish loading or give up. The request must still be on screen
    // after that.
    await me.wait(10);
    expect(me.texts()).toContain(LOG_IN_AGAIN);
    await me.tap('sureBtn');
    expect(restart).toHaveBeenCalledOnce();
  },
);

test.each([
  ['ten times and holds again', 11],
  ['for good', 12],
])('a line that has broken %s lets the player end his battle before he logs in anew', async (_how, cuts) => {
  const { me, town } = await inTown();
  const restart = vi.spyOn(game, 'restart').mockImplementation(() => {});
  // Attaches the handler that turns connection messages into dialogs to the town, so that the cuts
  // below reach it.
  listen(town, { [FORM_EVENT.LOGIC_MESSAGE_INFO]: logicMessageInfo });
  await toBattle(me, town);
  for (let i = 0; i < cuts; i++) {
    me.line.cut();
    await me.wait(8);
  }
  // During the battle the request is held back, and it appears only after the return.
  expect(me.texts()).not.toContain(LOG_IN_AGAIN);
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, LEAVE_BATTLE, MAP);
  await me.until(() => me.texts().includes(LOG_IN_AGAIN));
  await me.tap('sureBtn');
  expect(restart).toHaveBeenCalledOnce();
});

test('maintenance is announced before it begins, and then ends the game', async () => {
  const { me } = await inTown();
  const announced = vi.fn();
  EventListener.once(FORM_EVENT.SYSTEM_GROUP_MAINTAIN, announced);
  // Announces a window that starts at an offset from the system time and lasts 600. A negative
  // offset means that it has already begun.
  const maintain = (logicGroupId: number, startsIn: number) => {
    const maintainStartTime = systemTimeMgr.systemTime + startsIn;
    const window = { logicGroupId, maintainStartTime, maintainCompleteTime: maintainStartTime + 600 };
    EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GAME_GROUP_MAINTAIN, window as GameGroupData);
    return me.wait();
  };
  const { logicGroupId, groupName } = accountServerData.getCurrentGroup()!;
  // Another group's maintenance has begun, yet it must neither announce anything nor cut the
  // connection. The single announcement expected below comes from the player's own group, which
  // starts in 60.
  await maintain(logicGroupId + 1, -1);
  await maintain(logicGroupId, 60);
  expect(announced.mock.calls).toEqual([
    [{ messageType: MESSAGE_TYPE.CLIENT, message: expect.stringContaining(`  ${groupName} 进行维护`) }],
  ]);
  expect(roomClient.connected).toBe(true);

  const restart = vi.spyOn(game, 'restart').mockImplementation(() => {});
  // Now the own group's window has begun: the room connection closes, and the game restarts once
  // the player confirms.
  await maintain(logicGroupId, -1);
  expect(roomClient.connected).toBe(false);
  await me.tap('sureBtn');
  expect(restart).toHaveBeenCalledOnce();
});
