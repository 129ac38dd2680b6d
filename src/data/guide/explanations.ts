/** What the guide says in battle about things that appear for the first time, and about cards that were won. */
import { BATTLE_RESULT_TYPE, GAME_PROP_ID, GUIDE_BATTLE_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import {
  BEGINNER_GUIDE_PROGRESS,
  CHECK_GUIDE_DATA_TYPE as CHECK,
  GUIDE_MASK_TYPE,
  GUIDE_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
  SINGLE_GUIDE_STATUS,
  CHECK_GUIDE_DATA_STATUS as STATUS,
} from './enums';
import { type Action, onClose, onGo, openScreen } from './phrases';
import { frozen, type GuideMissInfo } from './rows';

/**
 * `LATER` is the progress after the guided first battle. Rows marked with it explain things met
 * once that battle is over, while `FIRST` rows belong to the battle itself.
 */
const { NONE, FIRST_BATTLE_GUIDE: FIRST, END_BATTLE_GUIDE: LATER } = BEGINNER_GUIDE_PROGRESS;

/**
 * Shared by the builders below and by `RENAME`. The step is 0 in each of these rows because they
 * are found by model or prop id, not by their place in a sequence. It is spread first, so a field
 * written after it takes precedence.
 */
const FREEZES = {
  guideStep: 0,
  beginnerGuideBattleStatus: GUIDE_BATTLE_STATUS.STOP_ENEMY,
  maskType: GUIDE_MASK_TYPE.RECTANGLE,
};

/**
 * The id in the payload says which explanation is done, so it has to be the id of the row that
 * carries the action.
 */
const complete = (modelID: string): Action => [
  'updateSingleGuideStatus',
  { operationDataType: PAYLOAD.UPDATE_GUIDE_STATUS, guideStatus: SINGLE_GUIDE_STATUS.COMPLETE, modelID },
];

/**
 * The one `modelID` fills three places: the row itself, from which the lookup takes its key, the
 * condition that brings the row up, and the closing action that marks it as complete. Passing it
 * once keeps the three equal. `mapId` goes only into the condition: row 304, for example, is tied
 * to map 10102.
 */
const model = (
  id: number,
  modelID: string,
  guideProgress: BEGINNER_GUIDE_PROGRESS,
  mapId: number,
  talk: string,
): GuideMissInfo => ({
  ...FREEZES,
  id,
  guideType: GUIDE_TYPE.CARD,
  guideProgress,
  modelID,
  talk,
  voice: true,
  checkData: { checkDataType: CHECK.CARD, checkDataStatus: STATUS.USER, modelID, mapId },
  arrEndOperationInfoList: [onClose(complete(modelID))],
});

/**
 * Fixes the progress to `LATER` and puts the same greeting before each gist, so the gist has to
 * read on from it. Row 305 becomes "来了新老鼠！它跑起来快一倍，还会跳过障碍。".
 */
const mouse = (id: number, modelID: string, mapId: number, gist: string) =>
  model(id, modelID, LATER, mapId, `来了新老鼠！${gist}`);

/** Introduces a button of the battle screen at a wave of the first stage. Its icon then flies to the button's place. */
const button = (id: number, propID: string, wave: number, icon: string, talk: string): GuideMissInfo => ({
  ...FREEZES,
  id,
  guideType: GUIDE_TYPE.PROP,
  guideProgress: FIRST,
  propID,
  icon: `texture/form/battle/${icon}`,
  talk,
  checkData: {
    checkDataType: CHECK.ENTITY_WAVE,
    checkDataStatus: STATUS.NONE,
    mapId: 10101,
    wave,
    guideProgress: FIRST,
  },
  arrEndOperationInfoList: [
    onClose(['flyNodeToTarget', { operationDataType: PAYLOAD.OPEN_FORM, formPath: FormPath.NONE }]),
  ],
});

/**
 * Tied to a won battle on map 10103, not to a wave or a model. It has a `propID` and no `modelID`,
 * so the lookup files it under the prop. Its button leads to the form for changing the name, where
 * the other rows just close.
 */
const RENAME: GuideMissInfo = {
  ...FREEZES,
  id: 300,
  guideType: GUIDE_TYPE.PROP,
  guideProgress: FIRST,
  propID: GAME_PROP_ID.ROLE_CHANGE_NAME,
  talk: '你已经是个像样的守城人啦！取一个好听的名字，再邀请朋友一起来玩吧。',
  checkData: {
    checkDataType: CHECK.GAME_OVER,
    checkDataStatus: STATUS.NONE,
    mapId: 10103,
    battleResult: BATTLE_RESULT_TYPE.SUCCESS,
    updateProgress: NONE,
  },
  arrEndOperationInfoList: [onGo(openScreen(FormPath.CHANGE_NAME_FORM))],
};

/**
 * Ids run from 300 to 319 without a gap. The order is free, but a model or prop id may occur only
 * once: `Object.fromEntries` keeps the last row of a repeated key and silently drops the earlier
 * one. Keys are compared as text, so a lookup needs the same spelling, with small hex letters as
 * in `0x0000000c`.
 */
const ROWS = [
  RENAME,
  model(301, '0x11120034', FIRST, 10101, '掉落的这一张只能在这一局里种。这颗炸弹能炸到3×3的范围，星级越高，威力越大。'),
  model(302, '0x00030001', FIRST, 10101, '收到小火苗啦，种卡牌花的就是它！手指划过去，一路上的火苗都能收起来。'),
  model(
    303,
    '0x11130050',
    FIRST,
    10101,
    '这张冰冻卡牌沿直线射击，大多数老鼠挨上一下就会慢下来。种下以后，下一关它还在场上。',
  ),
  model(304, '0x11130020', LATER, 10102, '这张卡牌每次攻击连射2发，种下它要200火苗。'),
  mouse(305, '0x00000004', 10102, '它跑起来快一倍，还会跳过障碍。'),
  mouse(306, '0x0000000c', 10103, '头上扣的东西会替它挨打，那东西一碎，它就要发狂。'),
  mouse(307, '0x0000000d', 10104, '它会爆炸，波及2×3的范围。'),
  mouse(308, '0x00000013', 10105, '它走得慢，却很结实，一下就能砸扁一张卡牌。'),
  mouse(309, '0x00000005', 10108, '它跑得快，梯子既能当盾牌，又能让同伙翻过障碍。'),
  mouse(310, '0x00000003', 10108, '它顶着铁锅，强化之后更加坚硬。同一行多种几个射手，一起把锅敲掉。'),
  mouse(311, '0x00000009', 10109, '它举着硬盾慢慢走，连背后来的子弹也挡得住。'),
  mouse(312, '0x00000006', 10109, '它又快又结实，身价可不低。先把它冻慢，再收拾它。'),
  model(313, '0x11930010', LATER, 10106, '这张卡牌每次攻击连射3发。'),
  model(314, '0x11930070', LATER, 10107, '这张卡牌每次攻击连射3发冰弹。'),
  model(315, '0x11190141', LATER, 10201, '直线子弹从它身上飞过就变成火弹，冰弹则会变回普通子弹。'),
  button(316, '0x12310051', 12, '0x12310051', '战斗中可以免费开启2倍速，参加活动最高能拿到9倍速。'),
  button(
    317,
    '0x00040001',
    7,
    'battle_shovel_btn',
    '种错了地方，或者眼看保不住的卡牌，就用铲子铲掉。想多拿星星，少不了它。',
  ),
  button(318, '0x00000000', 5, 'battle_bag_btn', '战斗中掉落的材料，都收在这个战斗背包里。'),
  {
    ...model(319, '0x14110b00', LATER, 10101, '这是一件冰冻主武器：攻击力100，子弹能让老鼠减速。镶上宝石还能更强。'),
    // The action takes another kind of payload, so it does nothing here: the row only closes.
    arrEndOperationInfoList: [
      onClose(['updateSingleGuideStatus', { operationDataType: PAYLOAD.OPEN_FORM, formPath: FormPath.NONE }]),
    ],
  } satisfies GuideMissInfo,
];

/** Explanations by the id of their model or prop. */
export const SINGLE_GUIDE_BATTLE_CARD_LIST: Readonly<Record<string, GuideMissInfo>> = frozen(
  Object.fromEntries(ROWS.map((row) => [row.modelID ?? row.propID, row])),
);

/**
 * Returns an object with a single entry, ready to be spread into the table below. The inner braces
 * stay in the text: for `0x11110014` it holds "5星{0x11110014}：" and then the gist. The five stars
 * are part of the fixed wording and are not read from the card. A repeated id would replace the
 * earlier entry.
 */
const won = (modelID: string, gist: string) => ({ [modelID]: `恭喜你获得首次通关奖励,5星{${modelID}}：${gist}` });

/** What is said when a card was won as a first-clear award, by the card's model id. */
export const SINGLE_GUIDE_CARD_DESC = frozen<Record<string, string>>({
  ...won('0x11110014', '每20秒产出25火苗，星级越高，产得越快。'),
  ...won('0x11130014', '最基础、最便宜的直线攻击卡牌。'),
  ...won('0x111300d0', '放倒同一格和前方一格的老鼠，专门用来救急。'),
  ...won('0x11130050', '沿直线射击，能让大多数老鼠减速。'),
  ...won('0x11130020', '每次射出2发，需要200火苗。'),
  ...won('0x11130160', '每次射出2发冰弹，需要225火苗。'),
  ...won('0x11930010', '每次攻击连射3发。'),
  ...won('0x11930070', '每次攻击连射3发冰弹。'),
  ...won('0x11130060', '前后都能攻击，专治钻地的老鼠。'),
});
