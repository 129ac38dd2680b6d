import { expect, test, vi } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  GAME_CODE,
  MAP_TYPE,
  MATCH_TYPE,
  ROLE_BASE_ID,
  TASK_SCRIPT_TYPE,
} from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import { press } from '../../../src/engine/headless';
import { COMMON_WAYS, goToTask, placeOfTask } from '../../../src/form/task/goTo';
import { teamClient } from '../../../src/net/TeamClient';
import { openAs, type Session } from '../../play/openAs';
import { addVisitor, inTown, untilTeamIsReady } from '../../town/fixture';

const MAP = 10102;

function foundTeam(captain: Player) {
  const lobby = lobbyOf(captain.world);
  const team = lobby.create(MATCH_TYPE.NONE, MAP)!;
  team.add(captain);
  lobby.publish(team);
  return team;
}

const drop = (player: Player) => lobbyOf(player.world).leave(player, BATTLE_RESULT_TYPE.EXCEPTION);

/** Each visitor stands in the town with a team of his own. */
async function inLobby(...captains: string[]) {
  const { me, town } = await inTown();
  const visitors = captains.map((name, i) => addVisitor(me.player, 900 + 50 * i, {}, name).player);
  visitors.forEach(foundTeam);
  await me.wait(1);
  await me.tap('teamNode');
  await me.until(() => me.screens().includes('TeamForm'));
  return { me, town, visitors };
}

async function create(me: Session): Promise<void> {
  await me.tap('创建队伍');
  await me.wait(1.1);
}

const gotoTeam = () => goToTask(placeOfTask(TASK_SCRIPT_TYPE.TEAM, undefined, COMMON_WAYS));

const buttons = (me: Session) => ['创建队伍', '开始战斗', '离队', '请离'].filter((text) => me.texts().includes(text));
const captains = (me: Session) => me.texts('teamListNode').filter((text) => text.startsWith('队长:'));
const shownMap = (me: Session) => me.texts('mapNameLabel')[0];

test('a lone player invites somebody of the town, fights beside him and is back in the lobby', async () => {
  const { me, town } = await inLobby();
  const guest = addVisitor(me.player, 900, {}, '阿福');
  await me.wait(1);
  await me.tap('城里玩家');
  expect(me.findAll('邀请')).toEqual([]);
  await create(me);
  await me.tap('邀请');
  expect([me.toasts, buttons(me)]).toEqual([['已发送邀请给阿福'], ['开始战斗', '离队', '请离']]);
  await me.tap('加好友');
  await me.tap('sureBtn');
  expect([me.findAll('加好友').length, me.findAll('friendNode').length]).toEqual([0, 1]);

  await me.tap('开始战斗');
  await untilTeamIsReady(me, town);
  await me.tap('startBattleBtn');
  const { battle } = town.battleBaseScene!;
  await me.until(() =>
    battle.lists.arrCardMiddleModelList.some(({ battleCardData }) => battleCardData?.uin === guest.uin),
  );
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.wait(3);
  await me.tap('endBattleBtn');
  await me.until(() => me.findAll('开始战斗').length && !me.screens().includes('LoadingScene'));
  expect(me.texts()).toContain('每日前5次副本组队可以获得双倍掉落(1/5)');
  expect(captains(me)).toEqual(['队长:小灶王']);

  await me.tap('请离');
  expect(buttons(me)).toEqual(['开始战斗', '离队']);
  expect(me.faults()).toEqual([]);
});

test('a member takes the team over when its captain drops, and can found another after leaving it', async () => {
  const { me, visitors } = await inLobby('甲', '乙', '丙');
  drop(visitors[0]!);
  await me.wait();
  expect(captains(me)).toEqual(['队长:乙', '队长:丙']);

  await me.tap('加入');
  expect([buttons(me), battleServerData.getTeamData()!.captainName]).toEqual([['离队'], '丙']);
  drop(visitors[2]!);
  await me.wait();
  expect([buttons(me), captains(me)]).toEqual([
    ['开始战斗', '离队'],
    ['队长:乙', '队长:小灶王'],
  ]);
  await me.tap('离队');
  expect([buttons(me), captains(me), me.faults()]).toEqual([['创建队伍'], ['队长:乙'], []]);
});

test('who is sent away while he looks at the town hears so, and who leaves by himself hears nothing', async () => {
  const { me, visitors } = await inLobby('甲');
  await me.tap('加入');
  await me.tap('离队');
  await me.wait(1);
  expect(me.toasts).toEqual([]);
  await me.tap('加入');
  await me.tap('closeBtn');
  lobbyOf(me.player.world).leave(me.player, BATTLE_RESULT_TYPE.NONE);
  await me.wait();
  expect([me.toasts, lobbyOf(me.player.world).teamOf(visitors[0]!)!.players.length]).toEqual([
    ['你被队长请出了队伍'],
    1,
  ]);
});

