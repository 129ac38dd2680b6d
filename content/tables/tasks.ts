/** Tasks, the awards for their active points, and achievements. */
import type { BadgeAttr } from '../../src/config/records/equip';
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { AchieveTaskInfo, TaskScript } from '../../src/config/records/task';
import {
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  CHAPTER_ID,
  EQUIP_ATTR_TYPE,
  MAP_TYPE,
  TASK_SCRIPT_NAME as Name,
  TASK_ROLE_VALUE_TYPE,
  TASK_TYPE,
} from '../../src/define';
import { BADGES, MOUSE_IDS } from '../cast';
import { award } from './awards';
import { TOOLS } from './equipment';
import type { FeatureTables } from './feature';
import { wrapped } from './propIDs';
import { type Task, taskScript, taskTables } from './taskRows';

/**
 * Builds the tables of tasks, achievements, badges and active-point awards once, when the module
 * loads. Short helpers turn a goal into a script, `numberedFrom` gives rows their ids by position,
 * and `taskTables` splits the finished tasks into infos, scripts and awards. Achievements take the
 * same path: each becomes a group of tasks, a record that lists their ids, and the attributes of
 * its badge. The menus are read off those same records, so tabs and contents agree. The groups
 * share one range of ids and must not overlap, because the tables are keyed by id.
 */
const { DEVELOP, WEEKLY, ACTIVE, ACHIEVE } = TASK_TYPE;
const { ROLE_LEVEL, COIN_VALUE, MONTH_CARD, PVP_POINT } = TASK_ROLE_VALUE_TYPE;
const { COCOA_CITY } = CHAPTER_ID;

/**
 * `taskScript` spreads the values given here over the defaults of the script's kind, so a key
 * named here wins and one left out keeps its default. The same goes for the helpers below.
 */
const stage = (mapId: number) => taskScript(Name.IsPassMapCount, { mapId });
const wins = (mapType: MAP_TYPE, passCount: number) => taskScript(Name.IsPassMapTypeCount, { mapType, passCount });
/**
 * One script serves several goals: the first argument picks the value of the role, the second is
 * the amount. `reach(ROLE_LEVEL, 5)` and `reach(COIN_VALUE, 10_000)` differ in nothing else.
 */
const reach = (taskRoleValueType: number, value: number) => taskScript(Name.IsRoleInfo, { taskRoleValueType, value });
const upgrades = (upgradeCount: number) => taskScript(Name.IsUpgradeCount, { upgradeCount });
const purchases = (buyCount: number) => taskScript(Name.IsShopCount, { buyCount });
const matches = (pvpCount: number) => taskScript(Name.IsPvpCount, { pvpCount });
const bosses = (bossCount: number) => taskScript(Name.IsKillBossCount, { bossCount });
const scouts = taskScript(Name.IsKillEnemyCount, { chapterId: COCOA_CITY, enemyID: MOUSE_IDS.scout, enemyCount: 100 });

/**
 * A line without `from` passes undefined on, and `taskTables` then fills in 0 for level, chapter
 * and guild level.
 */
type Line = [name: string, desc: string, script: TaskScript, awards: AwardPropInfo[], from?: Task['from']];
/**
 * The id comes from the position: the third line of a group that starts at 31 is task 33. A line
 * put in the middle therefore shifts the ids of those after it, and with them the bits in the
 * player's record, so new lines belong at the end. The groups start at 1, 31 and 61, which leaves
 * room for 30 lines in each before it runs into the next.
 */
const numberedFrom = (first: number, type: TASK_TYPE, lines: Line[]): Task[] =>
  lines.map(([name, desc, script, awards, from], i) => ({
    taskId: first + i,
    type,
    name,
    desc,
    script,
    awards,
    from,
  }));

