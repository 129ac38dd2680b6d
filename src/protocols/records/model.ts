/*
 * Describes a fighting model as a tree: a `ModelData` holds actions, an action holds bound
 * scripts, and each of these holds lists of trigger and effect scripts. The scripts come from two
 * tables that map a method name to its additional fields. `Scripts` turns a table into
 * compile-time types and `scriptOf` turns the same table into a schema, so both have to follow the
 * same rules. The constants are built when the module loads and refer to each other directly, so
 * each must stand below the ones that it uses.
 */
import { EXECUTE_SCRIPT_TYPE, TOUCH_SCRIPT_TYPE } from '../../define';
import { f, interfaceOf, list, literal, num, opt, record, type Type, text, type ValueOf } from '../schema';

/**
 * The centre and both corners of `BoxColliderData` use this record, so a change here alters every
 * collision box in models and actions.
 */
export const Vector = record(f('x', num), f('y', num), f('z', num));
export type Vector = ValueOf<typeof Vector>;

/** A collision box: its centre and two opposite corners, relative to the model. */
export const BoxColliderData = record(f('center', Vector), f('bottom', Vector), f('top', Vector), f('isCollider', num));
export type BoxColliderData = ValueOf<typeof BoxColliderData>;

/** The fields that all scripts have. `execScript` is the name of the method that runs the script. */
const scriptHeader = record(
  f('scriptType', num),
  f('scriptName', text),
  opt('scriptDesc', text, 3),
  f('execScript', text, 2),
);

/** The types of script fields that are not numbers. */
const scriptFieldTypes = {
  modelID: text,
  outModelID: text,
  inModelID: text,
  fireID: text,
  createID: text,
  arrActionIDs: list(num),
  arrMusicIDs: list(text),
  arrEntityIDList: list(text),
};

/**
 * Field names by method name. The type is loose enough for both script tables; `Scripts` gets the
 * exact names from the `typeof` of each table instead.
 */
type ScriptFields = Record<string, readonly string[]>;

/** The type of each script, by the name of the method that runs it. */
type Scripts<Types, Fields extends ScriptFields> = {
  /**
   * A name must occur both in the table and in the enumeration to get a type. `scriptType` and
   * `execScript` are taken out of the header because they are declared again below with the exact
   * values of this script, which leaves `scriptName` and the optional `scriptDesc`.
   */
  [N in keyof Fields & keyof Types]: Omit<ValueOf<typeof scriptHeader>, 'scriptType' | 'execScript'> & {
    /**
     * This is what tells the members of the union apart: after a comparison of `scriptType` with a
     * constant, the compiler knows which additional fields exist.
     */
    scriptType: Types[N];
    /**
     * The exact name exists only at compile time. In the schema, `execScript` is plain text from
     * `scriptHeader`, and the union there is built on `scriptType` alone.
     */
    execScript: N;
  } & {
    /**
     * Fields listed in `scriptFieldTypes` get their type from there, and the rest are numbers. For
     * `onScriptCheckTargetDie` this gives `targetCount: number` and `arrEntityIDList: string[]`.
     * An empty list, as for `onScriptNo`, adds no fields. `scriptOf` applies the same rule with
     * `?? num`, so a new field that isn't a number must be entered in `scriptFieldTypes`, or both
     * will treat it as a number.
     */
    [K in Fields[N][number]]: K extends keyof typeof scriptFieldTypes ? ValueOf<(typeof scriptFieldTypes)[K]> : number;
  };
};