test('teams that come and go move no row under the finger, and no tap joins the team that has moved up', async () => {
  const { me, visitors } = await inLobby(...'甲乙丙丁戊己庚辛壬癸');
  const list = me.find('teamListNode');
  press(list).moveBy(0, 150).moveBy(0, 150).release();
  await me.wait(1);
  const placeOf = (captain: string) => me.find(`队长:${captain}`).worldPosition.y;
  const place = placeOf('己');
  foundTeam(addVisitor(me.player, 900, {}, '新来的').player);
  await me.wait();
  expect(placeOf('己')).toBe(place);

  const finger = press(me.find('加入', me.find('队长:己').parent!.parent!));
  drop(visitors[4]!);
  await me.wait();
  finger.release();
  await me.wait();
  expect([placeOf('庚'), me.line.calls('team/battle/JoinTeam')]).toEqual([place, []]);
});

test.each([0, 12])(
  'after a cut line of %i s the lobby has its teams again, and another can be founded',
  async (seconds) => {
    const { me } = await inLobby('甲');
    await me.tap('加入');
    me.line.cut(seconds);
    foundTeam(addVisitor(me.player, 900, {}, '新来的').player);
    await me.wait(seconds + 10);
    expect([buttons(me), captains(me)]).toEqual([['创建队伍'], ['队长:甲', '队长:新来的']]);
    await create(me);
    expect(buttons(me)).toEqual(['开始战斗', '离队']);
  },
);

test('an open lobby leaves the team server alone during a maintenance', async () => {
  const { me } = await inLobby();
  const connect = vi.spyOn(teamClient, 'start');
  me.line.cut(600);
  await me.wait(300);
  expect(connect.mock.calls.length).toBeLessThan(3);
});

test('without the team server the lobby does not open', async () => {
  const me = await openAs('demo');
  me.line.turnAway(60);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  expect([me.screens(), me.texts().includes('组队服务器连接失败')]).toEqual([['BaseTips'], true]);
});

test('a task leads into a lobby where a team can be founded at once', async () => {
  const me = await openAs('demo');
  await me.finish(gotoTeam());
  await create(me);
  expect(buttons(me)).toEqual(['开始战斗', '离队']);
});

test('founding: too little vitality, a refusal, a double tap, and a lobby that is closed meanwhile', async () => {
  const { me } = await inLobby();
  const isTold = async (text: string) => {
    expect(me.texts()).toContain(text);
    await me.tap('sureBtn');
  };
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 4 });
  await me.wait();
  await create(me);
  await isTold('通关体力不足');
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 5 });
  me.line.refuse('team/battle/JoinTeam');
  await me.wait();
  await Promise.all([me.tap('创建队伍'), create(me)]);
  await isTold('创建队伍失败');

  await me.tap('创建队伍');
  await me.tap('closeBtn');
  await me.wait(2);
  expect(me.line.calls('team/battle/JoinTeam')).toHaveLength(1);
});

test("the picker offers what the player has reached, and a team's map changes only by the server's word", async () => {
  const { me } = await inLobby();
  await me.tap('selectChapterBtn');
  await me.tap('量米斗');
  expect(shownMap(me)).toBe('米山脚下');
  await me.tap('茶点原野');
  await me.tap('方糖小贼');
  expect([shownMap(me), me.findAll('selectNode').length]).toEqual(['方糖小贼', 2]);
  await me.tap('closeBtn');

  await create(me);
  me.line.refuse('team/battle/ChangeMap', GAME_CODE.TEAM_IS_GAME_PLAYING);
  await me.tap('下一关');
  expect([shownMap(me), me.toasts]).toEqual(['方糖小贼', ['队伍已经开打了 ']]);
  await me.tap('下一关');
  expect([shownMap(me), battleServerData.getTeamData()!.mapId]).toEqual(['伞下躲茶', 10303]);
});

test('the next stage is offered as far as the player has come, and a team that is refused says why', async () => {
  const { me } = await inLobby();
  for (let taps = 0; taps < 99 && !me.toasts.length; taps++) await me.tap('下一关');
  expect([me.toasts, shownMap(me)]).toEqual([['下一关还没有开放'], '漏米的口袋']);
  me.line.refuse('team/battle/JoinTeam', GAME_CODE.TEAM_IN_MATCHING);
  await create(me);
  expect(me.texts()).toContain('创建队伍失败：正在匹配中 ');
});
