/*
 * Lays out the card choice: the offer stands on a stage to the left, the team's nine cells to the
 * right, and a row of three buttons below the team. GoddessSelectCardForm decides which of the
 * buttons are shown, so the row holds more than appears at one time.
 */
import { button, FONT, heading, NOTE, onPicture, POPUP, panel, row, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { CARD_SIZE } from '../base/cardParts';
import { GoddessSelectCardForm } from './GoddessSelectCardForm';
import { goddessPicture, teamSlots } from './look';

/**
 * Also sets how many cards a new offer has: the form counts the children of selectCardNode and
 * passes that number to missingCards. With 3 slots, up to 3 cards are drawn.
 */
const OFFERED = 3;

export default prefab(GoddessSelectCardForm, POPUP, (ui) =>
  panel(ui, { size: [1064, 520], at: [0, -14], title: '卡牌选择', close: 'closeBtn' }, [
    stage(ui, { size: [600, 444], color: '#2B7A75', focus: [0, 90], at: [-202, -8] }, [
      ui.plain({ sprite: goddessPicture('offering') }),
      text(ui, '随机卡牌', { ...onPicture(FONT.title), at: [-214, 184] }),
      ui.plain({ scale: 1.35, at: [0, -112] }, [ui.slots('selectCardNode', OFFERED, { size: CARD_SIZE, stepX: 128 })]),
    ]),
    section(ui, { size: [388, 288], at: [308, 70] }, [
      heading(ui, '卡牌', { width: 360, at: [0, 118] }),
      teamSlots(ui, 'teamNode', [0, -18]),
    ]),
    text(ui, '每次挑一张，挑满九张才能出战。\n记得带上产火的美食。', { ...NOTE, at: [308, -118] }),
    row(ui, { at: [308, -196] }, [
      button(ui, 'selectCardBtn', { text: '选择', look: 'l', width: 384 }),
      button(ui, 'refreshBtn', { text: '刷新', kind: 'secondary', look: 'l', width: 160 }),
      button(ui, 'changeCardBtn', { text: '替换卡牌', look: 'l', width: 212 }),
    ]),
  ]),
);
