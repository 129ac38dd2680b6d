/*
 * Runs two or four clients side by side against one team server and checks that they compute the
 * same battle. An action becomes a command to the server and takes effect when it comes back in
 * the common sequence of steps, so clients may lag behind but must not differ. Party moves the
 * time for all its members: requests are sent without awaiting them, and party.until or party.play
 * then lets the answers arrive. The helpers bring a party into a team stage or a match, fidget and
 * duel supply random input, and expectSameBattle compares the outcome. Several tests disturb a
 * line or hide a page on the way.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { LockStep } from '../../sandbox/team/LockStep';
import { BATTLE_RESULT_TYPE, MATCH_TYPE, SYNCHRO_TYPE } from '../../src/define';
import type { MatchHand } from '../../src/form/battle/match/MatchHand';
import type { MatchWithHud, WithHud } from '../../src/gallery/openBattle';
import type { Msg } from '../../src/protocols';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleTeamScene } from '../../src/scene/battle/scenes/BattleTeamScene';
import { cellPoint } from '../play/battle';
import { dice } from './dice';
import type { Member } from './Member';
import { Party } from './Party';

const MAP = 10102;

/**
 * Only valid once the member is in a team stage with its HUD open; before that, scene is missing
 * or has no hud.
 */
const sceneOf = (member: Member) => member.scene as WithHud<BattleTeamScene>;

/**
 * Leaves the party on its way into the battle, with the loading still going on. Tests that want to
 * interfere there use this; the others go through startTeam.
 */
async function enterTeam(): Promise<Party> {
  const party = await Party.of('demo', 'demo2');
  const [captain] = party.members as [Member];
  for (const member of party.members) {
    // The captain has no team at his own turn, so he joins without an id and gets a new one. The
    // friend then joins by that id, which is why each turn waits for its team.
    void member.teamClient.ApiJoinTeam(MAP, captain.team?.teamId);
    await party.until(() => member.team);
  }
  void captain.teamClient.ApiEnterTeamBattle(captain.uin, captain.team!.teamId);
  return party;
}

/**
 * READY alone is not enough: the loading scene may still cover the start button of one member.
 */
async function readyToStart(party: Party): Promise<void> {
  await party.until(() =>
    party.members.every(
      ({ scene, me }) => scene?.intervalFrame === PHASE.READY && !me.screens().includes('LoadingScene'),
    ),
  );
  await party.play(0.5);
}

async function start(party: Party): Promise<void> {
  for (const member of party.members) member.tap('startBattleBtn');
  await party.until(() => party.members.every(({ scene }) => scene.isPlaying));
}

async function startTeam(): Promise<Party> {
  const party = await enterTeam();
  await readyToStart(party);
  await start(party);
  return party;
}

/**
 * Unlike a team of friends, matched players do not tap a start button: after queueing the battle
 * begins by itself.
 */
async function startMatched(matchType: MATCH_TYPE, ...accounts: string[]): Promise<Party> {
  const party = await Party.of(...accounts);
  await party.queueUp(matchType, MAP);
  await party.until(() => party.members.every(({ scene }) => scene?.isPlaying));
  return party;
}

/** Plays at random: places cards, digs, moves the avatar, uses gems and picks up fire. */
function fidget(member: Member, roll: () => number): void {
  // Needs a list that is not empty, and a roll below 1, or the index would fall outside of it.
  const pick = <T>(all: readonly T[]) => all[Math.floor(roll() * all.length)]!;
  const { hud, battle } = sceneOf(member);
  const fire = battle.lists.arrFireModelList[0];
  // Sweeps over the oldest fire in about one of twenty steps. The roll is made only if there is
  // fire.
  if (fire && roll() < 0.05) sceneOf(member).onBattleMouseMove({ x: fire.position.x, y: fire.position.y + 20 });
  // Ends about 95 of 100 steps here, so that a member acts a few times a second and not at every
  // frame.
  if (roll() > 0.05) return;
  const cards = hud.slots.arrBattleMenuCardGridList.map(({ node }) => node).filter((node) => node.activeInHierarchy);
  const gems = hud.avatar.arrBattleGemGridList.map(({ node }) => node);
  // Seven times out of ten a card, otherwise the shovel, the avatar or a gem. Many of these taps
  // will be refused, which is wanted: refused input must not separate the clients either.
  member.tap(roll() < 0.7 ? pick(cards) : pick(['shovelBtn', 'battlePlayerNode', ...gems]));
  member.tapCell(Math.floor(roll() * 6), Math.floor(roll() * battle.grid.mapRowCount));
}