/** The additional fields of each trigger script. */
const touchFields = {
  onScriptNo: [],
  onScriptRunTime: ['actionRunTime', 'runTimeType'],
  onScriptGoTrack: ['actionRunTime'],
  onScriptCollision: ['modelType', 'targetAttribute', 'collisionType', 'clearCollision'],
  onScriptCheckCDTimes: ['cdTime', 'slowCDTime', 'cdTimeType', 'slowCDTimeType'],
  onScriptCheckHp: ['hp'],
  onScriptActionFinish: [],
  onScriptCheckShieldHp: ['shieldHp'],
  onScriptCheckParentHp: ['hp'],
  onScriptIsInWater: [],
  onScriptNotMoveTimes: [],
  onScriptCheckHpPercent: ['hp'],
  onScriptCheckMovePosition: ['column', 'addColumn', 'offsetX', 'direction'],
  onScriptCheckMapFixedMouse: [],
  onScriptCheckSurplusHitCount: ['surplusHitCount'],
  onScriptCheckMasterPartCustomStatus: ['customStatus'],
  onScriptCheckSlavePartCustomStatus: ['allSlavePart', 'customStatus'],
  onScriptCheckSlavePart4Dies: [],
  onScriptCheckMasterPartDie: [],
  onScriptCheckDayStatus: [],
  onScriptCheckCustomStatus: ['customStatus'],
  onScriptBeAttacked: ['singleMaxAttacked'],
  onScriptIsLightField: [],
  onScriptCheckCamp: ['camp'],
  onScriptIsSameTypeByColumn: [],
  onScriptMeetFixedFood: [],
  onScriptFireCollectTime: [],
  onScriptIsOnPVP: [],
  onScriptCheckChildNode: ['modelID'],
  onScriptCheckRandomPer: [],
  onScriptBeAttackedCount: ['beAttackedType', 'beAttackedCount'],
  onScriptBeBoomCount: ['beBoomCount'],
  onScriptCheckTargetDie: ['targetCount', 'arrEntityIDList'],
  onScriptCheckMoveColumn: ['column', 'compare'],
  onScriptCheckMapFixedPos: [],
  onScriptCheckModelCount: ['modelCount'],
  onScriptCheckAttackType: ['attackType'],
} as const satisfies Record<keyof typeof TOUCH_SCRIPT_TYPE, readonly string[]>;

