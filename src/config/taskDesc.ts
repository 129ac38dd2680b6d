/*
 * Turns a task's condition into readable text by running a template through a chain of small
 * replacements. The script's name selects both the template and its chain, and each step receives
 * the text that the step before it returned. The steps come from a few factories, which differ
 * mainly in what they do when a value has no label or name. Names are looked up in the config
 * readers when a description is written, not when this module loads. A new kind of script needs an
 * entry in `STEPS`, since without one its template is not used.
 */
import {
  DIST_EQUIP_POS_TYPE,
  DIST_MAP_TYPE,
  DIST_MATERIAL_SUBTYPE,
  DIST_PROP_SUBTYPE,
  DIST_PROP_TYPE,
  DIST_PVP_TYPE,
  DIST_TASK_COMPARE_TYPE,
  DIST_TASK_FIRE_TYPE,
  DIST_TASK_ROLE_VALUE_TYPE,
  DIST_TASK_TYPE,
  DIST_TEAM_WITH_SCHOOL,
  DIST_TRADE_GOODS_TYPE,
  DIST_WISH_TYPE,
  EQUIP_TYPE,
  MAKE_EQUIP_STATUS,
  PROP_TYPE,
} from '../define';
import { analysesActivityConfig } from './analysesActivityConfig';
import { analysesCardConfig } from './analysesCardConfig';
import { analysesChapterConfig } from './analysesChapterConfig';
import { analysesPropConfig } from './analysesPropConfig';
import { put } from './awardDesc';
import type { TaskScript } from './records/task';

/**
 * One replacement in a description. Its token is a parameter's name, with or without square brackets. Brackets that
 * belong to the token are replaced with it; other brackets around the name stay in the text.
 */
type Step = (text: string, script: TaskScript) => string;
type Labels = Record<number, string>;
/**
 * Undefined means that the id is unknown. What then happens to the text is left to the step that
 * asked.
 */
type NameOf = (id: string) => string | undefined;

const STATUS_WORDS: Labels = { [MAKE_EQUIP_STATUS.ALL]: '', [MAKE_EQUIP_STATUS.SUCCESS]: '成功' };
const EQUIP_TYPE_WORDS: Labels = { [EQUIP_TYPE.ALL]: '', [EQUIP_TYPE.WEAPON]: '武器', [EQUIP_TYPE.COSTUME]: '套装' };
/**
 * The same subtype number can mean different things under different prop types, so the type
 * selects the labels first. `propKind` leaves the text alone for a type that has a subtype but no
 * entry here.
 */
const SUBTYPE_LABELS: Record<number, Labels> = {
  [PROP_TYPE.MATERIAL]: DIST_MATERIAL_SUBTYPE,
  [PROP_TYPE.PROP]: DIST_PROP_SUBTYPE,
};

const modelName: NameOf = (id) => analysesCardConfig.getModelInfoByID(id)?.modelName;
const propName: NameOf = (id) => analysesPropConfig.getPropInfoByID(id)?.propName;
/**
 * Map and chapter ids are numbers in their tables, while `textOf` delivers text, hence the
 * conversion.
 */
const mapName: NameOf = (id) => analysesChapterConfig.getMapInfoById(Number(id))?.mapName;
const chapterName: NameOf = (id) => analysesChapterConfig.getChapterInfoById(Number(id))?.chapterName;

/**
 * One token serves two purposes: `[status]` is searched for in the text with its brackets, and
 * read from the script as `status`.
 */
const parameterOf = (token: string) => token.replace(/[[\]]/g, '');
const textOf = (script: TaskScript, token: string) => String(script[parameterOf(token)] ?? '');
/**
 * Numbers stored as text are accepted: "12" gives 12. A missing or unreadable value gives 0, so
 * steps cannot tell it from a real 0, and `unlessZero` drops its clause in both cases.
 */
const numberOf = (script: TaskScript, token: string) => Number(textOf(script, token)) || 0;

/**
 * Writes the number even when it is 0, so a missing parameter shows up as 0 in the description.
 */
const count =
  (token: string): Step =>
  (text, script) =>
    put(text, token, numberOf(script, token));

/**
 * Unlike `word`, this replaces the token even if the number has no label, so no parameter name is
 * left in the sentence.
 */
const label =
  (token: string, labels: Labels): Step =>
  (text, script) =>
    put(text, token, labels[numberOf(script, token)] ?? '');

/** Replaces a number by its label. If there is no label, the token stays in the text. */
const word =
  (token: string, labels: Labels): Step =>
  (text, script) =>
    put(text, token, labels[numberOf(script, token)] ?? token);

