/*
 * Plays matches against a sandbox opponent, from the queue through dragging cards to the result
 * and the way back. `inMatch` gives a running match against a silent opponent, while
 * `besideFrozenPlayer` puts a second account into the queue that can be made to leave early. The
 * tests then damage the line between client and server and look at screens, calls and the player's
 * standing. Two servers take part: the result goes to the logic server, and starting, ending and
 * leaving to the team server, so the order of the two matters in many cases.
 */
import { expect, test, vi } from 'vitest';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { formMgr } from '../../../src/core/formMgr';
import { taskServerData } from '../../../src/data/taskServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_CODE, MATCH_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { Node } from '../../../src/engine';
import { press, tap } from '../../../src/engine/headless';
import { CardGrid } from '../../../src/form/base/CardGrid';
import type { MatchWithHud } from '../../../src/gallery/openBattle';
import { teamClient } from '../../../src/net/TeamClient';
import { sidesOf } from '../../../src/scene/battle/scenes/sides';
import { cellPoint, sendPutOffResult } from '../../play/battle';
import { watchPage } from '../../play/leavingPage';
import { heldOf, watched } from '../../play/memory';
import { comeBack, inTown } from '../../town/fixture';

const ARENA = 30103;
const UPLOAD = 'logic/battle/SendBattleGameOver';
const WEEKLY_WINS_TASK = 35;
const [START, END] = ['team/battle/StartTeamBattle', 'team/battle/EndTeamBattle'] as const;

/** In the town, waiting for the stand-in's silent opponent. */
async function waitForMatch() {
  const { me, town } = await inTown();
  // Watching starts before the match exists, so the returned function can be sampled at any later
  // stage.
  const isAskedByPage = watchPage();
  await me.finish(teamClient.connServer());
  const role = { uin: me.player.uin, name: '', logicGroupId: 1, level: 1, vip: 0, pvpLevel: 1, equipIds: [] };
  await me.finish(
    teamClient.ApiEnterTeamMatch(MATCH_TYPE.SINGLE_MATCH, { ...role, mapId: 0, matchTime: 0, weight: 0, robot: 0 }),
  );
  // Time for the queue to give up looking for a real player and to bring in the silent one.
  await me.wait(9);
  return { me, town, isAskedByPage };
}

/**
 * Takes the match past its waiting screen and returns what the tests need to act for both sides.
 * `opponentRuns` makes the other player leave through the sandbox lobby, and `giveUp` surrenders
 * through the buttons of the client.
 */
async function inMatch() {
  const { me, town, isAskedByPage } = await waitForMatch();
  await me.until(() => me.screens().includes('MatchWaitStartForm'));
  // The names are read while the waiting form is open, since they go with it.
  const names = ['ourNameLabel', 'enemyNameLabel'].flatMap((label) => me.texts(label));
  await me.until(() => !me.screens().includes('MatchWaitStartForm'));
  const scene = town.battleBaseScene as MatchWithHud;
  const giveUp = async () => {
    await me.tap('leaveBattleBtn');
    await me.tap('sureBtn');
    // Lets the surrender be sent and answered, so callers can look at its outcome at once.
    await me.wait(0.2);
  };
  const { world } = me.player;
  const opponent = world.accounts.findPlayer(sidesOf(scene.teamData).theirs[0]!.uin)!;
  // OUR_ESCAPE is said from the side of the one who leaves, so the player under test wins by it.
  const opponentRuns = () => lobbyOf(world).leave(opponent, BATTLE_RESULT_TYPE.OUR_ESCAPE);
  return { opponentRuns, me, town, scene, hud: scene.battleMatchForm!, names, giveUp, isAskedByPage };
}

/**
 * The ids of the cards in a row, from cell to cell. An empty cell gives undefined and keeps its
 * place, so positions can be compared.
 */
const cardsIn = (row: Node | null) => row!.findComponents(CardGrid).map((cell) => cell.getBattleCardData()?.uniqueId);