/**
 * The kinds of the commands this client has asked the server to take, in the order of sending.
 * Actions that were refused on the spot do not appear.
 */
const commandsOf = ({ me }: Member) =>
  me.line.calls('team/synchro/SendSynchroBattleData').map(({ synchroBattleData }) => synchroBattleData.type);

/**
 * One roll is shared by all members and asked in their order. Members whose battle has not begun
 * or is already over are passed over, so act can rely on a running scene.
 */
function playAlong(party: Party, seconds: number, members: Member[], act = fidget): Promise<void> {
  const roll = dice(seconds);
  return party.play(seconds, () => {
    for (const member of members) if (member.scene.isPlaying) act(member, roll);
  });
}

test('a card that is dropped while another is on its way over a slow line stays chosen', async () => {
  const party = await startTeam();
  const member = party.members[0] as Member;
  const scene = sceneOf(member);
  // Enough fire for both cards; with the cooldowns cleared below, only the slow line can keep the
  // second card from being played.
  scene.avatar!.addFireValue(2000);
  member.me.line.slow(0.15);
  await party.play(1);
  for (const slot of scene.battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
  await party.play(0.1);
  const cells = scene.hud.slots.cellsWithCard;
  // The first two cards go to different cells, (3, 1) and (3, 2), so the second is not refused for
  // a taken cell.
  const drop = (index: number) =>
    member
      .press(cells[index]!.node)
      .moveTo(cellPoint(scene, 3, index + 1))
      .release();
  drop(0);
  // Shorter than the delay of the line, so the first command is still under way when the second
  // card is dropped. Its return must not clear the new choice.
  await party.play(0.05);
  drop(1);
  expect(scene.selectBattleCardData?.uniqueId).toBe(cells[1]!.getBattleCardData()!.uniqueId);
});

test('two friends on slow lines fight the same battle, and one plays on when the other has left', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  // With 45 ms for each frame the friend is always behind, and receives commands at other steps than the captain.
  friend.frameMs = 45;

  await playAlong(party, 20, party.members);
  captain.tap('speedValueBtn');
  await playAlong(party, 15, party.members);
  // Only the captain has tapped, yet both clients run at double speed, because the speed is a
  // command as well.
  expect(party.members.map(({ scene }) => scene.getSpeedValue())).toEqual([2, 2]);
  const { CARD, PLAYER, SHOVEL, SKILL } = SYNCHRO_TYPE;
  // Makes sure that the random play has used all four kinds of command; otherwise the comparison
  // would leave some of them untested.
  expect(party.members.flatMap(commandsOf)).toEqual(expect.arrayContaining([CARD, PLAYER, SHOVEL, SKILL]));
  expect(party.expectSameBattle(captain, friend)).toBeGreaterThan(700);

  captain.tap('leaveBattleBtn');
  const leftAt = friend.scene.battle.battleGameFrames;
  await playAlong(party, 3, [friend]);
  expect(captain.me.screens()).toEqual([]);
  expect(friend.scene.battle.getBattlePlayerModel(captain.uin)!.isDie()).toBe(true);
  // Three seconds at 60 ticks and double speed are 360 ticks. More than 300 shows that the friend
  // neither waited for the captain nor fell back to single speed, which would give 180.
  expect(friend.scene.battle.battleGameFrames - leftAt).toBeGreaterThan(300);
  expect(friend.me.faults()).toEqual([]);
});

