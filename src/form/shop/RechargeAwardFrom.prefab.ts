/*
 * Lays out the popup for one recharge tier: its picture on a coloured stage at the left, the
 * description and up to six awards at the right, and the pay button below them.
 */
import { button, COLOR, FONT, label, POPUP, panel, section, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { RechargeAwardFrom } from './RechargeAwardFrom';

/**
 * Middle of the right part, shared by the section and the button so that the button stays centred
 * below it. The section spans -134 to 400, which leaves 16 beside the stage, whose right edge is
 * at -150.
 */
const X = 133;

export default prefab(RechargeAwardFrom, POPUP, (ui) =>
  panel(ui, { size: [860, 440], title: '充值奖励', close: 'closeBtn' }, [
    stage(ui, { size: [250, 364], color: COLOR.chilli, at: [-275, -8] }, [
      ui.plain({ sprite: 'image/form/dialog/cloche' }),
      ui.sprite('iconSprite', { size: [176, 113], at: [0, 8] }),
    ]),
    section(ui, { size: [534, 272], at: [X, 38] }, [
      label(ui, 'descLabel', {
        fontSize: FONT.body,
        lineHeight: 32,
        bold: true,
        wrapWidth: 456,
        color: COLOR.ink,
        at: [0, 66],
      }),
      itemPlaces(ui, 'awardGridNode', 6, { at: [0, -56], scale: 1.08 }),
    ]),
    button(ui, 'rechargeBtn', { text: '充值', look: 'l', width: 260, at: [X, -156] }),
  ]),
);
