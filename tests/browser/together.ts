/** Steps of a battle that the players of a test fight together. */
import { expect } from 'vitest';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { Field } from './Field';
import type { Player } from './player';
import { players } from './players';

const BATTLE = { timeout: 400_000, polling: 500 };

export const both = <T>(step: (player: Player) => Promise<T>) => Promise.all(players.map(step));

/** Until the loading screen no longer lies over that text. */
export async function reaches(player: Player, text: string): Promise<void> {
  const isThere = (wanted: string) => dev.shownTexts().includes(wanted) && !dev.formMgr.loadingScene!.node.active;
  await player.page.waitForFunction(isThere, text, BATTLE);
}

export async function playing(player: Player): Promise<Field<BattleBaseScene>> {
  const field = await Field.of(player);
  await field.until((scene) => scene.isPlaying);
  return field;
}

/** The result takes no taps while it comes in. */
export async function leaveResult(player: Player, backAt: string): Promise<void> {
  await reaches(player, '返回');
  const isLeft = async () => {
    if ((await player.texts()).includes('返回')) await player.tapAtRest('endBattleBtn').catch(() => {});
    return (await player.texts()).includes(backAt);
  };
  await expect.poll(isLeft, { timeout: 60_000, interval: 1500 }).toBe(true);
  await reaches(player, backAt);
}
