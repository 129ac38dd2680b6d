/*
 * Lays out the first purchase popup: the main award on a stage at the left, its texts and the
 * pack's content at the right, and the action below them. FirstPayForm fills the texts and awards
 * and chooses the action.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  heading,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  picture,
  seal,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { itemPlaces } from '../base/rows/look';
import { yuanTag } from '../base/yuan';
import { FirstPayForm } from './FirstPayForm';

/** The place of two buttons and a seal, of which only one shows at a time. */
const ACTION = { at: [248, -186], active: false } as const;

/**
 * Stage and section both end at y 236 and leave 16 units between them. The two buttons and the
 * seal start inactive through ACTION, so none can be seen or tapped before updatePayAwardStatus
 * knows the status. The key at the stage's edge leads to the hidden tasks.
 */
export default prefab(FirstPayForm, POPUP, (ui) =>
  panel(ui, { size: [1000, 560], at: [0, -20], title: '首充', close: 'closeBtn' }, [
    stage(ui, { size: [480, 488], color: COLOR.chilli, focus: [0, 10], at: [-230, -8] }, [
      ui.plain({ sprite: 'image/form/shop/pedestal' }),
      ui.node('awardViewNode', { scale: 1.4, at: [0, -100] }),
      ui.node('hiddenActivityNode', { sprite: picture('feature'), size: [64, 68], at: [-188, 150] }, [
        ui.plain({ sprite: 'image/icon/key', scale: 0.85, at: [0, 2] }),
        text(ui, '隐藏任务', { ...onPicture(FONT.note), at: [0, -32] }),
      ]),
    ]),
    section(ui, { size: [444, 376], at: [248, 48] }, [
      label(ui, 'awardPropNameLabel', { ...HEADING, fontSize: 44, color: COLOR.chilli, at: [0, 128] }),
      label(ui, 'awardPropDescLabel', { ...HEADING, fontSize: FONT.name, at: [0, 74] }),
      label(ui, 'awardDescLabel', { maxWidth: 410, at: [0, 26] }),
      heading(ui, '礼包内容', { width: 400, at: [0, -38] }),
      itemPlaces(ui, 'activityAwardNode', 5, { at: [0, -114] }),
    ]),
    button(ui, 'rechargeRmbBtn', { ...ACTION, look: 'l', width: 440 }, [yuanTag(ui, { fontSize: FONT.title })]),
    button(ui, 'receiveActivityAwardBtn', { ...ACTION, text: '领取', look: 'l', width: 440 }),
    seal(ui, 'receivedNode', '已领取', ACTION),
    text(ui, '直购不记累充', { ...NOTE, at: [248, -238] }),
  ]),
);
