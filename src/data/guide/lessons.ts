/** The guide after the first battle: how to upgrade cards, the tasks, hints for single buttons, and help pages. */
import { GUIDE_BATTLE_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { GUIDE_MASK_TYPE, GUIDE_TYPE, MISS_GUIDE_STEP, BEGINNER_GUIDE_PROGRESS as PROGRESS } from './enums';
import {
  atStage,
  CLICK_CHAPTER,
  click,
  hole,
  nextStep,
  onClose,
  onGo,
  onNext,
  onShow,
  openScreen,
  progressTo,
  say,
  showStep,
  TARGET_SIZE,
} from './phrases';
import { frozen, type GuideMissInfo } from './rows';

/**
 * Spread at the start of a lesson's row. Because it sets both `beginnerIndex` and `beginnerName`,
 * each row built with it is reported to the statistics, unlike the rows of `prompt`. The id is
 * also the name of the voice recording, so it can't be renumbered freely.
 */
const step = (id: number, guideProgress: PROGRESS, guideStep: number, beginnerIndex: number, beginnerName: string) => ({
  id,
  guideProgress,
  guideStep,
  beginnerIndex,
  beginnerName,
  beginnerGuideBattleStatus: GUIDE_BATTLE_STATUS.NONE,
});

/**
 * The first row stores END_COMPOSE_GUIDE as soon as it is shown, not when the lesson ends, so the
 * rows after it run with that progress already stored although three of them still carry
 * BEGIN_COMPOSE_GUIDE. Rows 601 and 602 only store the step that follows; the screen that owns the
 * next target has to show it. The last row has `guideStep` 2 at index 4, so a row's step can't be
 * read from its position.
 */
export const DIST_COMPOSE_GUIDE_LIST = frozen<GuideMissInfo[]>([
  {
    ...step(600, PROGRESS.BEGIN_COMPOSE_GUIDE, 0, 1, '打开合成屋'),
    ...say('用关卡掉落的材料和配方，可以在合成屋升级、制作和强化卡牌。我带你升一级试试？'),
    arrEndOperationInfoList: [onNext(showStep(1)), onShow(progressTo(PROGRESS.END_COMPOSE_GUIDE))],
  },
  {
    ...step(601, PROGRESS.BEGIN_COMPOSE_GUIDE, 1, 2, '点击卡牌'),
    ...click('TARGET_COMPOSE_CARD', '选择可升级的卡牌', TARGET_SIZE, -50),
    maskType: GUIDE_MASK_TYPE.RECTANGLE,
    arrEndOperationInfoList: [onShow(nextStep(2))],
  },
  {
    ...step(602, PROGRESS.BEGIN_COMPOSE_GUIDE, 2, 3, '升级卡牌'),
    ...click('TARGET_COMPOSE_BTN', '点击升级卡牌', TARGET_SIZE, -50),
    maskType: GUIDE_MASK_TYPE.RECTANGLE,
    arrEndOperationInfoList: [onShow(nextStep(3))],
  },
  {
    ...step(603, PROGRESS.BEGIN_COMPOSE_GUIDE, 3, 4, '成功升级卡牌'),
    ...say('恭喜你完成第一次卡牌升级！材料不够的时候，就去主线关卡里找。'),
    arrEndOperationInfoList: [onClose(showStep(4)), onShow(nextStep(4))],
  },
  {
    ...step(704, PROGRESS.END_COMPOSE_GUIDE, 2, 5, '合成屋出海'),
    ...CLICK_CHAPTER,
    arrEndOperationInfoList: [onShow(nextStep(3))],
  },
]);

/**
 * As in the lesson on upgrading, progress moves on when the first row is shown, so a player who
 * leaves at once has still passed BEGIN_TASK_GUIDE.
 */
export const DIST_TASK_GUIDE_LIST = frozen<GuideMissInfo[]>([
  {
    ...step(700, PROGRESS.BEGIN_TASK_GUIDE, 0, 1, '打开任务'),
    ...say('做任务既有大量奖励，又能很快熟悉游戏。每日和每周的活跃任务还有额外奖励，别忘了领。'),
    arrEndOperationInfoList: [onShow(progressTo(PROGRESS.END_TASK_GUIDE)), onClose(showStep(0))],
  },
  {
    ...step(701, PROGRESS.END_TASK_GUIDE, 2, 2, '任务出海'),
    ...CLICK_CHAPTER,
    arrEndOperationInfoList: [onShow(nextStep(3))],
  },
]);

/** Points at the button that opens a screen. Whoever owns the button registers it under the screen's path. */
const prompt = (id: number, guideProgress: PROGRESS, ...target: Parameters<typeof click>): GuideMissInfo => ({
  id,
  guideProgress,
  guideStep: MISS_GUIDE_STEP.GUIDE_STEP_NONE,
  ...click(...target),
  formPath: target[0],
  voice: false,
  arrEndOperationInfoList: [],
});

/**
 * The form path serves as both target id and `formPath`, so `targetOf` returns null until the
 * button's owner has registered it under that path. The operation lists are empty: these rows
 * point, and store no step or progress. With `hole(80, 40)` the hole is 80 x 80 and shifted by 40;
 * the text offsets 60 and -70 put the text on opposite sides of the hole.
 */
export const MISS_CLICK_FORM = frozen([
  prompt(1, PROGRESS.BEGIN_TASK_GUIDE, FormPath.TASK_FORM, '点击打开任务', hole(80, 40), 60),
  prompt(2, PROGRESS.BEGIN_COMPOSE_GUIDE, FormPath.COMPOSE_FORM, '点击打开合成屋', hole(80, 40), 60),
  prompt(3, PROGRESS.FIRST_BATTLE_GUIDE, FormPath.STAR_AWARD_FORM, '领取三星奖励', hole(100, 45), -70),
  prompt(4, PROGRESS.FIRST_BATTLE_GUIDE, FormPath.SHOP_FROM, '打开商城', hole(80, 40), 60),
]);

/**
 * The order matters, because ids are counted from it: the first page gets 501 and the last of
 * these 514. A page inserted in the middle would shift the ids after it, and with them the voice
 * recordings they name, so add new pages at the end.
 */
const HELP_PAGES: [opens: string, talk: string][] = [
  [FormPath.COMPOSE_FORM, '通关主线关卡能得到材料。合成屋可以提升卡牌星级，转职更能让卡牌实力大涨。'],
  [FormPath.ROLE_FORM, '角色界面能看到主角的战斗属性，穿上装备，属性就会提升。'],
  [FormPath.FRIEND_FORM, '邀请好友组队通关，再一起参加每天的四人团本，争夺每周称号吧。'],
  [FormPath.TRAIN_SKILL_FORM, '训练能提升卡牌属性。战斗中每种下一张卡牌，就得到一个训练点。'],
  [FormPath.TRADE_FORM, '多出来的材料和道具，可以拿到交易场买卖。'],
  [FormPath.GODDESS_FORM, '在女神遗迹搭配时装和武器，打造你自己的风格。看看视频就明白啦。'],
  [FormPath.ELITE_FORM, '精英关卡出产卡牌配方、香料和四叶草。想会会最强的首领，得挑战地狱难度。'],
  [FormPath.CHALLENGE_FORM, '无尽挑战要用到很多卡牌，先把实力养起来再去吧。'],
  [FormPath.SEA_GOD_FORM, '海神魔镜的各个难度里藏着海神结晶，用它可以升级三件海神宝物。'],
  [FormPath.SINGLE_MATCH_FORM, '和好友来一场竞技吧！上手很容易，想赢就得靠好卡牌和好搭配。'],
  [FormPath.GUILD_FORM, '和好友一起加入公会吧，公会赛季的称号可厉害了。'],
  [FormPath.TASK_FORM, '任务很简单，照着完成就好啦。'],
  [FormPath.HAPPY_AWARD_FORM, '欢乐转盘让新手也有机会抽到稀有卡牌。'],
  [FormPath.COLLECT_FORM, '收集册里有全部的卡牌和武器，收集得越多，奖励越丰厚。'],
];

/**
 * `formPath` names the guide's own screen; the screen that a page explains is only in the payload
 * of its button. The first page gets stage 3 of chapter 1, all others stage 0 of it, by position
 * and not by path: another page moved to the front would take over the 3.
 */
export const MISS_HELP_DATA = frozen(
  HELP_PAGES.map(
    ([opens, talk], index): GuideMissInfo => ({
      id: 501 + index,
      guideType: GUIDE_TYPE.HELP,
      guideProgress: PROGRESS.END_GUIDE,
      guideStep: 1,
      beginnerGuideBattleStatus: GUIDE_BATTLE_STATUS.NONE,
      maskType: GUIDE_MASK_TYPE.RECTANGLE,
      talk,
      videoPath: '',
      formPath: FormPath.BEGINNER_GUIDE_FORM,
      checkData: atStage(1, index === 0 ? 3 : 0),
      arrEndOperationInfoList: [onGo(openScreen(opens))],
    }),
  ),
);
