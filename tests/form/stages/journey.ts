/** The way of a lone player from the town into a battle, and back. */
import { BATTLE_STATE } from '../../../src/define';
import { game } from '../../../src/engine';
import { TOWN_BUTTONS } from '../../../src/form/town/townButtons';
import type { WithHud } from '../../../src/gallery/openBattle';
import { PHASE } from '../../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import type { Session } from '../../play/openAs';
import { start } from '../../scenes/alone';

const battleScene = () =>
  game.root.find('Canvas/BattleSceneNode')?.getComponent<WithHud<BattleSingleScene>>('BattleSingleScene');

/** Taps a button of the town, which may lie in the fold-out of the modes. */
export async function tapInTown(me: Session, button: keyof typeof TOWN_BUTTONS): Promise<void> {
  if (TOWN_BUTTONS[button].group === 'modes' && !me.findAll(button).length) await me.tap('dailyPassNode');
  await me.wait(0.6);
  await me.tap(button);
  await me.wait(0.3);
}

/** Waits for the battle that a screen has asked for, and starts it. */
export async function beginBattle(me: Session): Promise<WithHud<BattleSingleScene>> {
  await me.until(() => battleScene()?.intervalFrame === PHASE.READY);
  await me.wait(0.5);
  await start(me, battleScene()!);
  return battleScene()!;
}

/** Ends the battle at once, and waits until the result shows its buttons. */
export async function endBattle(me: Session, state = BATTLE_STATE.SUCCESS): Promise<void> {
  battleScene()!.battle.setBattleStatus(state);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.wait(3);
}

export async function leaveResult(me: Session): Promise<void> {
  await me.tap('endBattleBtn');
  await me.until(() => !battleScene() && me.screens().includes('TownForm'));
  await me.wait(1);
}
