/*
 * Lays out the four-player screen: the boss with its side buttons on the left, and the deck, the
 * drops and the queue in a column on the right. FourMatchForm finds the nodes by their names. Both
 * halves keep a margin of 30 to the panel's edges: the boss begins at -560, and the column,
 * centred on 278 and 564 wide, ends at 560.
 */
import {
  button,
  COLOR,
  cells,
  featureButton,
  HEADING,
  heading,
  LEFT,
  label,
  onPicture,
  POPUP,
  panel,
  plate,
  row,
  section,
  stage,
} from '../../components/kit';
import { prefab, type Ui } from '../../engine';
import { cardSlots } from '../team/deckLook';
import { teamPicture } from '../team/look';
import { FourMatchForm } from './FourMatchForm';

type Form = Ui<FourMatchForm>;

const boss = (ui: Form) =>
  stage(ui, { size: [540, 568], color: '#6F4FA0', focus: [0, 40], at: [-290, -8] }, [
    ui.node('bossNode', { at: [0, -68], scale: 1.55 }),
    ui.plain({ sprite: teamPicture('square_table') }),
    label(ui, 'bossNameLabel', { ...onPicture(32), maxWidth: 320, at: [0, 244] }),
    plate(ui, { size: [340, 40], at: [0, -248] }, [label(ui, 'timeLabel', { color: COLOR.enamel })]),
    featureButton(ui, 'helpBtn', { icon: 'book', text: '规则', at: [-214, 238] }),
    featureButton(ui, 'rankBtn', { icon: 'rank', text: '四人排行', at: [214, 238] }),
    featureButton(ui, 'exchangeBtn', { icon: 'shop', text: '碎金兑换', at: [214, 150] }),
  ]);

/**
 * The nine slots match DECK_SIZE. The button starts hidden, and the form shows it once the day's
 * stage is loaded.
 */
const deck = (ui: Form) =>
  section(ui, { size: [564, 310], at: [0, 121] }, [
    heading(ui, '出战卡牌', { width: 528, at: [0, 126] }),
    cardSlots(ui, 'selectCardNode', 9, 3, [-76, -20]),
    button(ui, 'selectCardBtn', { text: '选择卡牌', kind: 'secondary', width: 132, at: [198, -20], active: false }),
  ]);

/**
 * The form pads its drops to the number of cells here, so that number can change without touching
 * the form.
 */
const drops = (ui: Form) =>
  section(ui, { size: [564, 172], at: [0, -128] }, [
    heading(ui, '物品掉落', { width: 528, at: [0, 58] }),
    cells(ui, 'dropNode', 6, { at: [-28, 2] }),
    label(ui, 'awardLabel', { ...LEFT, bold: true, color: COLOR.chilliDark, maxWidth: 528, at: [-264, -58] }),
  ]);

/**
 * The label may reach from -276 to -26, and a button of 260 that ends at 282 begins at 22, so a
 * long queue text doesn't run into it.
 */
const queue = (ui: Form) =>
  ui.plain({ at: [0, -260] }, [
    label(ui, 'queueLabel', { ...HEADING, ...LEFT, color: COLOR.rim, maxWidth: 250, at: [-276, 0] }),
    row(ui, { anchor: [1, 0.5], at: [282, 0] }, [
      button(ui, 'cancelMatchBtn', { text: '取消匹配', kind: 'secondary', look: 'l', width: 260, active: false }),
      button(ui, 'enterMatchBtn', { text: '开始匹配', look: 'l', width: 260 }),
    ]),
  ]);

export default prefab(FourMatchForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 640], at: [0, -26], title: '四人团本', close: 'closeBtn' }, [
    boss(ui),
    ui.plain({ at: [278, 0] }, [deck(ui), drops(ui), queue(ui)]),
  ]),
);
