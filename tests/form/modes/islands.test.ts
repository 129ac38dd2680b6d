/*
 * Checks the screens of the fusion islands: the hub, the list of islands, the cards and the tasks.
 * fromHub opens the hub and taps one button, and the tests go on from the screen that this leads
 * to. What the player owns is set on the sandbox's player, mostly before the screen opens, and
 * lost, delayed or refused answers are arranged on the session's line. Mocks and listeners that
 * outlive a step are taken back with onTestFinished, which runs after a failure too.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { MODE_PROPS } from '../../../content/tables/modeProps';
import { today } from '../../../sandbox/logic/daily';
import { countTasks } from '../../../sandbox/logic/task';
import { EventListener } from '../../../src/core/EventListener';
import { formMgr } from '../../../src/core/formMgr';
import { TimeUtil } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { ACTIVITY_ID, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { ACTIVITY_INDEX, FORM_EVENT, FormPath } from '../../../src/define/client';
import { Button } from '../../../src/engine';
import { CALM_AFTER } from '../../play/faults';
import { alterTables } from '../../play/gaps';
import { openAs, type Session } from '../../play/openAs';
import { chooseCard } from './chooseCard';

const YEAST = Number(MODE_PROPS.yeast.propID);
/**
 * One id names two things: the counter among the player's values and the ticket as an item in his
 * bag. The test about tickets relies on both.
 */
const TICKETS = ROLE_BASE_ID.DAILY_FUSION_COUNT;

/** Opens the screen of the islands, and taps one of its buttons. */
async function fromHub(me: Session, button: string): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.FUSION_FORM));
  await me.wait(0.6);
  await me.tap(button);
  await me.wait(0.6);
}

test.each([
  ['autoBattleBtn', 'BattleAutoAwardForm'],
  ['PropGrid', 'GridTipsForm'],
])("a tap on %s in an island's row opens %s, and does not pick the island", async (part, screen) => {
  const me = await openAs('demo');
  await fromHub(me, 'mapListBtn');
  // Goes up from the island's name to its row, and takes the first such part inside it.
  await me.tap(me.findAll(part, me.find('面团岛').parent!)[0]!);
  await me.wait(0.6);
  // Picking an island closes the list, so a list that is still open proves that the tap stopped at
  // the small button.
  expect(me.screens()).toEqual(expect.arrayContaining(['FusionMapForm', screen]));
});

test('who has passed more islands than an operator has left is offered the last one', async () => {
  // The maps are removed before the account is opened, while the progress stays at 5. The count of
  // passed islands then points past the end of what is left.
  alterTables((table, name) => {
    if (name === 'mapInfos') for (const mapId of [2623104, 2623105, 2623106]) delete table[mapId];
    return table;
  });
  onTestFinished(() => void vi.restoreAllMocks());
  const me = await openAs('demo', (player) => {
    player.values[ROLE_BASE_ID.FUSION_PASS_INDEX] = 5;
  });
  await fromHub(me, 'mapListBtn');
  expect(me.screens()).toContain('FusionMapForm');
});

test('a locked card is unlocked at its level, and then rises', async () => {
  const me = await openAs('demo');
  // changeProps takes a difference, so the bag holds exactly 16 whatever it held before. Unlocking
  // costs 10 and leaves 6, the rise costs 6 and leaves 0, and the next step asks for 7, which
  // rests the button.
  me.player.changeProps(new Map([[YEAST, 16 - me.player.propCount(YEAST)]]));
  await fromHub(me, 'fusionModelBtn');
  await chooseCard(me, FOOD_IDS.zongzi);
  for (const [cost, step] of [
    ['16/10', '解锁'],
    ['6/6', '升级'],
  ] as const) {
    expect(me.texts('modelLevelUpNode')).toContain(cost);
    await me.tap(step);
    await me.wait(1);
  }
  expect(me.texts('modelLevelUpNode')).toContain('0/7');
  expect(me.find('upgradeCardBtn').getComponent(Button)!.interactable).toBe(false);
});

