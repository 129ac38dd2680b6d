import { newestRequest } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { analysesConfig } from '../../config/analysesConfig';
import type { PropInfo } from '../../config/records/prop';
import type { PropFromInfo } from '../../config/records/scene';
import { battleServerData } from '../../data/battleServerData';
import { PROP_FROM_TYPE } from '../../define';
import { fixed } from '../../define/fixed';
import type { Label, Node } from '../../engine';
import { type ItemRecord, propInfoById } from '../base/items';
import { showItem } from '../base/PropGrid';
import { PropFromItem } from './PropFromItem';
import { TipPanel } from './TipPanel';
import { tradeLine } from './tipTexts';

function isLockedStage({ fromType, value }: PropFromInfo): boolean {
  const map = fromType === PROP_FROM_TYPE.PASS ? analysesChapterConfig.getMapInfoById(Number(value)) : undefined;
  return map !== undefined && !battleServerData.checkMapOpenStatus(map);
}

/** Stages that are still locked come last. */
const byReach = (sources: readonly PropFromInfo[]): PropFromInfo[] =>
  [false, true].flatMap((isLocked) => sources.filter((source) => isLockedStage(source) === isLocked));

/** What the panels of props share: the head with cell, name, type and trade, and the places where the prop is had. */
export abstract class PropPanel extends TipPanel {
  propIconNode: Node | null = null;
  propNameLabel: Label | null = null;
  propTypeLabel: Label | null = null;
  tradeTypeLabel: Label | null = null;
  fromScrollViewNode: Node | null = null;
  noSourceNode: Node | null = null;

  /** Of the prop that is shown; nothing when the table lacks it. */
  propInfo: PropInfo | undefined;
  private listedID = '';
  private fromScrollList: Promise<ScrollList<PropFromInfo | null>> | null = null;

  /** Of a prop that the table lacks only the cell is drawn. */
  protected showHead(record: ItemRecord, id = record.propsId): PropInfo | undefined {
    showItem(this.propIconNode!, record);
    const info = propInfoById(id ?? 0);
    this.propInfo = info;
    if (info) this.showTitle(info.propName, info.propType, tradeLine(info.trade));
    return info;
  }

  protected showTitle(name: string, propType: number, trade: string): void {
    this.propNameLabel!.text = name;
    this.propTypeLabel!.text = fixed.distPropType[propType] ?? '';
    this.tradeTypeLabel!.text = trade;
  }

  protected async showSources({ propID }: PropInfo): Promise<void> {
    const isNewest = newestRequest(this, 'sources');
    const sources = byReach(analysesConfig.getPropFromInfoByID(propID));
    this.noSourceNode!.active = sources.length === 0;
    this.fromScrollList ??= setUpList(this.fromScrollViewNode, PropFromItem, {
      itemSpaceX: 3,
      itemSpaceY: 3,
    });
    const list = await this.fromScrollList;
    // A new count of the same prop leaves the list where the player has scrolled it.
    if (!isNewest() || this.listedID === propID) return;
    this.listedID = propID;
    list.updateListData(sources);
  }
}
