// Spare: nothing asks players for this check yet.

import { BaseForm } from '../../components/base/BaseForm';
import { onTap } from '../../components/base/taps';
import { formMgr } from '../../core/formMgr';
import { getRandomInt, MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { FORM_TYPE, FormPath } from '../../define/client';
import { type Button, type EditBox, Label, type Node, register } from '../../engine';
import { ungrouped } from '../base/typed';

/** What the player has to type: any number in the most frequent colour, or one given number. */
const QUESTION = { COLOR: 0, NUMBER: 1 };
const ASKED_NUMBERS = 5;
const FILLERS = 3;
const SECONDS_TO_ANSWER = 30;

/** Each number has a cell of its own, where it is moved by up to `LEEWAY` at random. So no number covers another. */
const CELLS = [-128, -64, 0, 64, 128].flatMap((x) => [-28, 28].map((y) => ({ x, y })));
const LEEWAY = { x: 7, y: 10 };

const randomNumbers = (count: number): number[] => Array.from({ length: count }, () => getRandomInt(1, 100));

/** Asks the player to type a number that is shown, to tell players from programs. */
export class BaseVerifyTips extends BaseForm {
  static override prefabPath = FormPath.BASE_VERIFY_TIPS;
  override formType = FORM_TYPE.UI_LOADING;

  descLabel!: Label;
  /** Its children are the labels of the numbers. */
  verifyNumberNode!: Node;
  verifyEditBox!: EditBox;
  sureBtn!: Button;
  closeBtn!: Button;

  /** Called after a right answer, with the seconds that the player took for it. */
  callSure: ((seconds: number) => unknown) | null = null;
  verifyNumberList: number[] = [];
  /** Further numbers, in a rarer colour: wrong answers to the question of colour. */
  verifyValueList: number[] = [];
  /** Seconds until new numbers are shown. */
  verifyTime = SECONDS_TO_ANSWER;
  arrVerifyColorList = ['#945A33', '#945AA3', '#944A33'];
  arrValueColorList = ['#F3135B', '#312123', '#3A2923'];
  verifyType = QUESTION.COLOR;
  verifyNumber = 0;
  /** When the numbers were shown, by the server's clock. */
  sureVerifyTime = 0;

  override loadForm(): void {
    onTap(this.sureBtn, () => this.answer());
    this.closeWith(this.closeBtn);
  }

  override initForm(text: string, onSure: (seconds: number) => unknown): void {
    this.callSure = onSure;
    this.descLabel.text = text;
    this.verifyType = MathUtil.randomArray([QUESTION.COLOR, QUESTION.NUMBER]);
    this.drawNumbers();
  }

  override update(dt: number): void {
    this.verifyTime -= dt;
    if (this.verifyTime > 0) return;
    this.verifyTime = SECONDS_TO_ANSWER;
    this.drawNumbers();
  }

  closeView(): true {
    return formMgr.closeForm(BaseVerifyTips);
  }

  private drawNumbers(): void {
    this.sureVerifyTime = systemTimeMgr.systemTime;
    this.verifyNumberList = randomNumbers(ASKED_NUMBERS);
    this.verifyValueList.push(...randomNumbers(FILLERS));
    this.showNumbers(MathUtil.randomArray(this.arrVerifyColorList), MathUtil.randomArray(this.arrValueColorList));
    if (this.verifyType === QUESTION.COLOR) {
      this.verifyEditBox.placeholder = '输入一个同颜色最多的数字';
      return;
    }
    this.verifyNumber = this.verifyNumberList[0]!;
    this.verifyEditBox.placeholder = `输入一个${this.verifyNumber}为正确答案`;
    this.descLabel.text = `输入一个 ${this.verifyNumber} 为正确答案`;
  }

  private showNumbers(color: string, fillerColor: string): void {
    const freeCells = [...CELLS];
    this.verifyNumberNode.children.forEach((node, index) => {
      const label = node.getComponent(Label);
      if (!label) return;
      const number = this.verifyNumberList[index] ?? this.verifyValueList.pop();
      if (number !== undefined) {
        label.text = number;
        label.color = index < ASKED_NUMBERS ? color : fillerColor;
      }
      const { x, y } = freeCells.splice(getRandomInt(0, freeCells.length - 1), 1)[0]!;
      node.setPosition(x + getRandomInt(-LEEWAY.x, LEEWAY.x), y + getRandomInt(-LEEWAY.y, LEEWAY.y));
    });
  }

  private answer(): void {
    const typed = Number(ungrouped(this.verifyEditBox));
    const answers = this.verifyType === QUESTION.COLOR ? this.verifyNumberList : [this.verifyNumber];
    if (!answers.includes(typed)) {
      this.descLabel.text = '请输入正确的验证数字';
      return;
    }
    this.callSure?.(systemTimeMgr.systemTime - this.sureVerifyTime);
    this.closeView();
  }
}
register('BaseVerifyTips', BaseVerifyTips);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BASE_VERIFY_TIPS]: BaseVerifyTips;
  }
}
