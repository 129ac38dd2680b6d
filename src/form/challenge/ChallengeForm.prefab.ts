/*
 * Lays out the challenge screen in three columns: the picture with its side buttons, the cards of
 * the run, and the bag above the cost and the two main buttons. The names given to the nodes are
 * those of the fields in `ChallengeForm`, so a rename has to be made in both.
 */
import {
  button,
  COLOR,
  featureButton,
  heading,
  label,
  NOTE,
  POPUP,
  panel,
  plate,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab } from '../../engine';
import { CARD_SIZE, seatsForCards } from '../base/cardParts';
import { vitalityCost } from '../chapter/stageLook';
import { ChallengeForm } from './ChallengeForm';
import { SLOTS } from './challengeRun';

/**
 * Shared by the two card columns. With 528 they span x -372 to 156 and 172 to 700, which keeps a
 * gap of 16 between them.
 */
const WIDTH = 528;
const INNER = WIDTH - 36;

/**
 * All 24 slots are laid out, in six rows of four; `ChallengeForm` draws those the player can't use
 * yet as locked.
 */
export default prefab(ChallengeForm, POPUP, (ui) =>
  panel(ui, { size: [1460, 640], at: [0, -26], title: '无尽挑战', close: 'closeBtn' }, [
    stage(ui, { size: [312, 568], color: '#B5483A', focus: [0, 60], at: [-544, -8] }, [
      ui.plain({ sprite: 'image/form/stages/challenge' }),
      plate(ui, { size: [288, 40], at: [0, -164] }, [
        label(ui, 'progressLabel', { bold: true, color: COLOR.enamel, maxWidth: 272 }),
      ]),
      featureButton(ui, 'awardBtn', { icon: 'gift', text: '奖励', at: [-92, -226] }),
      featureButton(ui, 'rankBtn', { icon: 'rank', text: '排行榜', at: [0, -226] }),
      featureButton(ui, 'helpBtn', { icon: 'book', text: '帮助', at: [92, -226] }),
    ]),
    section(ui, { size: [WIDTH, 568], at: [-108, -8] }, [
      heading(ui, '出战卡牌', { width: INNER, at: [0, 254] }),
      ui.slots('battleCardNode', SLOTS, { size: CARD_SIZE, columns: 4, stepX: 126, stepY: 80, at: [0, -6] }),
      text(ui, '出战过的卡牌不能换下，每张整轮最多放置20次', { ...NOTE, at: [0, -262] }),
    ]),
    ui.plain({ at: [436, -8] }, [
      section(ui, { size: [WIDTH, 420], at: [0, 74] }, [
        heading(ui, '背包卡牌', { width: INNER, at: [0, 180] }),
        ui.scrollList('cardBagListNode', { size: [512, 366], at: [0, -19], with: [seatsForCards] }),
      ]),
      vitalityCost(ui, { width: WIDTH, at: [0, -176] }),
      button(ui, 'resetBtn', { text: '重置', kind: 'danger', at: [-187, -250] }),
      button(ui, 'startBattleBtn', { text: '开始挑战', look: 'l', width: 356, at: [84, -250] }),
    ]),
  ]),
);
