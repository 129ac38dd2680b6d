/*
 * Lays out the trial popup, with scenery on the left and the stage list, awards, cost and two
 * battle buttons on the right. The names given to the parts are the field names that TrialForm
 * declares, so a part and its field have to be renamed together.
 */
import { button, cells, HEADING, POPUP, panel, section, stage, text } from '../../components/kit';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { TrialForm } from './TrialForm';

/**
 * The list is 756 wide, which holds TrialForm's three columns: 3 tablets of 236 and 2 gaps of 12
 * take 732.
 */
export default prefab(TrialForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '食神遗迹', close: 'closeBtn' }, [
    stage(ui, { size: [340, 520], color: '#5E8A4E', focus: [0, 60], at: [-390, -8] }, [
      ui.plain({ sprite: 'image/form/trial/ruins' }),
    ]),
    section(ui, { size: [764, 336], at: [178, 84] }, [ui.scrollList('trialScrollViewNode', { size: [756, 330] })]),
    section(ui, { size: [764, 100], at: [178, -142] }, [
      text(ui, '三星通关奖励', { ...HEADING, at: [-298, 0] }),
      cells(ui, 'awardGridNode', 7, { at: [84, 0] }),
    ]),
    vitalityCost(ui, { width: 376, at: [-16, -234] }),
    button(ui, 'autoBattleBtn', { text: '自动战斗', kind: 'secondary', width: 140, at: [256, -234] }),
    button(ui, 'startBattleBtn', { text: '开始挑战', look: 'l', width: 216, at: [450, -234] }),
  ]),
);
