/**
 * The guild's boss and expedition, from their panels and back.
 * That their maps can be won is shown in `tests/battle/everyMap.test.ts`.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { EDITOR_ACCOUNT } from '../../../sandbox/demoAccounts';
import { expeditionProgress } from '../../../sandbox/logic/guild/battles';
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { EventListener } from '../../../src/core/EventListener';
import { accountServerData } from '../../../src/data/accountServerData';
import { guildServerData } from '../../../src/data/guildServerData';
import { BATTLE_STATE, CHAPTER_ID, GAME_CODE, GUILD_BUILDING_ID } from '../../../src/define';
import { FORM_EVENT } from '../../../src/define/client';
import { wheel } from '../../../src/engine/headless';
import { logicClient } from '../../../src/net/LogicClient';
import type { GuildBossInfo } from '../../../src/protocols/records';
import { guildBossOn } from '../../../src/scene/battle/scenes/fighter';
import { CALM_AFTER } from '../../play/faults';
import { openAs, type Session } from '../../play/openAs';
import { winStage } from '../../play/wins';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, leaveResult } from '../stages/journey';
import { BOSS, CLOSED, EXPEDITION, KEY, keepKeys, open } from './battlePanels';

/**
 * Sent when the panel opens and again when the fight is started. A reply set before `open`
 * therefore shapes what the panel shows, one set after it what the start tap meets.
 */
const BOSS_CALL = 'logic/guild/RequestStartGuildBossBattle';
/** Notes the maps on which battles should begin. Without the town, none does. */
function askedMaps(): number[] {
  // The array is returned at once and fills as events arrive, so it has to be asked for before the
  // tap it watches. The empty `listener` is the key by which the subscription is removed when the
  // test ends.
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
  // Moves the clock on by 86,400 seconds, one day, and stops it there, so that both calls below
  // fall on the same new day.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + 86_400);
  // The first call of the day lifts 2 keys to 10. The second finds the day's gift used and leaves
  // 1 as it is.
  expect([await keysAfterCall(2), await keysAfterCall(1)]).toEqual([10, 1]);
});

test.each([
  ['expedition', EXPEDITION, 'logic/guild/GetGuildExpeditionProgress'],
  ['boss', BOSS, BOSS_CALL],
] as const)('the %s whose reply was lost is asked for again by the tap that starts it', async (_, panel, route) => {
  const me = await openAs('demo');
  me.line.lose(route, 2);
  // Not awaited yet, as opening cannot finish before the pop-up about the lost reply is closed.
  // Awaiting it here would block the taps that do so.
  const opened = open(me, panel);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  await opened;
  await me.tap('开始战斗');
  await me.wait(0.5);
  // The cost is known only from the reply, so a label with a number in it shows that the second
  // request was answered.
  expect(me.texts('costLabel')).toEqual([expect.stringMatching(/^每次结算消耗\d+把钥匙$/)]);
});

