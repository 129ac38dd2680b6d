/** The guild's boss, expedition and team battle, from their panels and back. That their maps can be won is shown in `tests/battle/campaign.test.ts`. */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { GUILD_PROPS } from '../../../content/tables/guildWarProps';
import { expeditionProgress } from '../../../sandbox/logic/guild/battles';
import { buildingLevelOf } from '../../../sandbox/logic/guild/buildings';
import { playersOf } from '../../../sandbox/logic/guild/records';
import { guildOf, guildsOf } from '../../../sandbox/logic/guild/state';
import { scoreTeamWin } from '../../../sandbox/logic/guild/teamRank';
import type { Player } from '../../../sandbox/Player';
import { FIRST_RESIDENT, settle } from '../../../sandbox/room/residents';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import {
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  CHAPTER_ID,
  GAME_CODE,
  GUILD_BUILDING_ID,
  MATCH_TYPE,
} from '../../../src/define';
import { FORM_EVENT, FormPath, GUILD_MENU_INDEX } from '../../../src/define/constant';
import { logicClient } from '../../../src/net/LogicClient';
import { teamClient } from '../../../src/net/TeamClient';
import type { GuildBossInfo } from '../../../src/protocols/records';
import { PHASE } from '../../../src/scene/battle/scenes/BattleBaseScene';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, leaveResult } from '../stages/journey';

const [BOSS, EXPEDITION, TEAM] = [1, 2, 3];
const KEY = Number(GUILD_PROPS.key.propID);
const BOSS_CALL = 'logic/guild/RequestStartGuildBossBattle';
const CLOSED = { startData: '25:00:00', endData: '26:00:00' };
const LONG = 40_000;

async function open(me: Session, sub: number): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, sub));
  await me.wait(0.3);
}

async function keepKeys(me: Session, count: number): Promise<void> {
  me.player.takeProp(KEY, me.player.propCount(KEY) - count);
  await me.wait(0.1);
}

/** The maps that were asked for, where no town listens. */
function askedMaps(): number[] {
  const mapIds: number[] = [];
  const listener = {};
  EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, (_type: number, mapId: number) => mapIds.push(mapId), listener);
  onTestFinished(() => EventListener.targetOff(listener));
  return mapIds;
}

test("a member's keys are topped up once a day", async () => {
  const me = await openAs('demo');
  const { world } = me.player;
  const keysAfterCall = async (held: number) => {
    await keepKeys(me, held);
    await me.finish(logicClient.ApiGetGuildExpeditionProgress());
    return me.player.propCount(KEY);
  };
  expect(await keysAfterCall(3)).toBe(3);
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 86_400);
  expect([await keysAfterCall(2), await keysAfterCall(1)]).toEqual([10, 1]);
});

