/*
 * Drives runs of automatic battles from the town and checks when a run goes on, waits or ends. A
 * test sets autoBattleMapId in battleServerData, waits with plays until that stage is being
 * fought, forces its result with end, and then looks whether the following stage begins by itself.
 * The town and the player come from beforeRun, which has to finish first, because the run is
 * started by data that the open town reacts to. The words on the label and the number of buttons
 * tell a run apart from a battle that is merely played automatically.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import type { Player } from '../../../sandbox/Player';
import { analysesTaskConfig } from '../../../src/config/analysesTaskConfig';
import { EventListener } from '../../../src/core/EventListener';
import { battleServerData } from '../../../src/data/battleServerData';
import { propRecord } from '../../../src/data/items';
import { BATTLE_STATE, SCENE_BATTLE_TYPE } from '../../../src/define';
import { FORM_EVENT } from '../../../src/define/client';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { after } from '../../play/progress';
import { inTown } from '../../town/fixture';
import { keepMoments, turnPhone } from './fixture';

const { SUCCESS, FAILURE } = BATTLE_STATE;
const RUN = '自动通关中.点击取消';
const TASK = 3;

/** A player of the first chapter in the town, where each run of automatic battles begins. */
async function beforeRun(passedIndex: number, prepare?: (player: Player) => void) {
  const { me, town } = await inTown('demo', (player) => {
    after(1, passedIndex)(player);
    prepare?.(player);
  });
  keepMoments(me);
  // Looked up anew at each call, since a run moves from stage to stage. The cast hides that there
  // may be no battle yet, which is why plays asks with ?. while it waits.
  const scene = () => town.battleBaseScene as BattleSingleScene;
  /** Waits until the run plays that stage by itself. */
  const plays = async (mapId: number) => {
    // The number of the stage alone is not enough: a stage can be on the field and still wait for
    // its start button.
    await me.until(() => scene()?.mapId === mapId && scene().isPlaying);
    await me.wait(0.2);
  };
  const end = async (state: BATTLE_STATE) => {
    // The result is set directly instead of being fought out, so a battle must be on the field
    // when this is called.
    scene().battle.setBattleStatus(state);
    await me.until(() => me.screens().includes('BattleGameOverForm'));
  };
  // Falls back to an empty string when there is no label, so '' in the expectations means that
  // nothing is said of a run.
  const words = () => me.texts('autoDescLabel')[0] ?? '';
  return { me, town, scene, plays, end, words };
}

test('a task that was lost is not the next run: that one has its own words, and goes on', async () => {
  const { me, town, plays, end, words } = await beforeRun(5);
  const task = analysesTaskConfig.getTaskInfoById(TASK)!;
  // With a task set beside the stage, the label shows the task's words in place of RUN.
  battleServerData.autoTaskInfo = task;
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  expect(words()).toBe('拦住蹦过墙来的弹簧跳跳.点击取消');
  await end(FAILURE);
  await me.tap('返回');
  await me.until(() => town.townSceneView);

  // Only the stage is set this time. The general words then show that the lost task did not stay
  // behind for the next run.
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  expect(words()).toBe(RUN);
  await end(SUCCESS);
  await plays(10103);
  // Exactly one cancel button: none would leave the run without a way out, and two would mean that
  // one was left over from the stage before.
  expect({ words: words(), cancelButtons: me.findAll('cancelAutoBattleBtn').length, faults: me.faults() }).toEqual({
    words: RUN,
    cancelButtons: 1,
    faults: [],
  });
});

test('a run goes on to a stage that its own win has opened, though the server tells of the progress later', async () => {
  // The guide explains no mice to a player who has all stars.
  const allStars = { mapId: 10108, mapStar: 3, passTime: 60 };
  const { me, scene, plays } = await beforeRun(7, ({ maps }) => void maps.set(10108, allStars));
  // Has to be set before the win, whose message about the progress is the one that must come late.
  me.line.manner = 'lateMessages';
  battleServerData.autoBattleMapId = 10108;
  await plays(10108);
  scene().battle.setBattleStatus(SUCCESS);
  await plays(10109);
  expect(me.faults()).toEqual([]);
});

test('a run goes on although a gift that a mouse has dropped opens by itself', async () => {
  const { me, plays, end } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  me.player.receive([propRecord(PROPS.bunGift)]);
  await end(SUCCESS);
  await plays(10103);
  // The gift is already used up here, but its screen is held back so that it does not cover the
  // run. It appears below, once the player is back in the town.
  expect({ screens: me.screens(), gifts: me.player.propCount(Number(PROPS.bunGift)) }).toEqual({
    screens: ['BattleForm'],
    gifts: 0,
  });
  await end(FAILURE);
  await me.tap('返回');
  await me.until(() => me.screens().includes('AwardTipForm'));
  expect(me.faults()).toEqual([]);
});