test('cards are chosen, let go and dragged; the next card takes the place of the one played', async () => {
  const { me, scene, hud, names } = await inMatch();
  expect(names).toEqual([`${me.player.role.roleName}   `, '木桩   ']);
  const cells = hud.enemyGridNode.findComponents(CardGrid);
  await me.until(() => cells.every((cell) => cell.isCanUseCard()));
  // The player's own cards are in `enemyGridNode` here: he plays the mice, and the row of foods
  // must not change when he plays one.
  const [foods, mice, next] = [hud.cardGridNode, hud.enemyGridNode, hud.nextBattleCardNode].map(cardsIn);

  // Tapping cells 0, 1 and 1 chooses the first card, changes to the second, and lets the second
  // go, which leaves undefined.
  const chosen = [0, 1, 1].map((i) => {
    tap(cells[i]!.node);
    return scene.selectBattleCardData?.uniqueId;
  });
  expect(chosen).toEqual([mice![0], mice![1], undefined]);
  expect(hud.choice.battleEntityView!.node.active).toBe(false);

  tap(cells[1]!.node);
  const finger = press(cells[1]!.node).moveTo(cellPoint(scene, 2, 2));
  // A second finger taps the field while the first still holds the card. It must not place the
  // card or let it go.
  tap(cellPoint(scene, 3, 1));
  expect(scene.selectBattleCardData?.uniqueId).toBe(mice![1]);
  finger.release();
  await me.wait(1);
  // Only the middle place changes: the card played there gives way to the second of the next
  // cards.
  expect(cardsIn(hud.enemyGridNode)).toEqual([mice![0], next![1], mice![2]]);
  expect(cardsIn(hud.cardGridNode)).toEqual(foods);
  // The next row moves up too: its first card stays, and the place that became free shows the
  // entry at index 3 of the battle's list.
  expect(cardsIn(hud.nextBattleCardNode)).toEqual([
    next![0],
    scene.battle.arrBattleEnemyMenuModelList[3]!.battleCardData.uniqueId,
  ]);
  // The label must agree with the bar: a progress of 0.4 reads 200/500.
  expect(me.texts('fireValueLabel')).toEqual([`${Math.round(hud.fireProgressBar.progress * 500)}/500`]);
  expect(me.faults()).toEqual([]);
});

test('two thumbs drag a card each, and a palm that rolls onto the field drags none', async () => {
  const { me, scene, hud } = await inMatch();
  const cells = hud.enemyGridNode.findComponents(CardGrid);
  // Two cards are played one straight after the other, so there must be fire for both before the
  // first is placed.
  await me.until(
    () => scene.battle.getSurplusFireValue(scene.uin) >= 400 && cells.every((cell) => cell.isCanUseCard()),
  );
  const [first, second, third] = cells.map((cell) => cell.getBattleCardData()?.uniqueId);
  tap(cells[2]!.node);
  // This press starts at the edge, not on a card, and ends on the field. The third card was chosen
  // by a tap before, and must still be chosen and not placed.
  press({ x: 30, y: 360 })
    .moveTo(cellPoint(scene, 2, 2))
    .release();
  expect(scene.selectBattleCardData?.uniqueId).toBe(third);

  // Both thumbs are on the field before either moves on, so the two drags really overlap. With one
  // shared drag, the second press would take the first card's place.
  const thumbs = [0, 1].map((i) => press(cells[i]!.node).moveTo(cellPoint(scene, 2, i)));
  for (const [i, thumb] of thumbs.entries()) thumb.moveTo(cellPoint(scene, 3, i)).release();
  await me.wait(1);
  const hand = cardsIn(hud.enemyGridNode);
  // The two dragged cards have left the hand, while the third, which was merely chosen, is still
  // there.
  expect([first, second, third].map((card) => hand.includes(card))).toEqual([false, false, true]);
});

test('a finger that came down too early takes no card that has taken the place of the one it touched', async () => {
  const { me, scene, hud } = await inMatch();
  const cells = hud.enemyGridNode.findComponents(CardGrid);
  const isReady = () => cells.every((cell) => cell.isCanUseCard());
  await me.until(() => scene.battle.getSurplusFireValue(scene.uin) >= 400 && isReady());
  const played = press(cells[0]!.node).moveTo(cellPoint(scene, 2, 2));
  // The second finger comes down on the same cell while the first card is still in it. After the
  // release a new card fills that cell under the waiting finger.
  const early = press(cells[0]!.node);
  played.release();
  await me.wait(1);
  // The new card must be usable before the finger moves, or the test would pass merely because the
  // card was not ready.
  await me.until(isReady);
  const hand = cardsIn(hud.enemyGridNode);
  early.moveTo(cellPoint(scene, 3, 1)).release();
  await me.wait(1);
  expect(cardsIn(hud.enemyGridNode)).toEqual(hand);
});

