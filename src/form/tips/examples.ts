/*
 * Opens pop-ups and loading screens with sample content, for a table keyed by form name and, after
 * a dot, by variant. The helpers before the table take sample props and cards from the
 * configuration, and arrived holds back a result until the prizes have had time to land. Most
 * callbacks do nothing, so a "yes" in a sample question has no effect. Some entries write to
 * activityServerData or baseData before they open their form, and that data is shared with the
 * rest of the program.
 */
import type { BaseForm } from '../../components/base';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { activityServerData } from '../../data/activityServerData';
import { baseData } from '../../data/baseData';
import { equipServerData } from '../../data/equipServerData';
import { cardRecordOfModel, type ItemRecord, propRecord } from '../../data/items';
import { COST_TYPE, GAME_PROP_ID, RECHARGE_TYPE } from '../../define';
import { BUY_TYPE, FormPath } from '../../define/client';
import { ask, askBeforeLoss, askToPay } from '../../dialog/ask';
import { reconnectForm } from '../../dialog/connection';
import { baseTips } from '../../dialog/messageBox';
import type { Examples } from '../../gallery/examples';
import { purchase } from '../../payment/purchase';
import type { TreasureAwardOpenData } from '../../protocols/records';

const nothing = () => {};
/**
 * These ids are numbers already and go to the forms as they are, unlike the strings that buy
 * converts.
 */
const PROPS = {
  anise: 0x12500010,
  hourglass: 0x12310051,
  lunchBox: 0x20002005,
  chest: 0x20003001,
  hawthorn: 0x12100030,
};
const LONG_NEWS =
  '面粉袋手套:每次攻击有12%的几率让前方的老鼠打一个大喷嚏,在原地停留2秒;强化到6级以后,打喷嚏的老鼠还会传染给身后的同伴。相同属性累加数值,等级值作为显示,镶嵌宝石后再提升5%。';
/**
 * The counts vary between 1 and 12: the first three props get 1, 8 and 3. As 7 and 12 share no
 * factor, twelve props in a row all differ in count.
 */
const someProps = (count: number) =>
  Object.keys(analysesPropConfig.getPropInfos())
    .slice(0, count)
    .map((propID, i) => propRecord(propID, 1 + ((i * 7) % 12)));
/**
 * The second argument runs from 3 to 9 over the seven cards. The single card of
 * 'AwardTipForm.card' is the fourth, with 6.
 */
const someCards = () =>
  Object.keys(analysesCardConfig.getCardInfos())
    .slice(0, 7)
    .map((modelID, i) => cardRecordOfModel(modelID, i + 3));
/** Waits until all prizes have reached their places. */
async function arrived(opening: Promise<BaseForm | null>): Promise<void> {
  const form = await opening;
  // Wraps the callback of the node's timer in a promise, so that the caller can await it.
  await new Promise((done) => form?.node.after(1, () => done(null)));
}
const award = (items: readonly ItemRecord[], title = '恭喜获得') =>
  arrived(formMgr.openFormPath(FormPath.AWARD_TIP_FORM, items, title));
/**
 * The prop id comes as a string and passes through hex2int, since the form is given a number.
 */
const buy = (type: BUY_TYPE, propID: string) =>
  formMgr.openFormPath(FormPath.BUY_TIP_FORM, type, COST_TYPE.MONEY, MathUtil.hex2int(propID));

/**
 * Each entry is a function, so the configuration and the player's data are read when an example is
 * opened, not when this module loads.
 */
export default {
  AwardTipForm: () => award(someProps(3)),
  'AwardTipForm.five': () => award(someProps(5)),
  'AwardTipForm.many': () => award(someProps(20), '领取每日登录奖励'),
  'AwardTipForm.card': () => award(someCards().slice(3, 4)),
  CardAwardTipForm: () => arrived(formMgr.openFormPath(FormPath.CARD_AWARD_TIP_FORM, someCards(), '强化结果')),
  // The 1 leaves the claim button enabled; 0 would disable it.
  RewardTipForm: () => arrived(formMgr.openFormPath(FormPath.REWARD_TIP_FORM, someProps(6), '通关奖励', 1, nothing)),
  BuyTipForm: () => buy(BUY_TYPE.QUICK, GAME_PROP_ID.BUY_COIN),
  'BuyTipForm.treasure'() {
    // The cast lets a record with nothing but its uniqueId pass the type check. The same id, 1,
    // then finds the activity whose prop is offered.
    activityServerData.updateTreasureAwardOpenData([{ uniqueId: 1 } as TreasureAwardOpenData]);
    return buy(BUY_TYPE.TREASURE_PROP, analysesActivityConfig.getTreasureActivityInfoByUid(1)!.buyPropID);
  },
  SellTipForm: () => formMgr.openFormPath(FormPath.SELL_TIP_FORM, '出售道具', PROPS.anise),
  PropUseForm: () => formMgr.openFormPath(FormPath.PROP_USE_FORM, '使用道具', PROPS.hourglass),
  GiftUseForm: () => formMgr.openFormPath(FormPath.GIFT_USE_FORM, '开启礼包', PROPS.lunchBox),
  'GiftUseForm.chest': () => formMgr.openFormPath(FormPath.GIFT_USE_FORM, '开启宝箱', PROPS.chest),
  ExchangeForm: () => formMgr.openFormPath(FormPath.EXCHANGE_FORM, '兑换材料', PROPS.hawthorn),
  EquipExchangeForm() {
    // Takes the first held piece that has an exchange entry, which is looked up by the hex form of
    // its id. The example needs such a piece: the ! below is erased at run time and checks
    // nothing.
    const equip = equipServerData
      .getEquipDataList()
      .find(({ itemId }) => analysesEquipConfig.getEquipExchangesById(MathUtil.dec2hex(itemId)));
    return formMgr.openFormPath(FormPath.EQUIP_EXCHANGE_FORM, '装备兑换', equip!);
  },
  'BaseTips.purchase': () => purchase({ yuan: 6, rechargeType: RECHARGE_TYPE.MONEY }),
  BaseTips: () => ask('正在匹配比赛,是否取消匹配并退出?', nothing),
  'BaseTips.payment': () =>
    askToPay(
      'vip等级小于3级需要消耗100元宝创建公会,是否创建？',
      { costType: COST_TYPE.MONEY, costValue: 100 },
      nothing,
    ),
  'BaseTips.danger': () => askBeforeLoss('离开队伍，本局就没有奖励了，确定吗？', nothing),
  'BaseTips.news': () => baseTips.openView('角色等级达到40级开放欢乐转盘'),
  'BaseTips.long': () => baseTips.openView(LONG_NEWS),
  'BaseTips.endless': () => baseTips.openView(`${LONG_NEWS}\n`.repeat(9)),
  BaseVerifyTips: () =>
    formMgr.openFormPath(FormPath.BASE_VERIFY_TIPS, '这张卡牌已经强化过，确定用作副卡吗？', nothing),
  ReconnectForm: () => reconnectForm.openView('网络断开连接,正在重连 (2)'),
  LoadingScene: () => formMgr.showLoadingScene('正在加载数据', 13, 20),
  LoadingForm: () => formMgr.showLoadingForm(),
  'LoadingForm.steps': () => formMgr.showLoadingForm('加载资源', 13, 20),
  LogForm() {
    // Adds to the real log, so each further opening of this example shows the three lines once
    // more.
    baseData.arrLogList.push('开始检查更新', '已经是最新版本', '登录成功');
    return formMgr.openFormPath(FormPath.LOG_FORM);
  },
} satisfies Examples;
