/** The mice and their bosses. A new one is an entry of RANK_AND_FILE or LEADERS, with the actions that set it apart. */
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_UPGRADE_TYPE,
  MODEL_ATTRIBUTE,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../../../src/define';
import { BOSSES, demoMapID, MOUSE_IDS, type MouseName, mouseName } from '../../../cast';
import { cardInfo, cardStar, type Growth, type Model, modelData, modelInfo, seconds } from '../models';
import { cube } from '../scripts';
import { LEADERS } from './bosses';
import type { Mouse } from './mouse';
import { RANK_AND_FILE } from './rankAndFile';

const MICE: Record<MouseName, Mouse> = { ...RANK_AND_FILE, ...LEADERS };

const { SMALL_MOUSE, BIG_MOUSE } = MODEL_ATTRIBUTE;
const HP: Growth = { value: 'defaultHp1', desc: '星级越高，皮越厚', shown: CARD_UPGRADE_TYPE.STRENGTH, most: 8 };
/** Mice go two star levels further than food. */
const MOUSE_MAX_LEVEL = 20;
/** The highest star level of mice that come in waves. It is higher than any card's, and the values rise up to it. */
export const WAVE_MAX_LEVEL = 60;

function mouseModel(name: MouseName): Model {
  const { desc, hp, bite, cost, shield = 0, every = 0, attribute = SMALL_MOUSE, actions, behaviour } = MICE[name];
  const modelID = MOUSE_IDS[name];
  const isBoss = BOSSES.includes(name);
  const card = cardInfo(modelID, MODEL_TYPE.ENEMY, {
    battleCardType: isBoss ? BATTLE_CARD_TYPE.BOSS : BATTLE_CARD_TYPE.ENEMY,
    baseType: CARD_BASE_TYPE.COLLISION_ATTACK,
    fireCost: cost,
    coolingTime: seconds(5),
    removeTime: seconds(90),
    defaultHp1: hp,
    defaultHp2: shield,
    defaultAttack1: bite,
    defaultTime1: seconds(every),
    trade: isBoss ? 0 : 1,
    pvpLevel: isBoss ? 0 : 1,
    miniMapID: demoMapID(name),
    upgradeType: HP.shown,
  });
  return {
    info: modelInfo(modelID, MODEL_TYPE.ENEMY, mouseName(name), { modelDesc: desc }),
    card,
    star: cardStar(card, HP, MOUSE_MAX_LEVEL, WAVE_MAX_LEVEL),
    data: modelData({
      modelID,
      modelType: MODEL_TYPE.ENEMY,
      layer: isBoss ? MODEL_LAYER_TYPE.LAYER_GLOBAL_MOUSE_BOSS : MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_COMMON,
      attribute: isBoss ? BIG_MOUSE : attribute,
      attackType: isBoss ? ATTACK_TYPE.BOSS_ATTACK : ATTACK_TYPE.NONE,
      hpParaValue: hp,
      shieldHpParaValue: shield,
      attackParaValue: bite,
      hitCount: 5,
      // The last action plays the death, so the mouse must not vanish before.
      autoCheckHpDie: 0,
      arrAttackCollisionCubes: [cube([-40, -5])],
      defenseCollisionCube: isBoss ? cube([-50, 50], [0, 130]) : cube([-22, 22], [0, 75]),
      arrActionList: actions,
      ...behaviour,
    }),
  };
}

export const mice: Model[] = (Object.keys(MOUSE_IDS) as MouseName[]).map(mouseModel);
