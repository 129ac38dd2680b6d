/*
 * Lays out the number check: a caption, a field of scattered numbers, an input box and a button.
 */
import { button, editBox, FONT, label, POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { BaseVerifyTips } from './BaseVerifyTips';

/**
 * Must equal `ASKED_NUMBERS` + `FILLERS` in BaseVerifyTips.ts, 5 + 3: each label takes one number.
 */
const NUMBERS = 8;

/**
 * The labels start empty and without places, because `showNumbers` sets text, colour and position
 * at every draw.
 */
export default prefab(BaseVerifyTips, POPUP, (ui) =>
  panel(ui, { size: [560, 400], title: '验证', close: 'closeBtn' }, [
    label(ui, 'descLabel', { at: [0, 130] }),
    section(ui, { size: [360, 130], light: true, at: [0, 38] }, [
      ui.node(
        'verifyNumberNode',
        {},
        Array.from({ length: NUMBERS }, () => ui.text('', { fontSize: FONT.value, bold: true })),
      ),
    ]),
    editBox(ui, 'verifyEditBox', { width: 320, inputMode: 'numeric', placeholder: '请输入你看到的数字', at: [0, -64] }),
    button(ui, 'sureBtn', { text: '确定', at: [0, -136] }),
  ]),
);