describe('the boss', () => {
  // Answers with the first boss of the config and lays `change` over it, so a test names only what
  // differs.
  const serveBoss = (me: Session, change: Partial<GuildBossInfo>) =>
    me.line.reply(BOSS_CALL, {
      code: GAME_CODE.SUCCESS,
      guildBossInfo: { ...analysesGuildConfig.getGuildBattleBossList()[0]!, ...change },
    });

  test('is fought twice from its panel; each battle takes keys, and only the win a boss', async () => {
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
    // The defeat costs two keys like the win before it, from 18 to 16, but the number of bosses
    // stays at 19.
    await endBattle(me, BATTLE_STATE.FAILURE);
    await leaveResult(me);
    expect(me.texts()).toEqual(expect.arrayContaining(['剩余数量:19', '公会钥匙:16']));
    expect(me.faults()).toEqual([]);
  });

  test('takes no keys from an author who tests him before his guild may fight him', async () => {
    const me = await openAs('demo');
    // With this account name a battle may be started on a boss that the guild has not reached.
    me.player.account.accountName = EDITOR_ACCOUNT;
    const [own, other] = analysesGuildConfig.getGuildBattleBossList();
    const keys = [];
    for (const { mapId } of [own!, other!]) {
      await winStage(me, mapId);
      keys.push(me.player.propCount(KEY));
    }
    // The guild's own boss takes two of the keys. The other one takes none, so the count is 18
    // both times.
    expect(keys).toEqual([18, 18]);
  });

  test('of this hour is the one who counts, though the operator lists a later hour first', async () => {
    await openAs('demo');
    const bosses = analysesGuildConfig.getGuildBattleBossList();
    const [boss] = bosses;
    // The copy keeps the `mapId`, so a search by map alone would stop at this first entry. Only
    // its hours tell the two apart.
    bosses.unshift({ ...boss!, uniqueId: 9, startData: '19:00:00', endData: '21:00:00' });
    // The list belongs to the shared config and has to be put back even if the expectation fails.
    onTestFinished(() => void bosses.shift());
    expect(guildBossOn(boss!.mapId)).toBe(boss);
  });

  test('stays the same while he is fought, though the building rises', async () => {
    const { me } = await inTown();
    const next = analysesGuildConfig.getGuildBattleBossList()[1]!;
    await open(me, BOSS);
    await me.tap('开始战斗');
    // Raised after the start tap and before the battle begins, so the guild's level already points
    // to the next boss while the battle must still count for number 1.
    guildServerData.updateGuildBuilding({ buildingId: GUILD_BUILDING_ID.BATTLE, level: next.minLevel, propCount: 0 });
    guildServerData.updateGuildBossCount(next.uniqueId, 17);
    const { battle } = await beginBattle(me);
    expect(battle.battleGameOverData.uniqueId).toBe(1);
    await endBattle(me);
  });

  // The 21 keys are one more than the player holds. When no boss is left there is no toast to
  // expect, only that no battle begins.
  test.each([
    ['outside its hours', CLOSED, ['活动时间未到']],
    ['without the keys', { propCount: 21 }, ['入场券不足']],
    ['when none is left', { bossCount: 0 }, []],
  ])('is not fought %s', async (_, change, toasts) => {
    const me = await openAs('demo');
    const asked = askedMaps();
    await open(me, BOSS);
    // Set once the panel has opened with an ordinary boss, so the change first arrives with the
    // answer to the start tap.
    serveBoss(me, change);
    await me.tap('开始战斗');
    expect({ asked, toasts: me.toasts }).toEqual({ asked: [], toasts });
  });

  test("shows the server group's smaller count, and keeps it when the next call is refused", async () => {
    const me = await openAs('demo');
    const { logicGroupId } = accountServerData.getCurrentGroup()!;
    // The config has 20 bosses left and the group's own entry says 3, so the panel has to show 3.
    serveBoss(me, { arrLogicGroupCountList: [{ logicGroupId, bossCount: 3 }] });
    await open(me, BOSS);
    expect(me.texts('bossCountLabel')).toEqual(['剩余数量:3']);
    me.line.refuse(BOSS_CALL, GAME_CODE.GUILD_GUILD_BOSS_NOT_EXIST);
    // Looked for within the menu. Tapping the tab asks a second time, and that refused call must
    // not wipe the 3.
    await me.tap('世界BOSS', me.find('slideMenuNode'));
    expect({ calls: me.line.calls(BOSS_CALL).length, bossCount: me.texts('bossCountLabel') }).toEqual({
      calls: 2,
      bossCount: ['剩余数量:3'],
    });
  });

  test('shows how many are left when the line is back, whoever has won meanwhile', async () => {
    const { me } = await inTown();
    await open(me, BOSS);
    me.line.cut();
    // The count changes while the line is down, so the panel can learn of it only by asking again
    // afterwards.
    serveBoss(me, { bossCount: 3 });
    await me.wait(CALM_AFTER);
    expect(me.texts('bossCountLabel')).toEqual(['剩余数量:3']);
  });

  test('a late answer pulls nobody into the battle who has gone on to another panel', async () => {
    const me = await openAs('demo');
    const asked = askedMaps();
    await open(me, BOSS);
    // Holds the answer back until `answer` is called, which happens only after the player has
    // moved to the other panel.
    const answer = me.line.delay(BOSS_CALL);
    await me.tap('开始战斗');
    await me.tap('远征');
    answer();
    await me.wait(0.3);
    expect(asked).toEqual([]);
  });
});