// biome-ignore format: one task a line
const TASKS = [
  // Those of the first two stages bring what a card takes, so that it can be made once the compose house is open.
  // When no battle is left to win, the town points at the last open task. So the last one must not cost money.
  ...numberedFrom(1, DEVELOP, [
    ['点火开灶', '在灶台前沿守住第一批老鼠。', stage(10101), [award('coin', 500), award('starterGift', 1), award('jujube', 2)]],
    ['长期饭票', '开通任意一种月卡。', reach(MONTH_CARD, 1), [award('diamond', 50), award('goldClover', 1)], { level: 5 }],
    ['墙头不稳', '拦住蹦过墙来的弹簧跳跳。', stage(10102), [award('coin', 800), award('spice', 3), award('recipe', 1)]],
    ['初出茅庐', '角色等级达到5级。', reach(ROLE_LEVEL, 5), [award('ingot', 50)]],
    ['王冠落地', '打落叉冠大王的王冠。', stage(10105), [award('chest', 1), award('key', 1)]],
    ['自己下厨', '在合成屋制作一张卡牌。', taskScript(Name.IsMakeCardCount, {}), [award('coin', 1000), award('flour', 5)], { level: 3 }],
    // It comes when the market has opened, and the task of 1-10 has brought what it takes.
    ['画龙点睛', '给装备镶上一颗宝石。', taskScript(Name.IsGemInlayCount, { inlayCount: 1 }), [award('diamond', 20), award('gemChip', 5)], { chapter: 2 }],
    ['精益求精', '把任意一张卡牌升一颗星。', upgrades(1), [award('coin', 500), award('clover', 1)]],
    // The town points at these for as long as there are stages.
    ['元帅退兵', '打退漏勺元帅，守住灶台城。', stage(10110), [award('strongGem', 1), { propID: TOOLS.awl, propCount: 1 }]],
    ['退回请柬', '把磁铁男爵的请柬退回去。', stage(10205), [award('coin', 1000), award('clover', 1)]],
    ['双王散会', '让两位大王的会开不成。', stage(10210), [award('ingot', 20), award('goldClover', 1)]],
    ['餐具留下', '不让磁铁男爵收走餐具。', stage(10310), [award('ingot', 20), award('goldClover', 1)]],
    ['菜篮保住', '从太后手里抢回一篮菜。', stage(10410), [award('ingot', 20), award('goldClover', 1)]],
    ['登顶米山', '守住米山之巅。', stage(10510), [award('ingot', 50), award('goldClover', 1)]],
    ['噩梦醒了', '守住噩梦里的米山之巅。', stage(10520), [award('ingot', 50), award('goldClover', 2)]],
    ['地狱归来', '守住地狱里的米山之巅。', stage(10530), [award('ingot', 100), award('goldClover', 3)]],
  ]),
  ...numberedFrom(31, WEEKLY, [
    ['七日守城', '通关普通关卡二十次。', wins(MAP_TYPE.BASE, 20), [award('ingot', 50), award('goldClover', 1)]],
    ['斩鼠百只', '在第一章的胜仗里赶走一百只牙签探子。', scouts, [award('cheese', 100)]],
    ['千锤百炼', '成功强化卡牌十次。', upgrades(10), [award('coin', 5000), award('clover', 3), award('charm', 1)]],
    ['遗迹巡礼', '通关女神遗迹三次。', wins(MAP_TYPE.GODDESS_COPY, 3), [award('diamond', 30)], { chapter: 4 }],
    ['擂台常客', '在竞技场获胜三场。', matches(3), [award('ingot', 30), award('spice', 5)], { chapter: 5 }],
  ]),
  ...numberedFrom(61, ACTIVE, [
    ['每日出征', '通关普通关卡三次。', wins(MAP_TYPE.BASE, 3), [award('coin', 1000), award('exp', 50)]],
    ['每日强化', '成功强化卡牌两次。', upgrades(2), [award('spice', 2), award('coin', 500)]],
    ['每日采买', '在商城买一件东西。', purchases(1), [award('flour', 5)]],
    ['物尽其用', '使用一件道具。', taskScript(Name.IsUsePropTypeCount, {}), [award('coin', 500)]],
    ['火力全开', '在打赢的关卡里累计放下三十张卡牌。', taskScript(Name.IsUseCardCount, { useCount: 30 }), [award('clover', 1), award('coin', 500)]],
  ]),
];

const { ATTACK, HP } = EQUIP_ATTR_TYPE;
/**
 * An achievement whose `type` has no entry here would still get its tasks, but would be missing
 * from `achieveTaskInfos` and from the menu, as both are built from these keys.
 */
const KINDS: Record<number, string> = { 1: '成长', 2: '角色', 3: '竞技', 5: '综合' };

/**
 * The achievements, in the order of their badges. None is for matches or collections, since the screen that lists the
 * achievements can't lead there.
 */
// biome-ignore format: one achievement a line
const ACHIEVEMENTS: { type: number; level: number; attrs: Record<number, number>; goals: [desc: string, script: TaskScript][] }[] = [
  { type: 1, level: 1, attrs: { [ATTACK]: 5 }, goals: [['通关普通关卡五次', wins(MAP_TYPE.BASE, 5)], ['攒下一万金币', reach(COIN_VALUE, 10_000)], ['角色等级达到3级', reach(ROLE_LEVEL, 3)]] },
  { type: 1, level: 2, attrs: { [ATTACK]: 10, [HP]: 20 }, goals: [['角色等级达到8级', reach(ROLE_LEVEL, 8)], ['成功强化卡牌三十次', upgrades(30)], ['累计通关普通关卡五十次', wins(MAP_TYPE.BASE, 50)]] },
  { type: 2, level: 1, attrs: { [HP]: 30 }, goals: [['角色等级达到10级', reach(ROLE_LEVEL, 10)], ['在胜仗里打翻十只老鼠首领', bosses(10)], ['镶嵌五颗宝石', taskScript(Name.IsGemInlayCount, { inlayCount: 5 })]] },
  { type: 3, level: 1, attrs: { [ATTACK]: 8 }, goals: [['四人同心，通关三次', wins(MAP_TYPE.FOUR_PASS, 3)], ['竞技积分达到500', reach(PVP_POINT, 500)]] },
  { type: 5, level: 1, attrs: { [ATTACK]: 3, [HP]: 10 }, goals: [['许愿二十次', taskScript(Name.IsWishCount, { wishCount: 20 })], ['在商城买十件东西', purchases(10)]] },
];

