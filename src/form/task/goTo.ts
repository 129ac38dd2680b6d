/** Finds the screen to which a task's button "立即前往" (go there) leads. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { TaskScript } from '../../config/records/task';
import { formMgr, type Place } from '../../core/formMgr';
import { DIST_TASK_SCRIPT_TYPE_FORM, placeAt } from '../../data/links';
import { roleServerData } from '../../data/roleServerData';
import { isFusionSeason } from '../../data/runningActivities';
import { MAP_TYPE, TASK_ROLE_VALUE_TYPE, TASK_SCRIPT_NAME, TASK_SCRIPT_TYPE } from '../../define';
import { CHAPTER_MAP_TYPES, FormPath, GODDESS_TAB, MONTH_CARD_TAB } from '../../define/client';
import { bringTo, leadTo } from '../../dialog/leadTo';

type Places = Partial<Record<number, Place>>;

/** Places that only some lists of tasks lead to. */
export interface Ways {
  /** By the type of the task's script, before all other ways. */
  readonly tasks?: Places;
  /** By the value of the role that the task asks for. */
  readonly roleValues?: Places;
  /** By the type of the maps on which the task wants wins. */
  readonly mapTypes?: Places;
  /** By the type of the one map that the task names. */
  readonly maps?: Places;
}

/** The ways of the lists of tasks. */
export const TASK_WAYS: Ways = {
  tasks: { [TASK_SCRIPT_TYPE.PVP]: [FormPath.SINGLE_MATCH_FORM] },
  roleValues: { [TASK_ROLE_VALUE_TYPE.MONTH_CARD]: [FormPath.SHOP_FROM, MONTH_CARD_TAB] },
  mapTypes: {
    [MAP_TYPE.GODDESS_COPY]: [FormPath.GODDESS_FORM, GODDESS_TAB.RUINS],
    [MAP_TYPE.BASE]: [FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 1],
    [MAP_TYPE.GUILD_TEAM]: [FormPath.GUILD_FORM],
  },
};

export const HIDDEN_TASK_WAYS: Ways = {
  ...TASK_WAYS,
  maps: { [MAP_TYPE.GODDESS_COPY]: [FormPath.GODDESS_FORM, GODDESS_TAB.RUINS] },
};

/** The ways of the goddess's role skills. */
export const SKILL_WAYS: Ways = { tasks: { [TASK_SCRIPT_TYPE.COLLECT_CARD_COUNT]: [FormPath.BAG_FORM] } };

/** The places for wins on a type of map that all lists know. */
const COMMON_MAP_TYPES: Places = {
  [MAP_TYPE.ELITE]: [FormPath.ELITE_FORM],
  [MAP_TYPE.MAGIC_TOWER]: [FormPath.MAGIC_TOWER_FORM],
  [MAP_TYPE.FOUR_PASS]: [FormPath.FOUR_MATCH_FORM],
  [MAP_TYPE.FUSION]: [FormPath.FUSION_FORM],
};

function placeOfMap(mapId: number, { maps = {} }: Ways): Place | undefined {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (!map) return;
  return CHAPTER_MAP_TYPES.includes(map.mapType)
    ? [FormPath.CHAPTER_FORM, map.mapType, map.chapterId]
    : maps[map.mapType];
}

function placeOfScript({ taskScriptName, mapType, mapId }: TaskScript, ways: Ways): Place | undefined {
  const type = Number(mapType);
  switch (taskScriptName) {
    case TASK_SCRIPT_NAME.IsDropPropsCount:
      return type === MAP_TYPE.ELITE ? [FormPath.ELITE_FORM] : undefined;
    case TASK_SCRIPT_NAME.IsPassMapTypeCount:
      return { ...COMMON_MAP_TYPES, ...ways.mapTypes }[type];
    case TASK_SCRIPT_NAME.IsPassMapCount:
      return placeOfMap(Number(mapId), ways);
  }
}

/** Battles without a place of their own are fought on the chapter map, where the player was last. */
function chosenChapter(): Place {
  const { mapType, chapterId } = roleServerData.getChosenChapter();
  return [FormPath.CHAPTER_FORM, mapType, chapterId];
}

/** Undefined for a task that has no place, or none now: the floating islands are closed between seasons. */
export function placeOfTask(
  scriptType: number,
  scripts: TaskScript | TaskScript[] | undefined,
  ways: Ways = {},
): Place | undefined {
  const script = Array.isArray(scripts) ? undefined : scripts;
  const ofRole = script?.taskScriptName === TASK_SCRIPT_NAME.IsRoleInfo && Number(script.taskRoleValueType);
  const special = (ofRole && ways.roleValues?.[ofRole]) || ways.tasks?.[scriptType];
  if (special) return special;
  const link = DIST_TASK_SCRIPT_TYPE_FORM[scriptType];
  if (link) return placeAt(link.formPath, link.index);
  if (scriptType !== TASK_SCRIPT_TYPE.PASS) return;
  const place = (script && placeOfScript(script, ways)) ?? chosenChapter();
  return place[0] === FormPath.FUSION_FORM && !isFusionSeason() ? undefined : place;
}

/** Closes `lists`, the screens that showed the task, and leads the player to its place. */
export async function goToTask(place: Place | undefined, ...lists: string[]): Promise<void> {
  for (const list of lists) formMgr.closeFormPath(list);
  // Only the guild has to be unlocked first.
  if (place) await (place[0] === FormPath.GUILD_FORM ? leadTo : bringTo)(...place);
}
