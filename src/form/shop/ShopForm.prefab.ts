/*
 * Lays out the shop's window: a column of tabs on the left, and beside it a stage with the goods,
 * the speech bubble and a line for the shop's terms. The goods list and the shelf cover the same
 * area, and the shelf starts inactive, because `ShopForm` shows one of them at most. `panelNode`
 * starts empty and takes the panels of the tabs that have their own.
 */
import { FONT, label, onPicture, POPUP, panel, row, stage } from '../../components/kit';
import { menuColumn } from '../../components/menu/look';
import { prefab } from '../../engine';
import { SPEECH } from './look';
import { FEW, ShopForm } from './ShopForm';

/**
 * The shelf's row holds `FEW` empty slots, that is 3 of 204 by 311, which is as many goods as
 * `ShopForm` puts there.
 */
export default prefab(ShopForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '商城', close: 'closeBtn' }, [
    menuColumn(ui, 'slideMenuNode', 572, [-452, -8]),
    stage(ui, { size: [888, 568], color: '#E9B062', focus: [326, -106], at: [116, -8] }, [
      ui.plain({ sprite: 'image/form/shop/stall' }),
      ui.scrollList('propsScrollViewNode', { size: [628, 510], at: [-118, -22] }),
      ui.node('shelfNode', { at: [-121, 0], active: false }, [
        ui.plain({ sprite: 'image/form/shop/garlic', at: [-266, 122] }),
        ui.plain({ sprite: 'image/form/shop/chillies', at: [266, 122] }),
        ui.plain({ sprite: 'image/form/shop/shelves', at: [0, -168] }),
        row(ui, { bind: 'fewNode', at: [0, 74] }, Array(FEW).fill(ui.plain({ size: [204, 311] }))),
      ]),
      ui.node('privilegeNode', { sprite: 'image/form/shop/speech', at: [326, 24] }, [
        label(ui, 'privilegeLabel', SPEECH),
      ]),
      label(ui, 'shopDescLabel', { ...onPicture(FONT.note), maxWidth: 620, at: [-118, -260] }),
      ui.node('panelNode'),
    ]),
  ]),
);