/**
 * The position decides the badge, the achievement's id and the ids of its tasks, so reordering the
 * list changes all three. There must be a badge for each achievement, or the destructuring below
 * throws.
 */
const achievements = ACHIEVEMENTS.map(({ type, level, attrs, goals }, i) => {
  const { modelID, name } = BADGES[i]!;
  const achieveName = name.replace('徽章', '');
  // Each achievement has five ids to itself: the first takes 91 to 93 for its three goals, the
  // second starts at 96. A sixth goal would take the first id of the next achievement and
  // overwrite its task. The tasks bring no awards of their own, since the badge is named once in
  // the record below.
  const tasks = numberedFrom(
    91 + i * 5,
    ACHIEVE,
    goals.map(([desc, script]) => [achieveName, desc, script, []]),
  );
  // `awardID` holds the wrapped form of the badge's id, while `badgeAttrs` in the export is keyed
  // by the plain `modelID`.
  const info: AchieveTaskInfo = {
    achieveId: i + 1,
    achieveType: type,
    achieveLevel: level,
    achieveName,
    arrTaskIds: tasks.map(({ taskId }) => taskId),
    awardID: wrapped(modelID),
  };
  // Object keys come back as strings, so the attribute type is turned into a number again. `{
  // [ATTACK]: 10, [HP]: 20 }` gives two entries, one for each attribute.
  const badge = Object.entries(attrs).map(([attr, attrValue]): BadgeAttr => ({ attrType: Number(attr), attrValue }));
  return { info, tasks, modelID, badge };
});
/**
 * Numbers are needed here, because `ofKind` compares with `===` and would find nothing for a
 * string. Integer keys also come out in rising order, which sets the order of the tabs: 1, 2, 3,
 * 5.
 */
const kinds = Object.keys(KINDS).map(Number);
const ofKind = (kind: number) => achievements.map(({ info }) => info).filter(({ achieveType }) => achieveType === kind);

/**
 * The keys of `steps` are the points needed. As integer keys they are listed from low to high
 * however they are written, so 30, 90 and 150 get the indexes 1, 2 and 3. A step added in between
 * moves the index of those above it. The description contains the name of the period itself, not a
 * number of points.
 */
const pointAwards = (
  period: 'DAILY_ACTIVE' | 'WEEKLY_ACTIVE',
  awardTitle: string,
  steps: Record<number, AwardPropInfo[]>,
) => ({
  [AWARD_TYPE[period]]: {
    awardType: AWARD_TYPE[period],
    awardTitle,
    awardDesc: `${awardTitle}度达到${period}`,
    arrAwardVerifyInfoList: Object.entries(steps).map(([points, arrAwardPropInfoList], i) => ({
      awardIndex: i + 1,
      verifyAwardValues: { [AWARD_VERIFY_TYPE[period]]: Number(points) },
      arrAwardPropInfoList,
    })),
  },
});

/**
 * Tasks and achievements go through `taskTables` in one call. Spreading the result of a second
 * call would replace the three tables of the first instead of adding to them.
 */
export default {
  ...taskTables([...TASKS, ...achievements.flatMap(({ tasks }) => tasks)]),
  achieveTaskInfos: Object.fromEntries(kinds.map((kind) => [kind, ofKind(kind)])),
  badgeAttrs: Object.fromEntries(achievements.map(({ modelID, badge }) => [modelID, badge])),
  awardInfos: {
    ...pointAwards('DAILY_ACTIVE', '每日活跃', {
      30: [award('coin', 500)],
      90: [award('coin', 1000), award('spice', 2)],
      150: [award('ingot', 10), award('wish', 1)],
    }),
    ...pointAwards('WEEKLY_ACTIVE', '每周活跃', {
      300: [award('coin', 3000), award('clover', 2)],
      1000: [award('diamond', 50), award('key', 1), award('chest', 1)],
    }),
  },
  label: {
    task: ['每日任务', '成长任务', '每周任务', '活跃奖励'].map((menuLabel, menuIndex) => ({ menuIndex, menuLabel })),
    achieve: kinds.map((menuIndex) => ({
      menuIndex,
      menuLabel: KINDS[menuIndex]!,
      arrSubMenuLabelList: ofKind(menuIndex).map(({ achieveLevel, achieveName }) => ({
        menuIndex,
        subMenuIndex: achieveLevel,
        subMenuLabel: achieveName,
      })),
    })),
  },
} satisfies FeatureTables;
