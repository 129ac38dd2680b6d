/** The bound scripts of an action, and the three lists of scripts in each. */
import { fixed } from '../../../define/fixed';
import type { BindScriptData } from '../../../protocols/records';
import { battleScripts, type ScriptRow } from '../../../scene/battle/script/battleScripts';

/** A script of any type, or without a type yet. All fields that `ScriptRow` doesn't have are its parameters. */
export type Script = ScriptRow & Record<string, unknown>;

export enum SCRIPT_KIND {
  /** Triggers: they check, in each logic frame, whether something has happened. */
  TOUCH = 0,
  /** Effects that run when all triggers are met. */
  EXECUTE = 1,
  /** Effects that run otherwise. */
  ELSE = 2,
}

const effects = {
  types: battleScripts.arrExecuteScriptData,
  tips: fixed.distExecuteScriptTips,
  complete: (script: Script) => fixed.getBattleExecuteScriptByType(script),
};

export const SCRIPT_KINDS = {
  [SCRIPT_KIND.TOUCH]: {
    list: 'arrTouchList',
    name: '触发脚本',
    types: battleScripts.arrTouchScriptData,
    tips: fixed.distTouchScriptTips,
    complete: (script: Script) => fixed.getBattleTouchScriptByType(script),
  },
  [SCRIPT_KIND.EXECUTE]: { list: 'arrExecuteList', name: '执行脚本', ...effects },
  [SCRIPT_KIND.ELSE]: { list: 'arrElseExecuteList', name: '非执行脚本', ...effects },
} as const;

/** The scripts of this kind: the list itself, not a copy. */
export const scriptsOf = (bound: BindScriptData, kind: SCRIPT_KIND): Script[] => bound[SCRIPT_KINDS[kind].list];

export function nextBindScript(bound: readonly BindScriptData[]): BindScriptData {
  const bindScriptID = Math.max(0, ...bound.map((one) => one.bindScriptID)) + 1;
  const bindScriptName = `Bind${bindScriptID}`;
  return { bindScriptID, bindScriptName, arrTouchList: [], arrExecuteList: [], arrElseExecuteList: [] };
}

export const untypedScript = (): Script => ({ scriptType: 0, scriptName: 'scriptName', execScript: 'execScript' });

/** Sets the type of a script. With the same type, its parameters stay; another type begins with its own ones. */
export function withType(script: Script, kind: SCRIPT_KIND, { scriptType, scriptName, execScript }: ScriptRow): Script {
  const header = { scriptType, scriptName, execScript };
  return script.scriptType === scriptType ? { ...script, ...header } : SCRIPT_KINDS[kind].complete(header);
}

export const describeType = (kind: SCRIPT_KIND, scriptType: number): string =>
  SCRIPT_KINDS[kind].types.find((row) => row.scriptType === scriptType)?.scriptDesc ?? '';

/** Removes exactly this object, since the list may contain others that are equal to it. */
export function removeRecord<T>(list: T[], record: T): void {
  if (list.includes(record)) list.splice(list.indexOf(record), 1);
}
