/** A battle against waves, as a player on the page begins and plays it. */
import { FormPath } from '../../src/define/client';
import type { Point } from '../../src/engine';
import type { WithHud } from '../../src/gallery/openBattle';
import type { BattleWaveScene } from '../../src/scene/battle/scenes/BattleWaveScene';
import type { Field } from './Field';

export type WaveScene = WithHud<BattleWaveScene>;
export type WaveField = Field<WaveScene>;

/** Where the card lies in the hand; null while it cannot be played. */
export const readyCard = (field: WaveField, modelID: string): Promise<Point | null> =>
  field.ask(({ hud }, id) => {
    const cell = hud.slots.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === id);
    return cell?.isCanUseCard() ? cell.node.seenMiddle : null;
  }, modelID);

export async function waitForCard(field: WaveField, modelID: string): Promise<Point> {
  await field.pass(1);
  return (await readyCard(field, modelID)) ?? waitForCard(field, modelID);
}

export async function start(field: WaveField): Promise<void> {
  await field.until((scene) => scene.intervalFrame === 3 && !dev.formMgr.loadingScene?.node.active);
  await field.player.tap('startBattleBtn');
  await field.until(
    (scene, path) => scene.isPlaying && !dev.formMgr.checkFormIsShowing(path),
    FormPath.BATTLE_WAIT_START_FORM,
  );
}
