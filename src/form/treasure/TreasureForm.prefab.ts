/*
 * Lays out the treasure pop-up: the rare prize on a stage at the left, the cells of the pool at
 * the right, and the purse, prices and draw buttons below them. The names given to the parts are
 * the fields that `TreasureForm` fills and listens to. The button for the remaining prizes starts
 * inactive, because it takes the place of the two draw buttons later.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  onPicture,
  POPUP,
  panel,
  plate,
  price,
  RIGHT,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { DRAW_PANEL, drawPicture, purse } from '../base/screens/drawLook';
import { TreasureForm } from './TreasureForm';

/**
 * Middle of the prize section (x). With its width of 712 it starts at -150, just right of the
 * stage, which ends at -362 + 198 = -164.
 */
const POOL_X = 206;

/**
 * The 16 cells form four rows of four: 3 × 173 + 168 = 687 fits the section's width of 712, and 3
 * × 96 + 92 = 380 its height of 400. The surplus button stands at x 339, halfway between the draw
 * buttons at 226 and 452, so the two kinds must not be shown together.
 */
export default prefab(TreasureForm, POPUP, (ui) =>
  panel(ui, { ...DRAW_PANEL, title: '神秘宝藏', close: 'closeBtn' }, [
    stage(ui, { size: [396, 568], color: '#7A2F3A', focus: [0, 10], at: [-362, -8] }, [
      ui.sprite('formTitleSprite', { at: [0, 226] }),
      label(ui, 'activityDescLabel', { ...onPicture(FONT.note), maxWidth: 360, at: [0, 172] }),
      ui.plain({ sprite: drawPicture('jar'), anchor: [0.5, 0], at: [0, -279] }),
      ui.node('rareAwardNode', { scale: 2, at: [0, -66] }),
      plate(ui, { size: [240, 38], at: [0, -184] }, [
        label(ui, 'rareAwardNameLabel', { ...HEADING, color: COLOR.yolk, maxWidth: 220 }),
      ]),
      text(ui, '抽中全部稀有奖励,即可获得所有剩余奖励', {
        ...onPicture(FONT.note),
        lineHeight: 26,
        wrapWidth: 190,
        at: [0, -244],
      }),
    ]),
    label(ui, 'activityTimeLabel', { ...LEFT, maxWidth: 420, at: [-142, 254] }),
    label(ui, 'receiveAwardCountLabel', { ...HEADING, ...RIGHT, at: [410, 254] }),
    button(ui, 'openAwardBtn', { text: '抽奖记录', kind: 'secondary', look: 's', at: [478, 254] }),
    section(ui, { size: [712, 400], at: [POOL_X, 26] }, [
      ui.slots('treasureGridNode', 16, { size: [168, 92], columns: 4, stepX: 173, stepY: 96 }),
    ]),
    purse(ui, ui.sprite('costPropSprite', { size: [40, 40] }), 'propCountLabel', 'buyPropBtn', [-56, -258]),
    price(ui, 'costPropNode1', { at: [226, -200] }),
    price(ui, 'costPropNode2', { at: [452, -200] }),
    button(ui, 'openOneBtn', {
      text: '转1次',
      textName: 'openOneCountLabel',
      kind: 'secondary',
      look: 'l',
      at: [226, -258],
    }),
    button(ui, 'openTenBtn', { text: '转10次', textName: 'openTenCountLabel', look: 'l', at: [452, -258] }),
    button(ui, 'surplusAwardBtn', {
      textName: 'surplusAwardLabel',
      look: 'l',
      width: 426,
      active: false,
      at: [339, -258],
    }),
  ]),
);
