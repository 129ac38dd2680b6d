import { onTestFinished } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { EventListener } from '../../../src/core/EventListener';
import type { Events } from '../../../src/core/events';
import { BATTLE_DROP_TYPE, BATTLE_STATE, SCENE_BATTLE_TYPE } from '../../../src/define';
import { FORM_EVENT } from '../../../src/define/client';
import { device } from '../../../src/engine/headless';
import { closeBattle, type WithHud } from '../../../src/gallery/openBattle';
import type { BattleSingleScene } from '../../../src/scene/battle/scenes/BattleSingleScene';
import { enterBattle } from '../../play/battle';
import { openAs, type Session } from '../../play/openAs';
import { inTown } from '../../town/fixture';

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
  const deck = () => hud.deck.getBattleCardInfoList().map(({ uniqueId }) => uniqueId);
  return { me, scene, hud, battle, start, deck, slots: hud.slots.arrBattleMenuCardGridList };
}

export async function inBattle(...args: Parameters<typeof beforeBattle>) {
  const game = await beforeBattle(...args);
  await game.start();
  return game;
}

/** A running battle that was entered from the town. The buttons of its result lead back there. */
export async function fromTown(mapId: number, account = 'demo', prepare?: (player: Player) => void) {
  const { me, town } = await inTown(account, prepare);
  const readyOn = (id: number) =>
    me.until(
      () =>
        town.battleBaseScene?.mapId === id &&
        me.findAll('startBattleBtn').length &&
        !me.screens().includes('LoadingScene'),
    );
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, mapId);
  await readyOn(mapId);
  const scene = town.battleBaseScene as WithHud<BattleSingleScene>;
  await me.tap('startBattleBtn');
  await me.until(() => scene.isPlaying);
  const win = async () => {
    scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => scene.battleGameResultData);
    await me.wait();
  };
  /** A beaten mouse drops the prize of the first win. It is presented before the result. */
  const dropPrize = () =>
    scene.battle.drops.addBattleDropData(
      { ...scene.mapInfo.arrFirstPassPropList[0], battleDropType: BATTLE_DROP_TYPE.AWARD, probability: 1 },
      { x: 0, y: 0, z: 0 },
    );
  return { me, town, scene, readyOn, win, dropPrize };
}

/** Holds the phone upright, so that the page covers the game and asks to turn it, or turns it back. */
export function turnPhone(isUpright: boolean): void {
  const { input } = device();
  if (isUpright) input.resize(390, 844, 0, true);
  else input.resize(1600, 720);
  onTestFinished(() => input.resize(1600, 720));
}

/** Collects the arguments of each event with that name from now on. */
export function heard(event: keyof Events): unknown[][] {
  const calls: unknown[][] = [];
  const listener = {};
  EventListener.on(event, (...args: unknown[]) => calls.push(args), listener);
  onTestFinished(() => EventListener.targetOff(listener));
  return calls;
}

/**
 * For tests that act in a moment that soon passes, such as the second for which a run shows its result. After each step,
 * `me` waits until a late server has sent everything, and the moment would be over.
 */
export function keepMoments({ line }: Session): void {
  if (line.manner === 'lateMessages' || line.manner === 'lateReplies') line.manner = 'usual';
}

/** A player for whom neither the stars nor the time on this map can get any better. */
export const atHisBest =
  (mapId: number) =>
  ({ maps }: Player): void =>
    void maps.set(mapId, { mapId, mapStar: 3, passTime: 0 });
