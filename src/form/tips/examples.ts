import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { FormPath } from '../../define/constant';
import type { Examples } from '../../gallery/examples';
import { baseTips } from './BaseTips';
import { reconnectForm } from './ReconnectForm';

const nothing = () => {};

export default {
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
