/** What the town's characters say. */
import { FORM_EVENT, FormPath } from '../../define/client';
import {
  BEGINNER_GUIDE_PROGRESS,
  CHECK_GUIDE_DATA_STATUS,
  CHECK_GUIDE_DATA_TYPE,
  OPERATION_DATA_TYPE as PAYLOAD,
} from './enums';
import {
  BEGINNER_AWARD,
  onClaim,
  onClose,
  onGo,
  onNext,
  onShow,
  openScreen,
  progressTo,
  SKIP_GUIDE,
  showStep,
  VETERAN_CHECK,
} from './phrases';
import { frozen, type GuideMissInfo } from './rows';

/**
 * NONE is the progress of a new role here, not the NONE of a check's status, which other tables
 * use.
 */
const { NONE, FIRST_BATTLE_GUIDE, END_BATTLE_GUIDE, END_GUIDE } = BEGINNER_GUIDE_PROGRESS;

/**
 * These ids are the keys of the table below, so a character's lines are found only if the id
 * equals the asset name exactly.
 */
const CHIEF = '0x60000007';
/**
 * Also the destination of the chief's `moveToNpc`, so the character walked to and the one who
 * holds the next lines stay the same.
 */
const APPRENTICE = '0x60000001';
const FIRE_GIRL = '0x60000008';
const WITCH = '0x60000003';
/**
 * Has no lines in this table; it is only the character that row 106 brings in through
 * `showGuideMissNpc`.
 */
const GUIDE_CHARACTER = '0x14d00020';

/**
 * One payload for claiming the cards in row 105 and showing them in row 106. Its `nextStep` 2 is
 * the `guideStep` of row 106, and the check of row 105 copies it, so both change together. Without
 * `as const` the kind would widen to the whole enum and no longer fit a payload type.
 */
const AWARD = { operationDataType: PAYLOAD.AWARD, awardIndex: BEGINNER_AWARD, nextStep: 2 } as const;

/** A line of the story that a new role walks through. */
const story = (id: number, guideStep: number, beginnerIndex: number, beginnerName: string, talk: string) => ({
  id,
  guideProgress: NONE,
  guideStep,
  beginnerIndex,
  beginnerName,
  talk,
});

/**
 * Leaves out `beginnerIndex` and `beginnerName`, so hints stay out of the statistics that `story`
 * rows enter. `hints` takes two ids, the given one and the next: `hints(109, ...)` uses 109 and
 * 110, so the witch's lines start at 111. Call this directly where the two stages need different
 * words, as for 107 and 108.
 */
const hint = (id: number, guideProgress: BEGINNER_GUIDE_PROGRESS, opens: string, talk: string): GuideMissInfo => ({
  id,
  guideProgress,
  guideStep: 0,
  talk,
  arrEndOperationInfoList: [onGo(openScreen(opens))],
});

/** A hint that is given both after the guided first battle and after the whole guide. */
const hints = (id: number, opens: string, talk: string) => [
  hint(id, END_GUIDE, opens, talk),
  hint(id + 1, END_BATTLE_GUIDE, opens, talk),
];

/**
 * Returns an object with a single key, ready to be spread into the table; a second call with the
 * same asset name would replace the first character's lines, not add to them. The rows are copies
 * made once at loading, and `stateOf` tells rows apart by identity, so look rows up in the table
 * and don't copy them again.
 */
const npc = (assetName: string, npcName: string, lines: GuideMissInfo[]) => ({
  [assetName]: lines.map((line) => ({ ...line, assetName, npcName })),
});

/** The characters' lines, by the asset name of their skeleton. */
export const DIST_NPC_TALK_LIST = frozen<Partial<Record<string, readonly GuideMissInfo[]>>>({
  ...npc(CHIEF, '村长', [
    {
      ...story(
        101,
        0,
        1,
        '第1步村长对话',
        '不好啦，我的女儿被大老鼠抓走了！我的徒弟哈林打听到了消息，请你快去找他，把她救回来！',
      ),
      checkData: VETERAN_CHECK,
      arrEndOperationInfoList: [
        onGo(['moveToNpc', { operationDataType: PAYLOAD.MOVE_TO_NPC, npcId: APPRENTICE }]),
        SKIP_GUIDE,
      ],
    },
    ...hints(102, FormPath.NONE, '宠物系统正在重做。再等些日子，宠物就能和你并肩作战啦。'),
  ]),
  ...npc(APPRENTICE, '哈林', [
    {
      ...story(104, 0, 2, '第2步哈林对话', '老鼠大军把村子围得严严实实。想救人，得先召集人手，把村子守住。'),
      arrEndOperationInfoList: [onNext(showStep(1))],
    },
    {
      ...story(105, 1, 3, '第3步哈林送卡', '这3张新手卡牌送给你。往后每过一关，都有丰厚的奖励等着你。'),
      checkData: {
        checkDataType: CHECK_GUIDE_DATA_TYPE.AWARD,
        checkDataStatus: CHECK_GUIDE_DATA_STATUS.SYSTEM,
        awardIndex: BEGINNER_AWARD,
        showAward: true,
        nextStep: AWARD.nextStep,
      },
      arrEndOperationInfoList: [onClaim(['getGuideAward', AWARD])],
    },
    {
      ...story(106, 2, 4, '第4步哈林介绍zez', '这位是zez，卡牌的事没有她不知道的。接下来就让她教你怎么用吧。'),
      arrEndOperationInfoList: [
        onShow(['showGuideAwardCard', AWARD]),
        onShow(['showGuideMissNpc', { operationDataType: PAYLOAD.MISS_NPC, npcId: GUIDE_CHARACTER }]),
        onClose(progressTo(FIRST_BATTLE_GUIDE, FORM_EVENT.CHECK_NEXT_GUIDE_PROGRESS)),
      ],
    },
    hint(
      107,
      END_GUIDE,
      FormPath.GUILD_FORM,
      '做公会任务，能换来道具和高级卡牌；公会赛季夺冠，还有稀有称号。快去加入一个公会吧。',
    ),
    hint(108, END_BATTLE_GUIDE, FormPath.CHAPTER_FORM, '加快进度'),
  ]),
  ...npc(
    FIRE_GIRL,
    '火女',
    hints(
      109,
      FormPath.COMPOSE_FORM,
      '合成屋能强化卡牌：到7星开启天赋，转职还会附带特殊效果。不明白就看看右上角的帮助。',
    ),
  ),
  ...npc(
    WITCH,
    '魔女',
    hints(111, FormPath.MAGIC_TOWER_FORM, '通关魔塔能得到大量威望，用来换转职凭证。不过嘛，魔塔可不好爬哦。'),
  ),
});
