/*
 * Lays out the wish popup: the wheel with its spoon and sticks on a stage, and beside it the tabs,
 * the list of prizes won, the prop count and the two wish buttons. WishAwardForm fills and moves
 * the named nodes, so their names must match its fields.
 */
import {
  button,
  COLOR,
  FONT,
  heading,
  label,
  NOTE,
  POPUP,
  panel,
  picture,
  price,
  RIGHT,
  section,
  stage,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { tabs } from '../../components/menu/look';
import { GAME_PROP_ID } from '../../define';
import { prefab } from '../../engine';
import { DRAW_PANEL, drawPicture, purse, ring, SCENE, SIDE_X } from '../base/screens/drawLook';
import { WishAwardForm } from './WishAwardForm';
import { WISH_SLOTS } from './wheels';

/**
 * Each column holds the panel, price, countdown and button of one kind of wish. The centres are
 * 216 apart and the panels 212 wide, which leaves a gap of 4.
 */
const [ONE_X, TEN_X] = [SIDE_X - 108, SIDE_X + 108];
/**
 * Shared by both countdowns, which the form leaves blank unless a free wish is still being waited
 * for.
 */
const COUNTDOWN = { ...NOTE, bold: true, color: COLOR.rim };

/**
 * The ring's slots must stay in step with wishAngle, which divides the circle by the same
 * WISH_SLOTS: 12 slots are 30 degrees apart. The form also finds a slot to light up by its child
 * index in wishAwardNode. The sticks have a low anchor, so their shaking swings them about that
 * point and not about their middle.
 */
export default prefab(WishAwardForm, POPUP, (ui) =>
  panel(ui, { ...DRAW_PANEL, title: '许愿池', close: 'closeBtn' }, [
    stage(ui, { ...SCENE, color: '#1F3A5E' }, [
      ui.plain({ sprite: drawPicture('night') }),
      ui.sprite('wishTypeSprite'),
      ui.node('wishAwardNode', {}, ring(ui, WISH_SLOTS, 204)),
      ui.node('wishRotationNode', { sprite: drawPicture('spoon') }),
      ui.node('wishActionNode', { sprite: drawPicture('sticks'), anchor: [0.5, 0.15], at: [282, -256] }),
    ]),
    tabs(ui, 'baseMenuNode', [SIDE_X - 186, 246]),
    section(ui, { size: [428, 284], at: [SIDE_X, 72] }, [
      heading(ui, '道具列表', { width: 396, at: [0, 118] }),
      ui.scrollList('awardScrollViewNode', {
        size: [400, 224],
        at: [0, -18],
        with: [quiet('steamer', '许个愿，成真了就摆在这里')],
      }),
    ]),
    purse(
      ui,
      ui.plain({ sprite: picture(GAME_PROP_ID.WISH_PROP), size: [40, 40] }),
      'wishPropCountLabel',
      'buyPropCountBtn',
      [SIDE_X - 126, -100],
    ),
    label(ui, 'wishCountLabel', { ...NOTE, ...RIGHT, lineHeight: 26, at: [SIDE_X + 210, -100] }),
    section(ui, { size: [212, 164], at: [ONE_X, -212] }),
    section(ui, { size: [212, 164], at: [TEN_X, -212] }),
    price(ui, 'wishOneCostNode', { fontSize: FONT.body, at: [ONE_X, -160] }),
    price(ui, 'wishTenCostNode', { fontSize: FONT.body, at: [TEN_X, -160] }),
    label(ui, 'wishOneTimeLabel', { ...COUNTDOWN, at: [ONE_X, -194] }),
    label(ui, 'wishTenTimeLabel', { ...COUNTDOWN, at: [TEN_X, -194] }),
    button(ui, 'wishOneBtn', { text: '许愿一次', kind: 'secondary', look: 'l', width: 184, at: [ONE_X, -248] }),
    button(ui, 'wishTenBtn', { text: '许愿十次', look: 'l', width: 184, at: [TEN_X, -248] }),
  ]),
);
