/** Everything that fights, sorted into the tables that the client has for it. */
import type { CardInfo } from '../../../src/config/records/card';
import { MathUtil } from '../../../src/core/mathUtil';
import { CARD_SKILL_TYPE } from '../../../src/define';
import { fixed } from '../../../src/define/fixed';
import type { FeatureTables } from '../feature';
import training from '../training';
import { foods } from './foods';
import { labels } from './labels';
import { mice } from './mice';
import type { Model } from './models';
import { cellArt, ornaments, things } from './things';

/**
 * The tables below are all drawn from this one list. They are keyed by model id, so if two models
 * shared an id, the later one would silently replace the earlier.
 */
export const models: Model[] = [...foods, ...mice, ...things, ...ornaments, ...cellArt];

const byModel = <T>(pick: (model: Model) => T | undefined): Record<string, T> =>
  Object.fromEntries(
    models.flatMap((model): [string, T][] => {
      // A model without this kind of record adds no row, instead of a row that holds undefined.
      // Higher forms of foods, for example, have no star record.
      const record = pick(model);
      return record ? [[model.info.modelID, record]] : [];
    }),
  );

/** Adds to a card's record which skill its kind trains. */
const withSkill = (card: CardInfo): CardInfo => ({
  ...card,
  skillType: training.cardSkillAttrs[MathUtil.dec2hex(card.baseCardId)]?.skillType ?? CARD_SKILL_TYPE.NONE,
});

/**
 * Cards get their skill only here, so the card in a Model still lacks it. A resource's path is
 * built from the directory of its model type and its id, and models without data get none.
 */
export default {
  modelInfos: byModel(({ info }) => info),
  cardInfos: byModel(({ card }) => card && withSkill(card)),
  cardStars: byModel(({ star }) => star),
  labels,
  resources: Object.fromEntries(
    models.flatMap(({ info, data }) =>
      data ? [[`config/game/battle/${fixed.distModelResourceDir[info.modelType]}/${info.modelID}`, data]] : [],
    ),
  ),
} satisfies FeatureTables;