test.each([2000, 0, 1.5])(
  'a captain whose client asks for the speed %d does not freeze his friend',
  async (speedValue) => {
    const party = await enterTeam();
    await readyToStart(party);
    const friend = party.members[1]!;
    const { frames } = friend.me.line.world;
    // Rewrites the start message on its way to the friend: it is read, changed and written again.
    // If it cannot be written, null drops it.
    friend.me.line.tamper('down', 'team/notify/StartTeamBattle', (frame) => {
      const { record } = frames.readServer(frame) as { record: Msg<'team/notify/StartTeamBattle'> };
      // The limit is raised along with the speed, so the client cannot lean on the limit that
      // comes in the same message.
      Object.assign(record.teamData, { speedValue, maxSpeedValue: 1e9 });
      const written = frames.push('team/notify/StartTeamBattle', record);
      return written.isSucc ? written.frame : null;
    });
    await start(party);
    // A speed of 0 would stop the battle, and 1.5 or 2000 are no steps to count with. For all
    // three the friend plays at 1.
    expect(friend.scene.getSpeedValue()).toBe(1);
  },
);

test('who chooses the automatic battle while he picks his cards has it from the first fire on', async () => {
  const party = await enterTeam();
  await readyToStart(party);
  const [captain, friend] = party.members as [Member, Member];
  // Chosen before the start. Nobody taps a card in the 60 seconds that follow, so every command
  // counted below comes from the automatic battle.
  for (const member of party.members) member.tap('autoBattleBtn');
  await start(party);
  await party.play(60);
  for (const member of party.members) expect(commandsOf(member).length).toBeGreaterThan(10);
  expect(party.expectSameBattle(captain, friend)).toBeGreaterThan(800);
  expect({ toasts: captain.me.toasts, faults: friend.me.faults() }).toEqual({ toasts: [], faults: [] });
});

test('of four whom the server has matched one loses his line: he is told, and his avatar falls at the same step for all', async () => {
  const party = await startMatched(MATCH_TYPE.FOUR_PASS, 'demo', 'demo2', 'third', 'fourth');
  const [first, second, third, lost] = party.members as [Member, Member, Member, Member];
  // Far fewer frames per second than the others, so this client receives its commands in larger
  // portions.
  second.frameMs = 70;
  await playAlong(party, 4, party.members);

  lost.me.line.cut();
  await playAlong(party, 4, [first, second, third]);

  expect(lost.me.texts()).toContain('与队伍的连接已断开');
  // He falls through a command in the common sequence, not at the moment each client hears of it.
  // That is what the comparison of the three others checks.
  expect(first.scene.battle.getBattlePlayerModel(lost.uin)!.isDie()).toBe(true);
  for (const other of [second, third]) expect(party.expectSameBattle(first, other)).toBeGreaterThan(100);
});

test('an avatar is shown at its new place at once, moves with its command, and comes back when that is refused', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  const { avatar, battleContainerView } = sceneOf(captain);
  await party.play(1);
  // The view of the avatar, found by its model. The test needs both: the model shows where the
  // battle has him, the node where the player sees him.
  const { node } = battleContainerView.arrBattlePlayerViewList.find(({ entityModel }) => entityModel === avatar)!;
  // Returns after two ticks. That is long enough to show the avatar in the new cell, but too short
  // for the command to have come back, so the model still has the old column.
  const move = async (column: number) => {
    // The avatar rests after each step; a tap before that is over would do nothing.
    await party.until(() => sceneOf(captain).hud.avatar.battlePlayerGrid.surplusTime === 0);
    captain.tap('battlePlayerNode');
    captain.tapCell(column, 0);
    await party.play(2 / 60);
    return { column: avatar!.column, shownColumn: captain.scene.battle.grid.columnAt(node.x) };
  };

  expect(await move(2)).toEqual({ column: 0, shownColumn: 2 });
  await party.play(1);
  // Of the eight seconds for which he has to rest.
  expect(Number(sceneOf(captain).hud.avatar.battlePlayerGrid.coolingTimeLabel.text)).toBeCloseTo(6.9, 0);
  expect(friend.scene.battle.getBattlePlayerModel(captain.uin)!.column).toBe(2);

  captain.me.line.refuse('team/synchro/SendSynchroBattleData');
  // The node moves ahead to column 4 although the server refuses. The model stays in column 2, and
  // a second later the node must be back at the model's place.
  expect(await move(4)).toEqual({ column: 2, shownColumn: 4 });
  await party.play(1);
  expect(node.x).toBe(avatar!.position.x);
  party.expectSameBattle(captain, friend);

  // Speeds that the server would normally stop, as only manipulated clients send them.
  for (const id of [1e6, 0, 1.5])
    sceneOf(friend).onSynchroUseCard({ type: SYNCHRO_TYPE.FRAME, uin: 1, id, x: 0, y: 0 });
  expect(friend.scene.getSpeedValue()).toBe(1);
});

