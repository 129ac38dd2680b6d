/*
 * Checks placeOfTask, which turns a script type, a script and a table of ways into a form path
 * with its arguments. The rows show that the same script can lead to different places depending on
 * the table, and that without a table the common ways apply. An undefined result means that there
 * is nowhere to go.
 */
import { expect, it } from 'vitest';
import type { TaskScript } from '../../../src/config/records/task';
import { activityServerData } from '../../../src/data/activityServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { MAP_TYPE, TASK_ROLE_VALUE_TYPE, TASK_SCRIPT_TYPE } from '../../../src/define';
import { FormPath, ROLE_TEMP_DATA_ID } from '../../../src/define/client';
import { HIDDEN_TASK_WAYS, placeOfTask, SKILL_WAYS, TASK_WAYS } from '../../../src/form/task/goTo';
import { openAs } from '../../play/openAs';

const { COLLECT_CARD_COUNT, COMPLETE_TASK, PASS, PVP, ROLE_INFO } = TASK_SCRIPT_TYPE;
/**
 * The cast lets a row give only the fields that matter to it.
 */
const script = (taskScriptName: string, more: object) => ({ taskScriptName, ...more }) as TaskScript;
const passes = (mapType: number | string) => script('IsPassMapTypeCount', { mapType });
const passesMap = (mapId: number) => script('IsPassMapCount', { mapId });
const reaches = (taskRoleValueType: TASK_ROLE_VALUE_TYPE) => script('IsRoleInfo', { taskRoleValueType });
const monthCard = reaches(TASK_ROLE_VALUE_TYPE.MONTH_CARD);
const COMMON = undefined;
/**
 * The 3 is the chapter that the test stores as the player's chosen one. Rows expect it when the
 * script yields no usable chapter or screen of its own, for instance for stage 7, which does not
 * exist, or for a list of scripts, even one that names the elites.
 */
const CHOSEN = [FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 3];
const RUINS = [FormPath.GODDESS_FORM, 1];

it.each([
  ['a month card, before the row of its type', ROLE_INFO, monthCard, TASK_WAYS, [FormPath.SHOP_FROM, 2]],
  ['a month card, from an achievement', ROLE_INFO, monthCard, COMMON, [FormPath.ROLE_FORM, 0]],
  ['a level', ROLE_INFO, reaches(TASK_ROLE_VALUE_TYPE.ROLE_LEVEL), TASK_WAYS, [FormPath.ROLE_FORM, 0]],
  ['wins in normal stages', PASS, passes(MAP_TYPE.BASE), TASK_WAYS, [FormPath.CHAPTER_FORM, 1, 1]],
  ['wins in normal stages, from an achievement', PASS, passes(MAP_TYPE.BASE), COMMON, CHOSEN],
  ['a map type written as a text', PASS, passes('2'), COMMON, [FormPath.ELITE_FORM]],
  ['the goddess', PASS, passes(MAP_TYPE.GODDESS_COPY), TASK_WAYS, RUINS],
  ['the islands', PASS, passes(MAP_TYPE.FUSION), COMMON, [FormPath.FUSION_FORM]],
  ['a kind of maps that has no screen', PASS, passes(MAP_TYPE.SKY), TASK_WAYS, CHOSEN],
  ['drops of elites', PASS, script('IsDropPropsCount', { mapType: 2 }), COMMON, [FormPath.ELITE_FORM]],
  ['a stage', PASS, passesMap(10201), TASK_WAYS, [FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 2]],
  ['a stage that does not exist', PASS, passesMap(7), TASK_WAYS, CHOSEN],
  ['a list of scripts', PASS, [passes(MAP_TYPE.ELITE)], TASK_WAYS, CHOSEN],
  ['a collection, from a role skill', COLLECT_CARD_COUNT, undefined, SKILL_WAYS, [FormPath.BAG_FORM]],
  ['a match', PVP, undefined, HIDDEN_TASK_WAYS, [FormPath.SINGLE_MATCH_FORM]],
  ['a match, from an achievement', PVP, undefined, COMMON, undefined],
  ['other tasks', COMPLETE_TASK, undefined, TASK_WAYS, undefined],
])('leads to the place of %s', async (_name, scriptType, scripts, ways, place) => {
  await openAs('fresh');
  // The chapter is stored as the text '3' but expected as the number 3, so it has to be converted
  // on the way. Stage 10201 still leads to chapter 2, because a stage's own chapter goes before
  // the chosen one.
  roleServerData.distRoleTempDataList = { [ROLE_TEMP_DATA_ID.CHAPTER_ID]: '3' };
  expect(placeOfTask(scriptType, scripts, ways)).toEqual(place);
});

it('leads nowhere while the islands are closed', async () => {
  await openAs('fresh');
  // With an empty activity list the script that led to FUSION_FORM above gives no place at all,
  // not the chosen chapter.
  activityServerData.setGameActivityDataList([], 0);
  expect(placeOfTask(PASS, passes(MAP_TYPE.FUSION))).toBeUndefined();
});
