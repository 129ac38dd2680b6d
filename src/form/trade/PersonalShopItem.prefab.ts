/*
 * Lays out the panel of shop levels: tabs for the levels at the top, the picture and title of the
 * chosen level on the left, its limits and their use on the right, and the price with the button
 * at the bottom. What depends on the player's own shop starts inactive, and `PersonalShopItem`
 * shows it once it knows the shop: `privateNode` if the chosen level is his own, `costNode` and
 * `renewBtn` together if he can buy that level.
 */
import {
  button,
  COLOR,
  FONT,
  fact,
  HEADING,
  LEFT,
  label,
  NOTE,
  onPicture,
  picture,
  plate,
  price,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { tabs } from '../../components/menu/look';
import { prefab } from '../../engine';
import { art, STALL } from './look';
import { LIMITS, PersonalShopItem } from './PersonalShopItem';

/**
 * Columns of the table on the right. Captions start at the first x; limits end at 90, which is
 * `LIMIT_X + 20`; the used amounts stand at the last x.
 */
const [CAPTION_X, LIMIT_X, USED_X] = [-240, 70, 184];

/**
 * The rows of `limitsNode` must keep the order of `LIMITS`, because `PersonalShopItem` finds a row
 * by its index and the two texts in it by the names `limit` and `used`. Six rows, 42 apart, run
 * from 122 down to -88, just above the divider at -110; a further row would run into the line
 * about private deals.
 */
export default prefab(PersonalShopItem, { size: STALL, sprite: picture('section') }, (ui) => [
  tabs(ui, 'baseMenuNode', [-432, 242]),
  stage(ui, { size: [332, 476], color: '#7FB8A4', at: [-266, -34] }, [
    ui.plain({ sprite: art('street') }),
    label(ui, 'captionLabel', { ...onPicture(FONT.body), at: [0, 168] }),
    label(ui, 'titleLabel', { ...onPicture(32), maxWidth: 300, at: [0, 128] }),
    ui.sprite('levelSprite', { size: [240, 212], at: [0, -14] }),
    label(ui, 'expireLabel', { ...onPicture(FONT.note), maxWidth: 310, at: [0, -204] }),
  ]),
  section(ui, { size: [520, 388], light: true, at: [172, 10] }, [
    fact(ui, 'taxLabel', { text: '缴纳税费：', width: 150, at: [CAPTION_X + 75, 166] }),
    fact(ui, 'dayLabel', { text: '总天数：', width: 140, at: [20, 166] }),
    text(ui, '已使用数量：', { ...NOTE, at: [USED_X, 166] }),
    ui.node(
      'limitsNode',
      {},
      LIMITS.map(([, caption], i) =>
        ui.plain({ at: [0, 122 - i * 42] }, [
          ui.plain({ sprite: picture('divider'), size: [484, 2], at: [0, 21] }),
          text(ui, caption, { ...LEFT, at: [CAPTION_X, 0] }),
          text(ui, '', { ...HEADING, ...RIGHT, name: 'limit', at: [LIMIT_X + 20, 0] }),
          text(ui, '', { ...HEADING, color: COLOR.rim, name: 'used', at: [USED_X, 0] }),
        ]),
      ),
    ),
    ui.plain({ sprite: picture('divider'), size: [484, 2], at: [0, -110] }),
    text(ui, '购买私密交易', { ...LEFT, at: [CAPTION_X, -150] }),
    label(ui, 'privateCountLabel', { ...HEADING, ...RIGHT, at: [LIMIT_X + 20, -150] }),
    ui.node('privateNode', { active: false }, [
      button(ui, 'privateBtn', { text: '购买', kind: 'secondary', look: 's', width: 84, at: [-46, -150] }),
      label(ui, 'privateUsedLabel', { bold: true, color: COLOR.rim, at: [USED_X, -150] }),
    ]),
  ]),
  ui.node('costNode', { active: false }, [
    plate(ui, { size: [260, 52], at: [46, -234] }, [
      row(ui, {}, [text(ui, '花费', { color: COLOR.enamel }), price(ui, 'priceNode', { color: COLOR.enamel })]),
    ]),
  ]),
  button(ui, 'renewBtn', { text: '升级', look: 'l', width: 232, at: [312, -234], active: false }),
]);
