/*
 * Joins the script types of conditions and effects with Chinese labels and help texts, and serves
 * the result in two shapes. Each name table is walked entry by entry: its key is looked up in the
 * matching enum for the number and in the help table for a text, which gives the rows. The rows in
 * turn are folded into maps that lead from a script's number to the name of its function. All of
 * this happens once, while the module loads, and the single exported instance holds the outcome. A
 * name table therefore decides what exists here: a type without a label appears in neither the
 * rows nor the map.
 */
import { EXECUTE_SCRIPT_TYPE, TOUCH_SCRIPT_TYPE } from '../../../define';

/** A type of script as the editor offers it. `execScript` is the name of the function that runs it. */
export interface ScriptRow {
  /**
   * Key of the lookup maps. Conditions and effects take their numbers from separate enums, so a
   * number means something only together with the list that it came from.
   */
  scriptType: number;
  execScript: string;
  /**
   * Only a label, and not unique: onScriptAttackOther and onScriptHitOther are both shown as 攻击其他.
   * Tell rows apart by their number or function name.
   */
  scriptName: string;
  /**
   * The property is absent, not undefined, on rows without help.
   */
  scriptDesc?: string;
}

/**
 * Keys must be members of the enum, so a misspelt function name does not compile. Because of
 * Partial, a member without a label does compile, and is silently left out.
 */
type Names<Types> = Partial<Record<keyof Types, string>>;

/**
 * Rows come out in the order of these keys, so moving a line here also moves it in
 * arrTouchScriptData.
 */
const TOUCH_NAMES: Names<typeof TOUCH_SCRIPT_TYPE> = {
  onScriptRunTime: '运行时间',
  onScriptGoTrack: '转到轨迹',
  onScriptCollision: '检查碰撞框',
  onScriptCheckCDTimes: '检查CD',
  onScriptCheckHp: '检查血量',
  onScriptActionFinish: '动作完成',
  onScriptCheckShieldHp: '检查盾牌血量',
  onScriptCheckParentHp: '父类血量',
  onScriptIsInWater: '是否在水中',
  onScriptNotMoveTimes: '不移动时间',
  onScriptCheckHpPercent: '检查血量百分比',
  onScriptCheckMovePosition: '检查移动点',
  onScriptCheckMapFixedMouse: '检查地图固定老鼠',
  onScriptCheckSurplusHitCount: '检查剩余次数',
  onScriptCheckMasterPartCustomStatus: '检查主体状态',
  onScriptCheckSlavePartCustomStatus: '检查附属状态',
  onScriptCheckSlavePart4Dies: '检查附属死亡4',
  onScriptCheckMasterPartDie: '检查主体死亡',
  onScriptCheckDayStatus: '检查日常状态',
  onScriptCheckCustomStatus: '自定义状态',
  onScriptBeAttacked: '被攻击',
  onScriptIsLightField: '是否有灯光',
  onScriptCheckCamp: '检查阵营',
  onScriptIsSameTypeByColumn: '是否相同列',
  onScriptMeetFixedFood: '遇见固定卡片',
  onScriptFireCollectTime: '火苗收集时间',
  onScriptIsOnPVP: '检查pvp模式',
  onScriptCheckChildNode: '检查子节点',
  onScriptCheckRandomPer: '随机部分',
  onScriptBeAttackedCount: '被攻击次数',
  onScriptBeBoomCount: '被炸弹次数',
  onScriptCheckTargetDie: '检查目标后死亡',
  onScriptCheckMoveColumn: '检查移动到某一列',
  onScriptCheckMapFixedPos: '检查移动到某一个点',
  onScriptCheckModelCount: '检查模型数量',
  onScriptCheckAttackType: '检查攻击类型',
};