/** The additional fields of each effect script. */
const executeFields = {
  onScriptAttackOther: [
    'attackCount',
    'targetType',
    'decreaseHp',
    'percent',
    'attribute',
    'collisionType',
    'decreaseAttackType',
    'ignoreShield',
  ],
  onScriptDie: ['dieTime'],
  onScriptChangeAction: ['actionID', 'isContinue'],
  onScriptBreakTouch: [],
  onScriptCreateBullet: ['modelID', 'actionID', 'offsetX', 'offsetY', 'offsetZ', 'rotationType', 'missTime'],
  onScriptMovePos: ['modelType', 'moveTime', 'leftActionID', 'rightActionID'],
  onScriptClearCDTimes: [],
  onScriptCreateFire: ['modelID', 'fireCount', 'firePower', 'firePowerType'],
  onScriptCreateBullet3Row: ['modelID', 'offsetX', 'offsetZ', 'actionID', 'offsetRow'],
  onScriptChangeOrder: ['changeOrder'],
  onScriptCreateMouseHole: ['outModelID', 'inModelID', 'columnStart', 'columnEnd'],
  onScriptMoveModelAsSoon: ['offsetX'],
  onScriptJump: ['moveTargetX', 'jumpHeight', 'jumpTime', 'moveCantAttack', 'moveTargetZ'],
  onScriptMissTimes: ['missTime'],
  onScriptRandomPosition: ['columnStart', 'columnEnd', 'offsetX', 'canOnWater', 'noEntity', 'change'],
  onScriptJumpLadder: [
    'collisionIndex',
    'moveTargetX',
    'distance',
    'jumpTime',
    'moveCantAttack',
    'moveTargetZ',
    'collisionType',
  ],
  onScriptSetFoodParent: [],
  onScriptRemoveParent: [],
  onScriptCreateMouse1: ['modelID', 'offsetX', 'offsetZ', 'offsetY', 'actionID', 'columnType', 'bindData'],
  onScriptCreateBulletU: ['modelID', 'offsetX', 'offsetZ', 'distanceType', 'modelType', 'moveTargetZ'],
  onScriptHitOther: ['attackCount', 'targetType', 'hitCount', 'attribute'],
  onScriptRandomToFoodPos: [],
  onScriptChangePosZ: ['moveTargetZ', 'moveTime'],
  onScriptRemovePosFood: [],
  onScriptChangePosFoodPosZ: ['moveTargetZ', 'moveTime', 'missTime'],
  onScriptCreateSlavePart4: ['modelID'],
  onScriptRandomToAction: ['randomCount', 'arrActionIDs'],
  onScriptSetCustomStatus: ['customStatus'],
  onScriptSetSpeedToTarget: ['modelType', 'collisionIndex', 'defaultPosZ'],
  onScriptShockOther: ['modelType', 'decreaseShieldHP'],
  onScriptPlayMusic: ['randomCount', 'arrMusicIDs'],
  onScriptCreateWholeRow: ['modelID', 'modelType', 'createType', 'wholeRow', 'offsetRow'],
  onScriptSetAllPartCustomStatus: ['customStatus'],
  onScriptRandomPosition2: ['rowStart', 'rowEnd', 'columnStart', 'columnEnd', 'offsetX', 'change'],
  onScriptMoveRandomColumn: ['rowStart', 'rowEnd', 'columnStart', 'columnEnd', 'offsetX', 'speedX'],
  onScriptMoveByPos: ['distanceX', 'distanceY', 'distanceZ', 'moveTime'],
  onScriptMoveToGridCenter: [],
  onScriptCreateSameTypeByColumn: ['modelID', 'offsetX', 'offsetY'],
  onScriptCreateSkill: ['modelID', 'offsetColumn', 'offsetRow'],
  onScriptAddAllMouseHp: [],
  onScriptAllFoodSleep: ['modelID', 'effectTime', 'attribute'],
  onScriptChangeCollisionCube: ['offsetX', 'offsetY', 'offsetZ', 'collisionIndex'],
  onScriptMoveToRandomFood: ['moveTime', 'dieTime'],
  onScriptMoveToFixedPos: ['column', 'columnType', 'moveTime', 'row', 'rowType'],
  onScriptAddSelfHp: ['hp'],
  onScriptSetBounceAttack: ['starDouble'],
  onScriptCreateBulletByAction: [
    'modelID',
    'offsetX',
    'offsetY',
    'offsetZ',
    'actionID',
    'addChild',
    'offsetColumn',
    'checkGrid',
  ],
  onScriptRandomPosition3: ['columnStart', 'columnEnd', 'offsetX', 'offsetY', 'rowType', 'columnType'],
  onScriptRadomMoveX: ['columnStart', 'columnEnd', 'moveTime', 'offset', 'mapGridType'],
  onScriptAddCDTime: ['cdTime'],
  onScriptExchangeStarLevel: [],
  onScriptTalentChangeAction: ['talentID', 'talentActionID', 'firstActionID', 'randActionID'],
  onScriptAddChildModel: ['modelID', 'modelType', 'offsetX', 'offsetZ'],
  onScriptRemoveChildModel: ['modelID'],
  onScriptDecreaseSpeed: ['targetType', 'decreaseSpeedPer', 'collisionIndex'],
  onScriptDefenseAir: ['distance', 'addPercent'],
  onScriptCreateBulletURow: ['modelID', 'offsetX', 'offsetZ', 'startColumnZ'],
  onScriptMoreBullet: ['modelID', 'offsetX', 'offsetZ', 'delayTime', 'offsetY', 'randMove', 'rotationType'],
  onScriptFireAutoFly: [],
  onScriptCreateBulletU2: ['modelID', 'offsetX', 'offsetZ', 'startColumnZ'],
  onScriptAttractFires: ['offsetZ', 'actionID'],
  onScriptRemoveChildren: [],
  onScriptRemoveRandFood: ['count'],
  onScriptSetHideStatus: ['hideTime'],
  onScriptCreateMouse2: ['modelID', 'offsetX', 'offsetY', 'actionID', 'columnType'],
  onScriptCreateFireWithAttack: ['attackCount', 'targetType', 'firePower', 'fireID', 'attribute', 'collisionIndex'],
  onScriptSetVertigoTime: ['vertigoTime'],
  onScriptCreateWithFoodPos: ['count', 'createID', 'createType', 'putOn', 'offsetX', 'offsetZ'],
  onScriptCreateWithColumn: ['column', 'columnType', 'createID', 'createType', 'count'],
  onScriptClearBeAttackedCount: [],
  onScriptCreateBulletCollision: [
    'modelID',
    'offsetX',
    'offsetY',
    'actionID',
    'modelType',
    'attribute',
    'collisionIndex',
  ],
  onScriptAttackBuff: ['targetType', 'attribute', 'collisionIndex', 'attackExPercent', 'attackExTime'],
  onScriptMagmaAttack: ['attackCount', 'increaseSpeedPer', 'decreaseHp'],
  onScriptRandMovePos: ['modelType', 'moveTime', 'leftActionID', 'rightActionID'],
  onScriptFrozenModels: ['frozenType', 'modelType', 'collisionIndex', 'frozenTime'],
  onScriptCreateSpecialMouse: ['mapType', 'modelID', 'offsetX', 'offsetY', 'actionID'],
  onScriptReleaseIceFreezing: ['modelID'],
  onScriptCreateEightBullet: [
    'modelID',
    'actionID',
    'direction',
    'bulletCount',
    'offsetX',
    'offsetY',
    'offsetZ',
    'missTime',
  ],
  onScriptClearMenuCardCdTime: ['clearType', 'rangeGridCount'],
  onScriptMagnetizeEnemy: ['magnetizeTime'],
  onScriptVerticalRotation: ['rotationCount'],
} as const satisfies Record<keyof typeof EXECUTE_SCRIPT_TYPE, readonly string[]>;