test('fire is swept up by one finger while another holds a card', async () => {
  const { me, scene, hud } = await inMatch();
  const cells = hud.enemyGridNode.findComponents(CardGrid);
  await me.until(() => cells.every((cell) => cell.isCanUseCard()));
  const pick = vi.spyOn(scene.battle, 'pickEntityFireModelByGrid');
  press(cells[0]!.node).moveTo(cellPoint(scene, 2, 2));
  // Forgets the calls made while the first finger was dragging, so that what is checked below
  // comes from the second.
  pick.mockClear();
  const at = cellPoint(scene, 4, 1);
  press(cellPoint(scene, 3, 1)).moveTo(at);
  // The point is turned from screen coordinates into those of the scene, which is what the pick
  // works with.
  expect(pick).toHaveBeenLastCalledWith(expect.objectContaining(scene.node.toLocal(at)));
});

test('a card that is let go beside the field stays chosen, and its figure goes until the next drag', async () => {
  const { me, scene, hud } = await inMatch();
  const cells = hud.enemyGridNode.findComponents(CardGrid);
  await me.until(() => cells.every((cell) => cell.isCanUseCard()));
  const shown = () => ({
    chosen: scene.selectBattleCardData?.uniqueId,
    isFigureShown: hud.choice.battleEntityView!.node.active,
  });
  const [first, second] = cells.map((cell) => cell.getBattleCardData()!.uniqueId);
  // A point on the screen that lies outside the field, so a release there places nothing.
  const besideField = { x: 800, y: 690 };
  press(cells[0]!.node).moveTo(besideField).release();
  expect(shown()).toEqual({ chosen: first, isFigureShown: false });
  // Pressing chooses the second card at once, but its figure shows only when the finger moves.
  const finger = press(cells[1]!.node);
  expect(shown()).toEqual({ chosen: second, isFigureShown: false });
  finger.moveTo(besideField);
  expect(shown()).toEqual({ chosen: second, isFigureShown: true });
});

test('a card that is being dragged when the match ends does not stay on the screen', async () => {
  const { me, scene, hud, opponentRuns } = await inMatch();
  const [cell] = hud.enemyGridNode.findComponents(CardGrid);
  await me.until(() => cell!.isCanUseCard());
  const finger = press(cell!.node).moveTo(cellPoint(scene, 2, 2));
  opponentRuns();
  await me.until(() => scene.battleGameResultData);
  // The finger goes on after the result is in. Neither the move nor the release may bring the
  // figure back.
  finger.moveTo(cellPoint(scene, 3, 2)).release();
  expect(hud.choice.battleEntityView!.node.active).toBe(false);
});

test('a match that has begun goes on without the reply that said so, and one that is refused leads back', async () => {
  const { me, town } = await waitForMatch();
  me.line.lose(START);
  await me.until(() => town.battleBaseScene?.isPlaying);
  // Gives a client that still waits for the lost reply time to stop the match wrongly.
  await me.wait(6);
  expect({ isPlaying: town.battleBaseScene!.isPlaying, screens: me.screens() }).toEqual({
    isPlaying: true,
    screens: ['BattleMatchForm'],
  });

  // A fresh session, since the refusal has to be set before the match asks to start.
  const next = await waitForMatch();
  next.me.line.refuse(START);
  await next.me.until(() => next.me.texts().includes('启动战斗数据报错'));
  await next.me.tap('sureBtn');
  await next.me.until(() => !next.town.battleBaseScene);
});

/** At the arena, where an opponent waits who never does anything, as if his page were frozen. */
async function besideFrozenPlayer() {
  const { me, town } = await inTown();
  const { world } = me.player;
  const { player } = world.accounts.find('demo2')!;
  player.unpack();
  // The account is put into the queue directly, without a client. The player's search finds it,
  // but nobody answers for it, so the match does not begin.
  lobbyOf(world).queue.enter({ player, matchType: MATCH_TYPE.SINGLE_MATCH, mapId: ARENA, pvpLevel: 1 });
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  return { me, town, opponentLeaves: (result: BATTLE_RESULT_TYPE) => lobbyOf(world).leave(player, result) };
}

