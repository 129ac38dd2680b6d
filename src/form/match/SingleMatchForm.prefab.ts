/*
 * Builds the arena screen: a picture with the opening hours on the left, and on the right the
 * player's standing, four buttons to related screens, a line about the queue and the button to
 * enter or leave it. The names given to the parts are fields of SingleMatchForm, which fills the
 * labels, handles the taps and decides which queue button shows.
 */
import {
  button,
  COLOR,
  fact,
  featureButton,
  HEADING,
  label,
  NOTE,
  POPUP,
  panel,
  plate,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { prefab, type Ui } from '../../engine';
import { teamPicture } from '../team/look';
import { SingleMatchForm } from './SingleMatchForm';

type Form = Ui<SingleMatchForm>;

/**
 * Shared by the three facts so that their rows line up; in the section's width of 388 it leaves 20
 * on either side.
 */
const FACT_WIDTH = 348;

const arena = (ui: Form) =>
  stage(ui, { size: [716, 524], color: '#B8432F', focus: [0, 30], at: [-202, -8] }, [
    ui.plain({ sprite: teamPicture('long_table') }),
    plate(ui, { size: [340, 40], at: [0, -226] }, [label(ui, 'matchOpenTimeLabel', { color: COLOR.enamel })]),
  ]);

const standing = (ui: Form) =>
  section(ui, { size: [388, 288], at: [0, 110] }, [
    ui.plain({ sprite: teamPicture('wreath'), at: [0, 62] }),
    ui.node('pvpLevelNode', { sprite: {}, size: [88, 110], at: [0, 66] }),
    fact(ui, 'pvpLevelLabel', { text: '等级：', icon: 'rank', width: FACT_WIDTH, at: [0, -26] }),
    fact(ui, 'winRateLabel', { text: '胜率：', icon: 'rise', width: FACT_WIDTH, at: [0, -68] }),
    fact(ui, 'keepWinCountLabel', { text: '连胜：', icon: 'fire', width: FACT_WIDTH, at: [0, -110] }),
  ]);

const ways = (ui: Form) =>
  plate(ui, { size: [388, 108], at: [0, -96] }, [
    row(ui, { gap: 28, at: [0, 6] }, [
      featureButton(ui, 'selectMatchCardBtn', { icon: 'card', text: '出战配置' }),
      featureButton(ui, 'matchAwardBtn', { icon: 'gift', text: '竞技奖励' }),
      featureButton(ui, 'matchShopBtn', { icon: 'shop', text: '荣耀商城' }),
      featureButton(ui, 'matchRankBtn', { icon: 'rank', text: '排行榜' }),
    ]),
  ]);

/**
 * The waiting text and both queue buttons have the same place, so they must never need to be seen
 * together. The cancel button starts hidden, and the form's updateMatchBtnStatus shows at most one
 * of the two.
 */
export default prefab(SingleMatchForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '单人竞技比赛', close: 'closeBtn' }, [
    arena(ui),
    ui.plain({ at: [366, 0] }, [
      standing(ui),
      ways(ui),
      label(ui, 'teamMatchTipLabel', { ...HEADING, color: COLOR.rim, maxWidth: 380, at: [0, -177] }),
      // Seen only while both buttons are hidden, for a moment after entering or leaving the queue.
      text(ui, '稍候…', { ...NOTE, at: [0, -236] }),
      button(ui, 'enterMatchBtn', { text: '开始匹配', look: 'l', width: 384, at: [0, -236] }),
      button(ui, 'cancelMatchBtn', {
        text: '取消匹配',
        kind: 'secondary',
        look: 'l',
        width: 384,
        at: [0, -236],
        active: false,
      }),
    ]),
  ]),
);
