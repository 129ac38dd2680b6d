/*
 * Builds the hub panel shared by the card rankings. A caller passes its component class and the
 * few texts that differ; the rest is fixed here: the ranking list above the award list, the
 * player's own rank and a button at the right, and the rules at the bottom.
 */
import { button, HEADING, LEFT, label, NOTE, RIGHT, text } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';
import { HEAD, tableHead } from '../base/rows/look';
import type { CardRankPanel } from './CardRankPanel';
import { HUB_PANEL } from './look';

interface Words {
  go: string;
  /**
   * Heads the column at x 210, so row labels for the stars have to keep that x.
   */
  starHead: string;
  /** The rule that decides the places. */
  rule: string;
}

export const cardRankPrefab = <C extends CardRankPanel>(type: ComponentClass<C>, { go, starHead, rule }: Words) =>
  prefab(type, HUB_PANEL, (own) => {
    // `own` is typed for the subclass `C`. Seen as a builder for `CardRankPanel`, it accepts the
    // names of the base class's fields, which every subclass has.
    const ui = own.for<CardRankPanel>(type);
    return [
      label(ui, 'activityTimeLabel', { ...LEFT, at: [-440, 270] }),
      tableHead(
        ui,
        736,
        [-74, 228],
        [
          text(ui, '排名', { ...HEAD, at: [-316, 0] }),
          text(ui, '角色名', { ...HEAD, ...LEFT, at: [-12, 0] }),
          text(ui, starHead, { ...HEAD, at: [210, 0] }),
          text(ui, '数量', { ...HEAD, ...RIGHT, at: [344, 0] }),
        ],
      ),
      ui.scrollList('rankScrollViewNode', { size: [740, 240], at: [-74, 86] }),
      ui.scrollList('awardScrollViewNode', { size: [740, 168], at: [-74, -123] }),
      label(ui, 'ownRankLabel', { ...HEADING, at: [372, 120] }),
      button(ui, 'goBtn', { text: go, width: 130, at: [372, 60] }),
      text(ui, '活动规则:', { ...LEFT, bold: true, at: [-440, -224] }),
      text(ui, '1.以排行榜名次为准,活动结束后日常奖励中领取。', { ...NOTE, ...LEFT, at: [-336, -224] }),
      text(ui, rule, { ...NOTE, align: 'left', anchor: [0, 1], wrapWidth: 776, lineHeight: 24, at: [-336, -236] }),
    ];
  });