test('a card shows its next step and price although the line has broken before the last one was told', async () => {
  const me = await openAs('demo');
  me.player.world.options.isSilent = true;
  me.player.changeProps(new Map([[YEAST, 16 - me.player.propCount(YEAST)]]));
  await fromHub(me, 'fusionModelBtn');
  await chooseCard(me, FOOD_IDS.zongzi);
  // Cuts the line at the very moment when the news of the card would arrive, and passes null on in
  // its place. The unlocking itself has been done by then, so the screen has to learn of it after
  // the connection is back: 16 - 10 leaves 6/6.
  me.line.tamper('down', 'logic/notify/NotifyUpdateFusionCardData', () => {
    me.line.cut();
    return null;
  });
  await me.tap('解锁');
  await me.wait(CALM_AFTER);
  expect(me.texts('modelLevelUpNode')).toEqual(expect.arrayContaining(['升级', '6/6']));
});

test('a task leads to the cards also when the hub has not been seen', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.FUSION_TASK_FORM));
  // The space at the end belongs to the caption that is looked for.
  await me.tap('立即前往', me.find('今天也在发面 ').parent!);
  await me.wait(1);
  expect({ showsCards: me.findAll('CardGrid').length > 0, screens: me.screens() }).toEqual({
    showsCards: true,
    screens: ['FusionModelForm'],
  });
});

test('a new month begins a new season on the first island', async () => {
  const me = await openAs('demo');
  const { player } = me;
  const monthEnd = TimeUtil.getMonthEndTime(player.world.now());
  // Only the sandbox's clock jumps, to one second after the end of the month. Calling today then
  // makes the player's daily turn happen at the new time.
  vi.spyOn(player.world, 'now').mockReturnValue(monthEnd + 1);
  today(player);
  await me.wait();
  const season = activityServerData.getGameActivityDataByActivityIndex(
    ACTIVITY_ID.PASS_RANK,
    ACTIVITY_INDEX.PASS_RANK.FUSION,
  );
  expect(season!.beginTime).toBeGreaterThan(monthEnd);
  await me.finish(formMgr.openFormPath(FormPath.FUSION_FORM));
  expect(me.texts()).toContain('面团岛');
});

test('a battle on an island begins though the cards of the season have not come', async () => {
  const route = 'logic/fusion/GetFusionCardDataList';
  const me = await openAs('demo');
  const battles = vi.fn();
  EventListener.on(FORM_EVENT.ADD_BATTLE_SCENE, battles);
  onTestFinished(() => EventListener.off(FORM_EVENT.ADD_BATTLE_SCENE, battles));
  me.line.lose(route, 2);
  // Not awaited here, because the opening hangs on the lost answers: the message has to be closed
  // first, and only then can finish see it through.
  const opened = formMgr.openFormPath(FormPath.FUSION_FORM);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  await me.finish(opened);
  await me.tap('startBattleBtn');
  expect(battles).toHaveBeenCalledTimes(1);
});

test('tickets in the bag are offered before the gift', async () => {
  const me = await openAs('demo');
  // With the counter at 0 and three tickets in the bag, one confirmation moves all three over; a
  // gift for sale would leave the bag as it is.
  me.player.setValues({ [TICKETS]: 0 });
  me.player.changeProps(new Map([[TICKETS, 3]]));
  await fromHub(me, 'startBattleBtn');
  await me.tap('sureBtn');
  await me.wait(1);
  expect({ tickets: me.player.value(TICKETS), ticketsInBag: me.player.propCount(TICKETS) }).toEqual({
    tickets: 3,
    ticketsInBag: 0,
  });
});

test('claiming all rests its button until the last answer, and shows what came before a refusal', async () => {
  const me = await openAs('demo');
  countTasks(me.player, 'IsPassMapTypeCount', { mapType: MAP_TYPE.FUSION }, 10);
  countTasks(me.player, 'IsFusionCardTransferCount', { status: 1 });
  await fromHub(me, 'dailyActivityBtn');
  await me.tap('赛季');
  const button = me.find('receiveTaskAwardBtn').getComponent(Button)!;
  // Holds the first answer back and returns the function that releases it, so the button can be
  // looked at in between.
  const answer = me.line.delay('logic/task/GetTaskAward');
  await me.tap(button.node);
  expect(button.interactable).toBe(false);

  // Set while the first answer is still held, so it meets the second of the two calls. The award
  // of the first must be shown all the same, and the button must wake up again.
  me.line.refuse('logic/task/GetTaskAward');
  answer();
  await me.wait(1);
  expect(me.line.calls('logic/task/GetTaskAward')).toHaveLength(2);
  expect(me.screens()).toContain('AwardTipForm');
  expect(button.interactable).toBe(true);
});
