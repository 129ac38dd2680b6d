/*
 * Shows the player's fusion cards in a grid and, for the chosen one, its figure, its present
 * effect and the cost of its next step. Redraws go through draw, which rebuilds cards from
 * cardServerData and hands one to updateFusionCardData; a tap on a cell enters at that same
 * method. The step buttons send the uniqueId of cardData, and their success handler only plays a
 * sound and shows a tip: new levels and forms appear when follow runs draw again. A cell's index
 * in the list is also the index in cards, so the two must change together.
 */
import { BaseForm, eachDay, follow, isDoubleTap, playTap, setPicture, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { type Step, stepsOf } from '../../config/fusionGrowth';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { cardServerData } from '../../data/cardServerData';
import { type ItemRecord, modelNameOf, propRecord } from '../../data/items';
import { ownedCount } from '../../data/ownedCount';
import { canFusionCardGrow } from '../../data/redDotChecks';
import { ARR_UPGRADE_TYPE_DATA, AUDIO_FILE_PATH, CARD_MAX_LEVEL, DATA_TYPE } from '../../define';
import { FormPath, RED_DOT_TYPE } from '../../define/client';
import { onRequest, type Reply } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { type Button, input, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CallResult } from '../../net/rpc/frames';
import type { CardData } from '../../protocols/records';
import { CardGrid } from '../base/CardGrid';
import { showItem } from '../base/PropGrid';
import { showFigure } from '../base/standingFigure';
import { fetchCards } from './season';

const held = ({ propID }: Step) => ownedCount(propID);

/** One card of each form that the player has, in the table's order. */
const heldCards = () =>
  analysesCardConfig
    .getFusionModelInfoList()
    .toSorted((one, other) => one.sort - other.sort)
    .flatMap(
      ({ modelID }) =>
        cardServerData.getFusionCardDataList().find((card) => card.cardId === MathUtil.hex2int(modelID)) ?? [],
    )
    .map((card) => ({ ...card, dataType: DATA_TYPE.CARD }));

/** Keeps the cards where they were. Otherwise a card would move when a transfer gives it another form. */
function inEarlierOrder(cards: CardData[], before: readonly CardData[]): CardData[] {
  const places = new Map(before.map(({ uniqueId }, place) => [uniqueId, place]));
  // Cards that weren't there before get places.size, one past the last place, and so go to the
  // end. With 3 earlier cards, two new ones both get 3 and, as the sort is stable, keep the
  // table's order between them.
  const placeOf = ({ uniqueId }: CardData) => places.get(uniqueId) ?? places.size;
  return cards.sort((one, other) => placeOf(one) - placeOf(other));
}

/**
 * Describes the form that follows modelID in its transfer line: in a line A, B, C, the card B
 * gives the text of C. The last form has no next one and gives '配置错误'. Without the includes check,
 * an ID outside the line would have index -1, and the first form would pass for the next.
 */
function transferEffect(modelID: string): string {
  const line = analysesCardConfig.getCardTransferByID(modelID)?.arrTransCardIDList ?? [];
  const next = line.includes(modelID) ? line[line.indexOf(modelID) + 1] : undefined;
  return next ? (analysesCardConfig.getModelInfoByID(next)?.modelDesc ?? '转职效果') : '配置错误';
}

/** The season's own cards, and the next step of each: unlock, level or transfer. */
export class FusionModelForm extends BaseForm {
  closeBtn!: Button;
  cardScrollViewNode!: Node;
  cardNameLabel!: Label;
  cardEntityViewNode!: Node;
  nextEntityViewNode!: Node;
  arrowNode!: Node;
  typeDescText!: Label;
  upgradeTypeLabel!: Label;
  upgradeIconSprite!: Sprite;
  modelLevelUpNode!: Node;
  materialGridNode!: Node;
  levelProgressBar!: ProgressBar;
  levelLabel!: Label;
  maxLevelLabel!: Label;
  upgradeCardBtn!: Button;
  descLabel!: Label;
  transferCardBtn!: Button;

  /**
   * The card on show. It stays null until a draw finds at least one card.
   */
  cardData: CardData | null = null;
  cards: CardData[] = [];
  private cardScrollList!: ScrollList<ItemRecord | null>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.onStep(this.upgradeCardBtn, (uniqueId) => logicClient.ApiUpgradeFusionCardData(uniqueId), '升级成功');
    this.onStep(this.transferCardBtn, (uniqueId) => logicClient.ApiTransferFusionCardData(uniqueId), '转职成功');
    this.cardScrollList = await setUpList(this.cardScrollViewNode, CardGrid, {
      colCount: 4,
      itemSpaceX: 8,
      itemSpaceY: 8,
      callBack: (cell) => this.onClickCardGridEvent(this.cards[cell.scrollItemIdx]),
    });
  }

  /** Fetches the cards too, since a task may lead here without the main screen of this mode. */
  override async initForm(): Promise<void> {
    await Promise.all([follow(this, this.draw), eachDay(this, () => fetchCards(this))]);
  }

  private draw(): void {
    const { cards: before, cardData: chosen } = this;
    this.cards = inEarlierOrder(heldCards(), before);
    // The list needs the new cards before one is chosen, because updateFusionCardData selects a
    // cell by its index.
    this.cardScrollList.replaceListData(this.cards);
    // Finds the chosen card again by uniqueId, not by reference, since heldCards makes new objects
    // on each draw. Failing that, it takes the first card below the highest level, then simply the
    // first. With no cards at all, the call gets undefined and changes nothing.
    this.updateFusionCardData(
      this.cards.find(({ uniqueId }) => uniqueId === chosen?.uniqueId) ??
        this.cards.find(({ level }) => level < CARD_MAX_LEVEL) ??
        this.cards[0],
    );
  }

  private onClickCardGridEvent(card: CardData | undefined): void {
    playTap();
    this.updateFusionCardData(card);
  }

  /** Both buttons are in the same place, one at a time, so the second tap of a double tap is ignored. */
  private onStep(button: Button | null, call: (uniqueId: string) => Promise<CallResult<Reply>>, success: string): void {
    const send = () => {
      // Read at the moment of the tap, so the request is for the card on show then, not for the
      // one at the time of loading.
      const uniqueId = this.cardData?.uniqueId;
      return uniqueId && !isDoubleTap(this.modelLevelUpNode) ? call(uniqueId) : undefined;
    };
    onRequest(button, send, {
      as: 'toast',
      lost: null,
      granted() {
        AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
        slideTips.addTips(success);
      },
    });
  }

  /**
   * The card must be an element of cards itself: indexOf compares references, so an equal copy
   * would give -1 and no cell would match.
   */
  updateFusionCardData(card: CardData | null | undefined): void {
    if (!card) return;
    this.cardData = card;
    this.cardScrollList.selectOnly(this.cards.indexOf(card));
    this.updateCardRedDot();

    const modelID = MathUtil.dec2hex(card.cardId);
    const [step] = stepsOf(card);
    const isTransfer = step?.kind === 'transfer';
    this.cardNameLabel.text = modelNameOf(modelID);
    void showFigure(this.cardEntityViewNode, modelID, card.level);
    void showFigure(this.nextEntityViewNode, isTransfer ? step.modelID : undefined, card.level);
    setShown(isTransfer, this.arrowNode, this.nextEntityViewNode);
    // For a transfer, the two figures stand at mirrored places: with the next one at x = 150, the
    // present one goes to -150. Without a transfer, it stands alone at 0.
    this.cardEntityViewNode.x = isTransfer ? -this.nextEntityViewNode.x : 0;
    this.showEffect(modelID, card.level, isTransfer);
    setShown(Boolean(step), this.modelLevelUpNode);
    // Having no next step isn't enough for this notice. A card that the fusion table doesn't know
    // leaves the label empty.
    this.maxLevelLabel.text = !step && analysesCardConfig.getFusionModelInfoByID(modelID) ? '已到达最高级别' : '';
    if (step) this.showStep(step);
  }

  private updateCardRedDot(): void {
    // Spreading the array gives an object whose keys are the cell indexes: [DOT, NONE] becomes {
    // 0: DOT, 1: NONE }.
    this.cardScrollList.distItemRedDotIdx = {
      ...this.cards.map((card) => (canFusionCardGrow(card) ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE)),
    };
    this.cardScrollList.refreshGridRedDot();
  }

  private showEffect(modelID: string, level: number, isTransfer: boolean): void {
    const info = analysesCardConfig.getCardInfoByID(modelID);
    const kind = ARR_UPGRADE_TYPE_DATA.find(({ upgradeType }) => upgradeType === info?.upgradeType);
    const value = info && analysesCardConfig.getCardStarByID(MathUtil.dec2hex(info.baseCardId))?.arrStarValues[level];
    // Compared with undefined, so that a value of 0 is still shown. A level outside the table
    // gives undefined, and only the label of the kind remains.
    const amount =
      kind && value !== undefined ? ` ${analysesCardConfig.calculationStarValue(kind.upgradeType, value)}` : '';
    this.typeDescText.text = isTransfer ? '转职' : '强化';
    this.upgradeTypeLabel.text = isTransfer ? transferEffect(modelID) : (kind?.label ?? '') + amount;
    void setPicture(this.upgradeIconSprite, kind ? `image/form/card/card_upgrade_type_${kind.upgradeType}` : '');
  }

  private showStep(step: Step): void {
    const { kind, propID, propCount } = step;
    const count = held(step);
    setShown(kind === 'transfer', this.transferCardBtn);
    setShown(kind !== 'transfer', this.upgradeCardBtn);
    const deed = kind === 'unlock' ? '解锁' : '升级';
    // One button both unlocks and levels up. The old text tells whether its meaning changes, so
    // this check has to come before the text is replaced.
    if (this.descLabel.text !== deed) input.renew(this.upgradeCardBtn.node);
    this.descLabel.text = deed;
    // Both buttons are set although one is hidden, so neither keeps the state of an earlier card.
    for (const button of [this.upgradeCardBtn, this.transferCardBtn]) button.interactable = count >= propCount;
    // Owning 5 of 20 gives 0.25. A step that costs nothing gives 0 instead of a division by zero.
    this.levelProgressBar.progress = propCount ? count / propCount : 0;
    this.levelLabel.text = `${count}/${propCount}`;
    showItem(this.materialGridNode, propRecord(propID, count)).setGridGrayscale(count === 0);
  }
}
register('FusionModelForm', FusionModelForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FUSION_MODEL_FORM]: FusionModelForm;
  }
}