test('who steps into a cell removes a card that came before him, and what no honest client would send changes nothing', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  const { battle, avatar } = sceneOf(friend);
  // Goes past the user interface straight to the server, so commands can be sent that no button
  // would produce. The uin is 0, and still each command acts on the avatar of its sender.
  const send = async (member: Member, type: SYNCHRO_TYPE, id: number, { x, y }: { x: number; y: number }) => {
    void member.teamClient.ApiSendSynchroBattleData({ type, uin: 0, id, x, y });
    await party.play(0.6);
  };
  const { CARD, PLAYER, SHOVEL, SKILL } = SYNCHRO_TYPE;
  const cell = (column: number) => battle.grid.getGridPos(column, 0);
  await send(captain, PLAYER, 1, cell(2));
  for (const column of [3, 4]) await send(captain, CARD, Number(FOOD_IDS.stove), cell(column));

  // Column 3 holds a stove from the captain. The step wins: the stove goes and the avatar stands
  // there.
  await send(friend, PLAYER, 1, cell(3));
  // An avatar is no card. Placed as one it must be ignored, so column 5 stays empty.
  await send(friend, CARD, Number(avatar!.modelData.modelID), cell(5));
  // Twelve commands: three impossible positions for each of the four kinds. None may find a cell,
  // or throw.
  for (const x of [Number.NaN, -1e4, Number.POSITIVE_INFINITY])
    for (const type of [CARD, PLAYER, SHOVEL, SKILL]) await send(friend, type, Number(FOOD_IDS.stove), { x, y: 0 });

  // Read on the captain's side, although the friend has sent the odd commands: what matters is
  // that they change nothing for the others.
  const { arrPlayerModelList, arrCardMiddleModelList } = captain.scene.battle.lists;
  expect(arrPlayerModelList.map(({ column }) => column).sort()).toEqual([2, 3]);
  expect(arrCardMiddleModelList.map(({ column }) => column)).toEqual([4]);
  expect({
    friendsToasts: friend.me.toasts,
    captainsToasts: captain.me.toasts,
    faults: friend.me.faults(),
  }).toEqual({ friendsToasts: [], captainsToasts: [], faults: [] });
  party.expectSameBattle(captain, friend);
});

test('a page that was hidden catches up with the same battle', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  friend.isHidden = true;
  await playAlong(party, 20, [captain]);
  friend.isHidden = false;
  // Six seconds in which the friend has to make up for the 20 he missed, while new commands keep
  // coming.
  await playAlong(party, 6, party.members);
  // Fewer than 30 ticks behind, which is half a second at normal speed.
  expect(captain.scene.battle.battleGameFrames - friend.scene.battle.battleGameFrames).toBeLessThan(30);
  expect(party.expectSameBattle(captain, friend)).toBeGreaterThan(350);
});

test('who loses his line while the battle loads is told, and no HUD opens behind the message', async () => {
  const party = await enterTeam();
  const [captain, friend] = party.members as [Member, Member];
  const release = friend.me.line.delay('hall/map/GetMapEnemyInfo');
  // The request must be under way before the line is cut, so that the loss falls into the loading.
  await party.until(() => friend.me.line.calls('hall/map/GetMapEnemyInfo').length);
  friend.me.line.cut();
  await party.until(() => friend.me.screens().includes('BaseTips'));
  // The answer arrives when the message is already shown. Loading must not go on from here, or the
  // HUD would open behind it.
  release();
  await party.until(() => captain.scene?.intervalFrame === PHASE.READY);
  await party.play(2);
  expect(friend.me.screens()).toEqual(['BaseTips']);
  expect(friend.me.texts()).toContain('与队伍的连接已断开');

  captain.tap('startBattleBtn');
  // The captain alone has tapped start. His battle has to begin and run on without the friend.
  await party.until(() => captain.scene.battle.battleGameFrames > 60);
});

/** From now on every message to and from this member takes `ms` milliseconds. */
const slowDown = ({ me }: Member, ms: number) => Object.assign(me.line, { lag: () => ms });

