import { button, COLOR, label, POPUP, panel, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/looks';
import { RechargeAwardFrom } from './RechargeAwardFrom';

export default prefab(RechargeAwardFrom, POPUP, (ui) =>
  panel(ui, { size: [620, 470], title: '充值奖励', close: 'closeBtn' }, [
    stage(ui, { size: [560, 150], color: COLOR.chilli, at: [0, 114] }, [ui.sprite('iconSprite', { size: [200, 128] })]),
    label(ui, 'descLabel', { wrapWidth: 520, color: COLOR.ink, at: [0, 2] }),
    itemPlaces(ui, 'awardGridNode', 6, { at: [0, -72] }),
    button(ui, 'rechargeBtn', { text: '充值', look: 'l', at: [0, -164] }),
  ]),
);