test('who waits in vain for his opponent goes back to the arena, and has lost nothing', async () => {
  const { me, town } = await besideFrozenPlayer();
  // Points and defeats, read as a function so that the same pair can be compared before and after.
  const standing = () => [ROLE_BASE_ID.PVP_POINT, ROLE_BASE_ID.PVP_LOSE_COUNT].map((id) => me.player.value(id));
  const before = standing();
  await me.tap('开始匹配');
  await me.until(() => me.texts().includes('不等了'));
  await me.tap('不等了');
  await me.until(() => !town.battleBaseScene && me.texts().includes('开始匹配'));
  // Leaving a match that has not begun sends no result at all, so there is nothing the server
  // could count as a defeat.
  expect({ standing: standing(), resultsSent: me.line.calls(UPLOAD), faults: me.faults() }).toEqual({
    standing: before,
    resultsSent: [],
    faults: [],
  });
});

test('an opponent who drops out before the match has lost it, also when no server begins one for a single player', async () => {
  const { me, opponentLeaves } = await besideFrozenPlayer();
  await me.tap('开始匹配');
  await me.until(() => me.screens().includes('MatchWaitStartForm'));
  // The notice that would begin the match is dropped before the opponent leaves, so the win has to
  // come about without it.
  me.line.tamper('down', 'team/notify/InitTeamBattle', () => null);
  opponentLeaves(BATTLE_RESULT_TYPE.EXCEPTION);
  await me.until(() => me.findAll('winNode').length);
  expect({ wins: me.player.value(ROLE_BASE_ID.PVP_WIN_COUNT), faults: me.faults() }).toEqual({ wins: 1, faults: [] });
});

test('who comes into a match that his opponent has left already does not play it alone', async () => {
  const { me, town, opponentLeaves } = await besideFrozenPlayer();
  // The match and the leave arrive together, before there is a scene that could hear of the leave.
  me.line.tamper('down', 'team/notify/EnterTeamBattle', (frame) => {
    // The line is held for 1 and the leave is timed for the same moment, so neither gets ahead of
    // the other. The frame itself goes through unchanged, because the match must still be
    // announced.
    me.line.stall(1);
    me.player.world.after(1, () => opponentLeaves(BATTLE_RESULT_TYPE.NONE));
    return frame;
  });
  await me.tap('开始匹配');
  await me.until(() => me.texts().includes('对手已经离开，这场比赛没有开始'));
  await me.tap('sureBtn');
  await me.until(() => !town.battleBaseScene && me.texts().includes('开始匹配'));
  // The client has not asked to start a match that has no opponent, not even before the message
  // was shown.
  expect({ starts: me.line.calls(START), faults: me.faults() }).toEqual({ starts: [], faults: [] });
});

test('the result is whole at once, though the server is slow to let the player out of the match', async () => {
  const { me, opponentRuns } = await inMatch();
  // The reply is held back and not released in this test, so the result form has to open without
  // it.
  me.line.delay('team/battle/LeaveTeam');
  opponentRuns();
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  // Of the four ways out just the last is offered. The filter keeps the order of the list, so any
  // additional one would show up here.
  expect(['离开组队', '再战', '下一关', '返回'].filter((exit) => me.texts().includes(exit))).toEqual(['返回']);
  expect(me.texts('singleMatchNode')).toEqual(expect.arrayContaining(['100.00%', '10']));
});

test('who goes before the server has let him out of the match finds the arena open', async () => {
  const { me, town, opponentRuns } = await inMatch();
  // From here on each step at the end of the match takes longer, so the player can be gone before
  // the team server has answered.
  me.line.slow(1);
  opponentRuns();
  await me.until(() => me.texts().includes('返回'));
  expect(me.texts()).not.toContain('挂机无法获得碎金奖励');
  await me.tap('返回');
  await me.until(() => !town.battleBaseScene && me.texts().includes('开始匹配'));
  expect(me.faults()).toEqual([]);
});

test('who goes while his early win is being sent hears no more of that match', async () => {
  const { me, town, opponentLeaves } = await besideFrozenPlayer();
  await me.tap('开始匹配');
  await me.until(() => me.screens().includes('MatchWaitStartForm'));
  // The hold must be set before the opponent drops out, since that makes the client send its win
  // at once.
  const release = me.line.delay(UPLOAD);
  opponentLeaves(BATTLE_RESULT_TYPE.EXCEPTION);
  await me.until(() => me.line.calls(UPLOAD).length);
  await me.tap('leaveBattleBtn');
  await me.until(() => !town.battleBaseScene && me.screens().includes('TownForm'));
  // The answer arrives when the scene is gone. It must neither open a result nor send the end of
  // the match a second time.
  release();
  await me.wait(1);
  expect({ endsSent: me.line.calls(END).length, screens: me.screens() }).toEqual({
    endsSent: 1,
    screens: ['TownForm'],
  });
});