test('a cell is dug once while a shovel is under way, or its plate would go as well', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  const { grid } = captain.scene.battle;
  const { CARD, SHOVEL } = SYNCHRO_TYPE;
  // Placed before the line is slowed down, so both stoves stand when the digging begins.
  for (const column of [2, 3]) {
    const { x, y } = grid.getGridPos(column, 0);
    void captain.teamClient.ApiSendSynchroBattleData({ type: CARD, uin: 0, id: Number(FOOD_IDS.stove), x, y });
    await party.play(0.6);
  }
  const digIn = async (...columns: number[]) => {
    for (const column of columns) {
      captain.tap('shovelBtn');
      captain.tapCell(column, 0);
      await party.play(0.5);
    }
  };
  slowDown(captain, 1500);
  // The digs are half a second apart, and each message takes 1.5 seconds. The second dig in column
  // 2 therefore comes while the first is still under way and must not be sent; the one in column 3
  // must.
  await digIn(2, 2, 3);
  await party.play(5);
  expect(commandsOf(captain).filter((type) => type === SHOVEL)).toHaveLength(2);
  expect(captain.scene.battle.lists.arrCardMiddleModelList).toEqual([]);
  party.expectSameBattle(captain, friend);
});

test('a card, a shovel and a step whose commands the server has taken, and then lost, can be sent again', async () => {
  const party = await startTeam();
  const [captain, friend] = party.members as [Member, Member];
  const { battle, hud, avatar } = sceneOf(captain);
  const { stove } = FOOD_IDS;
  const cell = hud.slots.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === stove)!;
  const { x, y } = battle.grid.getGridPos(2, 0);
  void captain.teamClient.ApiSendSynchroBattleData({ type: SYNCHRO_TYPE.CARD, uin: 0, id: Number(stove), x, y });
  battle.getBattlePlayerModel(captain.uin)!.addFireValue(1000);
  // Waits until the stove stands in column 2, where the shovel will need it, and the card has
  // cooled down, so that it can be played again.
  await party.until(() => battle.countOnMap(cell.getBattleCardData()!.uniqueId) && cell.isCanUseCard());
  const { node } = captain.scene.battleContainerView.arrBattlePlayerViewList.find((one) => one.entityModel === avatar)!;
  const home = { ...node.position };
  // One card to column 3, the shovel to column 2 and the avatar to row 3, in one go. Returns the
  // columns where food stands afterwards.
  const askForAll = async () => {
    captain.tap(cell.node);
    captain.tapCell(3, 0);
    captain.tap('shovelBtn');
    captain.tapCell(2, 0);
    captain.tap('battlePlayerNode');
    captain.tapCell(0, 3);
    await party.play(1.5);
    return battle.lists.arrCardMiddleModelList.map(({ column }) => column);
  };
  // The server answers that it has taken the command, but adds it to no step. Replaced on the
  // prototype, this also holds for the running team.
  const losing = vi.spyOn(LockStep.prototype, 'add').mockReturnValue(true);
  // The properties are evaluated in order, so the calls are counted after askForAll has finished:
  // three were lost, and only the stove in column 2 stands.
  expect({ foodColumns: await askForAll(), commandsLost: losing.mock.calls.length }).toEqual({
    foodColumns: [2],
    commandsLost: 3,
  });
  losing.mockRestore();
  // Long enough for the client to give up waiting for its three commands. Until then card, shovel
  // and avatar are held back against double use.
  await party.play(12);
  expect(node.position).toMatchObject(home);
  // The same taps now work: the stove in column 2 is dug up, a new one stands in column 3, and the
  // avatar is in row 3.
  expect({ foodColumns: await askForAll(), avatarRow: avatar!.row }).toEqual({ foodColumns: [3], avatarRow: 3 });
  party.expectSameBattle(captain, friend);
});

const matchOf = (member: Member) => member.scene as MatchWithHud;

/** Plays a match at random: any card of either row, on any cell. */
function duel(member: Member, roll: () => number): void {
  const { battleMatchForm: hud, battle } = matchOf(member);
  if (roll() > 0.03) return;
  const slots = [...hud!.cardGridNode.children, ...hud!.enemyGridNode.children];
  member.tap(slots[Math.floor(roll() * slots.length)]!);
  // Any cell of the whole field, also on the opponent's half. Such taps may be refused, but must
  // not separate the two clients.
  member.tapCell(Math.floor(roll() * battle.grid.mapColumnCount), Math.floor(roll() * battle.grid.mapRowCount));
}

