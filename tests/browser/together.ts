/** Steps of a battle that the players of a test fight together. */
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { Field } from './Field';
import type { Player } from './player';
import { players } from './players';

export const both = <T>(step: (player: Player) => Promise<T>) => Promise.all(players.map(step));

/** Waits until the text is shown without the loading screen over it. No time limit: a battle may have to end before. */
export async function reaches(player: Player, text: string): Promise<void> {
  const isThere = (wanted: string) => dev.shownTexts().includes(wanted) && !dev.formMgr.loadingScene!.node.active;
  await player.page.waitForFunction(isThere, text, { timeout: 0 });
}

export async function playing(player: Player): Promise<Field<BattleBaseScene>> {
  const field = await Field.of(player);
  await field.until((scene) => scene.isPlaying);
  return field;
}

export async function leaveResult(player: Player, backAt: string): Promise<void> {
  await reaches(player, '返回');
  await player.tap('endBattleBtn');
  await reaches(player, backAt);
}