/** Replaces an id by its name. If there is no name, the token and its brackets are removed. */
const name =
  (token: string, nameOf: NameOf): Step =>
  (text, script) => {
    const found = nameOf(textOf(script, token));
    // Without a name, the search is for the bracketed form even if the token was given bare.
    // Replacing just `cardID` would leave an empty pair of brackets behind.
    return found === undefined ? put(text, `[${parameterOf(token)}]`, '') : put(text, token, found);
  };

/** Replaces an id by its name. If there is no name, the token stays in the text. */
const knownName =
  (token: string, nameOf: NameOf): Step =>
  (text, script) =>
    put(text, token, nameOf(textOf(script, token)) ?? token);

/** Removes `clause` from the text if the parameter is 0; otherwise makes the replacement `step`. */
const unlessZero =
  (parameter: string, clause: string, step: Step): Step =>
  (text, script) =>
    numberOf(script, parameter) === 0 ? put(text, clause, '') : step(text, script);

/**
 * Describes a group of props in the place of `propType`, as narrowly as the script allows.
 */
const propKind: Step = (text, script) => {
  const propType = numberOf(script, 'propType');
  const subType = numberOf(script, 'subType');
  // Without a subtype, the label of the whole type has to do. This also covers a missing type.
  if (!propType || !subType) return put(text, 'propType', DIST_PROP_TYPE[propType] ?? '');
  const labels = SUBTYPE_LABELS[propType];
  return labels ? put(text, 'propType', labels[subType] ?? '') : text;
};

/**
 * A script can ask for one prop or for a whole kind. Both share the `propType` place in the
 * template, so a known prop's name goes there too, and the kind is used when `propID` leads to no
 * prop.
 */
const propOrKind: Step = (text, script) => {
  const found = propName(textOf(script, 'propID'));
  return found === undefined ? propKind(text, script) : put(text, 'propType', found);
};

/**
 * Gives up the whole description if the map is unknown, where `name` would remove just the token
 * and keep the rest of the sentence.
 */
const mapOrNothing: Step = (text, script) => {
  const found = mapName(textOf(script, 'mapId'));
  return found === undefined ? '' : put(text, 'mapId', found);
};

const activityTitle: Step = (text, script) => {
  const [activityId, activityIndex] = [numberOf(script, 'activityId'), numberOf(script, 'activityIndex')];
  // It takes both numbers to find an activity, and the token `[activityName]` is not a parameter
  // of the script. The factories above, which read one parameter named like their token, do not
  // fit here.
  const activity = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
  return put(text, '[activityName]', activity?.title ?? '');
};

const compare = label('compareType', DIST_TASK_COMPARE_TYPE);
const mapType = label('mapType', DIST_MAP_TYPE);
/**
 * The token is bare, so brackets around it in the template stay around the name: `[mapId]` becomes
 * the map's name in brackets. This holds for the chapter, card and enemy steps below as well.
 */
const map = name('mapId', mapName);
const chapter = name('chapterId', chapterName);
const card = name('cardID', modelName);
const enemy = name('enemyID', modelName);
/**
 * With 3 stars, `[star]星` becomes `[3]星`. With 0 the clause goes as a whole, since replacing the
 * number alone would leave `[0]星`.
 */
const star = unlessZero('star', '[star]星', count('star'));
const goods = unlessZero('goodsType', '[goodsType]', label('goodsType', DIST_TRADE_GOODS_TYPE));
/**
 * From here to `equipPos` the tokens include their brackets, so these vanish from the text
 * together with the parameter's name.
 */
const status = word('[status]', STATUS_WORDS);
const equip = name('[equipID]', modelName);
const equipType = word('[equipType]', EQUIP_TYPE_WORDS);
const equipPos = word('[equipPosType]', DIST_EQUIP_POS_TYPE);

