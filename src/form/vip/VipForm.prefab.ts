/*
 * Lays out the VIP page: a picture with two buttons on the left, and on the right the progress,
 * the level tabs, the benefits and the daily award. VipForm fills the named parts and moves the
 * tab strip itself when an arrow is tapped, so the sizes here decide how far the strip can travel.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  IN_BAR,
  LEFT,
  label,
  POPUP,
  panel,
  picture,
  progressBar,
  RIGHT,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { VipForm } from './VipForm';

/**
 * Both benefit columns grow from their left edge and are centred in height. VipForm puts six lines
 * into each, which take 6 * 34 = 204 of the section's 276 and leave room for the heading.
 */
const LINES = { fontSize: FONT.note, lineHeight: 34, color: COLOR.text, align: 'left', anchor: [0, 0.5] } as const;
/** Distance from one tab to the next. Exactly seven tabs fit between the two arrows. */
const PITCH = 90;
/**
 * Room for 16 tabs: 1440 wide, seen through a window of 7 * 90 = 630. More levels need a longer
 * strip and more slots in menuNode.
 */
const STRIP = [16 * PITCH, 50] as const;

/**
 * The strip is anchored at its centre, and VipForm.moveTabs counts on that when it limits the
 * travel to the same distance on both sides.
 */
export default prefab(VipForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: 'vip成长', close: 'closeBtn' }, [
    stage(ui, { size: [368, 568], color: '#8763B5', focus: [0, 40], at: [-376, -8] }, [
      ui.plain({ sprite: 'image/form/shop/vip_feast' }),
      button(ui, 'totalAwardBtn', { text: '累充奖励', kind: 'secondary', at: [-84, -240] }),
      button(ui, 'rechargeBtn', { text: '升级vip', kind: 'secondary', at: [84, -240] }),
    ]),
    section(ui, { size: [736, 100], at: [192, 226] }, [
      text(ui, 'vip成长值', { ...HEADING, ...LEFT, at: [-240, 22] }),
      label(ui, 'nextLevelLabel', { ...RIGHT, maxWidth: 360, at: [240, 22] }),
      ui.sprite('vipSprite', { size: [84, 39], at: [-304, 0] }),
      progressBar(ui, 'vipProgressBar', { width: 480, at: [0, -16] }, [label(ui, 'progressLabel', IN_BAR)]),
      ui.sprite('nextVipSprite', { size: [84, 39], at: [304, 0] }),
    ]),
    ui.scrollView(
      'menuScrollView',
      {
        size: [7 * PITCH, 50],
        horizontal: true,
        vertical: false,
        content: { size: STRIP, anchor: [0.5, 0.5], at: [0, 0] },
        at: [192, 140],
      },
      [ui.slots('menuNode', 16, { size: [86, 46], stepX: PITCH })],
    ),
    ui.button('leftBtn', { sprite: picture('back'), at: [-152, 140] }),
    ui.button('rightBtn', { size: [46, 46], at: [536, 140] }, [ui.plain({ sprite: picture('back'), angle: 180 })]),
    section(ui, { size: [736, 276], at: [192, -32] }, [
      heading(ui, '特权介绍', { width: 692, at: [0, 110] }),
      ui.richText('leftBenefits', { ...LINES, at: [-336, -18] }),
      ui.richText('rightBenefits', { ...LINES, at: [16, -18] }),
    ]),
    section(ui, { size: [736, 114], at: [192, -235] }, [
      text(ui, 'vip每日领取', { ...HEADING, ...LEFT, at: [-346, 0] }),
      itemPlaces(ui, 'awardGridNode', 4, { anchor: [0, 0.5], at: [-210, 0] }),
      button(ui, 'receiveAwardBtn', { textName: 'receiveLabel', look: 'l', at: [248, 0] }),
    ]),
  ]),
);
