/** Where players get the things in the book, the most likely place first. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { CardInfo, ModelInfo } from '../../config/records/card';
import type { PropFromInfo } from '../../config/records/scene';
import { MathUtil } from '../../core/mathUtil';
import { ARR_FROM_SHOP_LIST } from '../../data/links';
import { sourcesNow } from '../../data/places';
import { EQUIP_POS_TYPE, PROP_FROM_TYPE } from '../../define';
import { COMPOSE_TYPE, FormPath, GODDESS_TAB } from '../../define/client';

const screen = (value: string, name: string, ...args: unknown[]): PropFromInfo => ({
  fromType: PROP_FROM_TYPE.GIFT,
  value,
  name,
  args,
});
/** The first activity that is running and gives this prop. */
const activitySource = (propID: string): PropFromInfo | undefined =>
  sourcesNow(analysesConfig.getPropFromInfoByID(propID)).find(({ fromType }) => fromType === PROP_FROM_TYPE.ACTIVITY);
const composeHouse = (tab: COMPOSE_TYPE, name: string): PropFromInfo => ({
  fromType: PROP_FROM_TYPE.COMPOSE,
  value: String(tab),
  name,
});
const found = (...sources: (PropFromInfo | false | null | undefined)[]) => sources.flatMap((source) => source || []);

/** The draws and awards that give this prop. `activityName` replaces the activity's own title. */
function prizeSources(propID: string, activityName?: string): PropFromInfo[] {
  const activity = activitySource(propID);
  return found(
    analysesActivityConfig.getTreasureAwardPropFrom(propID) && {
      ...screen(FormPath.TREASURE_FORM, '神秘宝藏'),
      propID,
    },
    analysesAwardConfig.getHappyCardAwardFromByID(propID) && screen(FormPath.HAPPY_AWARD_FORM, '欢乐转盘'),
    analysesAwardConfig.getTotalRechargeGiftFrom(propID) && screen(FormPath.VIP_FORM, 'VIP-累计充值'),
    activity && { ...activity, name: activityName ?? activity.name },
    analysesGameConfig.getWeddingPropFrom(propID) && screen(FormPath.MARRY_FORM, '结婚礼堂'),
  );
}

const shopSources = (propID: string): PropFromInfo[] =>
  Object.keys(analysesGameConfig.getShopPropFrom(propID)).map((value) => ({
    fromType: PROP_FROM_TYPE.SHOP,
    value,
    name: ARR_FROM_SHOP_LIST.find(({ shopTypeIndex }) => shopTypeIndex === Number(value))?.name ?? '商城-快捷',
    propID,
  }));

/** The stages that give this prop for the first win, if the player has not won them yet. */
function stageSources(propID: string): PropFromInfo[] {
  const stages = Object.values(analysesChapterConfig.distMapInfos).filter((map) =>
    map.arrFirstPassPropList.some((prize) => prize.propID === propID),
  );
  const [fromType, isFirstPrize] = [PROP_FROM_TYPE.PASS, true];
  return sourcesNow(
    stages.map(({ mapId, mapName }) => ({ fromType, value: String(mapId), name: mapName, propID, isFirstPrize })),
  );
}

/** The first task that gives this gift, if the player can do it now. */
const taskSource = (giftID: string): PropFromInfo | undefined =>
  sourcesNow(analysesConfig.getPropFromInfoByID(giftID)).find(({ taskId }) => taskId !== undefined);

/** The sources of a gift with a single card. This is how players get cards that can't be made. */
function cardGiftSources(giftID: string): PropFromInfo[] {
  const task = taskSource(giftID);
  return found(
    ...prizeSources(giftID, '福利中心'),
    task && { ...task, name: '活跃礼包' },
    ...shopSources(giftID),
    ...stageSources(giftID),
  );
}

export function cardSources({ modelID }: ModelInfo, { baseCardId }: CardInfo): PropFromInfo[] {
  const baseID = MathUtil.dec2hex(baseCardId);
  const isMade = analysesCardConfig.getCardComposeRuleByID(modelID) !== undefined;
  const gift = isMade ? null : analysesPropConfig.getGiftCardByCardID(modelID);
  return found(
    isMade && composeHouse(COMPOSE_TYPE.COMPOSE, '合成屋-合成'),
    ...(gift ? cardGiftSources(gift.giftID) : []),
    baseID !== modelID &&
      analysesCardConfig.getCardTransferByID(baseID) &&
      composeHouse(COMPOSE_TYPE.TRANSFER, '合成屋-转职'),
  );
}

export const equipSources = ({ modelID, pos }: ModelInfo): PropFromInfo[] =>
  found(
    ...analysesPropConfig.getGiftEquipByModelID(modelID).flatMap(({ giftID }) => propSources(giftID)),
    pos === EQUIP_POS_TYPE.BADGE && screen(FormPath.ACHIEVE_FORM, '成就系统'),
    analysesEquipConfig.getMakeEquipRuleInfoByID(modelID) &&
      screen(FormPath.GODDESS_FORM, '女神-装备打造', GODDESS_TAB.FORGE),
  );

export const propSources = (propID: string): PropFromInfo[] => [...prizeSources(propID), ...shopSources(propID)];

export const talentSources = (propID: string): PropFromInfo[] => [
  ...propSources(propID),
  composeHouse(COMPOSE_TYPE.UPGRADE, '合成屋-强化'),
];
