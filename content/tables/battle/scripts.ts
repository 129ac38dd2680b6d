/** Helpers to write the behaviour of models: conditions, effects, and actions that bind them. */
import { blankAction } from '../../../src/config/blankAction';
import { EXECUTE_SCRIPT_TYPE, MODEL_TYPE, TOUCH_SCRIPT_TYPE } from '../../../src/define';
import { fixed } from '../../../src/define/fixed';
import type {
  ActionData,
  BindScriptData,
  BoxColliderData,
  ExecuteScriptData,
  ExecuteScripts,
  TouchScriptData,
  TouchScripts,
} from '../../../src/protocols/records';
import { battleScripts } from '../../../src/scene/battle/script/battleScripts';
import { NOISES, type Noise } from './noises';

type Parameters<Script> = Partial<Omit<Script, 'scriptType' | 'scriptName' | 'execScript' | 'scriptDesc'>>;

const TYPES = [...battleScripts.arrTouchScriptData, ...battleScripts.arrExecuteScriptData];
/** The name of a script in the editor's lists. */
const labelOf = (name: string) => TYPES.find(({ execScript }) => execScript === name)?.scriptName ?? name;

/** A condition; parameters that are left out have the editor's defaults. */
export function touch<Name extends keyof TouchScripts>(name: Name, parameters: Parameters<TouchScripts[Name]> = {}) {
  const head = { scriptType: TOUCH_SCRIPT_TYPE[name], scriptName: labelOf(name), execScript: name };
  return { ...fixed.getBattleTouchScriptByType(head), ...parameters } as unknown as TouchScriptData;
}

/** An effect; parameters that are left out have the editor's defaults. */
export function run<Name extends keyof ExecuteScripts>(name: Name, parameters: Parameters<ExecuteScripts[Name]> = {}) {
  const head = { scriptType: EXECUTE_SCRIPT_TYPE[name], scriptName: labelOf(name), execScript: name };
  return { ...fixed.getBattleExecuteScriptByType(head), ...parameters } as unknown as ExecuteScriptData;
}

// Conditions.
export const finished = touch('onScriptActionFinish');
export const always: TouchScriptData[] = [];
export const beaten = touch('onScriptCheckHp', { hp: 0 });
export const atFrame = (actionRunTime: number) => touch('onScriptGoTrack', { actionRunTime });
export const after = (actionRunTime: number) => touch('onScriptRunTime', { actionRunTime });
/** The card's own interval since the last attack is over. */
export const ready = touch('onScriptCheckCDTimes', { cdTimeType: 1, slowCDTimeType: 1 });
/** Attack cube `index` touches something of that type. */
export const meets = (modelType: MODEL_TYPE, index = 0) =>
  touch('onScriptCollision', { modelType, collisionType: index });
export const meetsEnemy = meets(MODEL_TYPE.ENEMY);
export const meetsCard = meets(MODEL_TYPE.CARD);

// Effects.
export const change = (actionID: number) => run('onScriptChangeAction', { actionID });
export const die = run('onScriptDie');
export const restartInterval = run('onScriptClearCDTimes');
/** Hits the nearest `attackCount` models that attack cube 0 touches. */
export const attack = (targetType: MODEL_TYPE, attackCount = 1) =>
  run('onScriptAttackOther', { targetType, attackCount });
export const EVERYONE = 99;
/** Plays one of these noises by chance. */
export const sound = (...noises: Noise[]) =>
  run('onScriptPlayMusic', { randomCount: noises.length, arrMusicIDs: noises.map((noise) => NOISES[noise]) });

export interface Binding {
  touches: TouchScriptData[];
  effects: ExecuteScriptData[];
  otherwise: ExecuteScriptData[];
}

/**
 * In each frame, `effects` run if all conditions hold, and `otherwise` if not. A list that ends with a change of action
 * starts the new action's scripts at once.
 */
export const when = (
  touches: TouchScriptData[],
  effects: ExecuteScriptData[],
  otherwise: ExecuteScriptData[] = [],
): Binding => ({ touches, effects, otherwise });

/** What an action's attack cubes look for. */
export const SEES = {
  nothing: 0,
  cards: 1 << MODEL_TYPE.CARD,
  enemies: 1 << MODEL_TYPE.ENEMY,
  bullets: 1 << MODEL_TYPE.BULLET,
};

type Bound = Omit<BindScriptData, 'bindScriptID' | 'bindScriptName'>;
const bound = ({ touches, effects, otherwise }: Binding): Bound => ({
  arrTouchList: touches,
  arrExecuteList: effects,
  arrElseExecuteList: otherwise,
});
const numbered = (scripts: Bound[]): BindScriptData[] =>
  scripts.map((script, index) => ({ ...script, bindScriptID: index, bindScriptName: `Bind${index}` }));

/** One action. Its name is that of the animation; times are in logic frames, 15 a second. */
export function action(
  actionID: number,
  actionName: string,
  totalFrame: number,
  bindings: Binding[],
  more: Partial<ActionData> = {},
): ActionData {
  return {
    ...blankAction(),
    actionID,
    replaceID: -1,
    collisionStatus: SEES.nothing,
    totalFrame,
    actionName,
    arrBindScript: numbered(bindings.map(bound)),
    ...more,
  };
}

/** The action with more bindings, which run before its own. */
export const before = (bindings: Binding[], own: ActionData): ActionData => ({
  ...own,
  arrBindScript: numbered([...bindings.map(bound), ...own.arrBindScript]),
});

/** Walking speed in hundredths of a pixel a frame. A chilled model moves at half of it. */
export const walking = (speed: number): Partial<ActionData> => ({
  speedXParaValue: speed,
  speedXIceParaValue: Math.trunc(speed / 2),
});

type Span = readonly [from: number, to: number];

/** A collision box around the model's feet. Neighbouring rows lie 70 apart: the usual depth keeps to the own row. */
export function cube([left, right]: Span, [low, high]: Span = [0, 60], [front, back]: Span = [-8, 8]): BoxColliderData {
  return {
    center: { x: (left + right) / 2, y: (front + back) / 2, z: (low + high) / 2 },
    bottom: { x: left, y: front, z: low },
    top: { x: right, y: back, z: high },
    isCollider: 1,
  };
}

/** Reaches over this cell and `cells` more in all directions. */
export const around = (cells: number) => {
  const reach = cells * 70 + 30;
  return cube([-reach, reach], [-20, 120], [-cells * 70 - 5, cells * 70 + 5]);
};