/** The ids with which the types of trigger scripts are sent, since these differ from their script types. */
const touchMemberIds = [0, 1, 3, 8, 2, 4, 10, 5, 11, 20, 12, 13, 7, 14, 6, 15, 16, 17, 18, 19, 9];

/**
 * The type of any script: the common fields, and those of one script. The constant `scriptType` tells which one it is.
 */
function scriptOf<T>(types: Record<string, string | number>, fields: ScriptFields, memberIds: number[] = []): Type<T> {
  // Each row of the table becomes one member of the union. A member's id comes from its script
  // type and not from its position, so rows can be moved without changing any id.
  const members = Object.entries(fields).map(([name, own]) => {
    // The enumeration object is typed with strings or numbers as values, so the result is made a
    // number for the literal and for the index into `memberIds`. A name that is missing there
    // would give NaN; the `satisfies` clauses of both tables prevent this by requiring exactly the
    // names of the enumeration.
    const scriptType = Number(types[name]);
    // The fields keep the order of the table and come after `scriptType`. No number is passed to
    // `f` here, unlike for `scriptDesc` and `execScript` in the header.
    const ownFields = own.map((field) => f(field, (scriptFieldTypes as Record<string, Type>)[field] ?? num));
    // With `touchMemberIds`, script type 2 gets id 3 and type 9 gets id 20. That list holds each
    // number from 0 to 20 once, so type 21 and higher, which lie past its end, keep their own
    // number without clashing. Without a list, every id equals the script type.
    return {
      id: memberIds[scriptType] ?? scriptType,
      type: interfaceOf([f('scriptType', literal(scriptType)), ...ownFields]),
    };
  });
  // A script has to match both parts: the common header and one member of the union. `scriptType`
  // is therefore described twice, as any number in the header and as one fixed number in the
  // member. The result is typed as `Type<T>`, but nothing here checks `T` against the node; they
  // agree because callers derive both from the same table.
  return {
    node: {
      type: 'Intersection',
      members: [
        { id: 0, type: scriptHeader.node },
        { id: 4, type: { type: 'Union', members } },
      ],
    },
  };
}

