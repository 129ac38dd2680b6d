/*
 * Lays out the group shop: a stall that shows how many of the group's props the player holds, the
 * list of offers, and two footnotes for the period and the reset. `propNode` is empty here;
 * `loadForm` puts the prop's icon into it.
 */
import { COLOR, FONT, HEADING, label, POPUP, panel, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { GroupExchangeForm } from './GroupExchangeForm';
import { footnote, offerList, SHOP_AT, SHOP_SIZE, stall } from './offerLooks';

export default prefab(GroupExchangeForm, POPUP, (ui) =>
  panel(ui, { size: SHOP_SIZE, at: SHOP_AT, titleName: 'formTitleLabel', close: 'closeBtn' }, [
    stall(ui, 'group', COLOR.rim, [
      plate(ui, { size: [170, 44], at: [22, 208] }, [
        label(ui, 'propCountLabel', {
          ...HEADING,
          fontSize: FONT.body,
          color: COLOR.enamel,
          maxWidth: 110,
          at: [16, 0],
        }),
      ]),
      ui.node('propNode', { at: [-70, 208] }),
    ]),
    offerList(ui, 'activityScrollViewNode'),
    footnote(ui, 'activityTimeLabel', 'left'),
    footnote(ui, 'resetLabel', 'right'),
  ]),
);
