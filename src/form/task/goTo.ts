/** Where the "立即前往" of a task leads. Each screen names the ways that it knows; the first that fits is taken. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { TaskScript } from '../../config/records/task';
import { EventListener } from '../../core/EventListener';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, CHAPTER_MAP_TYPES, MAP_TYPE, TASK_ROLE_VALUE_TYPE, TASK_SCRIPT_TYPE } from '../../define';
import {
  DIST_TASK_SCRIPT_TYPE_FORM,
  FORM_EVENT,
  FormPath,
  FUSION_SEASON_INDEX,
  MONTH_CARD_TAB,
} from '../../define/constant';
import { teamClient } from '../../net/TeamClient';

interface Task {
  scriptType: number;
  /** None for a task with a list of scripts. */
  script?: TaskScript;
}

interface Way {
  fits(task: Task): boolean;
  go(task: Task): unknown;
}

const GODDESS_MAPS_TAB = 1;
const FORGING_TAB = 2;

const open = (path: string, ...args: unknown[]) => formMgr.openFormPath(path, ...args);
const isPass = (task: Task, name?: string) =>
  task.scriptType === TASK_SCRIPT_TYPE.PASS && (!name || task.script?.taskScriptName === name);
const passes =
  (mapType: MAP_TYPE, name = 'IsPassMapTypeCount') =>
  (task: Task) =>
    isPass(task, name) && Number(task.script!.mapType) === mapType;
const stageOf = (task: Task) =>
  isPass(task, 'IsPassMapCount') ? analysesChapterConfig.getMapInfoById(Number(task.script!.mapId)) : undefined;
const openChapter = ({ mapType, chapterId }: { mapType: number; chapterId: number }) =>
  open(FormPath.CHAPTER_FORM, mapType, chapterId);
const isFusionSeason = () =>
  accountServerData.getCurrentGroup() &&
  activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.PASS_RANK, FUSION_SEASON_INDEX);

/** In the order in which they are tried. */
const WAYS = {
  forging: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.MAKE_EQUIP,
    go: () => EventListener.emit(FORM_EVENT.GOTO_MAKE_EQUIP, FORGING_TAB, 0),
  },
  cardBag: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.COLLECT_CARD_COUNT,
    go: () => open(FormPath.BAG_FORM),
  },
  monthCard: {
    fits: ({ script }) =>
      script?.taskScriptName === 'IsRoleInfo' && Number(script.taskRoleValueType) === TASK_ROLE_VALUE_TYPE.MONTH_CARD,
    go: () => open(FormPath.SHOP_FROM, MONTH_CARD_TAB),
  },
  feature: {
    fits: ({ scriptType }) => scriptType in DIST_TASK_SCRIPT_TYPE_FORM,
    go({ scriptType }) {
      const { formPath, index } = DIST_TASK_SCRIPT_TYPE_FORM[scriptType]!;
      return open(formPath, index);
    },
  },
  eliteDrops: { fits: passes(MAP_TYPE.ELITE, 'IsDropPropsCount'), go: () => open(FormPath.ELITE_FORM) },
  elite: { fits: passes(MAP_TYPE.ELITE), go: () => open(FormPath.ELITE_FORM) },
  goddess: { fits: passes(MAP_TYPE.GODDESS_COPY), go: () => open(FormPath.GODDESS_FORM, GODDESS_MAPS_TAB) },
  firstChapter: { fits: passes(MAP_TYPE.BASE), go: () => openChapter({ mapType: MAP_TYPE.BASE, chapterId: 1 }) },
  fusion: { fits: passes(MAP_TYPE.FUSION), go: () => isFusionSeason() && open(FormPath.FUSION_FORM) },
  tower: { fits: passes(MAP_TYPE.MAGIC_TOWER), go: () => open(FormPath.MAGIC_TOWER_FORM) },
  guildTeam: { fits: passes(MAP_TYPE.GUILD_TEAM), go: () => guideData.checkOpenForm(FormPath.GUILD_FORM) },
  fourPass: {
    fits: passes(MAP_TYPE.FOUR_PASS),
    go: async () => (await teamClient.connServer()) && open(FormPath.FOUR_MATCH_FORM),
  },
  stage: {
    fits: (task) => CHAPTER_MAP_TYPES.includes(stageOf(task)?.mapType ?? -1),
    go: (task) => openChapter(stageOf(task)!),
  },
  goddessStage: {
    fits: (task) => stageOf(task)?.mapType === MAP_TYPE.GODDESS_COPY,
    go: () => open(FormPath.GODDESS_FORM, GODDESS_MAPS_TAB),
  },
  chosenChapter: { fits: (task) => isPass(task), go: () => openChapter(roleServerData.getChosenChapter()) },
  match: { fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.PVP, go: () => open(FormPath.SINGLE_MATCH_FORM) },
} satisfies Record<string, Way>;

export type WayName = keyof typeof WAYS;

/** What achievements, the guild's tasks and role skills know. */
export const COMMON_WAYS: readonly WayName[] = [
  'feature',
  'eliteDrops',
  'elite',
  'tower',
  'fourPass',
  'stage',
  'chosenChapter',
];

/** What the lists of tasks know. */
export const TASK_WAYS: readonly WayName[] = [
  ...COMMON_WAYS,
  'monthCard',
  'goddess',
  'firstChapter',
  'guildTeam',
  'match',
];

/** What the tasks of the hidden activity know. */
export const ACTIVITY_WAYS: readonly WayName[] = [...TASK_WAYS, 'fusion', 'goddessStage'];

/** What role skills try before the common ways: the goddess's screen stays open for these. */
export const GODDESS_WAYS: readonly WayName[] = ['forging', 'cardBag'];

const IN_ORDER = Object.keys(WAYS) as readonly WayName[];

/**
 * The step to the place of a task, or null when none of the known ways fits: a screen can close itself first, or stay.
 *
 *     const go = wayToTask(task.taskScriptType, analysesTaskConfig.getTaskScriptById(task.taskId), COMMON_WAYS);
 */
export function wayToTask(
  scriptType: number,
  scripts: TaskScript | TaskScript[] | undefined,
  known: readonly WayName[],
): (() => unknown) | null {
  const task: Task = { scriptType, script: Array.isArray(scripts) ? undefined : scripts };
  const name = IN_ORDER.find((way) => known.includes(way) && WAYS[way].fits(task));
  return name ? () => WAYS[name].go(task) : null;
}
