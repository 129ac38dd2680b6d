/*
 * Lays out the love shop: a banner with the balance above a list of goods. Both `balanceLabel` and
 * `shopListNode` are empty here and wait for the form's code.
 */
import {
  COLOR,
  FONT,
  HEADING,
  label,
  onPicture,
  POPUP,
  panel,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { propIcon } from '../base/itemLook';
import { LOVE_COIN, marryPicture, ROSE } from './look';
import { MarryShopForm } from './MarryShopForm';

/**
 * The banner reaches down to y = 120 and the section up to 112, a gap of 8, so a change to either
 * height needs a new position. The icon beside the balance comes from `LOVE_COIN`.
 */
export default prefab(MarryShopForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 580], at: [0, -20], title: '爱情商店', close: 'closeBtn' }, [
    stage(ui, { size: [1120, 124], color: ROSE, focus: [-380, 0], at: [0, 182] }, [
      ui.plain({ sprite: marryPicture('stall'), at: [-360, 0] }),
      text(ui, '一起闯过试炼，来换点甜头', { ...onPicture(FONT.value), at: [60, 0] }),
      plate(ui, { size: [200, 48], at: [430, 0] }, [
        ui.plain({ sprite: propIcon(LOVE_COIN), size: [40, 40], at: [-70, 0] }),
        label(ui, 'balanceLabel', { ...HEADING, color: COLOR.enamel, maxWidth: 130, at: [16, 0] }),
      ]),
    ]),
    section(ui, { size: [1120, 372], at: [0, -74] }, [ui.scrollList('shopListNode', { size: [1110, 364] })]),
  ]),
);
