/*
 * Fights whole battles through the interface, first alone and then with two pages. The lone
 * battles share one `Field`, and each begins from the result screen of the one before it. The
 * shared ones run over delayed sockets: both pages note digests of their battle while cards are
 * tapped by chance, and the notes must be equal. Functions given to `ask`, `until` and `evaluate`
 * run in the page, so they get outer values as arguments.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { BATTLE_RESULT_TYPE, MATCH_TYPE, SCENE_BATTLE_TYPE, SYNCHRO_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import type { Point } from '../../src/engine';
import type { CardGrid } from '../../src/form/base/CardGrid';
import type { MatchWithHud } from '../../src/gallery/openBattle';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { dice } from '../scenes/dice';
import { Field } from './Field';
import type { Player } from './player';
import { openPlayer } from './players';
import { readyCard, start, type WaveField, type WaveScene, waitForCard } from './waveField';

const MAP = 10102;
const { stove, xiaolong } = FOOD_IDS;
const { SUCCESS, FAILED, ENEMY_ESCAPE } = BATTLE_RESULT_TYPE;
const { BATTLE_GAME_PAUSE_FORM, BATTLE_GAME_OVER_FORM } = FormPath;

// ---------------------------------------------------------------- alone

const foodsOf = (field: WaveField) =>
  field.ask(({ battle }) => battle.lists.arrCardMiddleModelList.map(({ column, row }) => `${column},${row}`).sort());

const isOver = ({ battle }: WaveScene) => battle.battleGameOver;

/** Empties the field, so that a battle doesn't begin with the cards of an earlier one. */
const forgetField = (player: Player) =>
  player.page.evaluate(() => dev.logicClient.ApiSaveChapterBattleGridDataList(1, 0, [], []));

async function seeResult(field: WaveField, result: BATTLE_RESULT_TYPE): Promise<void> {
  await field.until((_scene, path) => dev.formMgr.checkFormIsShowing(path), BATTLE_GAME_OVER_FORM);
  expect(await field.ask((scene) => scene.battleGameResultData?.resultType)).toBe(result);
  // The rest applies to a win, which shows its coins and saves the cards on the field.
  if (result !== SUCCESS) return;
  await field.player.sees(String(await field.ask((scene) => scene.battleGameResultData!.coin)));
  // Waits for the saved cards to arrive before they are cleared; a save that came after the
  // clearing would bring them into the next battle.
  await field.until(async () => {
    const saved = await dev.logicClient.ApiGetChapterBattleGridDataList(1);
    return saved.isSucc && Boolean(saved.res.arrBattleGridDataList?.length);
  });
  await forgetField(field.player);
}

/** Taps the button for another battle. The result appears with an animation that moves its buttons to their places. */
async function playAgain(field: WaveField): Promise<void> {
  await field.until((_scene, path) => dev.formMgr.checkFormIsShowing(path), BATTLE_GAME_OVER_FORM);
  await field.player.tap('againBattleBtn');
  // The old battle's end flag must be gone before `start`, or a later wait for `isOver` could be
  // met by the old result.
  await field.until((scene) => !scene.battle.battleGameOver);
  await start(field);
}

async function chooseDeck(field: WaveField): Promise<void> {
  const deck = () => field.ask(({ hud }) => hud.deck.getBattleCardInfoList().map(({ uniqueId }) => uniqueId));
  // The loading scene has to be out of the way before the slots can be tapped.
  await field.until((scene) => scene.intervalFrame === 3 && !dev.formMgr.loadingScene?.node.active);
  const [first, ...rest] = await deck();
  await field.player.tap(await field.ask(({ hud }) => hud.slots.arrBattleMenuCardGridList[0]!.node.seenMiddle));
  // A tap on the first slot takes its card out and the others move up: a, b, c becomes b, c.
  expect(await deck()).toEqual(rest);
  const inBag = ({ hud }: WaveScene, uniqueId?: string) =>
    hud.cardBagScrollViewNode
      .findComponents('CardGrid')
      .find((cell) => (cell as CardGrid).itemData?.uniqueId === uniqueId)!.node.seenMiddle;
  await field.player.tap(await field.ask(inBag, first));
  // Chosen again from the bag, the card joins at the end: b, c becomes b, c, a.
  expect(await deck()).toEqual([...rest, first]);
}

