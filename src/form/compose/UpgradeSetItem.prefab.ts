/*
 * Lays out one row of the upgrade settings, with the parts for its folded and its open state in
 * the same place. summaryNode holds the single line of a folded row, numbersNode the steppers and
 * the tick for charms, and UpgradeSetItem shows one of the two. The row starts at its folded size;
 * the component later sets the height, the background, the scale of the stars and the position of
 * upgradeLabel.
 */
import { editBox, FONT, HEADING, LEFT, label, picture, text } from '../../components/kit';
import { type Entry, prefab, type Ui } from '../../engine';
import { tick } from '../base/workbench';
import { type NUMBERS, ROW, UpgradeSetItem } from './UpgradeSetItem';

/**
 * stepper passes a field name here, so each entry of NUMBERS needs a picture of the same name.
 */
const art = (name: string) => `image/form/recipes/${name}`;

/** A setting with its picture, and its number between a minus and a plus button. The number can also be typed. */
const stepper = (
  ui: Ui<UpgradeSetItem>,
  field: (typeof NUMBERS)[number],
  caption: string,
  placeholder: string,
  x: number,
): Entry =>
  ui.plain({ at: [x, 0] }, [
    ui.plain({ sprite: art(field), at: [-68, -6], scale: 0.8 }),
    text(ui, caption, { fontSize: FONT.note, at: [32, 32] }),
    editBox(ui, `${field}EditBox`, {
      width: 74,
      inputMode: 'numeric',
      fontSize: FONT.body,
      align: 'center',
      placeholder,
      at: [32, -8],
    }),
    ui.button(`${field}LessBtn`, { sprite: art('less'), at: [-16, -8] }),
    ui.button(`${field}MoreBtn`, { sprite: art('more'), at: [80, -8] }),
  ]);

/**
 * The label lies on the star picture; updateItem writes the row's star into the left one and star
 * + 1 into the right one.
 */
const star = (ui: Ui<UpgradeSetItem>, name: 'fromLabel' | 'toLabel', x: number): Entry =>
  ui.plain({ sprite: art('star'), at: [x, 0] }, [label(ui, name, { ...HEADING, at: [0, -2] })]);

export default prefab(UpgradeSetItem, { size: [ROW.width, ROW.closed], sprite: picture('section') }, (ui) => [
  tick(ui, 'upgradeNode', 'selectUpgradeNode', [-450, 0]),
  ui.node('starsNode', { at: [-350, 0] }, [
    star(ui, 'fromLabel', -42),
    ui.plain({ sprite: art('arrow') }),
    star(ui, 'toLabel', 42),
  ]),
  label(ui, 'upgradeLabel', { ...HEADING, ...LEFT, fontSize: FONT.note }),
  ui.node('summaryNode', {}, [
    label(ui, 'summaryLabel', { ...LEFT, at: [-30, 0] }),
    ui.node('cardNode', {}, [
      ui.plain({ sprite: 'image/icon/lock', at: [330, 0], scale: 0.5 }),
      label(ui, 'cardLabel', { ...LEFT, fontSize: FONT.note, at: [348, 0] }),
    ]),
  ]),
  ui.node('numbersNode', {}, [
    stepper(ui, 'materialLevel', '副卡星级', '输入副卡星级', -162),
    stepper(ui, 'materialCount', '副卡数量', '输入副卡数量', 48),
    stepper(ui, 'assistantLevel', '四叶草', '输入四叶草星级', 258),
    label(ui, 'protectLabel', { fontSize: FONT.note, wrapWidth: 88, lineHeight: 22, at: [424, 21] }),
    tick(ui, 'protectNode', 'selectProtectNode', [424, -24]),
  ]),
]);