test('a lost run is over: the next try is played by hand, and says nothing of a run', async () => {
  const { me, scene, plays, end, words } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  await end(FAILURE);
  await me.tap('再战');
  // Leaves a run that was still on the time to start the stage by itself. Without the wait the
  // check would pass too early.
  await me.wait(2);
  expect({ isPlaying: scene().isPlaying, words: words() }).toEqual({ isPlaying: false, words: '' });
  await me.tap('startBattleBtn');
  await plays(10102);
  expect({
    words: words(),
    isAutomatic: scene().isAutoBattle,
    autoButtons: me.findAll('autoBattleBtn').length,
  }).toEqual({ words: '', isAutomatic: false, autoButtons: 1 });
});

test.each(['the pause', 'a start that fails'])(
  'after %s a run waits for the player, and then plays on',
  async (end) => {
    const { me, plays, words } = await beforeRun(5);
    // Must be in place before the run is set, because the run asks for the battle data by itself.
    if (end === 'a start that fails') me.line.refuse('logic/battle/GetBattlePlayerData');
    battleServerData.autoBattleMapId = 10102;
    if (end === 'the pause') {
      await plays(10102);
      await me.tap('pauseBattleBtn');
      await me.tap('restartBattleBtn');
    } else {
      await me.until(() => me.screens().includes('BaseTips'));
      await me.tap('sureBtn');
    }
    // After either interruption the run must not start again by itself, yet it is not over: the
    // words stay RUN while the start button waits for the player.
    await me.wait(2);
    expect({ words: words(), startButtons: me.findAll('startBattleBtn').length }).toEqual({
      words: RUN,
      startButtons: 1,
    });
    await me.tap('startBattleBtn');
    await plays(10102);
  },
);

test('a run goes on when the phone was held upright while its next stage began', async () => {
  const { me, scene, plays, end, words } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  await end(SUCCESS);
  // Turned while the result is still on the screen, so that the next stage begins upright and
  // comes up paused.
  turnPhone(true);
  await me.until(() => scene()?.mapId === 10103 && me.screens().includes('BattleGamePauseForm'));
  turnPhone(false);
  await me.tap('继续游戏');
  await plays(10103);
  expect({
    words: words(),
    isAutomatic: scene().isAutoBattle,
    cardBags: me.findAll('battleCardBagNode'),
    faults: me.faults(),
  }).toEqual({ words: RUN, isAutomatic: true, cardBags: [], faults: [] });
  // One more win proves that the run really leads on, and that not just its words were left
  // standing.
  await end(SUCCESS);
  await plays(10104);
});

test('a run leaves the player the message that he is reading over its result', async () => {
  const { me, plays, end } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  await end(SUCCESS);
  await me.tap('starPassTipNode');
  // The run has to hold still for as long as the message is open. Only the tap on sureBtn lets it
  // go on to 10103.
  await me.wait(3);
  expect(me.screens()).toContain('BaseTips');
  await me.tap('sureBtn');
  await plays(10103);
});

test('a run goes on under a line that is being written', async () => {
  const { me, plays, end } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  await me.tap('enableMicBtn');
  // The line is typed but not sent, so the chat is still open when the battle ends. The next stage
  // must come up without it.
  await me.type('inputText', '我在通关');
  await end(SUCCESS);
  await plays(10103);
  expect(me.screens()).not.toContain('ChatForm');
});

test('a run goes on from a stage that has opened something', async () => {
  // Fewer stages are passed than in the other tests, so that the win of 10104 is the one that
  // opens something.
  const { plays, end } = await beforeRun(3);
  battleServerData.autoBattleMapId = 10104;
  await plays(10104);
  await end(SUCCESS);
  await plays(10105);
});

test('a run that is cancelled ends with its battle, and by hand the auto player can then be switched off', async () => {
  const { me, scene, plays, end, words } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  await me.tap('cancelAutoBattleBtn');
  // RUN splits at its dot into '自动通关中' and '点击取消'. The tip has to quote the second part, the words
  // that the player must tap to get out.
  const [, wayOut] = words().split('.');
  expect(me.texts('BaseTips').join()).toContain(`“${wayOut}”`);
  await me.tap('sureBtn');
  // During a run cancelAutoBattleBtn only brings up the tip. The tap on the label ends the run but
  // leaves this battle automatic, and only then does the same button switch the auto player off.
  await me.tap('autoDescLabel');
  expect({ words: words(), isAutomatic: scene().isAutoBattle }).toEqual({ words: '', isAutomatic: true });
  await me.tap('cancelAutoBattleBtn');
  expect({ isAutomatic: scene().isAutoBattle, autoButtons: me.findAll('autoBattleBtn').length }).toEqual({
    isAutomatic: false,
    autoButtons: 1,
  });
  await end(SUCCESS);
  // A run still in force would leave the result screen for the next stage, so the screen has to be
  // there after a while too.
  await me.wait(3);
  expect(me.screens()).toContain('BattleGameOverForm');
});

test('a run is left for any other battle', async () => {
  const { plays } = await beforeRun(5);
  battleServerData.autoBattleMapId = 10102;
  await plays(10102);
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10104);
  // Polled because the run may be dropped later than the event itself.
  await expect.poll(() => battleServerData.autoRun).toBeNull();
});
