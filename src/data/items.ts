/** Item records: what every cell, tip panel, award list and count pop-up takes. */
import { analysesCardConfig } from '../config/analysesCardConfig';
import { analysesPropConfig } from '../config/analysesPropConfig';
import type { AwardPropInfo, GiftContent } from '../config/records/prop';
import { MathUtil } from '../core/mathUtil';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { DATA_TYPE, GIFT_CONTENT_TYPE, NullCard } from '../define';
import type { AwardItemData, CardData } from '../protocols/records';
import { baseData } from './baseData';
import { propServerData } from './propServerData';

/** `dataType` tells which fields are filled. */
export interface ItemRecord extends Partial<AwardItemData> {
  /** For empty slots: 0, or -1 if the slot is locked. */
  id?: number;
  /** For model entries, and for cards in a gift. */
  modelID?: string;
  /** For the content of a gift, whose other fields are those of `GiftContent`. */
  giftContentType?: number;
  /** The chance, in percent, to get this from a chest or the wheel. */
  probability?: number;
  /** For prizes of the wheel: 1 if the prize has been won. */
  awardStatus?: number;
  /** For prizes of the wheel: above 0 if the prize sparkles. */
  propGrade?: number;
}

export const LOCKED_ID = -1;

/** False for null and for empty slots. */
export const isItem = (entry: ItemRecord | null | undefined): entry is ItemRecord =>
  Boolean(entry) && entry?.dataType !== DATA_TYPE.NONE;

/** Creates a new object each time, since lists compare their records by identity. */
export const emptySlot = (id = 0) => ({ dataType: DATA_TYPE.NONE, id });
export const lockedSlot = () => emptySlot(LOCKED_ID);

/** Whether this is an empty slot that is not locked. */
export const isFree = (entry: ItemRecord | null): boolean =>
  entry?.dataType === DATA_TYPE.NONE && entry.id !== LOCKED_ID;

/** A copy of the list, filled up with empty slots to at least `count` entries and to whole rows of `columns`. */
export function padList<T>(list: readonly T[], count: number, columns = 1): (T | ReturnType<typeof emptySlot>)[] {
  const length = Math.ceil(Math.max(list.length, count) / columns) * columns;
  return Array.from({ length }, (_, i) => list[i] ?? emptySlot());
}

export const propRecord = (propID: string, propsCount = 1) => ({
  dataType: DATA_TYPE.PROP,
  propsId: MathUtil.hex2int(propID),
  propsCount,
});
export type PropRecord = ReturnType<typeof propRecord>;

export const currencyRecord = (baseId: number, value: number) => ({ dataType: DATA_TYPE.ROLE, baseId, value });

export const contentRecord = <T extends GiftContent>(content: T) => ({ ...content, dataType: DATA_TYPE.GIFT });

/** A card that nobody owns, for previews, awards and figures. */
export const cardRecordOfModel = (modelID: string, star = 0): CardData & { dataType: number } => ({
  ...NullCard,
  dataType: DATA_TYPE.CARD,
  cardId: MathUtil.hex2int(modelID),
  level: star,
});

/** The entries of an award, a recipe or a cost, as the tables list them. */
export const awardRecords = (entries: readonly AwardPropInfo[] = []): PropRecord[] =>
  entries.map(({ propID, propCount }) => propRecord(propID, propCount));

/** Reads a list from a server's JSON text. `read` returns an item, or [] to skip the entry. Invalid text gives []. */
export function itemsInText<Entry, Item>(text: string, read: (entry: Entry) => Item | []): Item[] {
  try {
    return (JSON.parse(text) as Entry[]).flatMap(read);
  } catch {
    return [];
  }
}

/** Reads an award that a server sends as JSON text. Its entries have the same fields as in the tables. */
export const awardsInText = (text: string): PropRecord[] =>
  itemsInText(text, (entry: AwardPropInfo | null) =>
    typeof entry?.propID === 'string' && Number.isFinite(entry.propCount)
      ? propRecord(entry.propID, entry.propCount)
      : [],
  );

/** Splits an offer into costs, which the tables list with negative counts, and goods. Returned counts are positive. */
export function splitOffer(entries: readonly AwardPropInfo[]): { costs: PropRecord[]; goods: PropRecord[] } {
  const records = awardRecords(entries);
  return {
    costs: records
      .filter(({ propsCount }) => propsCount < 0)
      .map((cost) => ({ ...cost, propsCount: -cost.propsCount })),
    goods: records.filter(({ propsCount }) => propsCount >= 0),
  };
}

/** Adds what a screen shows as received to the player's award history. */
export function recordAwards(awards: readonly ItemRecord[]): void {
  const awardTime = Math.floor(systemTimeMgr.systemTime);
  for (const award of awards) baseData.arrAwardRecordDataList.push({ awardTime, gridData: award as AwardItemData });
}

export const propInfoById = (propsId: number) => analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId));

/** Servers send ids as numbers; the tables have them as hex text. */
const tableID = (id: number | string) => (typeof id === 'number' ? MathUtil.dec2hex(id) : id);

/** How many of a prop the player holds. */
export const heldCount = (id: number | string): number =>
  typeof id === 'number' ? propServerData.getPropDataById(id).propsCount : propServerData.getPropCountByID(id);

/** The name of a prop, or '' if the table doesn't have it. */
export const propNameOf = (id: number | string): string =>
  analysesPropConfig.getPropInfoByID(tableID(id))?.propName ?? '';

/** The name of a card, a mouse or a piece of equipment, or '' if the table doesn't have it. */
export const modelNameOf = (id: number | string): string =>
  analysesCardConfig.getModelInfoByID(tableID(id))?.modelName ?? '';

/** The name of any item, or '' if the tables don't have it. */
export function itemName(item: ItemRecord): string {
  switch (item.dataType) {
    case DATA_TYPE.CARD:
      return modelNameOf(item.cardId ?? 0);
    case DATA_TYPE.EQUIP:
      return modelNameOf(item.itemId ?? 0);
    case DATA_TYPE.MODEL:
      return modelNameOf(item.modelID ?? '');
    case DATA_TYPE.ROLE:
      return propNameOf(item.baseId ?? 0);
    case DATA_TYPE.GIFT:
      return contentName(item as GiftContent);
    default:
      return propNameOf(item.propsId ?? 0);
  }
}

export function contentName(content: GiftContent): string {
  switch (content.giftContentType) {
    case GIFT_CONTENT_TYPE.CURRENCY:
      return propNameOf(content.baseId);
    case GIFT_CONTENT_TYPE.PROP:
      return propNameOf(content.propID);
    case GIFT_CONTENT_TYPE.CARD:
      return modelNameOf(content.modelID);
    case GIFT_CONTENT_TYPE.EQUIP:
      return modelNameOf(content.equipID);
    default:
      return '';
  }
}