/** The replacements for each script, in order, by the script's name. */
const STEPS: Partial<Record<string, Step[]>> = {
  IsCheckMapPlayTime: [count('passTime'), compare],
  IsCheckPassMap: [mapOrNothing],
  IsCheckMapStar: [count('passStar')],
  IsCheckKillEnemyCount: [count('enemyCount'), enemy],
  IsCheckFireCount: [count('fireCount'), compare, label('fireType', DIST_TASK_FIRE_TYPE)],
  IsCheckUseCardCount: [count('useCount'), compare, card],
  IsCheckUseCardTypeCount: [count('cardTypeCount'), compare],
  IsCheckLoseCardCount: [count('cardCount'), compare, card],
  IsPassMapTypeCount: [count('passCount'), mapType],
  IsPassMapCount: [count('passCount'), knownName('mapId', mapName)],
  IsRemainFireCount: [count('fireCount'), map],
  IsCollectFireCount: [count('fireCount'), map],
  IsUseFireCount: [count('fireCount'), map],
  IsKillEnemyCount: [count('enemyCount'), enemy, chapter],
  IsKillMapEnemyCount: [count('enemyCount'), enemy, map],
  IsUseCardCount: [count('useCount'), card, chapter],
  IsMapUseCardCount: [count('useCount'), card, map],
  IsKillBossCount: [count('bossCount'), name('bossID', modelName), chapter],
  IsDropPropsCount: [count('propCount'), mapType, propOrKind],
  IsMapDropPropsCount: [count('propCount'), map, propOrKind],
  IsPvpCount: [count('pvpCount'), label('pvpType', DIST_PVP_TYPE)],
  IsUsePropTypeCount: [count('useCount'), propKind],
  IsUsePropCount: [count('useCount'), knownName('propID', propName)],
  IsUseSkillCount: [count('useCount'), name('skillBookID', propName)],
  IsMakeCardCount: [count('makeCount'), star, card],
  IsUpgradeCount: [count('upgradeCount'), star, card],
  IsFusionCardUpLevelCount: [count('upgradeCount'), star, card],
  IsTradeCostMoney: [count('money')],
  IsTradeEarnMoney: [count('money')],
  IsTradeBuyGoods: [count('buyCount'), goods],
  IsTradeSaleGoods: [count('saleCount'), goods],
  IsCompleteTaskCount: [count('taskCount'), label('taskType', DIST_TASK_TYPE)],
  IsRoleInfo: [count('value'), label('taskRoleValueType', DIST_TASK_ROLE_VALUE_TYPE)],
  IsHaveCardCount: [count('cardCount'), star, card],
  IsHavePropsCount: [count('propCount'), knownName('propID', propName)],
  IsHaveEquipCount: [count('equipCount'), label('equipPosType', DIST_EQUIP_POS_TYPE)],
  IsHaveSkillCount: [count('collectCount'), count('skillLevel')],
  IsTeamPassCount: [count('teamCount'), mapType],
  IsGemInlayCount: [
    count('inlayCount'),
    unlessZero('gemLevel', '[gemLevel]级', count('gemLevel')),
    name('gemID', modelName),
  ],
  IsWishCount: [count('wishCount'), label('wishType', DIST_WISH_TYPE)],
  IsDonateCount: [count('donateCount')],
  IsShopCount: [count('[buyCount]')],
  IsTeamWithSchoolMember: [count('[passCount]'), label('schoolType', DIST_TEAM_WITH_SCHOOL)],
  IsMakeEquipIDCount: [count('[makeCount]'), status, equip],
  IsMakeEquipTypeCount: [count('[makeCount]'), status, equipType],
  IsMakeEquipPosCount: [count('[makeCount]'), status, equipPos],
  IsAppendSkillIDCount: [count('[makeCount]'), count('[attrCount]'), equip],
  IsAppendSkillTypeCount: [count('[makeCount]'), count('[attrCount]'), equipType],
  IsAppendSkillPosCount: [count('[makeCount]'), count('[attrCount]'), equipPos],
  IsUpgradeTalentCount: [count('[randAttrLevel]'), count('[upgradeCount]')],
  IsTransferCount: [count('[transferCount]'), status, name('[cardID]', modelName)],
  IsFusionCardTransferCount: [count('[transferCount]'), status, name('[cardID]', modelName)],
  IsHaveTrainLevelCount: [count('[cardCount]'), count('[trainLevel]'), name('[cardID]', modelName)],
  IsCompleteActivityCount: [count('[activityCount]'), activityTitle],
};

/** Texts for scripts whose own `scriptDesc` is not used. */
const FIXED_TEMPLATES: Partial<Record<string, string>> = {
  IsPassMapTypeCount: '通关passCount次[mapType]关卡',
  IsHavePropsCount: '收集[propCount]个[propID]道具',
  IsAppendSkillPosCount: '打造[makeCount]次有[attrCount]个追加技能的[equipPosType]装备',
  IsHaveTrainLevelCount: '[cardCount]张[cardID]卡牌技能达到[trainLevel]级',
  IsCompleteActivityCount: '完成活动的次数[activityCount][activityName]活动',
};

/** Writes the description of a task's condition: puts numbers, labels and names into its template. */
export function formateTaskDesc(script: TaskScript): string {
  // A fixed template wins over the script's own `scriptDesc`. Its tokens must match the script's
  // entry in `STEPS`, or they stay in the text unreplaced.
  const template = FIXED_TEMPLATES[script.taskScriptName] ?? script.scriptDesc;
  const steps = STEPS[script.taskScriptName];
  // For `IsHaveTrainLevelCount` with `cardCount` 2, `trainLevel` 5 and an unknown card, the steps
  // give `2张[cardID]卡牌技能达到[trainLevel]级`, then `2张[cardID]卡牌技能达到5级`, then `2张卡牌技能达到5级`. Later
  // steps also search what earlier ones have put in, so the order within an entry can matter.
  return steps ? steps.reduce((text, step) => step(text, script), template) : '';
}
