/** Where the "立即前往" of a task leads. Each screen names the ways that it knows; the first that fits is taken. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { TaskScript } from '../../config/records/task';
import { formMgr, type Place } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { DIST_TASK_SCRIPT_TYPE_FORM, placeAt } from '../../data/links';
import { placeOfMap } from '../../data/places';
import { roleServerData } from '../../data/roleServerData';
import { ACTIVITY_ID, CHAPTER_MAP_TYPES, MAP_TYPE, TASK_ROLE_VALUE_TYPE, TASK_SCRIPT_TYPE } from '../../define';
import { FormPath, FUSION_SEASON_INDEX, MONTH_CARD_TAB } from '../../define/constant';
import { leadTo } from '../base/leadTo';

interface Task {
  scriptType: number;
  /** None for a task with a list of scripts. */
  script?: TaskScript;
}

interface Way {
  fits(task: Task): boolean;
  place(task: Task): Place | undefined;
}

const isPass = (task: Task, name?: string) =>
  task.scriptType === TASK_SCRIPT_TYPE.PASS && (!name || task.script?.taskScriptName === name);
/** The maps of a kind, whichever are won; those of the campaign from its beginning. */
const maps = (mapType: MAP_TYPE, name = 'IsPassMapTypeCount'): Way => ({
  fits: (task) => isPass(task, name) && Number(task.script!.mapType) === mapType,
  place: () => placeOfMap({ mapType, chapterId: 1 }),
});
const mapOf = (task: Task) =>
  isPass(task, 'IsPassMapCount') ? analysesChapterConfig.getMapInfoById(Number(task.script!.mapId)) : undefined;
/** One map, if it is of these kinds. */
const map = (kinds: readonly MAP_TYPE[]): Way => ({
  fits: (task) => kinds.includes(mapOf(task)?.mapType ?? MAP_TYPE.NONE),
  place: (task) => placeOfMap(mapOf(task)!),
});
const isFusionSeason = () =>
  accountServerData.getCurrentGroup() &&
  activityServerData.getGameActivityDataByActivityIndex(ACTIVITY_ID.PASS_RANK, FUSION_SEASON_INDEX);

/** In the order in which they are tried. */
const WAYS = {
  cardBag: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.COLLECT_CARD_COUNT,
    place: () => [FormPath.BAG_FORM],
  },
  monthCard: {
    fits: ({ script }) =>
      script?.taskScriptName === 'IsRoleInfo' && Number(script.taskRoleValueType) === TASK_ROLE_VALUE_TYPE.MONTH_CARD,
    place: () => [FormPath.SHOP_FROM, MONTH_CARD_TAB],
  },
  feature: {
    fits: ({ scriptType }) => scriptType in DIST_TASK_SCRIPT_TYPE_FORM,
    place({ scriptType }) {
      const link = DIST_TASK_SCRIPT_TYPE_FORM[scriptType]!;
      return placeAt(link.formPath, link.index);
    },
  },
  eliteDrops: maps(MAP_TYPE.ELITE, 'IsDropPropsCount'),
  elite: maps(MAP_TYPE.ELITE),
  goddess: maps(MAP_TYPE.GODDESS_COPY),
  firstChapter: maps(MAP_TYPE.BASE),
  fusion: { ...maps(MAP_TYPE.FUSION), place: () => (isFusionSeason() ? [FormPath.FUSION_FORM] : undefined) },
  tower: maps(MAP_TYPE.MAGIC_TOWER),
  guildTeam: maps(MAP_TYPE.GUILD_TEAM),
  fourPass: maps(MAP_TYPE.FOUR_PASS),
  stage: map(CHAPTER_MAP_TYPES),
  goddessStage: map([MAP_TYPE.GODDESS_COPY]),
  chosenChapter: { fits: (task) => isPass(task), place: () => placeOfMap(roleServerData.getChosenChapter()) },
  match: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.PVP,
    place: () => placeOfMap({ mapType: MAP_TYPE.PVP, chapterId: 0 }),
  },
} satisfies Record<string, Way>;

export type WayName = keyof typeof WAYS;

/** What achievements, the guild's tasks and role skills know. */
export const COMMON_WAYS: readonly WayName[] = [
  'monthCard',
  'feature',
  'eliteDrops',
  'elite',
  'tower',
  'fourPass',
  'stage',
  'chosenChapter',
];

/** What the lists of tasks know. */
export const TASK_WAYS: readonly WayName[] = [...COMMON_WAYS, 'goddess', 'firstChapter', 'guildTeam', 'match'];

/** What the tasks of the hidden activity know. */
export const ACTIVITY_WAYS: readonly WayName[] = [...TASK_WAYS, 'fusion', 'goddessStage'];

/** What role skills know. */
export const SKILL_WAYS: readonly WayName[] = [...COMMON_WAYS, 'cardBag'];

const IN_ORDER = Object.keys(WAYS) as readonly WayName[];

/** Nothing when none of the known ways fits. */
export function placeOfTask(
  scriptType: number,
  scripts: TaskScript | TaskScript[] | undefined,
  known: readonly WayName[],
): Place | undefined {
  const task: Task = { scriptType, script: Array.isArray(scripts) ? undefined : scripts };
  const name = IN_ORDER.find((way) => known.includes(way) && WAYS[way].fits(task));
  return name && WAYS[name].place(task);
}

/** The screens that listed the task make way for the one where it is done, once the player is there. */
export async function goToTask(place: Place | undefined, ...lists: string[]): Promise<void> {
  if (!place || !(await leadTo(...place))) return;
  for (const list of lists) if (list !== place[0]) formMgr.closeFormPath(list);
}
