/** The town's houses. Their doors open before a screen does. */
import { MODEL_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import { BUILDINGS, openDoor } from '../art/town';
import { TOWN_HOUSES } from '../tables/scenes';
import type { FigureSource } from './figure';
import * as motion from './motions';

/**
 * Builds houses that idle with the door shut and open it in ATTACK1. The open door is the part
 * `face`, which `shut` keeps at alpha 0 and `openUp` fades in.
 */
const house = (
  name: keyof typeof TOWN_HOUSES,
  building: keyof typeof BUILDINGS,
  door?: [width: number, height: number],
) => ({
  path: `${fixed.distModelResourceDir[MODEL_TYPE.SCENE]}/${TOWN_HOUSES[name].assetName}`,
  parts: { body: BUILDINGS[building](), ...(door && { face: openDoor(...door) }) },
  reach: [170, 400] as const,
  motions: { IDLE1: motion.shut(), ATTACK1: motion.openUp() },
});

/**
 * Without a door size, `market` and `pets` have no `face`, and ATTACK1 only stretches the body.
 */
export const houses: FigureSource[] = [
  house('compose', 'jar', [54, 46]),
  house('guild', 'steamer', [56, 70]),
  house('market', 'stall'),
  house('tower', 'tower', [50, 58]),
  house('pets', 'den'),
];
