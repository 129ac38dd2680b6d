/*
 * Takes an account from the town over the chapter map into a battle and back, once with a mouse
 * and once with touch on a small screen. Stages are found by map id among the page's components.
 * The battle is not fought out: as soon as it runs, its status is set to a success, and the result
 * window leads home.
 */
import { expect, test } from 'vitest';
import { BATTLE_STATE } from '../../src/define';
import type { MapPointItem } from '../../src/form/chapter/MapPointItem';
import type { BattleWaveScene } from '../../src/scene/battle/scenes/BattleWaveScene';
import { Field } from './Field';
import type { Player } from './player';
import { openPlayer } from './players';

/**
 * As long as no point has this map id the function gives undefined, so the page is asked again;
 * the handle of the node then serves both `tap` and `drag`.
 */
const stage = ({ page }: Player, mapId: number) =>
  page.waitForFunction((wanted) => {
    const points = dev.game.root.findComponents<MapPointItem>('MapPointItem');
    return points.find(({ mapInfo }) => mapInfo?.mapId === wanted)?.node;
  }, mapId);

async function pickFirstChapter(player: Player): Promise<void> {
  await player.tap('mapTypeBtn');
  await player.sees('选择章节');
  for (let row = 0; row < 2; row++) await player.drag({ x: 950, y: 520 }, { x: 950, y: 60 });
  await player.tap('灶台城');
  await player.tap('closeBtn');
  await player.losesSightOf('选择章节');
}

test.each([
  ['the mouse', 'demo', { viewport: { width: 1600, height: 720 } }],
  [
    'a finger on a phone',
    'demo2',
    { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true, isDrawn: true },
  ],
])('from the town over the chapter map to a battle and back, with %s', async (_name, account, device) => {
  const player = await openPlayer(device);
  await player.enterTown(account);
  await player.tap('chapterBtn');
  await pickFirstChapter(player);

  // A drag that begins on a stage moves the strip, and opens nothing.
  await player.drag(await stage(player, 10109), { x: 200, y: 220 });
  await player.sees('烤炉高原');
  expect(await player.texts()).not.toContain('物品掉落');
  await pickFirstChapter(player);

  await player.tap(await stage(player, 10101));
  await player.sees('时间:');
  await player.tap('开始游戏');
  const field = await Field.of<BattleWaveScene>(player);
  await field.until((scene) => scene.intervalFrame === 3);
  await player.tap('startBattleBtn');
  await field.until((scene) => scene.isPlaying);
  // The status goes in as an argument, because the function runs in the page, where the imports of
  // the test do not exist.
  await field.ask(({ battle }, won) => battle.setBattleStatus(won), BATTLE_STATE.SUCCESS);
  await player.sees('再战');
  await player.tap('返回');
  await player.sees('一周竞赛');
  expect(player.errors).toEqual([]);
});
