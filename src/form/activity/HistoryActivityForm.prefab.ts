/*
 * Lays out the shop for goods of past activities: a stall with the menu and the two currencies
 * held, the list of offers and two footnotes. `BaseMenu` is attached to its node here because
 * `loadForm` fetches it from there.
 */
import { POPUP, panel, picture } from '../../components/kit';
import { BaseMenu } from '../../components/menu';
import { HISTORY_PROPS } from '../../define/client';
import { prefab } from '../../engine';
import { HistoryActivityForm } from './HistoryActivityForm';
import { footnote, holding, offerList, SHOP_AT, SHOP_SIZE, stall } from './offerLooks';

/**
 * The menu hangs from its top edge at y 258 and the first holding is at y 62, which leaves less
 * than 196 units for the tabs.
 */
export default prefab(HistoryActivityForm, POPUP, (ui) =>
  panel(ui, { size: SHOP_SIZE, at: SHOP_AT, title: '返场活动', close: 'closeBtn' }, [
    stall(ui, 'history', '#DE8420', [
      ui.node('baseMenuNode', { at: [0, 258], anchor: [0.5, 1], with: [BaseMenu] }),
      holding(ui, 'propCountLabel', picture(HISTORY_PROPS.TOKEN), [0, 62]),
      holding(ui, 'consumeCountLabel', picture(HISTORY_PROPS.COUPON), [0, 12]),
    ]),
    offerList(ui, 'activityScrollViewNode'),
    footnote(ui, 'activityDescLabel', 'left'),
    footnote(ui, 'activityTimeLabel', 'right'),
  ]),
);
