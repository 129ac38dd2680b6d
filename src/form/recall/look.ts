/** The look that the panels of the recall event share. */
import { button, COLOR, FONT, HEADING, LEFT, label, picture, seal } from '../../components/kit';
import { type ComponentClass, type Entry, prefab, type Ui } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { RecallAwardGrid } from './RecallAwardGrid';
import type { RecallGoalList } from './RecallGoalList';
import type { RecallPanel } from './RecallPanel';

/**
 * The claim button and the goal lists are placed from the middle of this size, so a change here
 * moves their edges.
 */
export const RECALL_PANEL = { size: [856, 512] } as const;

/** The x of each column in the list of players who were called back, from the middle of a row. */
export const COLUMNS = { 角色名: -326, 游戏ID: -166, 绑定时间: 20, 组队次数: 204, 操作: 346 };

/**
 * The name awardBtn must match the field of RecallPanel, which handles its taps and switches it on
 * and off.
 */
export const claimButton = (ui: Ui<RecallPanel>): Entry => button(ui, 'awardBtn', { text: '领取', at: [350, -229] });

/**
 * Positions count from the middle, so the left edge is -width / 2. At width 280 the text starts at
 * 16 - 140 = -124 and wraps or shrinks within 232, the items start at -126, and the seal sits at
 * 78.
 */
export const awardGridPrefab = (width: number, places: number) =>
  prefab(RecallAwardGrid, { size: [width, 120], sprite: picture('section') }, (ui) => [
    label(ui, 'descLabel', {
      ...HEADING,
      ...LEFT,
      fontSize: FONT.note,
      maxWidth: width - 48,
      at: [16 - width / 2, 39],
    }),
    itemPlaces(ui, 'awardGridNode', places, { anchor: [0, 0.5], at: [14 - width / 2, -15] }),
    seal(ui, 'receivedNode', '已领取', { at: [width / 2 - 62, -12] }),
  ]);

/**
 * The list spans y from -194 to 256, the panel's upper edge, which leaves the strip below it for
 * the hint and the claim button, both at -229.
 */
export const goalListPrefab = <C extends RecallGoalList>(type: ComponentClass<C>, hint: string) =>
  prefab(type, RECALL_PANEL, (own) => {
    // C is generic, so the builder is viewed through the base classes that own the node names used
    // here.
    const ui = own.for<RecallGoalList>(type);
    return [
      ui.scrollList('awardScrollViewNode', { size: [856, 450], at: [0, 31] }),
      ui.text(hint, { ...LEFT, fontSize: FONT.note, color: COLOR.text, at: [-420, -229] }),
      claimButton(own.for<RecallPanel>(type)),
    ];
  });
