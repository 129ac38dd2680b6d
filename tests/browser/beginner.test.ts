import { expect, inject, test } from 'vitest';
import type { MapPointItem } from '../../src/form/chapter/MapPointItem';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { openBrowser } from '../../tools/browser';
import { nextMove } from '../play/beginner';
import { Field } from './Field';
import { Player } from './player';

const LESSONS = [101, 104, 105, 106, ...Array.from({ length: 18 }, (_, step) => 201 + step)];

test('a new name meets the chief, is led through the first battle, and starts the second stage', {
  timeout: 240_000,
}, async ({ onTestFinished }) => {
  const browser = await openBrowser();
  onTestFinished(() => browser.close());
  const player = await Player.open(browser, inject('address'), { viewport: { width: 400, height: 180 } });
  const { page } = player;
  await player.tap('registerBtn');
  await player.sees('注册账号');
  await player.logIn('beginner', 'a secret');
  await player.sees('注册完成');
  await player.tap('enterGameBtn');
  await player.sees('灶台一区-1区');
  await player.tap('agreementBtn');
  await player.startGame();

  const met = new Set<unknown>();
  // After a defeat the guide begins again.
  for (let isThrough = false; !isThrough; ) {
    const move = (await (await page.waitForFunction(nextMove, undefined, { timeout: 60_000 })).jsonValue())!;
    met.add(move.reason);
    isThrough = move.reason === 'result' && met.has(LESSONS.at(-1));
    await player.tap(move.at);
  }
  expect([...met].filter((reason) => LESSONS.includes(reason as number))).toEqual(LESSONS);

  await player.sees('出海冒险');
  await page.waitForFunction(() => !dev.formMgr.loadingScene!.node.active);
  await player.tap(
    await page.evaluate(
      () =>
        dev.game.root.findComponents<MapPointItem>('MapPointItem').find(({ mapInfo }) => mapInfo?.mapId === 10102)!.node
          .seenMiddle,
    ),
  );
  await player.tap('开始游戏');
  await player.sees('开始战斗');
  await page.waitForFunction(() => !dev.formMgr.loadingScene!.node.active);
  await player.tap('开始战斗');
  const field = await Field.of<BattleSingleScene>(player);
  await field.until((scene) => scene.mapId === 10102 && scene.isPlaying);
  expect(player.errors).toEqual([]);
});
