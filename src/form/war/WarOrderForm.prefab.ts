/*
 * Lays out the war order screen: the offer with its unlock button on the left, the table of tiers
 * on the right, and the tabs beside the panel. The node names repeat the field names of
 * `WarOrderForm`, so a renaming concerns both files.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  IN_BAR,
  LEFT,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  picture,
  plate,
  progressBar,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { sideTabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { yuanTag } from '../base/yuan';
import { WarOrderForm } from './WarOrderForm';

/**
 * Shared by the panel and the side tabs, so that the tabs keep their place when the panel is moved
 * or resized.
 */
const FRAME = { size: [1180, 640], at: [40, -26] } as const;
/**
 * The colour stands after the spread because it has to replace the one in `HEADING`.
 */
const HEAD = { ...HEADING, color: COLOR.enamel };

/**
 * The heading plate and the list are both centred on x 192, so a heading lines up with a column of
 * `WarOrderGrid` when both use the same x, as the free awards do with -34.
 */
export default prefab(WarOrderForm, POPUP, (ui) => [
  ...panel(ui, { ...FRAME, title: '挑战福利', close: 'closeBtn' }, [
    stage(ui, { size: [368, 568], color: COLOR.chilli, focus: [0, -20], at: [-376, -8] }, [
      ui.plain({ sprite: 'image/form/shop/war_feast' }),
      label(ui, 'orderDescLabel', { ...onPicture(FONT.body), wrapWidth: 320, at: [0, 200] }),
      ui.node('newAwardNode', { sprite: picture('section_light'), size: [320, 92], at: [0, 120] }, [
        ui.node('newAwardGridNode', { at: [-110, 0] }),
        ui.node('newAwardTouchNode', { size: [76, 76], at: [-110, 0] }),
        label(ui, 'newNameLabel', { ...HEADING, ...LEFT, at: [-60, 16] }),
        text(ui, '完成战令或解锁战令', { ...LEFT, at: [-60, -16] }),
      ]),
      button(ui, 'rechargeRmbBtn', { kind: 'secondary', look: 'l', width: 280, at: [0, -234] }, [
        text(ui, '解锁', { ...HEAD, fontSize: FONT.value, at: [-56, 2] }),
        yuanTag(ui, { color: COLOR.enamel, fontSize: FONT.value, at: [40, 2] }),
      ]),
    ]),
    plate(ui, { size: [736, 40], at: [192, 256] }, [
      text(ui, '目标达成', { ...HEAD, at: [-250, 0] }),
      text(ui, '基础奖励', { ...HEAD, at: [-34, 0] }),
      text(ui, '付费奖励', { ...HEAD, color: COLOR.yolk, at: [150, 0] }),
      label(ui, 'paidTrackLabel', { ...LEFT, fontSize: FONT.note, color: COLOR.enamel, maxWidth: 150, at: [202, 0] }),
    ]),
    ui.scrollList('awardScrollViewNode', {
      size: [740, 448],
      at: [192, 8],
      with: [quiet('steamer', '', '就这些了，下一笼还在蒸')],
    }),
    progressBar(ui, 'orderProgressBar', { width: 500, at: [78, -242] }, [label(ui, 'progressLabel', IN_BAR)]),
    label(ui, 'endTimeLabel', { ...NOTE, ...LEFT, at: [-172, -274] }),
    button(ui, 'receiveAllBtn', { text: '一键领取', look: 'l', at: [458, -257] }),
  ]),
  sideTabs(ui, 'baseMenuNode', { panel: FRAME.size, at: FRAME.at }),
]);
