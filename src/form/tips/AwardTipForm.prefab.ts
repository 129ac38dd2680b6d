/*
 * Lays out the award screen: a mask over the whole screen, the shared prize layout and a hint.
 */
import { COLOR, text } from '../../components/kit';
import { prefab } from '../../engine';
import { AwardTipForm } from './AwardTipForm';
import { MOMENT, prizeMoment } from './moment/look';

/**
 * `AwardTipForm` closes on a tap on `maskNode`, which is what the hint at the bottom promises.
 */
export default prefab(AwardTipForm, MOMENT, (ui) => [
  ui.node('maskNode', { size: [1600, 720], widget: 'cover' }),
  prizeMoment(ui),
  text(ui, '点击空白区域关闭', { color: COLOR.mint, at: [0, -334] }),
]);
