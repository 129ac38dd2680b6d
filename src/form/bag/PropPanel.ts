import { newestRequest, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import type { PropInfo } from '../../config/records/prop';
import type { PropFromInfo } from '../../config/records/scene';
import { type ItemRecord, propInfoById } from '../../data/items';
import { fixed } from '../../define/fixed';
import { type Label, type Node, Sprite } from '../../engine';
import { itemGrade } from '../base/itemLook';
import { showItem } from '../base/PropGrid';
import { PropFromItem } from './PropFromItem';
import { TipPanel } from './TipPanel';
import { ACTION_HEIGHT, ACTIONS_Y, BODY_TOP, GAP, HEAD_COLORS, MOST_SOURCES, TIP_SIZE } from './tipMeasures';
import { tradeLine } from './tipTexts';

/** The base of the tips about props: a head with cell, name, type and trade, and a list of the prop's sources. */
export abstract class PropPanel extends TipPanel {
  headNode!: Node;
  propIconNode!: Node;
  propNameLabel!: Label;
  propTypeLabel!: Label;
  tradeTypeLabel!: Label;
  /** The section about the prop's sources. It is hidden if the tables don't name any. */
  fromNode: Node | null = null;
  fromScrollViewNode: Node | null = null;
  bodyNode!: Node;
  actionsNode: Node | null = null;

  /** The table's row for the shown prop; undefined if the table doesn't have it. */
  propInfo: PropInfo | undefined;
  private listedID = '';
  private fromScrollList: Promise<ScrollList<PropFromInfo | null>> | null = null;

  /** Draws the head, and returns the table's row for the prop. Without such a row, only the cell is drawn. */
  protected showHead(record: ItemRecord, id = record.propsId): PropInfo | undefined {
    this.showCell(record);
    const info = propInfoById(id ?? 0);
    this.propInfo = info;
    if (info) this.showTitle(info.propName, info.propType, tradeLine(info.trade));
    return info;
  }

  /** The head has the colour of the item's grade. */
  protected showCell(record: ItemRecord): void {
    showItem(this.propIconNode, record);
    this.headNode.getComponent(Sprite)!.color = HEAD_COLORS[itemGrade(record)]!;
  }

  protected get bodyHeight(): number {
    return this.bodyNode.height;
  }

  /** Places the buttons below the text. If all of them are hidden, their row has no width. */
  override fit(): number {
    const end = BODY_TOP - this.bodyHeight;
    const { actionsNode } = this;
    if (!actionsNode || !this.hasButtons) return end;
    actionsNode.y = end - GAP - ACTION_HEIGHT / 2;
    return end - GAP - ACTION_HEIGHT;
  }

  protected get hasButtons(): boolean {
    return Boolean(this.actionsNode?.width);
  }

  /** Makes a list as high as its rows. The limit is `most`, or in the bag the room above the buttons. */
  protected fitList(list: ScrollList, rows: number, most: number): void {
    const height = rows * (list.itemHeight + list.option.itemSpaceY);
    const others = this.bodyNode.height - list.viewHeight;
    const floor = this.hasButtons ? ACTIONS_Y + ACTION_HEIGHT / 2 : -TIP_SIZE[1] / 2;
    const free = BODY_TOP - floor - GAP - others;
    list.setHeight(Math.min(height, this.isBagForm ? free : most));
  }

  protected showTitle(name: string, propType: number, trade: string): void {
    this.propNameLabel.text = name;
    this.propTypeLabel.text = fixed.distPropType[propType] ?? '';
    this.tradeTypeLabel.text = trade;
  }

  protected async showSources({ propID }: PropInfo): Promise<void> {
    const isNewest = newestRequest(this, 'sources');
    const sources = analysesConfig.getPropFromInfoByID(propID);
    setShown(sources.length > 0, this.fromNode);
    this.fromScrollList ??= setUpList(this.fromScrollViewNode, PropFromItem, {
      itemSpaceX: 3,
      itemSpaceY: 3,
    });
    const list = await this.fromScrollList;
    // If only the count of the prop has changed, the list keeps its scroll position.
    if (!isNewest() || this.listedID === propID) return;
    this.listedID = propID;
    if (sources.length) this.fitList(list, sources.length, MOST_SOURCES);
    list.updateListData(sources);
  }
}
