/** What the beginner guide hands out: the three cards of the first battle. */
import { GAME_PROP_ID, GIFT_CONTENT_TYPE, GIFT_OPERATOR, ITEM_BIND_STATUS } from '../../src/define';
import { FOOD_IDS } from '../cast';
import type { FeatureTables } from './feature';

const giftID = GAME_PROP_ID.SYSTEM_GIFT_ID;

export default {
  beginnerGuideAward: { 1: { propID: giftID, propCount: 1 } },
  giftInfos: {
    [giftID]: {
      giftID,
      giftName: '新手卡牌',
      operator: GIFT_OPERATOR.AUTO_OPEN,
      arrGiftContentList: [FOOD_IDS.yam, FOOD_IDS.haw, FOOD_IDS.youtiao].map((modelID) => ({
        giftContentType: GIFT_CONTENT_TYPE.CARD,
        modelID,
        star: 5,
        bind: ITEM_BIND_STATUS.BIND_ED,
        expiredTime: 0,
        randAttrId: 0,
        randAttrLevel: 0,
      })),
    },
  },
} satisfies FeatureTables;
