import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import { MathUtil } from '../core/mathUtil';
import { dateText } from '../core/timeUtil';
import { DATA_TYPE, DIST_BASE_ID_NAME } from '../define';
import type { AwardItemData } from '../protocols/records';

/** Something that the player has received since the client started, for the list of received items. */
export interface AwardRecord {
  awardTime: number;
  gridData: AwardItemData;
}

const modelName = (id = 0) => analysesCardConfig.getModelInfoByID(MathUtil.dec2hex(id))?.modelName;

/** The item's name and number; empty for items that the tables do not know. */
function itemText({ dataType, propsId = 0, propsCount, cardId, level, itemId, baseId = 0, value }: AwardItemData) {
  switch (dataType) {
    case DATA_TYPE.PROP: {
      const name = analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId))?.propName;
      return name ? `${name}x${propsCount}` : '';
    }
    case DATA_TYPE.CARD: {
      const name = modelName(cardId);
      return name ? `${level}星${name}` : '';
    }
    case DATA_TYPE.EQUIP:
      return modelName(itemId) ?? '';
    case DATA_TYPE.ROLE:
      return `${DIST_BASE_ID_NAME[baseId] ?? ''}x${value}`;
    default:
      return '';
  }
}

export function formatAwardRecordData({ awardTime, gridData }: AwardRecord): string {
  return `${dateText(awardTime)} ${itemText(gridData)}`;
}
