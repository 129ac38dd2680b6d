import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { RECHARGE_TYPE } from '../../define';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';
import { cardRecordOfModel, propRecord } from '../base/items';
import { baseTips } from './BaseTips';
import { purchase } from './purchase';
import { reconnectForm } from './ReconnectForm';

const nothing = () => {};
const someProps = (count: number) =>
  Object.keys(analysesPropConfig.getPropInfos())
    .slice(0, count)
    .map((propID, i) => propRecord(propID, 1 + ((i * 7) % 12)));
const someCards = () =>
  Object.keys(analysesCardConfig.getCardInfos())
    .slice(0, 7)
    .map((modelID, i) => cardRecordOfModel(modelID, i + 3));

export default {
  AwardTipForm: () => formMgr.openFormPath(FormPath.AWARD_TIP_FORM, someProps(5), '恭喜获得'),
  'AwardTipForm.many': () => formMgr.openFormPath(FormPath.AWARD_TIP_FORM, someProps(20), '领取每日登录奖励'),
  CardAwardTipForm: () => formMgr.openFormPath(FormPath.CARD_AWARD_TIP_FORM, someCards(), '强化结果'),
  RewardTipForm: () => formMgr.openFormPath(FormPath.REWARD_TIP_FORM, someProps(8), '通关奖励', 1, nothing),
  'BaseTips.purchase': () => purchase({ yuan: 6, rechargeType: RECHARGE_TYPE.MONEY }),
  BaseTips: () => baseTips.openView('离开队伍，本局就没有奖励了，确定吗？', nothing, nothing),
  BaseVerifyTips: () =>
    formMgr.openFormPath(FormPath.BASE_VERIFY_TIPS, '这张卡牌已经强化过，确定用作材料吗？', nothing),
  ReconnectForm: () => reconnectForm.openView('网络断开连接,正在重连 (2)'),
  LoadingScene: () => formMgr.showLoadingScene('正在加载数据', 13, 20),
  async LoadingForm() {
    await formMgr.setLoadingForm(FormPath.LOADING_FORM);
    await formMgr.showLoadingForm('正在加载数据', 13, 20);
  },
  LogForm() {
    baseData.arrLogList.push('开始检查更新', '已经是最新版本', '登录成功');
    return formMgr.openFormPath(FormPath.LOG_FORM);
  },
} satisfies Examples;
