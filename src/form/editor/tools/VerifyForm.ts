// Spare: no button opens this screen.

import { onTap, TemplateForm } from '../../../components/base';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesPropConfig } from '../../../config/analysesPropConfig';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { roleServerData } from '../../../data/roleServerData';
import { GAME_CODE, NullCard, NullProp } from '../../../define';
import { FormPath } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { onRequest, type Reply, type RequestRules, refusalText } from '../../../dialog/request';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, type EditBox, register } from '../../../engine';
import { http } from '../../../net/HttpUtil';
import { logicClient } from '../../../net/LogicClient';
import { readNumber } from '../kit';

/**
 * The only sums that `recharge` accepts; its refusal lists them.
 */
const AMOUNTS = [1, 5, 6, 12, 18, 25, 30, 40, 45, 50, 60, 68, 78, 88, 98, 128, 168, 198, 328, 648];
const PAID = 2;

const granted = () => slideTips.addTips('添加成功');
const GRANT: RequestRules<Reply> = { granted, lost: ({ message }) => message };

/** Reads the number in a text box; null for an empty box too. */
const numberIn = (box: EditBox | null) => (box!.text.trim() ? readNumber(box!.text) : null);
/**
 * Brings a typed hexadecimal ID into the one spelling used for config lookups. For 0x1111000C the
 * number in between is 286326796, which is also what the server gets as the card's ID.
 */
const modelIDIn = (box: EditBox | null) => MathUtil.dec2hex(MathUtil.hex2int(box!.text.toLowerCase()));
/**
 * Returns undefined, so a handler that ends with it hands no request to `onRequest`.
 */
const refuse = (text: string) => void baseTips.openView(text);

/** Gives the user's own role test goods and test payments. */
export class VerifyForm extends TemplateForm {
  static override prefabPath = FormPath.VERIFY_FORM;
  override currencyBar = 'wanted' as const;

  cardIdEditBox!: EditBox;
  cardStarEditBox!: EditBox;
  propsIdEditBox!: EditBox;
  propsCountEditBox!: EditBox;
  baseIdEditBox!: EditBox;
  baseValueEditBox!: EditBox;
  rechargeValueEditBox!: EditBox;
  rechargeMaskEditBox!: EditBox;
  addCardBtn!: Button;
  addPropsBtn!: Button;
  addBaseValueBtn!: Button;
  rechargeValueBtn!: Button;

  /**
   * The three grants each return one request and leave its outcome to `onRequest`. A recharge goes
   * through `onTap`, since it has several steps and reports each outcome itself.
   */
  override loadForm(): void {
    super.loadForm();
    onRequest(this.addCardBtn, () => this.addCard(), GRANT);
    onRequest(this.addPropsBtn, () => this.addProps(), GRANT);
    onRequest(this.addBaseValueBtn, () => this.addBaseValue(), { lost: null, granted });
    onTap(this.rechargeValueBtn, () => this.recharge());
  }

  /**
   * Fills in sample values, so that most buttons can be tried at once. The prop ID is not among
   * them and has to be typed.
   */
  override initForm(): void {
    this.cardIdEditBox.text = '0x1111000c';
    this.cardStarEditBox.text = '10';
    this.propsCountEditBox.text = '1';
    this.baseIdEditBox.text = '1';
    this.baseValueEditBox.text = '100000';
    this.rechargeValueEditBox.text = '6';
    this.rechargeMaskEditBox.text = '0';
  }

  private addCard() {
    const [typedId, star] = [this.cardIdEditBox.text, this.cardStarEditBox.text];
    // Compared with null below, so a typed 0 counts as a number and only an empty or unreadable
    // box is refused.
    const level = numberIn(this.cardStarEditBox);
    if (!typedId || level === null) return refuse(`输入不对cardID=${typedId},star=${star}`);
    const cardID = modelIDIn(this.cardIdEditBox);
    // Looks the card up before anything is sent, so an ID that the config doesn't know never
    // reaches the server.
    if (!analysesCardConfig.getCardInfoByID(cardID)) return refuse(`找不到 cardID=${cardID},star=${star}`);
    // Starts from the blank card, so each field that isn't set here keeps its blank value. The
    // typed star becomes the card's level.
    const card = { ...NullCard, uin: roleServerData.getCurrentUin(), cardId: MathUtil.hex2int(cardID), level };
    // What is sent is the result of `updateCardRandAttr`, not the bare card.
    return http.ApiVerifyCardDataList([analysesCardConfig.updateCardRandAttr(card, null)]);
  }

  /**
   * Takes the same path as `addCard`: check the boxes, bring the ID into its config spelling, look
   * it up, then send a list with one record.
   */
  private addProps() {
    const typedId = this.propsIdEditBox.text;
    const propsCount = numberIn(this.propsCountEditBox);
    if (!typedId || propsCount === null)
      return refuse(`输入不对 propID=${typedId},count=${this.propsCountEditBox.text}`);
    const propID = modelIDIn(this.propsIdEditBox);
    if (!analysesPropConfig.getPropInfoByID(propID)) return;
    const uin = roleServerData.getCurrentUin();
    return http.ApiVerifyPropDataList([{ ...NullProp, uin, propsId: MathUtil.hex2int(propID), propsCount }]);
  }

  private addBaseValue() {
    const [baseId, value] = [numberIn(this.baseIdEditBox), numberIn(this.baseValueEditBox)];
    // The typed ID becomes the key of the amount: with the sample values the request is { 1:
    // 100000 }. Zero is allowed in both boxes.
    if (baseId !== null && value !== null) return http.ApiVerifyCurrency({ [baseId]: value });
    return refuse(`输入不对 baseId = ${this.baseIdEditBox.text}, baseValue = ${this.baseValueEditBox.text} `);
  }

  private async recharge(): Promise<void> {
    if (!this.rechargeValueEditBox.text) return;
    // No listed sum is 0, so a falsy result can only mean that nothing matched: 6 passes, 7 is
    // refused.
    const amount = AMOUNTS.find((one) => one === numberIn(this.rechargeValueEditBox));
    if (!amount) return refuse(`输入值必须是以下值, ${AMOUNTS.join()} `);
    const rechargeType = readNumber(this.rechargeMaskEditBox.text);
    // Tests for null, since 0 is a valid type.
    if (rechargeType === null) return refuse('充值类型不对');
    const reply = await http.requestRecharge(amount, rechargeType);
    // A request that failed has no reply to read, so this comes before `reply.res` is used.
    if (!reply.isSucc) return slideTips.addTips(reply.err.message);
    const { code, status, money, gamemoney } = reply.res;
    // Both have to fit: a successful code with another status still ends here.
    if (code !== GAME_CODE.SUCCESS || status !== PAID) return slideTips.addTips(refusalText(code));
    // Not awaited, so the records are requested while the message is still open.
    void baseTips.openView('充值成功,等待3秒服务器返回充值结果');
    await logicClient.getRechargeRecordListByTime();
    // Opened only after the records have been requested and answered, then given the two amounts
    // from the payment's reply. If the screen doesn't open, the update is skipped.
    (await formMgr.openFormPath(FormPath.VIP_FORM))?.updateForm(money, gamemoney);
  }
}
register('VerifyForm', VerifyForm);

declare module '../../../core/formMgr' {
  interface Screens {
    [FormPath.VERIFY_FORM]: VerifyForm;
  }
}