/**
 * One type per trigger, by method name, so `TouchScripts['onScriptCheckHp']` is the script with
 * the additional field `hp`.
 */
export type TouchScripts = Scripts<typeof TOUCH_SCRIPT_TYPE, typeof touchFields>;
/**
 * Indexing with all keys gives the union of the trigger scripts, which can be narrowed by
 * `scriptType` or `execScript`.
 */
export type TouchScriptData = TouchScripts[keyof TouchScripts];
/**
 * The type argument must be given, since `scriptOf` can't infer it from its parameters.
 * `touchMemberIds` is needed here only; leaving it out would change the ids of most of the first
 * 21 script types.
 */
export const TouchScriptData = scriptOf<TouchScriptData>(TOUCH_SCRIPT_TYPE, touchFields, touchMemberIds);

/**
 * The counterpart of `TouchScripts` for effects, made from the other table by the same rules.
 */
export type ExecuteScripts = Scripts<typeof EXECUTE_SCRIPT_TYPE, typeof executeFields>;
export type ExecuteScriptData = ExecuteScripts[keyof ExecuteScripts];
/**
 * No id list is passed, so each effect is sent with its script type as id. Renumbering the
 * enumeration would therefore change the ids as well.
 */
export const ExecuteScriptData = scriptOf<ExecuteScriptData>(EXECUTE_SCRIPT_TYPE, executeFields);

/**
 * `arrTouchList` takes trigger scripts, and the other two lists both take effect scripts. Triggers
 * and effects have separate enumerations, so a `scriptType` only has a meaning together with the
 * list that it stands in.
 */
export const BindScriptData = record(
  f('bindScriptID', num),
  f('bindScriptName', text),
  f('arrTouchList', list(TouchScriptData)),
  f('arrExecuteList', list(ExecuteScriptData)),
  f('arrElseExecuteList', list(ExecuteScriptData)),
);
export type BindScriptData = ValueOf<typeof BindScriptData>;

/** One action of a model with the scripts bound to it. */
export const ActionData = record(
  f('actionID', num),
  f('replaceID', num),
  f('speedXParaValue', num),
  f('speedY', num),
  f('speedXIceParaValue', num),
  f('isUseShield', num),
  f('isHideStatus', num),
  f('isShowWave', num),
  f('isGodStatus', num),
  f('isDieStatus', num),
  f('collisionStatus', num),
  f('totalFrame', num),
  f('actionName', text),
  f('textureName', text),
  opt('attackCollisionCube', BoxColliderData),
  opt('defenseCollisionCube', BoxColliderData),
  f('arrBindScript', list(BindScriptData)),
);
/**
 * Both collision boxes can be absent, so check them before use. `ModelData` has an optional
 * `defenseCollisionCube` too, but keeps its attack boxes as a list, where an action has a single
 * one.
 */
export type ActionData = ValueOf<typeof ActionData>;

/** How a model fights: base values, collision boxes and actions. */
export const ModelData = record(
  f('modelID', text),
  f('resourceID', text),
  f('initialActionID', num),
  f('cardActionID', num),
  f('hpParaValue', num),
  f('shieldHpParaValue', num),
  f('attackParaValue', num),
  f('attribute', num),
  f('hitCount', num),
  f('needModelID', text),
  f('bgModelID', num),
  f('attackType', num),
  f('autoCheckHpDie', num),
  f('ignoreShield', num),
  f('layer', num),
  opt('modelName', text),
  opt('modelDesc', text),
  f('modelType', num),
  f('mapHashValue', num),
  opt('arrAttackCollisionCubes', list(BoxColliderData)),
  opt('defenseCollisionCube', BoxColliderData),
  f('arrActionList', list(ActionData)),
  f('scale', num),
);
/**
 * The derived type reaches down to the single script, so code that walks from `arrActionList`
 * through `arrBindScript` to a script can narrow it without casts.
 */
export type ModelData = ValueOf<typeof ModelData>;