describe('the expedition', () => {
  test('leads to each chapter that the operator opens, however many these are', async () => {
    const me = await openAs('demo');
    const asked = askedMaps();
    const { arrChapterIdList: chapters } = analysesGuildConfig.getGuildExpeditionInfoByLevel(3)!;
    const own = [140, 140, 140, 140, 140, 141].map((chapterId) => ({ chapterId }));
    // Replaces the contents and keeps the same array, since the config holds on to it. The entries
    // removed are returned and go back in before the expectation, so a failure cannot leave the
    // list altered.
    const shipped = chapters.splice(0, chapters.length, ...own);
    await open(me, EXPEDITION);
    // Pineapple city is the last of six entries, so the list has to be scrolled before it can be
    // tapped.
    wheel(me.find('chapterListNode'), 400);
    await me.wait(0.5);
    await me.tap('菠萝城');
    await me.tap('开始战斗');
    chapters.splice(0, chapters.length, ...shipped);
    expect(asked).toEqual([814101]);
  });

  test('goes on from map to map with the field as it stands, and is back at its panel', async () => {
    const { me, town } = await inTown();
    await open(me, EXPEDITION);
    expect(me.texts('mapNameLabel')).toEqual(['果皮坡']);
    await me.tap('开始战斗');
    // Reassigned for each fight. `place` and `field` read this variable when called, and so work
    // on the battle that is running.
    let { battle } = await beginBattle(me);
    const card = battle.arrBattleCardMenuModelList.find(
      ({ battleCardData }) => battleCardData.uniqueId,
    )!.battleCardData;
    const place = async (row: number) => {
      const { x, y } = battle.grid.getGridPos(3, row);
      battle.addBattleEntityModel(card, x, y);
      await me.wait(0.5);
    };
    // Keeps only the card that the test has placed, as the field may hold others.
    const field = () => battle.getBattleGameOverCardGridDataList().filter(({ modelID }) => modelID === card.modelID);
    await place(2);
    await endBattle(me);
    await me.tap('nextBattleBtn');
    await me.until(() => town.battleBaseScene?.mapInfo?.index === 4);
    ({ battle } = await beginBattle(me));
    expect(field()).toMatchObject([{ column: 3, row: 2 }]);
    await place(3);
    await endBattle(me, BATTLE_STATE.FAILURE);
    await me.tap('againBattleBtn');
    ({ battle } = await beginBattle(me));
    // The card placed in row 3 before the defeat is gone and the one in row 2 is back: a retry
    // starts from the field that was carried into the map.
    expect(field()).toMatchObject([{ column: 3, row: 2 }]);
    await endBattle(me);
    await leaveResult(me);
    // Three fights, the lost one included, have taken one key each.
    expect(me.texts()).toEqual(expect.arrayContaining(['柠檬王座', '公会钥匙:17']));
    expect(me.faults()).toEqual([]);
  });

  // Two wins out of three lead to the third map, 814103. Once all are won the chapter starts over,
  // so three out of three lead to 814101, and five out of five to 814001.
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
    expect({ points: me.findAll('MapPointItem').length, asked }).toEqual({ points, asked: [mapId] });
  });

  test('the first map, fought because the progress was told too late, does not undo the run', async () => {
    const { me } = await inTown();
    // A success without any progress in it makes the panel offer the first map, although the
    // server remembers two wins.
    me.line.reply('logic/guild/GetGuildExpeditionProgress', { code: GAME_CODE.SUCCESS });
    await open(me, EXPEDITION);
    expect(me.texts('mapNameLabel')).toEqual(['青柠渡口']);
    await me.tap('开始战斗');
    await beginBattle(me);
    await endBattle(me);
    await leaveResult(me);
    // The third map is next, as it was before. Had the win of the first map replaced the two wins
    // by one, the second map would stand here.
    expect(me.texts('mapNameLabel')).toEqual(['果皮坡']);
  });

  test('leads from one chapter into the next', async () => {
    const { me, town } = await inTown();
    // Four of the chapter's five maps are won, so this fight is its last, and the next map has to
    // come from the following chapter.
    Object.assign(expeditionProgress(me.player), { [CHAPTER_ID.LEMON]: 4 });
    await open(me, EXPEDITION);
    await me.tap('开始战斗');
    await beginBattle(me);
    await endBattle(me);
    await me.tap('nextBattleBtn');
    await me.wait(2);
    expect(town.battleBaseScene?.mapInfo?.mapId).toBe(814101);
    expect(me.faults()).toEqual([]);
  });

  test('the server lets nobody skip a map, or begin without a key', async () => {
    const me = await openAs('demo');
    const begin = async (mapId: number) => {
      const reply = await me.finish(
        logicClient.call('logic/battle/GetBattlePlayerData', { uin: me.player.uin, mapId, arrBattleCardInfoList: [] }),
      );
      // Gives false when the call itself fails, so that such a failure cannot be mistaken for a
      // refusal by the server.
      return reply.isSucc && reply.res.code;
    };
    expect(await begin(814004)).toBe(GAME_CODE.CHAPTER_PROGRESS_INVALID);
    // With all three maps won the run starts over at 814101, so its last map is out of turn again.
    expeditionProgress(me.player)[CHAPTER_ID.PINEAPPLE_CITY] = 3;
    expect(await begin(814103)).toBe(GAME_CODE.CHAPTER_PROGRESS_INVALID);
    await keepKeys(me, 0);
    // 814003 is the map whose turn it is, so the missing key is the only ground left for a
    // refusal.
    expect(await begin(814003)).toBe(GAME_CODE.PROP_NOT_ENOUGH);
  });
});
