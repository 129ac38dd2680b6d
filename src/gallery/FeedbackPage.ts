/*
 * Pairs button captions with functions that show a message, a dialog, a loading screen, a red dot
 * or the handling of a server's reply. The prefab builds its buttons from FEEDBACK, and onLoad
 * links them back to the table by index, so both must keep the same order. No server is asked for
 * the replies: receive hands a ready-made one to request after a delay and then reports the
 * result.
 */
import { BinderForm, onTap, showRedDot } from '../components/base';
import { formMgr } from '../core/formMgr';
import { RED_DOT_TYPE } from '../define/client';
import { ask, askBeforeLoss } from '../dialog/ask';
import { baseTips } from '../dialog/messageBox';
import { request } from '../dialog/request';
import { slideTips } from '../dialog/slideTips';
import { Button, type Node, platform, register, timers } from '../engine';
import { BaseVerifyTips } from '../form/tips/BaseVerifyTips';
import type { CallResult } from '../net/rpc/frames';

type Reply = CallResult<{ code: number }>;

/**
 * isSucc is true whatever the code, so only the code tells an accepted claim from a refused one.
 */
const answer = (code: number): Reply => ({ isSucc: true, res: { code } });
/**
 * A call without a reply has no res, so isSucc must be checked before a code is read.
 */
const LOST = { isSucc: false, err: {} } as Reply;

/** The page's buttons in order, each with its text and what it shows. */
export const FEEDBACK: [caption: string, show: (button: Button) => unknown][] = [
  ['消息框', () => baseTips.openView('金币不足，无法强化。')],
  ['询问', () => ask('确定要离开公会吗？', askAgain)],
  ['飘字', () => ['加入公会成功', '制作成功'].map((text, i) => timers.after(i * 400, () => slideTips.addTips(text)))],
  ['加载', load],
  ['数字验证', () => formMgr.openForm(BaseVerifyTips, '请验证', (seconds) => slideTips.addTips(`${seconds} 秒`))],
  ['红点', (button) => showRedDot(button.node, RED_DOT_TYPE.DOT)],
  ['回复 0', (button) => receive(button, answer(0))],
  ['回复 16', (button) => receive(button, answer(16))],
  ['回复 422', (button) => receive(button, answer(422))],
  ['未知回复', (button) => receive(button, answer(99999))],
  ['回复丢失', (button) => receive(button, LOST)],
];

/**
 * FEEDBACK can name this constant before it is defined, because the arrow function there reads it
 * only when it runs.
 */
const askAgain = () => askBeforeLoss('贡献将会清零，真的要离开吗？', () => slideTips.addTips('已离开公会'));

async function load() {
  for (const done of [1, 2, 3]) {
    // Not awaited, so the steps 1/3, 2/3 and 3/3 follow a second apart however long the form takes
    // to open.
    void formMgr.showLoadingForm('加载资源', done, 3);
    await timers.delay(1000);
  }
  formMgr.hideLoadingForm();
}

/** Claims an award as screens do: the button is disabled until the reply has arrived. */
async function receive(button: Button, reply: Reply) {
  // A function rather than a promise, so the half second begins when request calls it.
  const send = () => timers.delay(500).then(() => reply);
  const res = await request(button, send, { prefix: '领取错误' });
  // The button's state is read after request has finished, so the message tells how request left
  // it.
  slideTips.addTips(`${res ? '领取成功' : '没有领取'}，按钮${button.interactable ? '可用' : '停用'}`);
}

/** Shows messages, loading screens, and how screens react to a server's reply. */
export class FeedbackPage extends BinderForm {
  buttonsNode!: Node;
  anyBtn!: Button;

  override onLoad(): void {
    this.buttonsNode.findComponents(Button).forEach((button, i) => {
      onTap(button, () => FEEDBACK[i]![1](button));
    });
    // With 6 as the query's "show", the entry '回复 0' runs at once. Without a number, the index is
    // NaN and no entry is found. The entry gets anyBtn, whatever the index.
    FEEDBACK[Number(platform.query.show)]?.[1](this.anyBtn);
  }
}
register('FeedbackPage', FeedbackPage);