describe('the boss', () => {
  const serveBoss = (me: Session, change: Partial<GuildBossInfo>) =>
    me.line.reply(BOSS_CALL, {
      code: GAME_CODE.SUCCESS,
      guildBossInfo: { ...analysesGuildConfig.getGuildBattleBossList()[0]!, ...change },
    });

  test(
    'is fought twice from its panel; each battle takes keys, and only the win a boss',
    async () => {
      const { me } = await inTown();
      await open(me, BOSS);
      expect(me.texts()).toEqual(expect.arrayContaining(['Lv.1 公会战场', '剩余数量:20', '1-2级公会BOSS掉落']));
      await me.tap('开始战斗');
      const { battle } = await beginBattle(me);
      expect(battle.battleGameOverData.uniqueId).toBe(1);
      await endBattle(me);
      expect(me.texts()).toContain('00:00:00 - 23:59:59 剩余:公会钥匙x18, 剩余BOSS:x19');
      await me.tap('againBattleBtn');
      await beginBattle(me);
      await endBattle(me, BATTLE_STATE.FAILURE);
      await leaveResult(me);
      expect(me.texts()).toEqual(expect.arrayContaining(['剩余数量:19', '公会钥匙:16']));
      expect(me.faults()).toEqual([]);
    },
    LONG,
  );

  test.each([
    ['outside its hours', CLOSED, ['活动时间未到']],
    ['without the keys', { propCount: 21 }, ['入场券不足']],
    ['when none is left', { bossCount: 0 }, []],
  ])('is not fought %s', async (_, change, toasts) => {
    const me = await openAs('demo');
    const asked = askedMaps();
    await open(me, BOSS);
    serveBoss(me, change);
    await me.tap('开始战斗');
    expect([asked, me.toasts]).toEqual([[], toasts]);
  });

  test("shows the server group's smaller count, and keeps it when the next call is refused", async () => {
    const me = await openAs('demo');
    const { logicGroupId } = accountServerData.getCurrentGroup()!;
    serveBoss(me, { arrLogicGroupCountList: [{ logicGroupId, bossCount: 3 }] });
    await open(me, BOSS);
    expect(me.texts('bossCountLabel')).toEqual(['剩余数量:3']);
    me.line.refuse(BOSS_CALL);
    await me.tap('世界BOSS', me.find('slideMenuNode'));
    expect([me.line.calls(BOSS_CALL).length, me.texts('bossCountLabel')]).toEqual([2, ['剩余数量:3']]);
  });

  test('a late answer pulls nobody into the battle who has gone on to another panel', async () => {
    const me = await openAs('demo');
    const asked = askedMaps();
    await open(me, BOSS);
    const answer = me.line.delay(BOSS_CALL);
    await me.tap('开始战斗');
    await me.tap('远征');
    answer();
    await me.wait(0.3);
    expect(asked).toEqual([]);
  });
});

describe('the expedition', () => {
  test(
    'goes on from map to map with the field as it stands, and is back at its panel',
    async () => {
      const { me, town } = await inTown();
      await open(me, EXPEDITION);
      expect(me.texts('mapNameLabel')).toEqual(['果皮坡']);
      await me.tap('开始战斗');
      const { battle } = await beginBattle(me);
      const { x, y } = battle.grid.getGridPos(3, 2);
      const card = battle.arrBattleCardMenuModelList.find(
        ({ battleCardData }) => battleCardData.uniqueId,
      )!.battleCardData;
      battle.addBattleEntityModel(card, x, y);
      await me.wait(0.5);
      await endBattle(me);
      await me.tap('nextBattleBtn');
      await me.until(() => town.battleBaseScene?.mapInfo?.index === 4);
      const next = await beginBattle(me);
      expect(next.battle.getBattleGameOverCardGridDataList()).toContainEqual(
        expect.objectContaining({ modelID: card.modelID, column: 3, row: 2 }),
      );
      await endBattle(me);
      await leaveResult(me);
      expect(me.texts()).toEqual(expect.arrayContaining(['柠檬王座', '公会钥匙:18']));
      expect(me.faults()).toEqual([]);
    },
    LONG,
  );

  test.each([
    ['柠檬谷', CHAPTER_ID.LEMON, 5, 5, 814001],
    ['菠萝城', CHAPTER_ID.PINEAPPLE_CITY, 2, 3, 814103],
    ['菠萝城', CHAPTER_ID.PINEAPPLE_CITY, 3, 3, 814101],
  ])('%s (%i) after %i wins shows %i maps and starts %i', async (name, chapterId, won, points, mapId) => {
    const me = await openAs('demo');
    const asked = askedMaps();
    expeditionProgress(me.player)[chapterId] = won;
    await open(me, EXPEDITION);
    await me.tap(name);
    await me.tap('开始战斗');
    expect([me.findAll('MapPointItem').length, asked]).toEqual([points, [mapId]]);
  });

  test(
    'the first map, fought because the progress could not be fetched, does not undo the run',
    async () => {
      const { me } = await inTown();
      me.line.refuse('logic/guild/GetGuildExpeditionProgress');
      await open(me, EXPEDITION);
      expect(me.texts('mapNameLabel')).toEqual(['青柠渡口']);
      await me.tap('开始战斗');
      await beginBattle(me);
      await endBattle(me);
      await leaveResult(me);
      expect(me.texts('mapNameLabel')).toEqual(['果皮坡']);
    },
    LONG,
  );

  test('the server lets nobody skip a map, or begin without a key', async () => {
    const me = await openAs('demo');
    const begin = async (mapId: number) => {
      const reply = await me.finish(
        logicClient.call('logic/battle/GetBattlePlayerData', { uin: me.player.uin, mapId, arrBattleCardInfoList: [] }),
      );
      return reply.isSucc && reply.res.code;
    };
    expect(await begin(814004)).toBe(GAME_CODE.CHAPTER_PROGRESS_INVALID);
    expeditionProgress(me.player)[CHAPTER_ID.PINEAPPLE_CITY] = 3;
    expect(await begin(814103)).toBe(GAME_CODE.CHAPTER_PROGRESS_INVALID);
    await keepKeys(me, 0);
    expect(await begin(814003)).toBe(GAME_CODE.PROP_NOT_ENOUGH);
  });
});