test('a match is the same on both sides, though one sees it mirrored; who gives up has lost it', async () => {
  const party = await startMatched(MATCH_TYPE.SINGLE_MATCH, 'demo', 'demo2');
  const [left, right] = party.members as [Member, Member];
  right.frameMs = 45;
  await playAlong(party, 45, party.members, duel);

  // True if column 0 is drawn to the left of column 1. The columns are the same for both players;
  // only the picture is turned round.
  const isOnTheLeft = ({ scene }: Member) => cellPoint(scene, 0, 0).x < cellPoint(scene, 1, 0).x;
  expect(party.members.map(isOnTheLeft)).toEqual([true, false]);
  for (const member of party.members) expect(commandsOf(member).length).toBeGreaterThan(3);
  expect(party.expectSameBattle(left, right)).toBeGreaterThan(600);

  right.tap('leaveBattleBtn');
  // Giving up asks for confirmation first, and only the second tap ends the match.
  await party.until(() => right.me.screens().includes('BaseTips'));
  right.tap('sureBtn');
  await party.until(() => party.members.every(({ scene }) => scene.battleGameResultData));
  const { ENEMY_ESCAPE, OUR_ESCAPE } = BATTLE_RESULT_TYPE;
  // The same end from two points of view: for the one who stayed the enemy has escaped, for the
  // other his own side has.
  expect(party.members.map(({ scene }) => scene.battleGameResultData!.resultType)).toEqual([ENEMY_ESCAPE, OUR_ESCAPE]);
  expect(left.me.faults()).toEqual([]);
});

test('on a slow line a card and its fire are spent once, and the hand stays whole', async () => {
  const party = await startMatched(MATCH_TYPE.SINGLE_MATCH, 'demo', 'demo2');
  const [left, right] = party.members as [Member, Member];
  const { battle, battleMatchForm: hud } = matchOf(left);
  await party.until(() => left.scene.battleGameTime > 3);
  // The battle's own list, not a copy, so its length further down is that of the hand after the
  // play.
  const foods = battle.arrBattleCardMenuModelList;
  const { cells } = Reflect.get(hud!, 'foods') as MatchHand;
  const purse = battle.getBattlePlayerModel(left.uin)!;
  // Tries the card in the given slot on row 1, and lets 1.5 seconds pass. With 2.5 seconds for
  // each message, all three attempts are made before the first can be answered.
  const play = async (slot: number, column: number) => {
    left.tap(cells[slot]!.node);
    left.tapCell(column, 1);
    await party.play(1.5);
  };
  slowDown(left, 2500);
  // Enough fire for one of the first two cards, whichever it is, but not for a second card.
  const dearest = Math.max(...foods.slice(0, 2).map(({ currentFireCost }) => currentFireCost));
  // Adds the difference, so the purse holds exactly the price of the dearer card. With costs of 50
  // and 75 it would be 75: enough for either one, but not for both.
  purse.addFireValue(dearest - purse.surplusFireValue);
  await play(0, 1);
  // The same slot again while its card is under way: it must neither be sent twice nor complain.
  await play(0, 2);
  await play(1, 3);
  await party.play(8);
  expect({ commands: commandsOf(left).length, toasts: left.me.toasts.length, handSize: foods.length }).toEqual({
    commands: 1,
    toasts: 0,
    handSize: 4,
  });
  // The three visible slots show the first three of the four foods. Compared as sets, the order
  // does not matter, but a card shown twice or an empty slot would be noticed.
  expect(new Set(cells.map((cell) => cell.battleCardMenuModel))).toEqual(new Set(foods.slice(0, 3)));
  // Fire was all that was missing: with enough of it the second card can be played, so nothing is
  // left blocked from the first.
  purse.addFireValue(1000);
  await play(1, 3);
  await party.play(8);
  expect(commandsOf(left)).toHaveLength(2);
  party.expectSameBattle(left, right);
});

