/*
 * Takes the elite and golem stages from their forms into teams and battles, and ends with the list
 * of stages that a ranked player has cleared. The sandbox player is prepared first, with stars or
 * tickets, then the form is opened and its buttons, labels and calls are compared with that state.
 * Refused, lost and delayed replies check that the client and the server agree on whether there is
 * a team. Stages are identified by map ID, and golems by their place in GOLEMS, which TICKETS
 * shares.
 */
import { expect, test, vi } from 'vitest';
import { GOLEMS } from '../../../content/tables/golems';
import { PROPS } from '../../../content/tables/propIDs';
import { passMaps } from '../../../sandbox/logic/map';
import type { Player } from '../../../sandbox/Player';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { BATTLE_STATE, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { CardView } from '../../../src/form/base/CardView';
import { openAs } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { beginBattle, endBattle, tapInTown } from './journey';

const RECORDS = 'logic/map/GetMapDataByUin';
/**
 * Converted to numbers because the player's props are looked up by number.
 */
const TICKETS = GOLEMS.map(({ ticket }) => Number(ticket));

async function atElites(prepare?: (player: Player) => void) {
  const me = await openAs('demo', prepare);
  return { me, form: (await me.finish(formMgr.openFormPath(FormPath.ELITE_FORM)))! };
}

/**
 * Three stars on ten stages of three map types make the full 90.
 */
const allStars = (player: Player) => {
  for (const type of [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL]) passMaps(player, type, Array(10).fill(3));
};

// The threshold lies at 30: with 29 both buttons are off and one more lock is shown. The words
// about the hidden boss change at 90, not at 30.
test.each([
  ['29/90', (player: Player) => passMaps(player, MAP_TYPE.NIGHTMARE, [2]), false, '满30颗星星开启隐藏关卡'],
  ['30/90', undefined, true, '满30颗星星开启隐藏关卡'],
  ['90/90', allStars, true, '隐藏BOSS已经开启'],
])('an elite stage at %s stars', async (stars, prepare, isOpen, words) => {
  const { me, form } = await atElites(prepare);
  expect(me.texts()).toEqual(expect.arrayContaining([stars, words]));
  expect({ canStart: form.startBattleBtn.interactable, canTeam: form.teamBtn.interactable }).toEqual({
    canStart: isOpen,
    canTeam: isOpen,
  });
  expect(me.findAll('lockNode')).toHaveLength(isOpen ? 4 : 5);
});

test('a locked chapter shows its own boss, and can only be swept', async () => {
  const { me, form } = await atElites();
  await me.wait();
  const boss = form.bossNode.findComponent(CardView)!;
  // Kept as a value, because the same view shows another boss after the tap on the next chapter.
  const first = boss.modelID;
  await me.tap('烤炉高原');
  await me.tap(boss.node);
  expect({ isSameBoss: boss.modelID === first, screens: me.screens() }).toEqual({
    isSameBoss: false,
    screens: ['EliteForm'],
  });
  // In a locked chapter this tap must do nothing; the missing team and the empty fault list below
  // prove it.
  await me.tap('组队');
  await me.tap('自动战斗');
  await me.wait();
  // The sweep goes to a stage of the tapped chapter, not of the one that was open at first.
  expect(me.line.calls('logic/battle/GetBattleAutoAwardDataList')).toEqual([{ mapId: 10231 }]);
  expect({ team: battleServerData.getTeamData(), faults: me.faults() }).toEqual({ team: null, faults: [] });
});

test('a team is founded for the elite stage, after a refusal too', async () => {
  const { me } = await atElites();
  me.line.refuse('team/battle/JoinTeam');
  await me.tap('组队');
  await me.until(() => me.texts().includes('创建队伍失败'));
  // Dismisses the message of the refusal, so that the second attempt starts from the form again.
  await me.tap('sureBtn');
  await me.tap('组队');
  await me.until(() => !me.screens().includes('EliteForm'));
  expect(battleServerData.getTeamData()?.mapId).toBe(10131);
});

test('a team whose reply was lost is there all the same', async () => {
  const { me } = await atElites();
  // The server has founded the team although its answer does not arrive, so the client has to find
  // that out by itself.
  me.line.lose('team/battle/JoinTeam');
  await me.tap('组队');
  await me.until(() => !me.screens().includes('EliteForm'), 10);
  expect({ screens: me.screens(), teamMap: battleServerData.getTeamData()?.mapId, faults: me.faults() }).toEqual({
    screens: ['TeamForm'],
    teamMap: 10131,
    faults: [],
  });
});

// Whoever closes the form gets the team and its screen when the answer comes. Whoever has started
// a battle stays in it, and must not be left with a team.
test.each([
  ['closeBtn', ['TownForm', 'TeamForm'], 10131],
  ['开始游戏', ['BattleForm'], undefined],
])(
  'after a tap on %s while the team is founded, nobody has a team that he does not see',
  async (way, screens, mapId) => {
    const { me } = await inTown();
    await tapInTown(me, 'eliteNode');
    // Holds the answer back until the second button has been tapped.
    const answer = me.line.delay('team/battle/JoinTeam');
    for (const button of ['组队', way]) {
      await me.tap(button);
      await me.wait(1);
    }
    answer();
    await me.wait(1);
    expect({ screens: me.screens(), mapId: battleServerData.getTeamData()?.mapId, faults: me.faults() }).toEqual({
      screens,
      mapId,
      faults: [],
    });
  },
);

// The count reads needed/held. Without tickets the first golem is picked and cannot be started;
// with three for the third, index 2 is picked and the start is open.
test.each([
  ['no ticket', [], 0, '1/0', false],
  ['tickets for the third alone', [TICKETS[2]!], 2, '1/3', true],
])('with %s the golems open on the right one, at the stage of the day', async (_, held, picked, count, canStart) => {
  const me = await openAs('demo', (player) => {
    // Clears the tickets that the account may already have, so those given next are the sole ones.
    for (const ticket of TICKETS) player.props.delete(ticket);
    for (const ticket of held) player.props.set(ticket, 3);
  });
  const form = (await me.finish(formMgr.openFormPath(FormPath.DEMONIC_FORM)))!;
  const { name, stages } = GOLEMS[picked]!;
  expect({ golem: form.demonicNameLabel.text, stage: form.mapNameLabel.text }).toEqual({
    golem: name,
    stage: stages[new Date().getDay() % 3],
  });
  expect({ tickets: me.texts('ticketPropNode'), canStart: form.startBattleBtn.interactable }).toEqual({
    tickets: [count],
    canStart,
  });
  expect({ picked: form.golemList.getSelectItemIdx(), redDots: me.findAll('redDotNode').length }).toEqual({
    picked,
    redDots: held.length,
  });
});

test('a tap on a drop tells of it, and one on an empty slot opens nothing', async () => {
  const me = await openAs('demo');
  // Rows are filled up to four cells.
  const drops = vi.spyOn(analysesChapterConfig, 'getMapDropPropIdsByMapId').mockReturnValue({ [PROPS.flour]: 2 });
  await me.finish(formMgr.openFormPath(FormPath.DEMONIC_FORM));
  drops.mockRestore();
  const cells = me.findAll('PropGrid', me.find('propListNode'));
  // The empty cell goes first, since the tips opened by the filled one would still be on the
  // screen and spoil the check.
  for (const [cell, opens] of [
    [cells.at(-1)!, false],
    [cells[0]!, true],
  ] as const) {
    await me.tap(cell);
    await me.wait(0.5);
    expect(me.screens().includes('GridTipsForm')).toBe(opens);
  }
});

// From three tickets a win leaves two and a defeat leaves three, so the ticket is taken at the end
// and not at the start.
test.each([
  [BATTLE_STATE.SUCCESS, 2, true],
  [BATTLE_STATE.FAILURE, 3, false],
])('a golem takes its ticket, and pays its prize, only for a win (%s)', async (state, tickets, isPaid) => {
  const { me } = await inTown('demo', (player) => player.props.set(TICKETS[0]!, 3));
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  await me.finish(formMgr.openFormPath(FormPath.DEMONIC_FORM));
  await me.tap('开始游戏');
  await beginBattle(me);
  await endBattle(me, state);
  // Measured as a difference, and compared with "at least" the prize, so other coins from a won
  // battle do not upset the test.
  const won = me.player.value(ROLE_BASE_ID.COIN) - coins;
  expect({ tickets: me.player.propCount(TICKETS[0]!), isPaid: won >= GOLEMS[0]!.prize.propCount }).toEqual({
    tickets,
    isPaid,
  });
});

test("a ranked player's cleared stages are listed in order: one's own without a call", async () => {
  const me = await openAs('demo');
  const other = me.player.world.accounts.players.find(({ role }) => role.roleName === '锅铲侠')!;
  other.unpack();
  const names = analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, 4).map(({ mapName }) => mapName);
  for (const [{ uin }, cleared, calls] of [
    [me.player, 10, 0],
    [other, 3, 1],
  ] as const) {
    // Calls made earlier in the loop are subtracted, so the number belongs to this player alone.
    const asked = me.line.calls(RECORDS).length;
    // The line break in the name must come out as a space in the title, which the check of the
    // texts below expects.
    const ranked = { uin, name: '某\n人', chapterId: 4 };
    await me.finish(formMgr.openFormPath(FormPath.PASS_MAP_DATA_FORM, 1, MAP_TYPE.BASE, ranked));
    // The names from the config give the order, cut to as many stages as the player has cleared:
    // ten for one's own, three for the other.
    expect(me.findAll('mapNameLabel').flatMap((node) => me.texts(node))).toEqual(names.slice(0, cleared));
    expect(me.texts()).toEqual(expect.arrayContaining(['某 人 菜篮丛林', '3星']));
    expect(me.line.calls(RECORDS).length - asked).toBe(calls);
    await me.tap('closeBtn');
  }
});
