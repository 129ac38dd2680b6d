/**
 * Finds the screen to which a task's button "立即前往" (go there) leads. Each caller names the ways that it supports; the
 * first one that fits the task is taken.
 */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { MapInfo } from '../../config/records/chapter';
import type { TaskScript } from '../../config/records/task';
import { formMgr, type Place } from '../../core/formMgr';
import { DIST_TASK_SCRIPT_TYPE_FORM, placeAt } from '../../data/links';
import { placeOfMap, startOfMap } from '../../data/places';
import { roleServerData } from '../../data/roleServerData';
import { isFusionSeason } from '../../data/runningActivities';
import { MAP_TYPE, TASK_SCRIPT_TYPE, TASK_ROLE_VALUE_TYPE as VALUE } from '../../define';
import { FormPath, MONTH_CARD_TAB } from '../../define/client';
import { leadTo } from '../../dialog/leadTo';
import { slideTips } from '../../dialog/slideTips';

const CLOSED = '暂时去不了那里，过些时候再来看看';
/** For tasks that are done in many places, such as owning some cards. */
const NOWHERE = '照任务说的做就行，不用专门去哪里';

interface Task {
  scriptType: number;
  /** Undefined for a task with a list of scripts. */
  script?: TaskScript;
}

interface Way {
  fits(task: Task): boolean;
  /** Null while the place is closed. */
  place(task: Task): Place | null | undefined;
}

/**
 * The map type and the chapter whose battles count for a script. If the script names only a map type, this is the
 * chapter that the player has chosen for that type.
 */
function mapsOf({ mapId, mapType, chapterId }: TaskScript): Pick<MapInfo, 'mapType' | 'chapterId'> | undefined {
  if (Number(mapId)) return analysesChapterConfig.getMapInfoById(Number(mapId));
  const kind = Number(mapType);
  if (kind) return { mapType: kind, chapterId: roleServerData.getChosenChapterId(kind) };
  const [firstType] = Object.keys(analysesChapterConfig.getChapterInfoById(Number(chapterId))?.distMapTypes ?? {});
  return firstType ? { mapType: Number(firstType), chapterId: Number(chapterId) } : undefined;
}

function placeOfBattle(script?: TaskScript): Place | null | undefined {
  const maps = script && mapsOf(script);
  if (maps?.mapType === MAP_TYPE.FUSION && !isFusionSeason()) return null;
  return (maps && startOfMap(maps)) ?? chosenChapter();
}

const chosenChapter = () => placeOfMap(roleServerData.getChosenChapter());

/** Places where a value of the role can be raised. Tasks for any other value lead to the role screen, by `feature`. */
const PLACES_OF_ROLE_VALUES: Partial<Record<number, () => Place | undefined>> = {
  [VALUE.ROLE_LEVEL]: chosenChapter,
  [VALUE.COIN_VALUE]: chosenChapter,
  [VALUE.GUILD_LEVEL]: () => [FormPath.GUILD_FORM],
  [VALUE.CONTRIBUTION_LEVEL]: () => [FormPath.GUILD_FORM],
  [VALUE.FRIEND_NUM]: () => [FormPath.FRIEND_FORM],
  [VALUE.PVP_POINT]: () => [FormPath.SINGLE_MATCH_FORM],
  [VALUE.MAGIC_TOWER]: () => [FormPath.MAGIC_TOWER_FORM],
  [VALUE.MONTH_CARD]: () => [FormPath.SHOP_FROM, MONTH_CARD_TAB],
};
const placeOfRoleValue = (script?: TaskScript) =>
  script?.taskScriptName === 'IsRoleInfo' ? PLACES_OF_ROLE_VALUES[Number(script.taskRoleValueType)] : undefined;

/** The ways, in the order in which they are tried. */
const WAYS = {
  cardBag: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.COLLECT_CARD_COUNT,
    place: () => [FormPath.BAG_FORM],
  },
  roleValue: {
    fits: ({ script }) => placeOfRoleValue(script) !== undefined,
    place: ({ script }) => placeOfRoleValue(script)!(),
  },
  feature: {
    fits: ({ scriptType }) => scriptType in DIST_TASK_SCRIPT_TYPE_FORM,
    place({ scriptType }) {
      const link = DIST_TASK_SCRIPT_TYPE_FORM[scriptType]!;
      return placeAt(link.formPath, link.index);
    },
  },
  battle: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.PASS,
    place: ({ script }) => placeOfBattle(script),
  },
  match: {
    fits: ({ scriptType }) => scriptType === TASK_SCRIPT_TYPE.PVP,
    place: () => placeOfMap({ mapType: MAP_TYPE.PVP, chapterId: 0 }),
  },
} satisfies Record<string, Way>;

export type WayName = keyof typeof WAYS;

/** The ways that achievements, the guild's tasks and the town's current task support. */
export const COMMON_WAYS: readonly WayName[] = ['roleValue', 'feature', 'battle'];

/** The ways that the lists of tasks support. */
export const TASK_WAYS: readonly WayName[] = [...COMMON_WAYS, 'match'];

/** The ways that role skills support. */
export const SKILL_WAYS: readonly WayName[] = [...COMMON_WAYS, 'cardBag'];

const IN_ORDER = Object.keys(WAYS) as readonly WayName[];

/** Undefined when none of the `known` ways fits the task, and null while its place is closed. */
export function placeOfTask(
  scriptType: number,
  scripts: TaskScript | TaskScript[] | undefined,
  known: readonly WayName[],
): Place | null | undefined {
  const task: Task = { scriptType, script: Array.isArray(scripts) ? undefined : scripts };
  const name = IN_ORDER.find((way) => known.includes(way) && WAYS[way].fits(task));
  return name && WAYS[name].place(task);
}

/** Leads the player to the place where a task is done, then closes `lists`, the screens that showed the task. */
export async function goToTask(place: Place | null | undefined, ...lists: string[]): Promise<void> {
  // Between two seasons, an operator's lists may still name tasks on the islands.
  if (!place) return slideTips.addTips(place === null ? CLOSED : NOWHERE);
  if (!(await leadTo(...place))) return;
  for (const list of lists) if (list !== place[0]) formMgr.closeFormPath(list);
}
