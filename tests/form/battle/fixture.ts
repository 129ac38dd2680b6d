import { onTestFinished } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { EventListener } from '../../../src/core/EventListener';
import { closeBattle } from '../../../src/gallery/openBattle';
import { enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';

/** The HUD over a real battle that waits for its start. */
export async function beforeBattle(mapId = 10102, account = 'demo', prepare?: (player: Player) => void) {
  const me = await openAs(account, prepare);
  onTestFinished(closeBattle);
  const scene = await enterBattle(me, mapId);
  const { hud, battle } = scene;
  const start = async () => {
    await me.tap('startBattleBtn');
    await me.until(() => scene.isPlaying);
    await me.wait(0.2);
  };
  const deck = () => hud.getBattleCardInfoList().map(({ uniqueId }) => uniqueId);
  return { me, scene, hud, battle, start, deck, slots: hud.arrBattleMenuCardGridList };
}

export async function inBattle(...args: Parameters<typeof beforeBattle>) {
  const game = await beforeBattle(...args);
  await game.start();
  return game;
}

/** The arguments of every such event from now on. */
export function heard(event: string): unknown[][] {
  const calls: unknown[][] = [];
  const listener = {};
  EventListener.on(event, (...args: unknown[]) => calls.push(args), listener);
  onTestFinished(() => EventListener.targetOff(listener));
  return calls;
}
