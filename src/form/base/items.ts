/** Item records: what every cell, tip panel, award list and count pop-up takes. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { AwardPropInfo, GiftContent } from '../../config/records/prop';
import { formMgr } from '../../core/formMgr';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { baseData } from '../../data/baseData';
import { propServerData } from '../../data/propServerData';
import { DATA_TYPE, GIFT_CONTENT_TYPE, NullCard } from '../../define';
import { FormPath } from '../../define/constant';
import type { AwardItemData, CardData } from '../../protocols/records';

/** `dataType` tells which fields are filled. */
export interface ItemRecord extends Partial<AwardItemData> {
  /** Of an empty slot: 0, or -1 when it is locked. */
  id?: number;
  /** Of a model entry, and of a gift's card. */
  modelID?: string;
  /** Of a gift's content, which has the fields of its `GiftContent`. */
  giftContentType?: number;
  /** In percent, of a chest's content or a prize of the wheel. */
  probability?: number;
  /** Of a prize of the wheel: 1 once it is won, and the grade that it shows. */
  awardStatus?: number;
  propGrade?: number;
}

export const LOCKED_ID = -1;

/** Not an empty slot. */
export const isItem = (entry: ItemRecord | null | undefined): entry is ItemRecord =>
  Boolean(entry) && entry?.dataType !== DATA_TYPE.NONE;

/** Lists tell their records apart by identity, so each slot is a new one. */
export const emptySlot = (id = 0) => ({ dataType: DATA_TYPE.NONE, id });
export const lockedSlot = () => emptySlot(LOCKED_ID);

/** An open cell without an item. */
export const isFree = (entry: ItemRecord | null): boolean =>
  entry?.dataType === DATA_TYPE.NONE && entry.id !== LOCKED_ID;

/** A copy of the list, filled up with empty slots to `count`, and then to whole rows. */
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

/** Of a list that a server sends as JSON text: `read` makes an item of each entry, or none. A broken text holds none. */
export function itemsInText<Entry, Item>(text: string, read: (entry: Entry) => Item | []): Item[] {
  try {
    return (JSON.parse(text) as Entry[]).flatMap(read);
  } catch {
    return [];
  }
}

/** Of such a text whose entries are written as in the tables. */
export const awardsInText = (text: string): PropRecord[] =>
  itemsInText(text, (entry: AwardPropInfo | null) =>
    typeof entry?.propID === 'string' && Number.isFinite(entry.propCount)
      ? propRecord(entry.propID, entry.propCount)
      : [],
  );

/** An offer lists what it takes with negative counts. Both sides come back in their order, with positive ones. */
export function splitOffer(entries: readonly AwardPropInfo[]): { costs: PropRecord[]; goods: PropRecord[] } {
  const records = awardRecords(entries);
  return {
    costs: records
      .filter(({ propsCount }) => propsCount < 0)
      .map((cost) => ({ ...cost, propsCount: -cost.propsCount })),
    goods: records.filter(({ propsCount }) => propsCount >= 0),
  };
}

/** Writes what a screen shows as received into the player's history. */
export function recordAwards(awards: readonly ItemRecord[]): void {
  const awardTime = Math.floor(systemTimeMgr.systemTime);
  for (const award of awards) baseData.arrAwardRecordDataList.push({ awardTime, gridData: award as AwardItemData });
}

/** An empty slot has nothing to tell. */
export const openItemTips = async (item: ItemRecord) =>
  isItem(item) ? formMgr.openFormPath(FormPath.GRID_TIPS_FORM, item) : null;

export const propInfoById = (propsId: number) => analysesPropConfig.getPropInfoByID(MathUtil.dec2hex(propsId));

/** Servers name an id by its number, tables by its hex text. */
const tableID = (id: number | string) => (typeof id === 'number' ? MathUtil.dec2hex(id) : id);

/** How many of a prop the player holds. */
export const heldCount = (id: number | string): number =>
  typeof id === 'number' ? propServerData.getPropDataById(id).propsCount : propServerData.getPropCountByID(id);

/** Empty for a prop that the table lacks. */
export const propNameOf = (id: number | string): string =>
  analysesPropConfig.getPropInfoByID(tableID(id))?.propName ?? '';

/** Of a card, a mouse or a piece of equipment; empty for one that the table lacks. */
export const modelNameOf = (id: number | string): string =>
  analysesCardConfig.getModelInfoByID(tableID(id))?.modelName ?? '';

/** What the player calls an item; empty for one that the tables lack. */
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
