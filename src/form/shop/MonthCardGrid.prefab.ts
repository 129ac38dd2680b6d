/*
 * Lays out one month card as a tall column: name, picture, days left, gift, limit and button. The
 * background, top and card sprites have no picture here, because it depends on the card's level,
 * which MonthCardGrid knows.
 */
import { button, COLOR, FONT, HEADING, label, onPicture, text } from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { pricedButton, yuanTag } from '../base/yuan';
import { MonthCardGrid } from './MonthCardGrid';

/**
 * Shared by the three buttons and the note for a claimed gift. MonthCardGrid shows at most one of
 * them at a time, so they can't overlap.
 */
const AT = [0, -178] as const;

export default prefab(MonthCardGrid, { size: [208, 436] }, (ui) => [
  ui.sprite('bgSprite', { kind: 'sliced', size: [208, 436] }),
  ui.sprite('topSprite', { kind: 'sliced', size: [208, 60], at: [0, 188] }),
  label(ui, 'nameLabel', { ...onPicture(FONT.title), at: [0, 188] }),
  ui.sprite('cardSprite', { size: [152, 114], angle: 6, at: [0, 84] }),
  label(ui, 'leftDayLabel', { bold: true, color: COLOR.chilliDark, at: [0, 2] }),
  itemPlaces(ui, 'awardGridNode', 2, { at: [0, -58] }),
  label(ui, 'descLabel', { fontSize: FONT.note, at: [0, -122] }),
  pricedButton(ui, 'rechargeRmbBtn', AT),
  button(ui, 'douYinBtn', { at: AT }, [yuanTag(ui)]),
  button(ui, 'receiveActivityAwardBtn', { text: '领取', at: AT }),
  ui.node('awardReceivedNode', { at: AT }, [text(ui, '（本日已领取）', { ...HEADING, color: COLOR.good })]),
]);
