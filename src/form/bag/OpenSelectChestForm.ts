import { onTap, playTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ChestInfo, GiftContent } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { contentName, heldCount, type ItemRecord, padList } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { DIST_COST_TYPE_NAME, GIFT_CONTENT_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { PropGrid } from '../base/PropGrid';
import { ItemDialog } from '../tips/item/ItemDialog';
import { withChances } from './chestChances';
import { CURRENCY_KEYS } from './opening';

const LEAST_CELLS = 8;
const COLUMNS = 4;
/** The height of a list with a single row, with equal space above and below the row. */
const ONE_ROW = 92;

/** A chest that is opened for a price. The player chooses the one item that he gets from it. */
export class OpenSelectChestForm extends ItemDialog {
  static override prefabPath = FormPath.OPEN_SELECT_CHEST_FORM;
  override isAboutOne = true;

  giftScrollViewNode!: Node;
  giftScrollList!: ScrollList<ItemRecord | null>;
  chestInfo: ChestInfo | null = null;
  /** The chosen entry of the table. Send this object: the server doesn't know the copy that the cell shows. */
  giftDataInfo: GiftContent | null = null;

  override async loadForm(): Promise<void> {
    super.loadForm();
    onTap(this.sureBtn, () => this.onClickOpenChest(), { sound: null });
    this.giftScrollList = await setUpList(this.giftScrollViewNode, PropGrid, {
      colCount: COLUMNS,
      itemSpaceX: 20,
      itemSpaceY: 10,
      callBack: (cell) => this.onClickPropGridEvent(cell),
    });
  }

  override initForm(chestID: string): void {
    this.chestInfo = analysesPropConfig.getChestInfoByID(chestID) ?? null;
    if (!this.chestInfo) return;
    const contents = withChances(this.chestInfo.arrGiftContentList);
    // A single row stands in the middle of the tray.
    if (contents.length <= COLUMNS) this.giftScrollList.setHeight(ONE_ROW);
    this.giftScrollList.updateListData(padList(contents, LEAST_CELLS));
    this.updateDesc();
  }

  updateDesc(): void {
    const price = priceOf(this.chestInfo!);
    const about = analysesPropConfig.getPropInfoByID(this.chestInfo!.chestID)?.propDesc ?? '';
    const choice = this.giftDataInfo ? wordsFor(this.giftDataInfo) : '';
    this.showDesc(
      price ? `${about} 需要花费${price.amount}${DIST_COST_TYPE_NAME[price.currency]}开启 ${choice}` : '配置错误',
    );
  }

  onClickPropGridEvent(cell: PropGrid): void {
    const content = this.chestInfo?.arrGiftContentList[cell.scrollItemIdx];
    if (!content) return;
    playTap();
    this.giftScrollList.selectOnly(cell.scrollItemIdx);
    this.giftDataInfo = content;
    this.updateDesc();
  }

  onClickOpenChest(): unknown {
    const objection = this.objection();
    if (objection) return slideTips.addTips(objection);
    const { chestID, chestName } = this.chestInfo!;
    return request(
      this.sureBtn,
      () => logicClient.ApiOpenSelectChest(MathUtil.hex2int(chestID), this.giftDataInfo!),
      this.spending({
        as: 'box',
        refusal: `${chestName}开启失败`,
        granted: (res) => showAwards(res.arrGiftDataList, chestName),
      }),
    );
  }

  private objection(): string | null {
    const chest = this.chestInfo;
    if (!chest || heldCount(chest.chestID) <= 0) return '宝箱为空';
    const price = priceOf(chest);
    if (!price || !chest.keyPropsID?.includes('0x')) return '自选宝箱配置错误';
    if (roleServerData.getRoleBaseValueById(price.currency) < price.amount) return '货币不足';
    return this.giftDataInfo ? null : '未选择开启的道具';
  }
}
register('OpenSelectChestForm', OpenSelectChestForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.OPEN_SELECT_CHEST_FORM]: OpenSelectChestForm;
  }
}

/** The price of opening the chest. Its "key" is the id of a currency. Null if the table has no valid price. */
function priceOf({ keyPropsID = '', keyPropsCount }: ChestInfo): { currency: number; amount: number } | null {
  const currency = MathUtil.hex2int(keyPropsID);
  return CURRENCY_KEYS.includes(currency) && keyPropsCount ? { currency, amount: Math.abs(keyPropsCount) } : null;
}

/** The name and the amount of a content; '' if the tables don't have it. */
function wordsFor(content: GiftContent): string {
  const name = contentName(content);
  if (!name) return '';
  switch (content.giftContentType) {
    case GIFT_CONTENT_TYPE.CURRENCY:
      return `${name}x${content.value}`;
    case GIFT_CONTENT_TYPE.PROP:
      return `${name}x${content.propCount}`;
    case GIFT_CONTENT_TYPE.CARD:
      return `${content.star}星${name}`;
    default:
      return name;
  }
}