async function placeAndDig(field: WaveField): Promise<void> {
  const { player } = field;
  await player.tap(await waitForCard(field, stove));
  await player.tap(await field.cell(1, 0));
  // The first card was placed by two taps; this one is dragged, so that both ways are tried.
  await player.drag(await waitForCard(field, xiaolong), await field.cell(2, 0));
  await field.pass(1);
  expect(await foodsOf(field)).toEqual(['1,0', '2,0']);
  await player.tap('shovelBtn');
  await player.tap(await field.cell(2, 0));
  await field.pass(1);
  expect(await foodsOf(field)).toEqual(['1,0']);
}

/** Picks up a fire by a tap, long before the battle would collect it by itself. */
async function pickUpFire(field: WaveField): Promise<void> {
  await field.passUntil(({ battle }) => battle.lists.arrFireModelList.some((fire) => fire.modelRunTime > 25));
  const earned = () => field.ask(({ battle }) => battle.getTotalFireValue());
  const before = await earned();
  // Looks for a fire by the same age as the wait above, and aims 25 units above its position.
  const fireAt = ({ battle, node }: WaveScene) => {
    const { x, y } = battle.lists.arrFireModelList.find((fire) => fire.modelRunTime > 25)!.position;
    return node.toWorld({ x, y: y + 25 });
  };
  await field.player.tap(await field.ask(fireAt));
  await field.pass(1);
  expect(await earned()).toBeGreaterThan(before);
}

async function pauseAndSpeedUp(field: WaveField): Promise<void> {
  // Counts the battle's ticks during one passed second: none when paused, 60 at normal speed and
  // 120 when sped up.
  const ticksInASecond = async () => {
    const ticks = () => field.ask(({ battle }) => battle.battleGameFrames);
    const before = await ticks();
    await field.pass(1);
    return (await ticks()) - before;
  };
  await field.player.tap('pauseBattleBtn');
  await field.until((scene) => !scene.isPlaying);
  expect(await ticksInASecond()).toBe(0);
  await field.player.tap('continueBattleBtn');
  // Playing isn't enough: the pause screen must also be gone, as it could still cover the speed
  // button.
  await field.until((scene, path) => scene.isPlaying && !dev.formMgr.checkFormIsShowing(path), BATTLE_GAME_PAUSE_FORM);
  expect(await ticksInASecond()).toBe(60);
  await field.player.tap('speedValueBtn');
  expect(await ticksInASecond()).toBe(120);
}

/** Two shooters in every lane, each as soon as it can be had. */
async function defend(field: WaveField): Promise<void> {
  // Ten cells, column 2 before column 3, each from the middle row outwards: 2,2 then 2,1 then 2,3
  // and so on.
  const plan = [2, 3].flatMap((column) => [2, 1, 3, 0, 4].map((row) => ({ column, row })));
  await field.passUntil(isOver, async () => {
    // An empty plan gives false, so the `shift` below always finds a cell. The battle goes on
    // without new cards until it is over.
    const card = plan.length > 0 && (await readyCard(field, xiaolong));
    if (!card || !(await field.ask((scene) => scene.isPlaying))) return;
    await field.player.tap(card);
    const { column, row } = plan.shift()!;
    await field.player.tap(await field.cell(column, row));
  });
}

test.each([
  ['the mouse', {}],
  ['a finger on a phone', { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true }],
])('with %s one battle is won by hand, one is lost, and one is left to auto battle', async (_name, device) => {
  const player = await openPlayer(device);
  await player.enterTown('demo');
  await forgetField(player);
  const entry = [FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP] as const;
  await player.page.evaluate((event) => dev.EventListener.emit(...event), entry);
  const field = await Field.of<WaveScene>(player);
  await field.holdTime();

  await chooseDeck(field);
  await start(field);
  await placeAndDig(field);
  await pickUpFire(field);
  await pauseAndSpeedUp(field);
  await defend(field);
  await seeResult(field, SUCCESS);

  await playAgain(field);
  // Nobody places a card this time, and the win before it has cleared the saved field, so the
  // battle is lost.
  await field.passUntil(isOver);
  await seeResult(field, FAILED);

  await playAgain(field);
  await player.tap('autoBattleBtn');
  await field.passUntil(isOver);
  await seeResult(field, SUCCESS);
  expect(player.errors).toEqual([]);
});

// ---------------------------------------------------------------- together

/**
 * The server sends frames in real time, so a slow machine would lose the battle between two taps. Therefore every page
 * drops the same empty frames: after each command it keeps those of one second only.
 */
