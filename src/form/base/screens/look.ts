/** What the pop-ups that several game modes share look like. */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  POPUP,
  panel,
  plate,
  section,
  stage,
} from '../../../components/kit';
import { quiet } from '../../../components/list';
import { menuColumn } from '../../../components/menu/look';
import { type Bound, type ComponentClass, type Entry, type Node, prefab, type Ui } from '../../../engine';
import type { GoodsShop } from './GoodsShop';
import type { MilestoneList } from './MilestoneList';
import type { TierRanking } from './TierRanking';

/** What stands beside a list: a picture of at most 236 x 512, and the colour of its ground. */
interface Corner {
  sprite: string;
  color: string;
}

const STEAMER: Corner = { sprite: 'image/form/award/steamer', color: COLOR.rim };

/** A list of award rows with its picture, for an `AWARD_ROWS_PANEL`. */
export const awardRows = <C>(ui: Ui<C>, list: Bound<C, Node>, { sprite, color }: Corner = STEAMER): Entry[] => [
  stage(ui, { size: [236, 512], color, at: [-454, -10] }, [ui.plain({ sprite })]),
  ui.scrollList(list, { size: [892, 512], at: [126, -10] }),
];
export const AWARD_ROWS_PANEL = { size: [1204, 590], at: [0, -14] } as const;

export const milestoneListPrefab = <C extends MilestoneList>(type: ComponentClass<C>, corner?: Corner) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<MilestoneList>(type);
    return panel(
      ui,
      { ...AWARD_ROWS_PANEL, titleName: 'formTitleLabel', close: 'closeBtn' },
      awardRows(ui, 'awardScrollViewNode', corner),
    );
  });

/** `hall` names the picture of the best three players, and `color` is the ground behind them. */
export const tierRankingPrefab = <C extends TierRanking>(
  type: ComponentClass<C>,
  title: string,
  hall: string,
  color: string,
) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<TierRanking>(type);
    return panel(ui, { size: [1180, 640], at: [0, -26], title, titleName: 'rankTitleLabel', close: 'closeBtn' }, [
      stage(ui, { size: [368, 568], color, focus: [0, 84], at: [-376, -8] }, [
        ui.sprite('hallSprite', { sprite: `image/form/rank/hall_${hall}` }),
        section(ui, { size: [320, 54], light: true, at: [0, -240] }, [
          label(ui, 'rankIndexLabel', { ...HEADING, fontSize: FONT.name }),
        ]),
      ]),
      ui.scrollList('activityScrollViewNode', {
        size: [740, 504],
        at: [192, 26],
        with: [quiet('queue', '还没有人上榜，你来当第一个', '榜上还有位置')],
      }),
      label(ui, 'rankTipLabel', { ...LEFT, text: '每周一0点清算积分并发送奖励', at: [-168, -264] }),
      button(ui, 'awardBtn', { text: '查看奖励', at: [483, -264] }),
    ]);
  });

interface ShopLook<C> {
  title: string;
  /** The picture of the currency. */
  icon: string;
  /** The colour of the shopkeeper's corner. */
  color: string;
  /** The path of the shopkeeper's picture, which stands on the floor. It measures at most 226 x 400. */
  keeper: string;
  /** More parts for the corner. It measures 236 x 520, and positions count from its middle. */
  more?(ui: Ui<C>): Entry[];
}

export const goodsShopPrefab = <C extends GoodsShop>(type: ComponentClass<C>, look: ShopLook<C>) =>
  prefab(type, POPUP, (own) => {
    const ui = own.for<GoodsShop>(type);
    const { title, icon, color, keeper, more } = look;
    return panel(ui, { size: [1180, 596], at: [0, -14], title, titleName: 'formTitleLabel', close: 'closeBtn' }, [
      menuColumn(ui, 'slideMenuNode', 524, [-452, -8]),
      section(ui, { size: [652, 520], at: [-10, -8] }, [
        ui.scrollList('propsScrollViewNode', {
          size: [644, 512],
          with: [quiet('shelf', '货都卖完了，老鼠也白跑一趟', '货架就这么长，改天再来逛')],
        }),
      ]),
      stage(ui, { size: [236, 520], color, at: [442, -8] }, [
        ui.plain({ sprite: keeper, anchor: [0.5, 0], at: [0, -255] }),
        plate(ui, { size: [200, 44], at: [0, 222] }, [
          ui.plain({ sprite: icon, size: [36, 36], at: [-74, 0] }),
          label(ui, 'balanceLabel', {
            ...HEADING,
            fontSize: FONT.body,
            color: COLOR.enamel,
            maxWidth: 130,
            at: [16, 0],
          }),
        ]),
        ...(more?.(own) ?? []),
      ]),
    ]);
  });
