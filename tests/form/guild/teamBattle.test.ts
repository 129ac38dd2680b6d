/*
 * Plays the guild's team battle through the real panels against the sandbox server, from the
 * invitation to the ranking and its awards. Tests either tap the panel as the player would, or set
 * up teams, scores and hours directly in the sandbox and the config, then look at what the panel
 * shows and which calls were sent. The config rows are shared objects, so a test that alters them
 * registers their restoration before the changed hours come into play. Where a refusal is
 * expected, the recorded calls tell whether the client stopped by itself or asked the server.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { GUILD_PROPS } from '../../../content/tables/guildWarProps';
import { today } from '../../../sandbox/logic/daily';
import { buildingLevelOf } from '../../../sandbox/logic/guild/buildings';
import { playersOf } from '../../../sandbox/logic/guild/records';
import { guildOf, guildsOf } from '../../../sandbox/logic/guild/state';
import { scoreTeamWin } from '../../../sandbox/logic/guild/teamRank';
import type { Player } from '../../../sandbox/Player';
import { FIRST_RESIDENT, settle } from '../../../sandbox/room/residents';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { formMgr } from '../../../src/core/formMgr';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_CODE, GUILD_BUILDING_ID, MATCH_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { logicClient } from '../../../src/net/LogicClient';
import { teamClient } from '../../../src/net/TeamClient';
import { openAs, type Session } from '../../play/openAs';
import { inTown, untilTeamIsReady } from '../../town/fixture';
import { CLOSED, keepKeys, open, TEAM } from './battlePanels';

describe('the team battle', () => {
  // Returns the config row itself and not a copy, so writing to it changes the hours for whoever
  // reads the config afterwards.
  const teamMap = (level = 1) => analysesGuildConfig.getGuildTeamInfoByLevel(level)!;
  // The result follows the order of this list, not that on the screen, so expectations have to
  // name the buttons in this order.
  const buttons = (me: Session) =>
    ['创建队伍', '开始战斗', '加入', '邀请', '退出'].filter((text) => me.texts('panelNode').includes(text));
  const mateOf = (me: Session) => playersOf(me.player.world, guildOf(me.player)!).find((other) => other !== me.player)!;

  /** Lets the residents into the town, which is empty in most tests, and two of them into the guild. */
  function withResidents(player: Player): void {
    // The residents have to be in the world before the guild lists them. Each new record copies
    // the last member's with another roleUin, which fills the remaining fields.
    settle(player.world);
    const { members } = guildOf(player)!;
    for (const roleUin of [FIRST_RESIDENT, FIRST_RESIDENT + 1]) members.push({ ...members.at(-1)!, roleUin });
  }

  // Goes straight to the lobby, without a client or its checks. The captain is added before the
  // team is published, so that it is announced with him in it.
  function foundTeam(captain: Player, mapId = teamMap().mapId) {
    const lobby = lobbyOf(captain.world);
    const team = lobby.create(MATCH_TYPE.NONE, mapId)!;
    team.add(captain);
    lobby.publish(team);
    return team;
  }

  test('one player invites a resident, fights beside him, and is back at the panel with a place in the ranking', async () => {
    const { me, town } = await inTown('demo', withResidents);
    await me.wait(1);
    await open(me, TEAM);
    await me.tap('创建队伍');
    expect(buttons(me)).toEqual(['开始战斗', '邀请', '退出']);
    await me.tap('邀请', me.find('teamListNode'));
    await me.wait(0.3);
    // The resident fills the second place, so the invite button goes while the captain can still
    // start.
    expect({ toasts: me.toasts, buttons: buttons(me) }).toEqual({
      toasts: [expect.stringContaining('已发送邀请给')],
      buttons: ['开始战斗', '退出'],
    });

    await me.tap('开始战斗');
    await untilTeamIsReady(me, town);
    await me.tap('startBattleBtn');
    const { battle } = town.battleBaseScene!;
    // A card on the field that is not the player's own proves that the resident really fights.
    // Only then is the result set by hand, which spares playing the battle to its end.
    await me.until(() =>
      battle.lists.arrCardMiddleModelList.some(({ battleCardData }) => battleCardData?.uin !== me.player.uin),
    );
    battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => me.findAll('endBattleBtn').length);
    await me.wait(3);
    await me.tap('endBattleBtn');
    // The button may be there while the loading screen still covers it, so both conditions have to
    // hold.
    await me.until(() => me.findAll('开始战斗').length && !me.screens().includes('LoadingScene'));
    // The count 2/2 shows that the team outlives the battle.
    expect(me.texts()).toEqual(expect.arrayContaining(['Lv.1 公会组队', '2/2', '公会钥匙:19']));
    const ranks = await me.finish(logicClient.ApiGetRankGuildTeamList(1));
    expect(ranks!.find(({ roleUin }) => roleUin === me.player.uin)?.score).toBe(300);
    // The resident goes too, which servers tell everybody. Other manners would take it for news of the player's own leave.
    me.line.manner = 'usual';
    await me.tap('退出');
    expect({ buttons: buttons(me), faults: me.faults() }).toEqual({ buttons: ['创建队伍'], faults: [] });
  });

  test("lists the guild's teams on its map only, joins one, has them again after a cut line, and follows when they go", async () => {
    const me = await openAs('demo');
    const [mate, other] = playersOf(me.player.world, guildOf(me.player)!).filter((member) => member !== me.player);
    const otherGuild = guildsOf(me.player.world).find((guild) => guild !== guildOf(me.player))!;
    const stranger = playersOf(me.player.world, otherGuild)[0]!;
    // Three teams, of which one may be listed: this one is of the guild but on another map, the
    // next is on the right map but of another guild, and the mate's fits both.
    foundTeam(other!, 10102);
    const foreign = foundTeam(stranger);
    foundTeam(mate!);
    await open(me, TEAM);
    expect(me.texts('teamListNode').slice(1)).toEqual([mate!.role.roleName, '1/2', '双灶守夜', '加入']);
    await me.tap('加入');
    expect(buttons(me)).toEqual(['退出']);
    me.line.cut();
    await me.wait(5);
    // The cut line has cost him his place in the team, but the list is back and the mate's team
    // can be joined again.
    expect(buttons(me)).toEqual(['创建队伍', '加入']);
    // The mate was alone in his team, so his leaving takes it off the list.
    lobbyOf(me.player.world).leave(mate!, BATTLE_RESULT_TYPE.NONE);
    await me.wait(0.2);
    expect(buttons(me)).toEqual(['创建队伍']);
    // The panel doesn't offer this team, so the call is made directly to show that the server
    // refuses it too. The call itself succeeds; the refusal is in the code of its response.
    const reply = await me.finish(teamClient.ApiJoinTeam(teamMap().mapId, foreign.teamId));
    expect(reply?.isSucc && reply.res.code).toBe(GAME_CODE.TEAM_NOT_SAME_GUILD);
  });

  test("asks for the keys of the team's own map, whatever the level of the expedition", async () => {
    const me = await openAs('demo');
    // Makes sure of the premise: the guild's expedition has reached the map of level 3, while the
    // team founded next is for level 1. Only so do the two differ in what they ask for.
    expect(buildingLevelOf(me.player, GUILD_BUILDING_ID.EXPEDITION)).toBe(teamMap(3).minLevel);
    foundTeam(mateOf(me));
    await open(me, TEAM);
    await keepKeys(me, 0);
    await me.tap('加入');
    // No call was sent, so the panel itself counted the keys and refused.
    expect({ toasts: me.toasts, joinCalls: me.line.calls('team/battle/JoinTeam') }).toEqual({
      toasts: ['入场券不足'],
      joinCalls: [],
    });
    // Exactly the number that the level 1 map asks for, so joining works only if that map's price
    // is the one checked.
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
    // A copy, because the row is about to be overwritten in place and would otherwise lose its old
    // hours.
    const hours = { ...row };
    onTestFinished(() => void Object.assign(row, hours));
    Object.assign(row, CLOSED);
    // The hint must show the closed hours, and it has to be confirmed before the next attempt can
    // tap anything behind it.
    const isRefused = async () => {
      await me.tap('开始战斗');
      expect(me.texts()).toContain('活动时间25:00:00 -26:00:00 ');
      await me.tap('sureBtn');
    };
    await isRefused();
    // The team stays while the forms change, so the same start is tried a second time from the
    // lobby's own form.
    formMgr.closeFormPath(FormPath.GUILD_FORM);
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    await isRefused();
    expect({
      mapName: me.texts('mapNameLabel')[0],
      battleCalls: me.line.calls('team/battle/EnterTeamBattle'),
      faults: me.faults(),
    }).toEqual({ mapName: '双灶守夜', battleCalls: [], faults: [] });
  });

  test("keeps to the hours of the guild's own level where others fight on the same map", async () => {
    const me = await openAs('demo');
    const rows = analysesGuildConfig.arrGuildBattleTeamList;
    // Put first and with the same mapId, so that a search by map alone would hit this closed row.
    // Its levels 8 to 9 are not the guild's, so a search that heeds the level passes it over.
    rows.unshift({ ...teamMap(), ...CLOSED, uniqueId: 9, minLevel: 8, maxLevel: 9 });
    onTestFinished(() => void rows.shift());
    await open(me, TEAM);
    await me.tap('创建队伍');
    await me.tap('开始战斗');
    // One call sent means that the open row was used.
    expect(me.line.calls('team/battle/EnterTeamBattle')).toHaveLength(1);
  });

  test("the lobby's picker shows the map of the guild's team", async () => {
    const me = await openAs('demo');
    await open(me, TEAM);
    await me.tap('创建队伍');
    formMgr.closeFormPath(FormPath.GUILD_FORM);
    await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
    await me.tap('selectChapterBtn');
    await me.wait(0.5);
    expect(me.texts('mapListNode')).toContain('双灶守夜');
    expect(me.faults()).toEqual([]);
  });

  test("a day's place is paid once, and the next day begins at nothing", async () => {
    const me = await openAs('demo');
    const { world } = me.player;
    for (let win = 0; win < 5; win++) scoreTeamWin(me.player, 3);
    // The argument is worked out while the spy still passes calls through, so it is the present
    // time plus 86,400 seconds, one day. From then on the clock stands still at that moment.
    vi.spyOn(world, 'now').mockReturnValue(world.now() + 86_400);
    // Begins the new day, as each call to the server does.
    today(me.player);
    scoreTeamWin(me.player, 1);
    scoreTeamWin(me.player, 1);
    const paid = await me.finish(logicClient.ApiGetGuildAwardDataList());
    const ranks = await me.finish(logicClient.ApiGetRankGuildTeamList(1));
    // The new day was begun once by hand and the wins and requests came after it, yet the award
    // for yesterday's first place is there a single time.
    expect(paid!.filter(({ awardDesc }) => awardDesc === '每日组队排行 第1名')).toHaveLength(1);
    // Two wins of the new day at 100 each; the five of the day before no longer count.
    expect(ranks!.find(({ roleUin }) => roleUin === me.player.uin)?.score).toBe(200);
  });

  test('the award tab names places, not levels', async () => {
    const me = await openAs('demo');
    await open(me, TEAM);
    await me.tap('奖励', me.find('baseMenuNode'));
    expect(me.texts('awardListNode').filter((text) => text.startsWith('第'))).toEqual(['第1名', '第2-3名', '第4-20名']);
  });
});
