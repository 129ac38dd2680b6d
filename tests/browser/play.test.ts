import type { Browser, BrowserContextOptions } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, inject, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { BATTLE_STATE, MATCH_TYPE, SCENE_BATTLE_TYPE } from '../../src/define';
import { FORM_EVENT } from '../../src/define/constant';
import type { Point } from '../../src/engine';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleMatchScene } from '../../src/scene/battle/scenes/BattleMatchScene';
import type { BattlePassScene } from '../../src/scene/battle/scenes/BattlePassScene';
import { openBrowser } from '../../tools/browser';
import { dice } from '../scenes/dice';
import { Field } from './Field';
import { Player } from './player';

vi.setConfig({ testTimeout: 300_000 });

const MAP = 10102;
const { stove, xiaolong } = FOOD_IDS;

let browser: Browser;
const players: Player[] = [];
beforeAll(async () => {
  browser = await openBrowser();
});
afterEach(() => Promise.all(players.splice(0).map((player) => player.leave())));
afterAll(() => browser.close());

async function open(options?: BrowserContextOptions): Promise<Player> {
  const player = await Player.open(browser, inject('address'), options);
  players.push(player);
  return player;
}

// ---------------------------------------------------------------- alone

type PassField = Field<BattlePassScene>;

/** Waits until the card can be played, and says where it lies. */
async function handCard(field: PassField, modelID: string): Promise<Point> {
  const place = ({ hud }: BattlePassScene, id: string) => {
    const cell = hud.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === id);
    return cell?.isCanUseCard() ? cell.node.seenMiddle : null;
  };
  await expect.poll(() => field.ask(place, modelID), { timeout: 60_000 }).not.toBeNull();
  return (await field.ask(place, modelID))!;
}

const foodsOf = (field: PassField) =>
  field.ask(({ battle }) =>
    battle.lists.arrCardMiddleModelList.filter((food) => food.row === 0).map((food) => food.column),
  );

/** Steps the scene without drawing, as a very fast device would. */
async function hurry(field: PassField, isThere: (scene: BattlePassScene) => boolean): Promise<void> {
  for (let rounds = 0; !(await field.ask(isThere)); rounds++) {
    expect(rounds).toBeLessThan(300);
    // The guide holds the battle to present a mouse that is new to the player.
    if ((await field.player.texts()).includes('我知道了')) await field.player.tap('我知道了');
    await field.ask(async (scene) => {
      for (let step = 0; step < 120; step++) {
        scene.update!(1 / 60);
        // The auto battle thinks in promises, which end between two frames.
        for (let turn = 0; turn < 100; turn++) await null;
      }
    });
  }
}

test.each([
  ['the mouse', 'demo', {}],
  ['a finger on a phone', 'demo2', { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true }],
])('a battle is played with %s: lost, played again, and won', async (_name, account, device) => {
  const player = await open(device);
  await player.enterTown(account);
  const entry = [FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP] as const;
  await player.page.evaluate((event) => dev.EventListener.emit(...event), entry);
  const field = await Field.of<BattlePassScene>(player);
  await field.until((scene) => scene.intervalFrame === 3);

  const deckSize = () => field.ask(({ hud }) => hud.getBattleCardInfoList().length);
  const before = await deckSize();
  await player.tap(await field.ask(({ hud }) => hud.arrBattleMenuCardGridList[0]!.node.seenMiddle));
  expect(await deckSize()).toBe(before - 1);
  await player.tap(await field.ask(({ hud }) => hud.cardBagScrollViewNode!.findComponent('CardGrid')!.node.seenMiddle));
  expect(await deckSize()).toBe(before);
  await player.tap('startBattleBtn');
  await field.until((scene) => scene.isPlaying);

  await player.tap(await handCard(field, stove));
  await player.tap(await field.cell(1, 0));
  await player.drag(await handCard(field, xiaolong), await field.cell(2, 0));
  await expect.poll(() => foodsOf(field)).toEqual(expect.arrayContaining([1, 2]));

  await hurry(field, ({ battle }) => battle.lists.arrFireModelList.some((fire) => fire.modelRunTime > 25));
  const earned = await field.ask(({ battle }) => battle.getTotalFireValue());
  await player.tap(
    await field.ask(({ battle, node }) => {
      const { x, y } = battle.lists.arrFireModelList.find((fire) => fire.modelRunTime > 25)!.position;
      return node.toWorld({ x, y: y + 25 });
    }),
  );
  await field.until(({ battle }, fire) => battle.getTotalFireValue() > fire, earned);

  await player.tap('shovelBtn');
  await player.tap(await field.cell(2, 0));
  await expect.poll(() => foodsOf(field), { timeout: 10_000 }).not.toContain(2);

  await player.tap('pauseBattleBtn');
  await field.until((scene) => !scene.isPlaying);
  await player.tap('continueBattleBtn');
  await field.until((scene) => scene.isPlaying);
  await player.tap('speedValueBtn');
  await field.until((scene) => scene.speedValue === 2);

  await hurry(field, ({ battle }) => battle.battleGameOver);
  await player.tap('againBattleBtn');
  expect(await field.ask((scene) => scene.battleGameResultData?.resultType)).toBe(-1);

  await player.tap('startBattleBtn');
  await field.until((scene) => scene.isPlaying);
  await player.tap('autoBattleBtn');
  await hurry(field, ({ battle }) => battle.battleGameOver);
  expect(await field.ask(({ battle }) => battle.battleState)).toBe(BATTLE_STATE.SUCCESS);
  await field.until((scene) => scene.battleGameResultData?.resultType === 1);
  expect(player.errors).toEqual([]);
});