test('a match that runs its time is won by the side that played, and lost by the other', async () => {
  const party = await startMatched(MATCH_TYPE.SINGLE_MATCH, 'demo', 'demo2');
  const [left, right] = party.members as [Member, Member];
  // Only the left side places cards. The other is online but idle, so the match has to be decided
  // by what happened on the field.
  await playAlong(party, 60, [left], duel);
  await party.until(() => party.members.every(({ scene }) => scene.battleGameResultData), 300);

  party.expectSameBattle(left, right);
  const { SUCCESS, FAILED } = BATTLE_RESULT_TYPE;
  expect(party.members.map(({ scene }) => scene.battleGameResultData!.resultType)).toEqual([SUCCESS, FAILED]);
});

test('a match that was lost behind a hidden page stays lost, though the winner has closed his page since', async () => {
  const party = await startMatched(MATCH_TYPE.SINGLE_MATCH, 'demo', 'demo2');
  const [left, right] = party.members as [Member, Member];
  right.isHidden = true;
  await playAlong(party, 60, [left], duel);
  await party.until(() => left.scene.battleGameResultData, 300);
  // The winner leaves after his result, while the loser's client is still far behind. His
  // departure must not be taken for an escape during the match, which would turn the defeat into a
  // victory.
  left.me.line.cut();
  await party.play(1);
  right.isHidden = false;
  // The right client catches up with the whole match from the steps it missed, and has to arrive
  // at the same end by itself.
  await party.until(() => right.scene.battleGameResultData, 100);

  party.expectSameBattle(left, right);
  const { SUCCESS, FAILED } = BATTLE_RESULT_TYPE;
  expect(party.members.map(({ scene }) => scene.battleGameResultData!.resultType)).toEqual([SUCCESS, FAILED]);
});

test('two against two fight the same match, and go on when one has lost his line', async () => {
  const party = await startMatched(MATCH_TYPE.DOUBLE_MATCH, 'demo', 'demo2', 'third', 'fourth');
  const [first, second, third, lost] = party.members as [Member, Member, Member, Member];
  await playAlong(party, 15, party.members, duel);
  // The sides alternate in the order of the party: first and third see the field as it is, second
  // and fourth see it mirrored.
  expect(party.members.map(({ scene }) => scene.node.scaleX)).toEqual([1, -1, 1, -1]);

  lost.me.line.cut();
  await playAlong(party, 5, [first, second, third], duel);
  expect(lost.me.texts()).toContain('与队伍的连接已断开');
  for (const other of [second, third]) expect(party.expectSameBattle(first, other)).toBeGreaterThan(280);
});

test('who cannot get into a match is told and led back, and the other does not wait for him', async () => {
  const party = await Party.of('demo', 'demo2');
  const [waiting, failing] = party.members as [Member, Member];
  // Refused only for one of the two, so the other gets into the match and would be left waiting.
  failing.me.line.refuse('logic/battle/GetBattlePlayerData');
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP);
  await party.until(() => failing.me.texts().includes('获取战斗数据出错'));
  await party.play(0.5);
  failing.tap('sureBtn');
  await party.until(() => waiting.scene.battleGameResultData);
  // The one who could not come in counts as having left, so the match ends for the other with a
  // result instead of a standstill.
  expect(waiting.scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.ENEMY_ESCAPE);
  expect(failing.me.screens()).toEqual([]);
});

test.each([
  ['a match', MATCH_TYPE.SINGLE_MATCH, ['demo', 'demo2']],
  ['a four-player stage', MATCH_TYPE.FOUR_PASS, ['demo', 'demo2', 'third', 'fourth']],
] as const)(
  'who gets no answer about his cards when %s begins asks again, and fights',
  async (_kind, type, accounts) => {
    const party = await Party.of(...accounts);
    const [, unheard] = party.members as [Member, Member];
    // One answer is lost and not refused, so the client gets no error to react to: it has to ask
    // again by itself.
    unheard.me.line.lose('logic/battle/GetBattlePlayerData');
    await party.queueUp(type, MAP);
    await party.until(() => party.members.every(({ scene }) => scene?.isPlaying), 40);
    // The second request has to succeed quietly; the message for failed battle data may not be on
    // the screen.
    expect(unheard.me.texts()).not.toContain('获取战斗数据出错');
  },
);
