/*
 * Lays out the pop-up of the happy wheel: the turning pot with its prizes at the left, and the
 * grand prizes, the won prizes, the points and the purse in a column at the right. The strings
 * given to the builders are the fields of HappyAwardForm, so a control renamed there has to be
 * renamed here too. Texts that change, such as the price and the points, are left empty here and
 * filled by the form.
 */
import {
  button,
  COLOR,
  checkBox,
  FONT,
  featureButton,
  HEADING,
  label,
  NOTE,
  POPUP,
  panel,
  picture,
  plate,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { COST_TYPE, GAME_PROP_ID } from '../../define';
import { prefab } from '../../engine';
import { DRAW_PANEL, drawPicture, purse, ring, SCENE, SIDE_X } from '../base/screens/drawLook';
import { HappyAwardForm } from './HappyAwardForm';
import { HAPPY_SLOTS } from './wheels';

/**
 * The picture of the item that pays for a draw. It stands both in the purse and on the draw
 * button, so the two show the same currency.
 */
const KEY = picture(GAME_PROP_ID.HAPPY_PROP);
const SMALL = { kind: 'secondary', look: 's', width: 120 } as const;

/**
 * The draw order matters: the hearth lies behind the pot, and the chimney and the chilli lie in
 * front. Only happyRotationNode turns, and the prize ring is inside it, so pot and prizes move
 * together while the parts around them stand still. The content of the won prizes is anchored at
 * its left edge, at -184, half of the view's width of 368, so new cells make the row grow to the
 * right. The price plate is a child of the draw button and moves with it.
 */
export default prefab(HappyAwardForm, POPUP, (ui) =>
  panel(ui, { ...DRAW_PANEL, title: '欢乐转盘', close: 'closeBtn' }, [
    stage(ui, { ...SCENE, color: '#5A4088' }, [
      ui.plain({ sprite: drawPicture('hearth') }),
      ui.node('happyRotationNode', { sprite: drawPicture('hot_pot'), at: [0, -6] }, [
        ui.node('happyAwardNode', {}, ring(ui, HAPPY_SLOTS, 148)),
      ]),
      ui.plain({ sprite: drawPicture('chimney'), at: [0, -6] }),
      ui.plain({ sprite: drawPicture('chilli'), at: [0, 232] }),
      featureButton(ui, 'happyAwardHelpBtn', { icon: 'book', text: '帮助', at: [-294, 240] }),
    ]),
    ui.plain({ sprite: drawPicture('showcase'), at: [SIDE_X, 160] }, [
      text(ui, '超级大奖', { ...HEADING, fontSize: FONT.name, color: COLOR.enamel, at: [0, 96] }),
      ui.slots('awardDisplayGridNode', 8, { size: [72, 72], columns: 4, stepX: 98, stepY: 92, at: [0, -24] }),
    ]),
    section(ui, { size: [428, 88], at: [SIDE_X, -6] }, [
      ui.plain({ sprite: drawPicture('won'), at: [-186, 12] }),
      text(ui, '已得', { ...NOTE, at: [-186, -20] }),
      ui.scrollView('awardScrollView', {
        size: [368, 80],
        at: [22, 0],
        horizontal: true,
        vertical: false,
        content: { anchor: [0, 0.5], at: [-184, 0], layout: { kind: 'horizontal', spacingX: 2, resize: 'container' } },
      }),
    ]),
    section(ui, { size: [428, 116], at: [SIDE_X, -112] }, [
      row(ui, { anchor: [0, 0.5], at: [-202, 28] }, [
        ui.plain({ sprite: picture(`currency_${COST_TYPE.HAPPY_POINT}`), size: [34, 34] }),
        text(ui, '欢乐积分'),
        label(ui, 'happyPointLabel', { ...HEADING, maxWidth: 130 }),
      ]),
      button(ui, 'happyPointExchangeBtn', { ...SMALL, text: '积分兑换', at: [140, 28] }),
      ui.plain({ sprite: picture('divider'), size: [400, 2] }),
      checkBox(ui, 'defaultResetToggle', { text: '默认重置提示', at: [-185, -28] }),
      button(ui, 'resetHappyBtn', { ...SMALL, text: '重置', at: [140, -28] }),
    ]),
    purse(ui, ui.plain({ sprite: KEY, size: [40, 40] }), 'happyPropCountLabel', 'buyPropCountBtn', [
      SIDE_X - 126,
      -198,
    ]),
    label(ui, 'happyCountLabel', { ...RIGHT, at: [SIDE_X + 208, -198] }),
    button(ui, 'happyAwardBtn', { text: '转一次', look: 'l', width: 424, at: [SIDE_X, -260] }, [
      plate(ui, { size: [134, 38], at: [130, 2] }, [
        row(ui, { gap: 2 }, [
          ui.plain({ sprite: KEY, size: [34, 34] }),
          label(ui, 'happyCostLabel', { ...HEADING, color: COLOR.enamel }),
        ]),
      ]),
    ]),
  ]),
);
