import { expect, test } from 'vitest';
import type { Player } from './player';
import { openPlayer } from './players';

async function inChat(account: string): Promise<Player> {
  const player = await openPlayer({ viewport: { width: 400, height: 180 } });
  await player.enterTown(account);
  await player.tap('chatBtn');
  await player.sees('发送');
  return player;
}

/** Enters the text in one piece, as an input method does. */
async function say(player: Player, text: string): Promise<void> {
  await player.tap('inputText');
  await goOn(player, text);
}

/** The box is still being edited after a line: nobody taps it again before the next one. */
async function goOn(player: Player, text: string): Promise<void> {
  await player.page.keyboard.insertText(text);
  await player.page.keyboard.press('Enter');
}

test('two pages talk in the hall and in private', async () => {
  const [first, second] = await Promise.all([inChat('demo'), inChat('demo2')]);
  await say(second, '大家好😀');
  await goOn(second, '有人吗');
  await first.sees('有人吗');
  expect(await first.texts()).toEqual(expect.arrayContaining(['大家好😀', '有人吗']));

  for (const player of [first, second]) await player.tap('私聊');
  await first.tap('selectRoleBtn');
  await first.sees('ID:10002');
  await first.tap('ID:10002');
  await say(first, '只说给你听');
  await second.sees('只说给你听');
  expect([first.errors, second.errors]).toEqual([[], []]);
});
