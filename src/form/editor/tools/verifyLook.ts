/*
 * Lays out the test grants as four rows, each with two text boxes and the button that sends them.
 * The names in `LINES` have to match the fields of `VerifyForm`, and `as const` keeps them as
 * literal types, so that they can be checked.
 */
import { column, row, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { dock, inputBox, NOTE, tool, WINDOW } from '../kit';
import { VerifyForm } from './VerifyForm';

// biome-ignore format: a table
const LINES = [
  ['cardIdEditBox', '输入卡片ID', 'cardStarEditBox', '输入卡片星级', 'addCardBtn', '添加卡片'],
  ['propsIdEditBox', '输入道具ID', 'propsCountEditBox', '输入道具数量', 'addPropsBtn', '添加道具'],
  ['baseIdEditBox', '输入基础数据ID', 'baseValueEditBox', '输入基础数值', 'addBaseValueBtn', '添加数据'],
  ['rechargeValueEditBox', '充值金额', 'rechargeMaskEditBox', '充值类型', 'rechargeValueBtn', '单笔充值'],
] as const;

/**
 * Each line is read by position: box and hint, box and hint, button and caption.
 */
export default prefab(VerifyForm, WINDOW, (ui) => [
  dock(ui, { size: [600, 264], title: '后台测试', close: 'closeBtn' }, [
    column(
      ui,
      { at: [0, 0] },
      LINES.map(([what, whatHint, amount, amountHint, button, caption]) =>
        row(ui, {}, [
          inputBox(ui, what, { width: 220, hint: whatHint }),
          inputBox(ui, amount, { width: 220, hint: amountHint }),
          tool(ui, button, { text: caption, width: 112 }),
        ]),
      ),
    ),
    text(ui, '充值类型，0-充值，1-直购，2.3.4.5-周卡-月卡-季卡-年卡', { ...NOTE, at: [0, -104] }),
  ]),
]);