test('who leaves the queue just as the match is found reads that he is out of it, not that something failed', async () => {
  const { me, town } = await besideFrozenPlayer();
  me.line.tamper('down', 'team/notify/EnterTeamBattle', (frame) => {
    // The cancellation is sent while the announcement is on its way down, so the two cross. It is
    // not awaited, and the announcement is passed on unchanged.
    void teamClient.ApiCancelTeamMatch(me.player.uin, MATCH_TYPE.SINGLE_MATCH);
    return frame;
  });
  await me.tap('开始匹配');
  await me.until(() => me.screens().includes('BaseTips'));
  expect(me.texts('descLabel')).toEqual(['你已不在队伍里']);
  await me.tap('sureBtn');
  await me.until(() => !town.battleBaseScene && me.texts().includes('开始匹配'));
  expect(me.line.calls(UPLOAD)).toEqual([]);
});

test('whoever has lost his connection to a match is not asked before he reloads the page', async () => {
  const { me, isAskedByPage } = await inMatch();
  const asked = [isAskedByPage()];
  await me.finish(teamClient.stop(true));
  await me.until(() => me.screens().includes('BaseTips'));
  // Asked during the match, and no longer once the connection is lost, since reloading is then the
  // way on.
  expect([...asked, isAskedByPage()]).toEqual([true, false]);
});

test('a refused surrender can be repeated, and leads through the result to the town', async () => {
  const { me, town, giveUp, isAskedByPage } = await inMatch();
  me.line.refuse(UPLOAD, GAME_CODE.FAILED);
  await giveUp();
  // The team server is not told of the end until the logic server has taken the result. A refused
  // surrender therefore leaves the match open and the page guarded.
  expect({ endsSent: me.line.calls(END), isAskedByPage: isAskedByPage() }).toEqual({
    endsSent: [],
    isAskedByPage: true,
  });
  // The same button now sends the surrender again. The refusal was used up by the first attempt,
  // so this one is taken.
  await me.tap('sureBtn');
  await me.wait(0.2);
  expect(isAskedByPage()).toBe(false);
  expect(me.line.calls(END)).toMatchObject([{ battleResultType: BATTLE_RESULT_TYPE.OUR_ESCAPE }]);
  expect(me.texts('singleMatchNode')).toEqual(expect.arrayContaining(['0.00%', '-5']));
  await me.tap('返回');
  await me.until(() => !town.battleBaseScene);
});

/** Gives a match up, and goes back to the town. */
async function surrenderAndLeave() {
  // In a function of its own, so that its local references to the scene and the form are gone when
  // the test looks for what is still held.
  const { me, town, scene, hud, giveUp } = await inMatch();
  // The parts are registered while the match exists, because the town no longer leads to them
  // afterwards.
  const parts = watched({ scene, battle: scene.battle, hud });
  await giveUp();
  await me.tap('返回');
  await me.until(() => !town.battleBaseScene);
  return { me, parts };
}

test('nothing holds a match that the player has left', async () => {
  expect(await heldOf(await surrenderAndLeave())).toEqual([]);
});

test('a surrender that is lost and then refused is sent a third time', async () => {
  const { me, scene, giveUp } = await inMatch();
  me.line.lose(UPLOAD);
  await giveUp();
  // The first report is lost on the line. The first round lets the second report be refused, the
  // second round lets the third through, which makes the 3 calls counted below.
  for (const isRefused of [true, false]) {
    await me.until(() => me.texts().join().includes('还没送到'));
    if (isRefused) me.line.refuse(UPLOAD, GAME_CODE.FAILED);
    await me.tap('sureBtn');
  }
  await me.until(() => scene.battleGameResultData);
  expect(me.line.calls(UPLOAD)).toHaveLength(3);
});

