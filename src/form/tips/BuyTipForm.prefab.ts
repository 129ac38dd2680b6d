/*
 * Lays out the purchase dialog as a count picker with a row for the cost.
 */
import { FONT, HEADING, label, POPUP, row } from '../../components/kit';
import { prefab } from '../../engine';
import { BuyTipForm } from './BuyTipForm';
import { countPicker } from './item/dialogLook';

/**
 * The icon starts hidden, and `showCost` reveals it together with the first price.
 */
export default prefab(BuyTipForm, POPUP, (ui) =>
  countPicker(ui, {
    scene: 'stall',
    terms: [
      row(ui, {}, [
        label(ui, 'costText', {}),
        ui.node('costIconNode', { sprite: {}, size: [44, 44], active: false }),
        label(ui, 'costValueLabel', { ...HEADING, fontSize: FONT.page }),
      ]),
    ],
  }),
);
