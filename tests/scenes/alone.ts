/** A single player's battle that has begun. */
import { type GUN_SKILL, MAP_HASH_LAYER } from '../../src/define';
import { tap } from '../../src/engine/headless';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { cellPoint, enterBattle } from '../play/battle';
import { openAs, type Session } from '../play/openAs';

export async function start(me: Session, scene: BattleSingleScene): Promise<void> {
  await me.tap(me.findAll('beginBattleBtn')[0] ?? 'startBattleBtn');
  await me.until(() => scene.isPlaying);
  await me.wait(0.2);
}

/** A running battle, with fire enough for anything. */
export async function playing(mapId = 10102, session?: Session) {
  const me = session ?? (await openAs('demo'));
  const scene = await enterBattle(me, mapId);
  await start(me, scene);
  scene.avatar!.addFireValue(2000);
  const { battle, hud } = scene;
  /** Ends all cooldowns of the hand. @returns the hand's cell of this food */
  const ready = async (modelID: string) => {
    for (const slot of battle.arrBattleCardMenuModelList) slot.clearCardCDTime();
    await me.wait(0.1);
    return hud.slots.arrBattleMenuCardGridList.find((cell) => cell.getBattleCardData()?.modelID === modelID)!.node;
  };
  const put = async (modelID: string, column: number, row: number) => {
    tap(await ready(modelID));
    tap(cellPoint(scene, column, row));
    await me.wait(0.1);
  };
  const foodAt = (column: number, row: number) => battle.hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, column, row);
  /** The avatar's gem with this skill, and the gem's button. */
  const gemOf = (skill: GUN_SKILL) => ({
    gem: scene.avatar!.arrBattleGemModelList.find(({ baseGemID }) => baseGemID === skill)!,
    button: hud.avatar.arrBattleGemGridList.find(({ battleGemModel }) => battleGemModel?.baseGemID === skill)!.node,
  });
  return { me, scene, battle, hud, ready, put, foodAt, gemOf };
}
