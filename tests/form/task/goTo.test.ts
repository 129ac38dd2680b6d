import { expect, it } from 'vitest';
import type { TaskScript } from '../../../src/config/records/task';
import { activityServerData } from '../../../src/data/activityServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { MAP_TYPE, TASK_ROLE_VALUE_TYPE, TASK_SCRIPT_TYPE } from '../../../src/define';
import { FormPath, ROLE_TEMP_DATA_ID } from '../../../src/define/client';
import { COMMON_WAYS, goToTask, placeOfTask, SKILL_WAYS, TASK_WAYS } from '../../../src/form/task/goTo';
import { openAs } from '../../play/openAs';

const { COLLECT_CARD_COUNT, PASS, PVP, ROLE_INFO } = TASK_SCRIPT_TYPE;
const script = (taskScriptName: string, more: object) => ({ taskScriptName, ...more }) as TaskScript;
const passes = (mapType: number | string) => script('IsPassMapTypeCount', { mapType });
const reaches = (taskRoleValueType: TASK_ROLE_VALUE_TYPE) => script('IsRoleInfo', { taskRoleValueType });
const monthCard = reaches(TASK_ROLE_VALUE_TYPE.MONTH_CARD);
const CHOSEN = [FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 3];

it.each([
  ['a month card, before the row of its type', ROLE_INFO, monthCard, TASK_WAYS, [FormPath.SHOP_FROM, 2]],
  ['a month card, from the strip of the town', ROLE_INFO, monthCard, COMMON_WAYS, [FormPath.SHOP_FROM, 2]],
  [
    'points of the arena',
    ROLE_INFO,
    reaches(TASK_ROLE_VALUE_TYPE.PVP_POINT),
    COMMON_WAYS,
    [FormPath.SINGLE_MATCH_FORM],
  ],
  ['a level, which battles raise', ROLE_INFO, reaches(TASK_ROLE_VALUE_TYPE.ROLE_LEVEL), TASK_WAYS, CHOSEN],
  ['life, which only the role tells', ROLE_INFO, reaches(TASK_ROLE_VALUE_TYPE.HP), TASK_WAYS, [FormPath.ROLE_FORM, 0]],
  ['wins in normal stages', PASS, passes(MAP_TYPE.BASE), TASK_WAYS, CHOSEN],
  ['a map type written as a text', PASS, passes('2'), COMMON_WAYS, [FormPath.ELITE_FORM]],
  ['the goddess', PASS, passes(MAP_TYPE.GODDESS_COPY), COMMON_WAYS, [FormPath.GODDESS_FORM, 1]],
  ['the couples', PASS, passes(MAP_TYPE.COUPLE_COPY), COMMON_WAYS, [FormPath.MARRY_FORM]],
  ['a kind of maps that has no screen', PASS, passes(MAP_TYPE.SKY), COMMON_WAYS, CHOSEN],
  ['a stage', PASS, script('IsPassMapCount', { mapId: 10201 }), TASK_WAYS, [FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 2]],
  ['a stage that does not exist', PASS, script('IsPassMapCount', { mapId: 7 }), TASK_WAYS, CHOSEN],
  ['a list of scripts', PASS, [passes(MAP_TYPE.ELITE)], TASK_WAYS, CHOSEN],
  ['a collection, from a role skill', COLLECT_CARD_COUNT, undefined, SKILL_WAYS, [FormPath.BAG_FORM]],
  ['a match', PVP, undefined, TASK_WAYS, [FormPath.SINGLE_MATCH_FORM]],
  ['a match, where that way is unknown', PVP, undefined, COMMON_WAYS, undefined],
])('leads to the place of %s', async (_name, scriptType, scripts, known, place) => {
  await openAs('fresh');
  roleServerData.distRoleTempDataList = { [ROLE_TEMP_DATA_ID.CHAPTER_ID]: '3' };
  expect(placeOfTask(scriptType, scripts, known)).toEqual(place);
});

it('says that nobody can go to the islands between two seasons', async () => {
  const me = await openAs('fresh');
  activityServerData.setGameActivityDataList([], 0);
  await me.finish(goToTask(placeOfTask(PASS, passes(MAP_TYPE.FUSION), TASK_WAYS)));
  expect(me.toasts).toEqual(['暂时去不了那里，过些时候再来看看']);
});

it('says that a task that is done anywhere has no place of its own', async () => {
  const me = await openAs('fresh');
  await me.finish(goToTask(placeOfTask(COLLECT_CARD_COUNT, script('IsHaveCardCount', {}), TASK_WAYS)));
  expect(me.toasts).toEqual(['照任务说的做就行，不用专门去哪里']);
});