// ---------------------------------------------------------------- together

/** In the town and at the team server, on a line that takes 30 to 120 ms each way. */
async function farAway(account: string): Promise<Player> {
  const player = await open();
  await player.page.routeWebSocket(/./, (page) => {
    const server = page.connectToServer();
    for (const [from, to] of [
      [page, server],
      [server, page],
    ] as const) {
      let line: Promise<unknown> = Promise.resolve();
      from.onMessage((message) => {
        const way = new Promise((arrive) => setTimeout(arrive, 30 + 90 * Math.random()));
        line = Promise.all([line, way]).then(() => to.send(message));
      });
    }
  });
  await player.reload();
  await player.enterTown(account);
  await player.page.evaluate(() => dev.teamClient.connServer());
  return player;
}

/** Notes the digest of every logic frame; the result reads the notes. */
async function watch<Scene extends BattleBaseScene>(field: Field<Scene>): Promise<() => Promise<string[]>> {
  await field.ask(({ battle }) => {
    const digests: string[] = [];
    const tick = battle.updateBattleFrame.bind(battle);
    Object.assign(battle, { digests }).updateBattleFrame = () => {
      tick();
      if (battle.battleGameFrames % 4 === 0) digests[battle.battleGameFrames / 4] = dev.digestOf(battle);
    };
  });
  return () => field.ask(({ battle }) => Reflect.get(battle, 'digests'));
}

/** A loaded machine draws so few frames that its battle would fall minutes behind the server's. */
function keepUp(scene: BattleBaseScene): void {
  setInterval(() => {
    const behind = dev.battleServerData.getSynchroBattleDataList().length - 1;
    for (let step = 0; step < 2 * behind && scene.isValid; step++) scene.update!(1 / 60);
  }, 200);
}

/** Both tap a card and a cell by chance for half a minute, and must have had the same battle all the way. */
async function playAlike<Scene extends BattleBaseScene>(fields: Field<Scene>[], cardsOf: (scene: Scene) => Point[]) {
  const notes = await Promise.all(fields.map(watch));
  await Promise.all(
    fields.map(async (field, i) => {
      const roll = dice(11 + i);
      await field.ask(keepUp);
      await field.until((scene) => scene.isPlaying);
      while (await field.ask(({ battle }) => battle.battleGameFrames < 1800)) {
        const cards = await field.ask(cardsOf);
        const { columns, rows } = await field.ask(({ battle: { grid } }) => ({
          columns: grid.mapColumnCount,
          rows: grid.mapRowCount,
        }));
        await field.player.tap(cards[Math.floor(roll() * cards.length)]!);
        await field.player.tap(await field.cell(Math.floor(roll() * columns), Math.floor(roll() * rows)));
        await field.player.page.waitForTimeout(300);
      }
    }),
  );
  const [one, other] = await Promise.all(notes.map(async (read) => (await read()).slice(30, 450)));
  expect(new Set(one).size).toBe(420);
  expect(other).toEqual(one);
  for (const field of fields) {
    expect(await field.ask(({ battle }) => Object.keys(battle.battleGameOverData.distUseCardInfos))).not.toEqual([]);
    expect(field.player.errors).toEqual([]);
  }
}

test('two pages fight the same team battle; one leaves and the other plays on', async () => {
  const [captain, friend] = await Promise.all([farAway('demo'), farAway('demo2')]);
  const join = async ({ mapId, teamId }: { mapId: number; teamId: number }) => {
    const reply = await dev.teamClient.ApiJoinTeam(mapId, teamId);
    if (!reply?.isSucc) throw new Error('The team server does not answer.');
    return reply.res.teamData!;
  };
  const team = await friend.page.evaluate(join, await captain.page.evaluate(join, { mapId: MAP, teamId: 0 }));
  await captain.page.evaluate(({ captainUin, teamId }) => dev.teamClient.ApiEnterTeamBattle(captainUin, teamId), team);
  const fields = await Promise.all([Field.of<BattlePassScene>(captain), Field.of<BattlePassScene>(friend)]);
  for (const field of fields) {
    await field.until((scene) => scene.intervalFrame === 3 && !dev.formMgr.loadingScene!.node.active);
    await field.player.tap('startBattleBtn');
  }
  await playAlike(fields, ({ hud }) =>
    hud.arrBattleMenuCardGridList.flatMap(({ node }) => (node.activeInHierarchy ? node.seenMiddle : [])),
  );

  await captain.tap('leaveBattleBtn');
  await captain.page.waitForFunction(() => !dev.find('Canvas/BattleSceneNode'));
  await fields[1].until(({ battle }, uin) => battle.getBattlePlayerModel(uin)!.isDie(), team.captainUin);
  const leftAt = await fields[1].ask(({ battle }) => battle.battleGameFrames);
  await fields[1].until(({ battle }, tick) => battle.battleGameFrames > tick + 120, leftAt);
});

test('two pages fight the same match, one of them mirrored; who closes his page has lost', async () => {
  const both = await Promise.all([farAway('demo'), farAway('demo2')]);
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
  const fields = await Promise.all(both.map((player) => Field.of<BattleMatchScene>(player)));
  await playAlike(fields, ({ battleMatchForm: hud }) =>
    [...hud!.cardGridNode!.children, ...hud!.enemyGridNode!.children].map((slot) => slot.seenMiddle),
  );
  expect(await Promise.all(fields.map((field) => field.ask(({ node }) => node.scaleX)))).toEqual([1, -1]);

  await both[0].page.close();
  await fields[1]!.until((scene) => scene.battleGameResultData?.resultType === 5);
});
