/*
 * Collects the ids of the models that one model's scripts can create. The scripts of both branches
 * of each binding are gathered in one flat list; the name of a script's type then picks the fields
 * that hold ids from a fixed table. It goes one level deep: for what the created models create in
 * turn, call it again with their data.
 */
import { EXECUTE_SCRIPT_TYPE } from '../define';
import type { ExecuteScriptData, ExecuteScripts, ModelData } from '../protocols/records';

/**
 * Allows only fields that a script has beyond `ExecuteScriptData`, so a misspelt field doesn't
 * compile.
 */
type FieldsOf<Name extends keyof ExecuteScripts> = Exclude<keyof ExecuteScripts[Name], keyof ExecuteScriptData>;

/** For scripts that create models, the fields that contain the ids of these models. */
const CREATED_MODEL_FIELDS: { [Name in keyof ExecuteScripts]?: FieldsOf<Name>[] } = {
  onScriptCreateBullet: ['modelID'],
  onScriptCreateFire: ['modelID'],
  onScriptCreateBullet3Row: ['modelID'],
  onScriptCreateMouse1: ['modelID'],
  onScriptCreateBulletU: ['modelID'],
  onScriptCreateSlavePart4: ['modelID'],
  onScriptCreateWholeRow: ['modelID'],
  onScriptCreateSameTypeByColumn: ['modelID'],
  onScriptCreateSkill: ['modelID'],
  onScriptAllFoodSleep: ['modelID'],
  onScriptCreateBulletByAction: ['modelID'],
  onScriptAddChildModel: ['modelID'],
  onScriptCreateBulletURow: ['modelID'],
  onScriptMoreBullet: ['modelID'],
  onScriptCreateBulletU2: ['modelID'],
  onScriptCreateMouse2: ['modelID'],
  onScriptCreateBulletCollision: ['modelID'],
  onScriptCreateSpecialMouse: ['modelID'],
  onScriptCreateEightBullet: ['modelID'],
  onScriptCreateFireWithAttack: ['fireID'],
  onScriptCreateWithFoodPos: ['createID'],
  onScriptCreateWithColumn: ['createID'],
  onScriptCreateMouseHole: ['outModelID', 'inModelID'],
  onScriptTalentChangeAction: ['talentID'],
};

/**
 * All models that a model's scripts create, as a set {id: id}. May contain empty ids and talents, which loaders skip.
 */
export function createdModelIDs(data: ModelData): Record<string, string> {
  const ids: Record<string, string> = {};
  const scripts = data.arrActionList.flatMap((action) =>
    action.arrBindScript.flatMap((bind) => [...bind.arrExecuteList, ...bind.arrElseExecuteList]),
  );
  for (const script of scripts) {
    // Types that the table of fields doesn't list add nothing.
    const scriptName = EXECUTE_SCRIPT_TYPE[script.scriptType] as keyof ExecuteScripts;
    for (const field of CREATED_MODEL_FIELDS[scriptName] ?? []) {
      const id = String((script as Record<string, unknown>)[field] ?? '');
      // An id that several scripts share is stored once.
      ids[id] = id;
    }
  }
  return ids;
}