describe('the team battle', () => {
  const teamMap = (level = 1) => analysesGuildConfig.getGuildTeamInfoByLevel(level)!;
  const buttons = (me: Session) =>
    ['创建队伍', '开始战斗', '加入', '邀请', '退出'].filter((text) => me.texts('panelNode').includes(text));
  const mateOf = (me: Session) => playersOf(me.player.world, guildOf(me.player)!).find((other) => other !== me.player)!;

  /** The town of a test is empty unless it is settled. */
  function withResidents(player: Player): void {
    settle(player.world);
    const { members } = guildOf(player)!;
    for (const roleUin of [FIRST_RESIDENT, FIRST_RESIDENT + 1]) members.push({ ...members.at(-1)!, roleUin });
  }

  function foundTeam(captain: Player, mapId = teamMap().mapId) {
    const lobby = lobbyOf(captain.world);
    const team = lobby.create(MATCH_TYPE.NONE, mapId)!;
    team.add(captain);
    lobby.publish(team);
    return team;
  }

  test(
    'one player invites a resident, fights beside him, and is back at the panel with a place in the ranking',
    async () => {
      const { me, town } = await inTown('demo', withResidents);
      await me.wait(1);
      await open(me, TEAM);
      await me.tap('创建队伍');
      expect(buttons(me)).toEqual(['开始战斗', '邀请', '退出']);
      await me.tap('邀请', me.find('teamListNode'));
      await me.wait(0.3);
      expect([me.toasts, buttons(me)]).toEqual([[expect.stringContaining('已发送邀请给')], ['开始战斗', '退出']]);

      await me.tap('开始战斗');
      await me.until(
        () => town.battleBaseScene?.intervalFrame === PHASE.READY && !me.screens().includes('LoadingScene'),
      );
      await me.wait(0.5);
      await me.tap('startBattleBtn');
      const { battle } = town.battleBaseScene!;
      await me.until(() =>
        battle.lists.arrCardMiddleModelList.some(({ battleCardData }) => battleCardData?.uin !== me.player.uin),
      );
      battle.setBattleStatus(BATTLE_STATE.SUCCESS);
      await me.until(() => me.findAll('endBattleBtn').length);
      await me.wait(3);
      await me.tap('endBattleBtn');
      await me.until(() => me.findAll('开始战斗').length && !me.screens().includes('LoadingScene'));
      expect(me.texts()).toEqual(expect.arrayContaining(['Lv.1 公会组队', '2/2', '公会钥匙:19']));
      const ranks = await me.finish(logicClient.ApiGetRankGuildTeamList(1));
      expect(ranks.find(({ roleUin }) => roleUin === me.player.uin)?.score).toBe(300);
      await me.tap('退出');
      expect([buttons(me), me.faults()]).toEqual([['创建队伍'], []]);
    },
    LONG,
  );

  test("lists the guild's teams on its map only, joins one, and follows when they go", async () => {
    const me = await openAs('demo');
    const [mate, other] = playersOf(me.player.world, guildOf(me.player)!).filter((member) => member !== me.player);
    const stranger = playersOf(me.player.world, guildsOf(me.player.world).at(-1)!)[0]!;
    foundTeam(other!, 10102);
    const foreign = foundTeam(stranger);
    foundTeam(mate!);
    await open(me, TEAM);
    expect(me.texts('teamListNode')).toEqual([mate!.role.roleName, '1/2', '双灶守夜', '加入']);
    await me.tap('加入');
    expect(buttons(me)).toEqual(['退出']);
    await me.tap('退出');
    lobbyOf(me.player.world).leave(mate!, BATTLE_RESULT_TYPE.NONE);
    await me.wait(0.2);
    expect(buttons(me)).toEqual(['创建队伍']);
    const reply = await me.finish(teamClient.ApiJoinTeam(teamMap().mapId, foreign.teamId));
    expect(reply?.isSucc && reply.res.code).toBe(GAME_CODE.TEAM_NOT_SAME_GUILD);
  });

  test("asks for the keys of the team's own map, whatever the level of the expedition", async () => {
    const me = await openAs('demo');
    expect(buildingLevelOf(me.player, GUILD_BUILDING_ID.EXPEDITION)).toBe(teamMap(3).minLevel);
    foundTeam(mateOf(me));
    await open(me, TEAM);
    await keepKeys(me, 0);
    await me.tap('加入');
    expect([me.toasts, me.line.calls('team/battle/JoinTeam')]).toEqual([['入场券不足'], []]);
    me.player.award([{ propID: GUILD_PROPS.key.propID, propCount: teamMap().propCount }]);
    await me.wait(0.1);
    await me.tap('加入');
    expect(buttons(me)).toEqual(['退出']);
  });

  test("after its hours neither the panel nor the lobby starts the guild's team", async () => {
    const { me } = await inTown();
    await open(me, TEAM);
    await me.tap('创建队伍');
    const row = teamMap();
    const hours = { ...row };
    onTestFinished(() => void Object.assign(row, hours));
    Object.assign(row, CLOSED);
    const isRefused = async () => {
      await me.tap('开始战斗');
      expect(me.texts()).toContain('活动时间25:00:00 -26:00:00 ');
      await me.tap('sureBtn');
    };
    await isRefused();
    formMgr.closeFormPath(FormPath.GUILD_FORM);
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    await isRefused();
    expect([me.texts('mapNameLabel')[0], me.line.calls('team/battle/EnterTeamBattle'), me.faults()]).toEqual([
      '双灶守夜',
      [],
      [],
    ]);
  });

  test("a day's place is paid once, and the next day begins at nothing", async () => {
    const me = await openAs('demo');
    const { world } = me.player;
    for (let win = 0; win < 5; win++) scoreTeamWin(me.player, 3);
    vi.spyOn(world, 'now').mockReturnValue(world.now() + 86_400);
    scoreTeamWin(me.player, 1);
    scoreTeamWin(me.player, 1);
    const paid = await me.finish(logicClient.ApiGetGuildAwardDataList());
    const ranks = await me.finish(logicClient.ApiGetRankGuildTeamList(1));
    expect(paid.filter(({ awardDesc }) => awardDesc === '每日组队排行 第1名')).toHaveLength(1);
    expect(ranks.find(({ roleUin }) => roleUin === me.player.uin)?.score).toBe(200);
  });

  test('the award tab names places, not levels', async () => {
    const me = await openAs('demo');
    await open(me, TEAM);
    await me.tap('奖励', me.find('baseMenuNode'));
    expect(me.texts('awardListNode').filter((text) => text.startsWith('第'))).toEqual(['第1名', '第2-3名', '第4-20名']);
  });
});