test('a win whose reply is lost is sent again, and counts once', async () => {
  const { me, opponentRuns } = await inMatch();
  me.line.lose(UPLOAD);
  opponentRuns();
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('sureBtn');
  await me.until(() => me.findAll('winNode').length);
  expect(me.player.value(ROLE_BASE_ID.PVP_WIN_COUNT)).toBe(1);
  // The weekly task is counted with the win, so a repeated report must not move it on either.
  expect(taskServerData.getTaskDataById(WEEKLY_WINS_TASK)?.taskProgress).toBe(1);
});

test.each(['leaves the match', 'has lost the page'])(
  'a win that never reached the server counts as soon as the player, who %s, is in the town',
  async (way) => {
    const { me: before, town, opponentRuns } = await inMatch();
    before.line.tamper('up', UPLOAD, () => null);
    opponentRuns();
    await before.until(() => before.screens().includes('BaseTips'));
    // Follows whichever session the player ends up in: the old one if he walks out, a new one if
    // the page is gone.
    let me = before;
    if (way === 'has lost the page') ({ me } = await comeBack(before));
    else {
      // Closes the question whether to send again, leaves the match, and closes the question that
      // comes up on leaving. The win stays unsent until the town.
      await me.tap('closeBtn');
      await me.tap('leaveBattleBtn');
      await me.tap('closeBtn');
      await me.until(() => !town.battleBaseScene && me.screens().includes('TownForm'));
    }
    await me.wait(1);
    // There is no result form any more, so the gains are told in a single toast, and the win
    // counts once.
    expect({ wins: me.player.value(ROLE_BASE_ID.PVP_WIN_COUNT), toasts: me.toasts }).toEqual({
      wins: 1,
      toasts: ['上一场比赛赢了：荣誉+10，积分+10'],
    });
  },
);

test.each(['opponentRuns', 'giveUp'] as const)(
  'after %s, a lost result is asked about until it has arrived, whatever the team server says',
  async (end) => {
    // Kept whole because the way the match ends is picked by name from it. `giveUp` returns a
    // promise and `opponentRuns` does not, so the call below is not awaited for either.
    const match = await inMatch();
    const { me, town, scene } = match;
    me.line.lose(UPLOAD);
    me.line.refuse(END);
    void match[end]();
    await me.until(() => me.texts().join().includes('还没送到'));
    await me.wait(1);
    await me.tap('closeBtn');
    // Closing the question does not leave the match: the same scene is still there, and the result
    // can still be sent.
    expect(town.battleBaseScene).toBe(scene);
    await sendPutOffResult(me, scene);
    await me.tap('返回');
    await me.until(() => !town.battleBaseScene);
    // The lost report and the one that was put off; the refusal from the team server has not
    // caused another.
    expect(me.line.calls(UPLOAD)).toHaveLength(2);
  },
);

test.each(['opponentRuns', 'giveUp'] as const)(
  'after %s, a result that the server refuses can be left',
  async (end) => {
    const match = await inMatch();
    const { me, town } = match;
    // Unlike a lost report, this refusal is final, so closing the message leads straight out of
    // the match.
    me.line.refuse(UPLOAD, GAME_CODE.BATTLE_RESULT_SPEED_ERROR);
    void match[end]();
    await me.until(() => me.texts().some((text) => /^没有成功.*\n这一局的战果没有记上/.test(text)));
    await me.tap('closeBtn');
    await me.until(() => !town.battleBaseScene);
  },
);

test('whether to surrender is no longer asked when the match has ended', async () => {
  const { me, scene, opponentRuns } = await inMatch();
  // The question is opened but not confirmed, so no surrender is under way when the opponent runs.
  await me.tap('leaveBattleBtn');
  opponentRuns();
  await me.until(() => scene.battleGameResultData);
  expect(me.screens()).not.toContain('BaseTips');
  // The single report is that of the win; the open question has not sent a surrender beside it.
  expect(me.line.calls(UPLOAD)).toHaveLength(1);
});

test('a draw costs no points and is no defeat', async () => {
  const { me, scene } = await inMatch();
  const standing = () => [ROLE_BASE_ID.PVP_POINT, ROLE_BASE_ID.PVP_LOSE_COUNT].map((id) => me.player.value(id));
  const before = standing();
  // GAME_OVER ends the match with neither side winning, so points and defeats must stay as they
  // were and the change reads 0.
  scene.battle.setBattleStatus(BATTLE_STATE.GAME_OVER);
  await me.until(() => me.findAll('drawNode').length);
  expect({ standing: standing(), points: me.texts('deltaPointLabel') }).toEqual({ standing: before, points: ['0'] });
});
