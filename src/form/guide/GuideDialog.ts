import { BaseForm, loadPrefab, newestRequest } from '../../components/base';
import { battleServerData } from '../../data/battleServerData';
import {
  GUIDE_OPERATION_TYPE as BUTTON,
  CHECK_GUIDE_DATA_TYPE,
  type GuideMissInfo,
  type GuideOperationInfo,
  guideData,
  OPERATION_DATA_TYPE as PAYLOAD,
} from '../../data/guide';
import { roleLevel } from '../../data/roleServerData';
import type { Button, Label, Node } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { GuideCardGridView } from '../town/GuideCardGridView';
import type { Operations } from './operations';
import { wordsOf } from './voice';

export interface ShownCard {
  modelID: string;
  star: number;
}

/**
 * The base of the guide's overlay and of talks with townspeople. Both show a speaker with the text and the buttons of
 * one row of the guide's tables.
 */
export class GuideDialog extends BaseForm {
  npcNode!: Node;
  talkBottomNode!: Node;
  npcNameLabel!: Label;
  npcTalkLabel!: Label;
  goToBtn!: Button;
  closeBtn!: Button;
  nextTalkBtn!: Button;
  skipGuideBtn!: Button;
  awardCardNode!: Node;
  cardSlotsNode!: Node;
  /** Covers everything while the screen waits, so that the buttons of the previous row can't be tapped again. */
  waitNode!: Node;

  /** The row that is shown. All buttons work on it. */
  guideMissInfo: GuideMissInfo | null = null;

  /** The operations that rows may call in this screen, by name. */
  protected readonly operations: Operations<never> = {};

  /** Nothing can be lost here, and who knows the game skims the talks. */
  override onLoad(): void {
    this.node.takesQuickTaps = true;
  }

  /** Returns what the operation returns, or false when this screen doesn't have it. */
  execGuideActionFunction({ actionFunction, operationData }: GuideOperationInfo): unknown {
    return this.operations[actionFunction]?.(operationData, this as never) ?? false;
  }

  protected get buttons(): [BUTTON, Button | null][] {
    return [
      [BUTTON.GO_TO, this.goToBtn],
      [BUTTON.CLOSE, this.closeBtn],
      [BUTTON.NEXT_STEP, this.nextTalkBtn],
      [BUTTON.SKIP_GUIDE, this.skipGuideBtn],
    ];
  }

  /**
   * Reports the row to the server, for its statistics. Returns false when a later row has come meanwhile, or the screen
   * has closed.
   */
  protected async arriveAt({ guideProgress, beginnerIndex, beginnerName }: GuideMissInfo): Promise<boolean> {
    const isNewest = newestRequest(this, 'row');
    this.waitNode.active = true;
    if (beginnerIndex && beginnerName)
      await logicClient.ApiRecordBeginnerGuideData(guideProgress, beginnerIndex, beginnerName);
    if (isNewest()) this.waitNode.active = false;
    return isNewest();
  }

  /**
   * Shows the row's text and buttons. Players who have played before get another text and only one button.
   *
   * @param isRefused whether that button's work has failed: then these players get the usual text and all buttons
   */
  protected showWords(row: GuideMissInfo, isRefused = false): void {
    const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.FIRST_GUIDE);
    // A newcomer may have experience too: as a gift, or from a defeat.
    const isVeteran = battleServerData.hasWonAnyMap && check && roleLevel() > check.maxLevel;
    const veteran = isVeteran && !isRefused ? check : null;
    this.guideMissInfo = row;
    this.talkBottomNode.active = true;
    this.npcTalkLabel.text = wordsOf(veteran?.talk ?? row.talk);
    for (const [kind, button] of this.buttons) {
      button!.node.active = this.operationsOf(kind).length > 0 && (!veteran || veteran.operationType === kind);
    }
  }

  protected async showCards(cards: readonly ShownCard[]): Promise<void> {
    const isNewest = newestRequest(this, 'cards');
    this.awardCardNode.active = cards.length > 0;
    const template = cards.length > 0 && (await loadPrefab(this.node, GuideCardGridView));
    if (!template || !isNewest()) return;
    this.cardSlotsNode.children.forEach((slot, index) => {
      const card = cards[index];
      slot.active = card !== undefined;
      if (!card) return;
      const view = slot.findComponent(GuideCardGridView) ?? GuideCardGridView.create(template, slot);
      void view.updateItem(card.modelID, card.star);
    });
  }

  protected operationsOf(kind: BUTTON): GuideOperationInfo[] {
    return this.guideMissInfo?.arrEndOperationInfoList.filter(({ operationType }) => operationType === kind) ?? [];
  }

  /** Runs the operations of a button, one after the other, and returns the result of the last one. */
  protected async run(kind: BUTTON): Promise<unknown> {
    let result: unknown;
    for (const operation of this.operationsOf(kind)) result = await this.execGuideActionFunction(operation);
    return result;
  }

  /** Blocks all taps until the work is done. */
  protected async waitFor<T>(work: Promise<T>): Promise<T> {
    this.waitNode.active = true;
    const result = await work;
    if (this.isValid) this.waitNode.active = false;
    return result;
  }

  /** Skips the guide or the battle. When that fails, the row stays. */
  protected async skip(kind: BUTTON.SKIP_GUIDE | BUTTON.SKIP_BATTLE): Promise<void> {
    const index = this.guideMissInfo?.beginnerIndex;
    for (const { operationData: data, actionName } of this.operationsOf(kind)) {
      const isSkip = data.operationDataType === PAYLOAD.SKIP_GUIDE || data.operationDataType === PAYLOAD.SKIP_BATTLE;
      if (isSkip && index)
        await this.waitFor(logicClient.ApiRecordBeginnerGuideData(data.guideProgress, index, actionName));
    }
    const isSkipped = await this.waitFor(this.run(kind));
    if (!this.isValid) return;
    if (isSkipped) this.close();
    else this.showWords(this.guideMissInfo!, true);
  }
}