/** Names of the effects, in the order in which the editor lists them. */
const EXECUTE_NAMES: Names<typeof EXECUTE_SCRIPT_TYPE> = {
  onScriptAttackOther: '攻击其他',
  onScriptDie: '死亡',
  onScriptChangeAction: '切换动作',
  onScriptBreakTouch: '返回触发脚本',
  onScriptCreateBullet: '创建子弹',
  onScriptMovePos: '移动位置',
  onScriptRandMovePos: '随机移动',
  onScriptClearCDTimes: '清理cd时间',
  onScriptCreateFire: '创建火苗',
  onScriptCreateBullet3Row: '创建3行子弹',
  onScriptChangeOrder: '切换顺序',
  onScriptCreateMouseHole: '创建老鼠洞',
  onScriptMoveModelAsSoon: '立刻移动模型',
  onScriptJump: '跳跃',
  onScriptMissTimes: 'miss时间',
  onScriptRandomPosition: '随机位置',
  onScriptJumpLadder: '跳过梯子',
  onScriptSetFoodParent: '设置卡片父类',
  onScriptRemoveParent: '移除父类',
  onScriptCreateMouse1: '创建老鼠1',
  onScriptCreateBulletU: '创建老鼠U',
  onScriptHitOther: '攻击其他',
  onScriptRandomToFoodPos: '随机到卡片位置',
  onScriptChangePosZ: '切换Z轴位置',
  onScriptRemovePosFood: '移除位置卡片',
  onScriptChangePosFoodPosZ: '切换卡片Z位置',
  onScriptCreateSlavePart4: '创建从属部件4',
  onScriptRandomToAction: '随机到动作',
  onScriptSetCustomStatus: '设置自定义状态',
  onScriptSetSpeedToTarget: '设置目标速度',
  onScriptShockOther: '电击其他',
  onScriptPlayMusic: '播放音效',
  onScriptCreateWholeRow: '创建整行',
  onScriptSetAllPartCustomStatus: '设置所有部件状态',
  onScriptRandomPosition2: '随机位置2',
  onScriptMoveRandomColumn: '移动半径柱',
  onScriptMoveByPos: '按位置移动',
  onScriptMoveToGridCenter: '移动到格子中央',
  onScriptCreateSameTypeByColumn: '按列创建相同类型',
  onScriptCreateSkill: '创建技能',
  onScriptAddAllMouseHp: '添加所有老鼠血量',
  onScriptAllFoodSleep: '随眠所有卡片',
  onScriptChangeCollisionCube: '切换碰撞框',
  onScriptMoveToRandomFood: '移动到随机卡片',
  onScriptMoveToFixedPos: '移动到固定位置',
  onScriptAddSelfHp: '添加自己的血量',
  onScriptSetBounceAttack: '设置弹跳攻击',
  onScriptCreateBulletByAction: '按动作创建子弹',
  onScriptRandomPosition3: '随机位置3',
  onScriptRadomMoveX: '随机移动X轴',
  onScriptAddCDTime: '添加CD时间',
  onScriptExchangeStarLevel: '改变星级等级',
  onScriptTalentChangeAction: '切换天赋动作',
  onScriptAddChildModel: '添加子模块',
  onScriptRemoveChildModel: '移动子模块',
  onScriptDecreaseSpeed: '降低速度',
  onScriptDefenseAir: '防空',
  onScriptCreateBulletURow: '创建U子弹行',
  onScriptMoreBullet: '更多子弹',
  onScriptFireAutoFly: '火苗自动收集',
  onScriptCreateBulletU2: '创建子弹U2',
  onScriptAttractFires: '吸引火苗',
  onScriptRemoveChildren: '移除所有子节点',
  onScriptRemoveRandFood: '移除随机卡片',
  onScriptSetHideStatus: '设置隐身状态',
  onScriptCreateMouse2: '创建老鼠2',
  onScriptCreateFireWithAttack: '创建火焰攻击',
  onScriptSetVertigoTime: '设置眩晕时间',
  onScriptCreateWithFoodPos: '创建卡片位置',
  onScriptCreateWithColumn: '创建列',
  onScriptClearBeAttackedCount: '清理被攻击次数',
  onScriptCreateBulletCollision: '创建子弹碰撞框',
  onScriptAttackBuff: '攻击buff',
  onScriptMagmaAttack: '岩浆攻击',
  onScriptFrozenModels: '冰冻模型',
  onScriptCreateSpecialMouse: '创建特殊老鼠',
  onScriptReleaseIceFreezing: '释放冰冻卡牌',
  onScriptCreateEightBullet: '创建八方向子弹',
  onScriptClearMenuCardCdTime: '清理菜单卡牌CD',
  onScriptMagnetizeEnemy: '吸引老鼠',
  onScriptVerticalRotation: '垂直转向',
};

/** Help that the editor shows under a script. */
const DESCRIPTIONS: Record<string, string> = {
  onScriptCheckAttackType: 'attackType 18 =垂直转向',
  onScriptClearMenuCardCdTime: 'clearType 1:单体,2:范围 3:所有  rangeGridCount 1=3x3,2=5x5 ',
  onScriptMagnetizeEnemy: 'magnetizeTime 磁性时间 ',
  onScriptVerticalRotation: '',
};

/** What the editor knows about the types of scripts. */
export class BattleScripts {
  /**
   * The rows must be initialised before the maps below, since class fields are set from top to
   * bottom and the maps read them through this.
   */
  readonly arrTouchScriptData = rowsOf(TOUCH_SCRIPT_TYPE, TOUCH_NAMES);
  readonly arrExecuteScriptData = rowsOf(EXECUTE_SCRIPT_TYPE, EXECUTE_NAMES);
  /** Names of the functions that test conditions, by type of script. */
  readonly distTouchScriptData = operationsOf(this.arrTouchScriptData);
  /** Names of the functions that run effects, by type of script. */
  readonly distExecuteScriptData = operationsOf(this.arrExecuteScriptData);
}

/**
 * Takes its order and its extent from names, not from types; numbers without a label are passed
 * over.
 */
function rowsOf(types: Record<string, string | number>, names: Record<string, string>): ScriptRow[] {
  return Object.entries(names).map(([execScript, scriptName]) => {
    const scriptDesc = DESCRIPTIONS[execScript];
    // For example, onScriptCheckAttackType gets the name 检查攻击类型 and the description "attackType 18
    // =垂直转向", while onScriptDie has no entry in DESCRIPTIONS: false is spread, which adds no
    // property.
    return {
      scriptType: Number(types[execScript]),
      execScript,
      scriptName,
      ...(scriptDesc !== undefined && { scriptDesc }),
    };
  });
}

/**
 * If two rows had the same number, the later one would win in the map, though both would stay in
 * the list. As a const, this must stand above the creation of the instance, whose field
 * initialisers call it; rowsOf is hoisted and could stand anywhere.
 */
const operationsOf = (rows: ScriptRow[]) => new Map(rows.map((row) => [row.scriptType, row.execScript]));

/**
 * Shared by all importers. The maps are computed once, so a row changed or added later would not
 * show up in them.
 */
export const battleScripts = new BattleScripts();
