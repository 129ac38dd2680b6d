// Spare: no button leads to this notice yet.

import { BaseForm } from '../../components/base';
import { FormPath } from '../../define/client';
import { type Button, register, type ScrollView } from '../../engine';
import { paragraphOf } from '../base/screens/paragraphs';
import { showParagraphs } from '../base/screens/textPage';
import { ProtocolListItem } from './ProtocolListItem';

/**
 * The numbers are part of the texts, so a paragraph that is inserted or removed means renumbering
 * those after it. Each entry is turned into one paragraph by `paragraphOf`.
 */
const PARAGRAPHS = [
  '1. 适用年龄：本游戏是一款美食题材的策略塔防卡牌游戏，适用于年满8周岁及以上的用户，建议未成年人在家长监护下使用游戏产品。',
  '2. 游戏内容：本游戏讲述厨房里的食物守护灶台、抵挡老鼠的故事，画面温馨，没有恐怖和血腥的内容。游戏中有基于文字的聊天，遵循相关法律法规管理。',
  '3. 实名认证：未满8周岁的用户不能付费；8周岁以上未满16周岁的用户单次充值不超过50元、每月不超过200元；16周岁以上未满18周岁的用户单次充值不超过100元、每月不超过400元。未成年用户仅可在周五、周六、周日和法定节假日每日20时至21时游戏。',
  '4. 游戏的益处：本游戏需要搭配卡牌、安排位置和把握时机，能够锻炼玩家的观察力、思考力和与同伴合作的能力。',
];

/** Says from which age on the game is suitable. */
export class AgeTipForm extends BaseForm {
  static override prefabPath = FormPath.AGE_TIP_FORM;

  closeBtn!: Button;
  noticeScrollViewNode!: ScrollView;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  /**
   * Takes no arguments, unlike `GameProtocolForm`, since title and text are fixed. The promise
   * comes from `showParagraphs`, so a caller can wait for it.
   */
  override initForm(): Promise<void> {
    return showParagraphs(this.noticeScrollViewNode, ProtocolListItem, PARAGRAPHS.map(paragraphOf));
  }
}
register('AgeTipForm', AgeTipForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.AGE_TIP_FORM]: AgeTipForm;
  }
}
