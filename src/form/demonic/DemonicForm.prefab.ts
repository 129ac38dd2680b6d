/*
 * Lays out the golem screen in three columns: the list of golems, the chosen golem on its stage,
 * and today's map with its rewards, cost and start button. Names such as golemListNode match
 * fields of DemonicForm, which fills them at run time.
 */
import {
  button,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  onPicture,
  POPUP,
  panel,
  section,
  stage,
  text,
} from '../../components/kit';
import { quiet } from '../../components/list';
import { prefab } from '../../engine';
import { vitalityCost } from '../chapter/stageLook';
import { DemonicForm } from './DemonicForm';

/**
 * Width of the right column. Placed at 368, it spans 176 to 560, which leaves 16 to the stage and
 * the same outer margin as the list has at -560.
 */
const WIDTH = 384;
/**
 * Headings keep 18 free on each side.
 */
const INNER = WIDTH - 36;

export default prefab(DemonicForm, POPUP, (ui) =>
  panel(ui, { size: [1180, 596], at: [0, -14], title: '魔像', close: 'closeBtn' }, [
    section(ui, { size: [292, 524], at: [-414, -8] }, [
      ui.scrollList('golemListNode', { size: [280, 508], with: [quiet('steamer', '', '就这几座，够忙一天')] }),
    ]),
    stage(ui, { size: [412, 524], color: '#3C78B4', at: [-46, -8] }, [
      ui.plain({ sprite: 'image/form/stages/golem' }),
      label(ui, 'demonicNameLabel', { ...onPicture(34), maxWidth: 360, at: [0, 220] }),
      section(ui, { size: [380, 80], light: true, at: [0, -206] }, [
        label(ui, 'demonicDescLabel', { lineHeight: 28, wrapWidth: 344 }),
      ]),
    ]),
    ui.plain({ at: [368, -8] }, [
      section(ui, { size: [WIDTH, 148], at: [0, 188] }, [
        heading(ui, '今日关卡', { width: INNER, at: [0, 46] }),
        ui.node('ticketPropNode', { at: [-136, -18] }),
        label(ui, 'mapNameLabel', { ...HEADING, ...LEFT, maxWidth: 250, at: [-86, -2] }),
        text(ui, '凭通行证入场，关卡每天轮换', { ...NOTE, ...LEFT, at: [-86, -34] }),
      ]),
      section(ui, { size: [WIDTH, 212], at: [0, -2] }, [
        heading(ui, '三星奖励与掉落', { width: INNER, at: [0, 78] }),
        ui.scrollList('propListNode', { size: [352, 152], at: [0, -20] }),
      ]),
      vitalityCost(ui, { width: WIDTH, at: [0, -150] }),
      button(ui, 'startBattleBtn', { text: '开始游戏', look: 'l', width: WIDTH - 4, at: [0, -228] }),
    ]),
  ]),
);
