/*
 * Plays battles with different equipment on the avatar and checks that nothing breaks and that
 * forged attributes take effect. The first two tests share a helper that restarts a running
 * battle, puts a piece on, starts the battle and places a food, which must then stand on the field
 * without any fault being reported. The last test prepares the player before login instead and
 * lets the avatar be hit many times.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS, TRINKETS } from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { EventListener } from '../../src/core/EventListener';
import { MathUtil } from '../../src/core/mathUtil';
import { CARD_RAND_ATTR, EQUIP_WEAR_STATUS } from '../../src/define';
import { FORM_EVENT } from '../../src/define/client';
import { logicClient } from '../../src/net/LogicClient';
import type { EquipData } from '../../src/protocols/records';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import { openAs } from '../play/openAs';
import { playing, start } from './alone';

async function wardrobe() {
  const { me, scene, put, foodAt } = await playing();
  /** Starts the battle again with this piece worn, and places a food. */
  async function fightIn({ uniqueId, itemId }: EquipData): Promise<void> {
    const { modelName, pos } = analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(itemId))!;
    EventListener.emit(FORM_EVENT.RESTART_BATTLE);
    await me.finish(logicClient.ApiWearEquip(uniqueId, EQUIP_WEAR_STATUS.WEARING, pos));
    // The restart was asked for before the piece was put on, so the scene has to be back in its
    // ready phase before it can be started.
    await me.until(() => scene.intervalFrame === PHASE.READY);
    await start(me, scene);
    scene.avatar?.addFireValue(2000);
    await put(FOOD_IDS.stove, 1, 0);
    expect(foodAt(1, 0), `the food of a player with ${modelName}`).not.toBeNull();
    expect(me.faults()).toEqual([]);
  }
  return { fightIn, pieces: [...me.player.equips.values()] };
}

test('a battle can be played in every piece of equipment there is', async () => {
  const { fightIn, pieces } = await wardrobe();
  for (const piece of pieces) await fightIn(piece);
});

test('a costume that the tables know nothing of costs nobody his avatar', async () => {
  const { fightIn, pieces } = await wardrobe();
  const { modelID } = TRINKETS.suit;
  // Bound before the spy is set, because the replacement still needs the real lookup for all other
  // models.
  const known = analysesCardConfig.getModelData.bind(analysesCardConfig);
  vi.spyOn(analysesCardConfig, 'getModelData').mockImplementation((id) => (id === modelID ? undefined : known(id)));
  await fightIn(pieces.find(({ itemId }) => itemId === Number(modelID))!);
});

test('what is forged into a worn piece hides and shields the player who is hit', async () => {
  const me = await openAs('demo', (player) => {
    const [hide, shield] = [CARD_RAND_ATTR.EQUIP_HIDE, CARD_RAND_ATTR.EQUIP_HOLY];
    const necklace = player.newEquip(Number(TRINKETS.necklace.modelID), EQUIP_WEAR_STATUS.WEARING);
    const forged = { attrId1: hide, attrValue1: 3, attrId2: shield, attrValue2: 3 };
    player.equips.set(necklace.uniqueId, { ...necklace, ...forged });
  });
  const { scene } = await playing(10102, me);
  const { battleData } = scene.avatar!;
  // It is left open which of the 200 hits sets off the effects. Both timers only have to be above
  // zero in the end.
  for (let hit = 0; hit < 200; hit++) scene.avatar!.updateDecreaseHp(1);
  expect([battleData.hideTime, battleData.holyTime].map((frames) => frames > 0)).toEqual([true, true]);
});
