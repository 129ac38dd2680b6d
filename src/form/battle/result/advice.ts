/** What helps after a defeat, and where a player gets stronger. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesEquipConfig } from '../../../config/analysesEquipConfig';
import type { MapInfo } from '../../../config/records/chapter';
import type { PathFor } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { equipServerData } from '../../../data/equipServerData';
import { DUG_HOLE_HINTS, guideData, MOUSE_HINTS } from '../../../data/guide';
import { heldCount, modelNameOf } from '../../../data/items';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_CARD_TYPE, EQUIP_WEAR_STATUS, MODEL_ATTRIBUTE, MODEL_TYPE } from '../../../define';
import { CHAPTER_MAP_TYPES, COMPOSE_TYPE, FormPath, ROLE_TAB } from '../../../define/client';
import { cardChoices } from '../../base/cardChoices';
import { cardKindOf } from '../../base/lastCard';
import { isLocked } from '../../base/lockCard';
import { positionOf } from '../../base/RoleFigure';

/** Words of advice, and the screen where the player can follow it. */
export interface Way {
  words: string;
  formPath: PathFor<[]>;
  tab?: number;
}

/** Until this stage of the first chapter is won, the guide decides where the player goes. */
const FIRST_FREE_STAGE = 3;
const FIRST_ADVICE = '每一行都种上攻击卡牌，火苗随手收起来';

function mayGrow(): boolean {
  const { chapterId, chapterIndex } = roleServerData.getChapterProgress();
  return chapterId > 1 || chapterIndex >= FIRST_FREE_STAGE;
}

/** A star costs a second card of the same kind. A player who has one of each kind can only raise their levels. */
function composing(): Way {
  const kinds = cardChoices(
    (card) =>
      !isLocked(card) &&
      card.expiredTime === 0 &&
      analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(card.cardId))?.modelType === MODEL_TYPE.CARD,
  ).map(cardKindOf);
  return new Set(kinds).size < kinds.length
    ? { words: '合成屋强化卡牌星级', formPath: FormPath.COMPOSE_FORM, tab: COMPOSE_TYPE.UPGRADE }
    : { words: '合成屋提升卡牌等级', formPath: FormPath.COMPOSE_FORM, tab: COMPOSE_TYPE.CARD_LEVEL };
}

/** Null unless the player has a gem for a weapon, or equipment for a place where he wears nothing yet. */
function equipping(): Way | null {
  const words = '角色强化武器提升战斗力';
  const hasGem = Object.keys(analysesEquipConfig.getGemLevels()).some((gemID) => heldCount(gemID) > 0);
  if (hasGem) return { words, formPath: FormPath.ROLE_FORM, tab: ROLE_TAB.GEMS };
  const pieces = equipServerData.getAllEquipDataList(systemTimeMgr.systemTime);
  const worn = pieces
    .filter(({ status }) => status === EQUIP_WEAR_STATUS.WEARING)
    .map(({ itemId }) => positionOf(itemId));
  const hasNew = pieces.some(({ itemId }) => !worn.includes(positionOf(itemId)));
  return hasNew ? { words, formPath: FormPath.ROLE_FORM, tab: ROLE_TAB.WEAR } : null;
}

/** Null for a screen that is not open yet, or where the player has nothing to do yet. */
export function waysToGrow(): Record<'compose' | 'train' | 'role', Way | null> {
  const isOpen = (path: string) => mayGrow() && guideData.isFormOpen(path);
  return {
    compose: isOpen(FormPath.COMPOSE_FORM) ? composing() : null,
    // The training opens at the same stage as the cook book.
    train: isOpen(FormPath.COOKERY_FROM) ? { words: '训练提升技能', formPath: FormPath.TRAIN_SKILL_FORM } : null,
    role: isOpen(FormPath.ROLE_FORM) ? equipping() : null,
  };
}

/** The first card that a stage recommends and the player lacks. Only for modes that are fought with own cards. */
function missingCard({ mapType, arrRecommendCardList }: MapInfo): string | undefined {
  if (!CHAPTER_MAP_TYPES.includes(mapType) || !guideData.isFormOpen(FormPath.SHOP_FROM)) return undefined;
  const held = new Set(cardChoices(({ expiredTime }) => expiredTime === 0).map(cardKindOf));
  return arrRecommendCardList.find(
    ({ cardID }) => !held.has(analysesCardConfig.getCardInfoByID(cardID)?.baseCardId ?? MathUtil.hex2int(cardID)),
  )?.cardID;
}

/** A missing card is named first, since no strength makes up for it. */
function adviceFor(map: MapInfo | null | undefined): string {
  const missing = map && missingCard(map);
  if (missing) return `这一关用得上${modelNameOf(missing)}，你还没有。商城的“卡牌”里能买到`;
  const ways = Object.values(waysToGrow()).flatMap((way) => way?.words ?? []);
  return ways.join(',') || FIRST_ADVICE;
}

/** The first card of this kind that a stage recommends. */
const recommended = ({ arrRecommendCardList }: MapInfo, type: BATTLE_CARD_TYPE) =>
  arrRecommendCardList.find(({ cardID }) => analysesCardConfig.getCardInfoByID(cardID)?.battleCardType === type)
    ?.cardID;

/**
 * What helps against the holes of a stage. In those that recommend no plug, the player doesn't have one yet. Where they
 * recommend a light, shooters can't hit in the dark what comes out.
 */
function holeHint(map: MapInfo | null | undefined, holeID: string): string {
  const dug = map && analysesChapterConfig.getMapBossInfoById(map.mapId).find(({ enemyID }) => DUG_HOLE_HINTS[enemyID]);
  if (dug) return DUG_HOLE_HINTS[dug.enemyID]!;
  if (!map || recommended(map, BATTLE_CARD_TYPE.SPECIAL_REMOVE_HOLE)) return MOUSE_HINTS[holeID] ?? '';
  const light = recommended(map, BATTLE_CARD_TYPE.SPECIAL_LIGHT);
  return light
    ? `黑暗里射手打不着它。紧挨着洞的左边种${modelNameOf(light)}，灯笼一照就现形。`
    : '在洞的左边种上射手，一冒头就打得着。';
}

function reportOf(map: MapInfo | null | undefined, intruderID: string): string {
  const isHole = (analysesCardConfig.getModelData(intruderID)?.attribute ?? 0) & MODEL_ATTRIBUTE.HOLE;
  if (isHole) return `老鼠从洞里钻过了防线。${holeHint(map, intruderID)}`;
  return `${modelNameOf(intruderID)}闯过了防线。${MOUSE_HINTS[intruderID] ?? ''}`;
}

/** Names the mouse that got past the player, if there is one, with what helps against it, and then the advice. */
export const defeatText = (map: MapInfo | null | undefined, intruderID: string): string =>
  [...(modelNameOf(intruderID) ? [reportOf(map, intruderID)] : []), adviceFor(map)].join('\n');
