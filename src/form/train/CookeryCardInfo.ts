// Spare: `CookeryForm` has a dish board of its own.

import type { CookeryCard, CookeryInfo } from '../../config/records/cookery';
import { cardServerData } from '../../data/cardServerData';
import { COST_TYPE } from '../../define';
import { askToPay } from '../../dialog/ask';
import { register } from '../../engine';
import { DishBoard } from '../cookery/DishBoard';
import { hasFormula } from '../cookery/dishes';

/** The dishes as a panel for another screen. It sells a dish whose formula is missing. */
export class CookeryCardInfo extends DishBoard {
  bindComponent(): Promise<void> {
    return this.initCookeryCardInfo();
  }

  protected override lookOf({ modelID, star }: CookeryCard) {
    return { star, isThere: cardServerData.getCardDataByStar(modelID, star) !== undefined };
  }

  protected override make(dish: CookeryInfo): unknown {
    if (hasFormula(dish)) return;
    const price = { costType: COST_TYPE.MONEY, costValue: dish.distCostCurrency[COST_TYPE.MONEY] ?? 0 };
    const question = `缺少${dish.name}配方,是否花费${price.costValue}元宝一键合成,不消耗任何卡牌`;
    return askToPay(question, price, () => this.learn(dish, COST_TYPE.MONEY));
  }
}
register('CookeryCardInfo', CookeryCardInfo);
