/** What the pop-ups that several game modes share look like. */
import { button, COLOR, HEADING, LEFT, label, POPUP, panel, plate, section, stage } from '../../../components/kit';
import { menuColumn } from '../../../components/menu/looks';
import { type ComponentClass, type Entry, prefab, type Ui } from '../../../engine';
import type { GoodsShop } from './GoodsShop';
import type { MilestoneList } from './MilestoneList';
import type { TierRanking } from './TierRanking';

/**
 * Builds the prefabs of three pop-ups: a milestone list, a tier ranking and a shop. Each function
 * takes the concrete form class and lays out the parts that its base class expects, so the names
 * given here must match the fields of that base. Callers supply only what differs, such as titles,
 * colours and pictures.
 */
export const milestoneListPrefab = <C extends MilestoneList>(type: ComponentClass<C>) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<MilestoneList>(type);
    return panel(ui, { size: [960, 590], at: [0, -14], titleName: 'formTitleLabel', close: 'closeBtn' }, [
      ui.scrollList('awardScrollViewNode', { size: [892, 512], at: [0, -10] }),
    ]);
  });

/** `color` is that of the ground behind the podium. */
export const tierRankingPrefab = <C extends TierRanking>(type: ComponentClass<C>, title: string, color: string) =>
  prefab(type, POPUP, (own) => {
    // Typed as the base class, because names can't be checked against the still open type `C`.
    const ui = own.for<TierRanking>(type);
    // The podium spans x from -560 to -192 and the list from -178 to 562. The list ends at y -226,
    // which leaves the strip below it for the tip and the award button.
    return panel(ui, { size: [1180, 640], at: [0, -26], title, titleName: 'rankTitleLabel', close: 'closeBtn' }, [
      stage(ui, { size: [368, 568], color, focus: [0, 84], at: [-376, -8] }, [
        ui.plain({ sprite: 'image/form/rank/tier_podium' }),
        section(ui, { size: [320, 54], light: true, at: [0, -240] }, [
          label(ui, 'rankIndexLabel', { ...HEADING, fontSize: 24, text: '未进入排名' }),
        ]),
      ]),
      ui.scrollList('activityScrollViewNode', { size: [740, 504], at: [192, 26] }),
      label(ui, 'rankTipLabel', { ...LEFT, text: '每周一0点清算积分并发送奖励', at: [-168, -264] }),
      button(ui, 'awardBtn', { text: '查看奖励', at: [483, -264] }),
    ]);
  });

interface ShopLook<C> {
  title: string;
  /** The picture of the currency. */
  icon: string;
  /** The keeper's corner: its colour, and a picture of at most 226 x 400 that stands on its floor. */
  color: string;
  /**
   * Anchored at its bottom edge at y -255, just above the corner's floor at -260. A picture 400
   * high ends at 145, below the balance plate, which starts at 200.
   */
  keeper: string;
  /** Placed from the middle of the corner, which is 236 x 520. */
  more?(ui: Ui<C>): Entry[];
}

export const goodsShopPrefab = <C extends GoodsShop>(type: ComponentClass<C>, look: ShopLook<C>) =>
  prefab(type, POPUP, (own) => {
    // The shared parts use this base view, while `more` gets `own`, so that a shop can bind fields
    // of its own class.
    const ui = own.for<GoodsShop>(type);
    const { title, icon, color, keeper, more } = look;
    return panel(ui, { size: [1180, 596], at: [0, -14], title, titleName: 'formTitleLabel', close: 'closeBtn' }, [
      menuColumn(ui, 'slideMenuNode', 524, [-452, -8]),
      section(ui, { size: [652, 520], at: [-10, -8] }, [ui.scrollList('propsScrollViewNode', { size: [644, 512] })]),
      stage(ui, { size: [236, 520], color, at: [442, -8] }, [
        ui.plain({ sprite: keeper, anchor: [0.5, 0], at: [0, -255] }),
        plate(ui, { size: [200, 44], at: [0, 222] }, [
          ui.plain({ sprite: icon, size: [36, 36], at: [-74, 0] }),
          label(ui, 'balanceLabel', { ...HEADING, fontSize: 22, color: COLOR.enamel, maxWidth: 130, at: [16, 0] }),
        ]),
        ...(more?.(own) ?? []),
      ]),
    ]);
  });