function skipIdleFrames(): void {
  const { battleServerData: cache } = dev;
  const append = cache.setSynchroBattleDataList.bind(cache);
  let left = 0;
  cache.setSynchroBattleDataList = (commands) => {
    // The frame with the command is kept along with the next four. Further empty frames are
    // dropped, as `left` stays at or below zero until another command comes.
    if (commands.length > 0) left = 5;
    if (left-- > 0) append(commands);
  };
}

/** Lets a second of the battle pass, by a command that does nothing. */
async function passASecond(field: Field<BattleBaseScene>): Promise<void> {
  const before = await field.ask(({ battle }) => battle.battleGameFrames);
  // It names player 0, so nobody leaves; but it isn't empty, and so it lets five frames through on
  // the pages.
  const nothing = { type: SYNCHRO_TYPE.LEAVE_TEAM, uin: 0, id: 0, x: 0, y: 0 };
  await field.ask((_scene, command) => dev.teamClient.ApiSendSynchroBattleData(command), nothing);
  // At 60 ticks and five frames a second a frame is worth 12 ticks, so 48 are four of the five.
  // The second condition waits until at most one frame is left in the list.
  await field.until(
    ({ battle }, ticks) => battle.battleGameFrames >= ticks + 48 && !dev.battleServerData.getSynchroBattleDataList()[1],
    before,
  );
}

/** Opens a player in the town, connected to the team server, on a line that takes 30 to 120 ms each way. */
async function farAway(account: string): Promise<Player> {
  const player = await openPlayer();
  await player.page.routeWebSocket(/./, (page) => {
    const server = page.connectToServer();
    for (const [from, to] of [
      [page, server],
      [server, page],
    ] as const) {
      // One chain for each direction keeps the messages in order. If the first takes 120 ms and
      // the next 30, the second still waits for the first, as on a real connection.
      let line: Promise<unknown> = Promise.resolve();
      from.onMessage((message) => {
        const way = new Promise((arrive) => setTimeout(arrive, 30 + 90 * Math.random()));
        line = Promise.all([line, way]).then(() => to.send(message));
      });
    }
  });
  // The route catches only sockets that are opened after it was set, so the page has to load
  // again.
  await player.reload();
  await player.enterTown(account);
  await player.page.evaluate(() => dev.teamClient.connServer());
  // Comes after the reload, which would have thrown the changed method away.
  await player.page.evaluate(skipIdleFrames);
  return player;
}

/** Notes the digest of every logic frame; the result reads the notes. */
async function watch<Scene extends BattleBaseScene>(field: Field<Scene>): Promise<() => Promise<string[]>> {
  await field.ask(({ battle }) => {
    const digests: string[] = [];
    const tick = battle.updateBattleFrame.bind(battle);
    const updateBattleFrame = () => {
      tick();
      // Every fourth battle frame leaves a note: frame 8 writes entry 2.
      if (battle.battleGameFrames % 4 === 0) digests[battle.battleGameFrames / 4] = dev.digestOf(battle);
    };
    // The notes hang on the battle itself, because a later call into the page can't reach this
    // function's variables.
    Object.assign(battle, { digests, updateBattleFrame });
  });
  return () => field.ask(({ battle }) => Reflect.get(battle, 'digests'));
}

/** Both tap a card and a cell by chance for half a minute, and must have had the same battle all the way. */
async function playAlike<Scene extends BattleBaseScene>(fields: Field<Scene>[], cardsOf: (scene: Scene) => Point[]) {
  const notes = await Promise.all(fields.map(watch));
  await Promise.all(fields.map((field) => field.until((scene) => scene.isPlaying)));
  const roll = dice(11);
  const tapByChance = async (field: Field<Scene>) => {
    // All three rolls are taken before the first `await`. So the first page gets rolls one to
    // three and the second four to six, however fast each page answers.
    const [card, column, row] = [roll(), roll(), roll()];
    const cards = await field.ask(cardsOf);
    const { mapColumnCount, mapRowCount } = await field.ask(({ battle }) => battle.grid.battleMapData);
    await field.player.tap(cards[Math.floor(card * cards.length)]!);
    await field.player.tap(await field.cell(Math.floor(column * mapColumnCount), Math.floor(row * mapRowCount)));
  };
  // 1800 ticks are half a minute at 60 a second. A card must have been used as well, or two idle
  // battles would be compared.
  const hasPlayed = ({ battle }: Scene) =>
    battle.battleGameFrames >= 1800 && Object.keys(battle.battleGameOverData.distUseCardInfos).length > 0;
  while ((await Promise.all(fields.map((field) => field.ask(hasPlayed)))).includes(false)) {
    await Promise.all(fields.map(tapByChance));
    await Promise.all(fields.map(passASecond));
  }
  // The first steps may have run before the notes began.
  const [one, other] = await Promise.all(notes.map(async (read) => (await read()).slice(2, 450)));
  // Entries 2 to 449 are 448 notes, the last from frame 1796. All must differ, since a digest that
  // stood still would make the comparison below worthless.
  expect(new Set(one).size).toBe(448);
  expect(other).toEqual(one);
  for (const field of fields) expect(field.player.errors).toEqual([]);
}

