/** The foods. A new one is an entry of FIGHTERS or HELPERS: its values and its behaviour. */
import { MODEL_LAYER_TYPE, MODEL_TYPE } from '../../../../src/define';
import type { ActionData } from '../../../../src/protocols/records';
import {
  demoMapID,
  FOOD_IDS,
  type FoodName,
  foodName,
  HIGHER_FORMS,
  type HigherForm,
  higherDemoMapID,
} from '../../../cast';
import { cardInfo, cardStar, type Model, modelData, modelInfo, seconds } from '../models';
import { action, beaten, before, change, cube, die, finished, sound, touch, when } from '../scripts';
import { FIGHTERS } from './fighters';
import type { Food } from './food';
import { HELPERS } from './helpers';

/**
 * HELPERS is spread last, so it would win if both tables had the same name. The Record type makes
 * the compiler reject a FoodName that has no entry.
 */
const FOODS: Record<FoodName, Food> = { ...FIGHTERS, ...HELPERS };

/**
 * Action id of the death that mortal() appends to each food. No food may use 9 for an action of
 * its own.
 */
const CRUMBLE = 9;
/**
 * The second way to go, besides lost hit points. foodModel gives a hitCount of 5 unless the
 * behaviour sets another.
 */
const runOver = touch('onScriptCheckSurplusHitCount', { surplusHitCount: 0 });
/**
 * Each end gets a trigger of its own, because either one is enough; both in a single when() would
 * have to hold together.
 */
const falling = [beaten, runOver].map((end) => when([end], [sound('crumble'), change(CRUMBLE)]));

/** Whatever a food is doing, it crumbles when it is beaten. */
const mortal = (actions: ActionData[]) => [
  ...actions.map((own) => before(falling, own)),
  action(CRUMBLE, 'DIE1', 10, [when([finished], [die])], { isDieStatus: 1 }),
];

/**
 * A higher form shares the entry of its base food and differs in id, look, description,
 * demonstration map and grade. Grade 0 is the base itself.
 */
function foodModel(name: FoodName, form?: HigherForm, grade = 0): Model {
  const { desc, kind, base, cost, cooling, growth, card: values, behaviour } = FOODS[name];
  const baseID = FOOD_IDS[name];
  const modelID = form?.modelID ?? baseID;
  // Order matters here: the food's own values come after the defaults and replace them, while
  // cardTransGrade comes last so that no entry can change it. A cost of 175 gives weightId 1 + 1 =
  // 2.
  const card = cardInfo(modelID, MODEL_TYPE.CARD, {
    baseCardId: Number(baseID),
    battleCardType: kind,
    baseType: base,
    fireCost: cost,
    coolingTime: seconds(cooling),
    removeTime: seconds(45),
    defaultHp1: 600,
    trade: 1,
    pvpLevel: 1,
    miniMapID: form ? higherDemoMapID(form) : demoMapID(name),
    upgradeType: growth.shown,
    weightId: 1 + Math.floor(cost / 100),
    ...values,
    cardTransGrade: grade,
  });
  // Higher forms strike faster; stars raise them like their base card.
  card.defaultTime1 = Math.round(card.defaultTime1 * (1 - grade * 0.15));
  // Hit points and attack are read back from the finished card, so that card and model agree. The
  // wrapped action list has to follow the behaviour, or the bare list would replace it and the
  // food could not crumble, as autoCheckHpDie is 0.
  return {
    info: modelInfo(modelID, MODEL_TYPE.CARD, foodName(form?.look ?? name), { modelDesc: form?.desc ?? desc }),
    card,
    star: grade ? undefined : cardStar(card, growth),
    data: modelData({
      modelID,
      modelType: MODEL_TYPE.CARD,
      layer: MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM,
      hpParaValue: card.defaultHp1,
      attackParaValue: card.defaultAttack1,
      hitCount: 5,
      defenseCollisionCube: cube([-25, 25]),
      autoCheckHpDie: 0,
      ...behaviour,
      arrActionList: mortal(behaviour.arrActionList),
    }),
  };
}

/**
 * The arrow function keeps map() from passing its index on as the form.
 */
export const foods: Model[] = [
  ...(Object.keys(FOOD_IDS) as FoodName[]).map((name) => foodModel(name)),
  ...HIGHER_FORMS.map((form) => {
    // The grade is the place among the forms of one base, so the order in HIGHER_FORMS counts: the
    // first gets 1 and 85% of the base's defaultTime1, the second 2 and 70%.
    const line = HIGHER_FORMS.filter(({ base }) => base === form.base);
    return foodModel(form.base, form, 1 + line.indexOf(form));
  }),
];