test('two pages fight the same team battle; one leaves and the other plays on', async () => {
  const [captain, friend] = await Promise.all([farAway('demo'), farAway('demo2')]);
  const join = async ({ mapId, teamId }: { mapId: number; teamId: number }) => {
    const reply = await dev.teamClient.ApiJoinTeam(mapId, teamId);
    if (!reply?.isSucc) throw new Error('The team server does not answer.');
    return reply.res.teamData!;
  };
  // The captain's call runs first, with team 0; the team it returns carries the map and team id
  // with which the friend joins.
  const team = await friend.page.evaluate(join, await captain.page.evaluate(join, { mapId: MAP, teamId: 0 }));
  await captain.page.evaluate(({ captainUin, teamId }) => dev.teamClient.ApiEnterTeamBattle(captainUin, teamId), team);
  const fields = await Promise.all([Field.of<WaveScene>(captain), Field.of<WaveScene>(friend)]);
  for (const field of fields) {
    await field.until((scene) => scene.intervalFrame === 3 && !dev.formMgr.loadingScene!.node.active);
    await field.player.tap('startBattleBtn');
  }
  // Hidden slots add an empty list and so drop out; a tap by chance goes to a slot that can be
  // seen.
  await playAlike(fields, ({ hud }) =>
    hud.slots.arrBattleMenuCardGridList.flatMap(({ node }) => (node.activeInHierarchy ? node.seenMiddle : [])),
  );

  await captain.tap('leaveBattleBtn');
  await fields[0].until((scene) => !scene.isValid);
  const leftAt = await fields[1].ask(({ battle }) => battle.battleGameFrames);
  // Each round waits for at least 48 ticks, so three give 144, more than the 120 asked for below.
  for (let second = 0; second < 3; second++) await passASecond(fields[1]);
  expect(await fields[1].ask(({ battle }, uin) => battle.getBattlePlayerModel(uin)!.isDie(), team.captainUin)).toBe(
    true,
  );
  expect(await fields[1].ask(({ battle }) => battle.battleGameFrames)).toBeGreaterThan(leftAt + 120);
});

test('two pages fight the same match, one of them mirrored; who closes his page has lost', async () => {
  const both = await Promise.all([farAway('demo'), farAway('demo2')]);
  // The pages enter in turn, not at the same time, and `fields` keeps that order for the checks
  // below.
  for (const { page } of both) {
    await page.evaluate((matchType) => {
      const role = {
        uin: dev.roleServerData.getCurrentUin(),
        name: '',
        logicGroupId: 1,
        level: 1,
        vip: 0,
        pvpLevel: 1,
      };
      return dev.teamClient.ApiEnterTeamMatch(matchType, {
        ...role,
        equipIds: [],
        mapId: 0,
        matchTime: 0,
        weight: 0,
        robot: 0,
      });
    }, MATCH_TYPE.SINGLE_MATCH);
  }
  const fields = await Promise.all(both.map((player) => Field.of<MatchWithHud>(player)));
  await playAlike(fields, ({ battleMatchForm: hud }) =>
    [...hud!.cardGridNode.children, ...hud!.enemyGridNode.children].map((slot) => slot.seenMiddle),
  );
  // The first page shows the field as it is; the second flips it, which the negative scale tells.
  expect(await Promise.all(fields.map((field) => field.ask(({ node }) => node.scaleX)))).toEqual([1, -1]);

  // Closing the page cuts its sockets without any farewell from the game; the other page must
  // still be told that its enemy has fled.
  await both[0].page.close();
  await fields[1]!.until((scene, result) => scene.battleGameResultData?.resultType === result, ENEMY_ESCAPE);
});
