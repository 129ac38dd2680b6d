/*
 * Presents the prize of a map's first win in one of two ways. initForm checks the drop and asks
 * soleCardOf whether the prize is a gift with just one card. If not, showProp displays the item
 * among the guests; if so, showCard displays the card with its facts, and the gift is opened right
 * away. Closing the page emits SHOW_GAME_OVER_FORM, so the result has to wait for the player's
 * tap.
 */
import { BaseForm, bindPart, onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { BattleDropData } from '../../config/records/chapter';
import type { CardContent } from '../../config/records/prop';
import { EventListener } from '../../core/EventListener';
import { MathUtil } from '../../core/mathUtil';
import { waits } from '../../core/waits';
import { BEGINNER_GUIDE_PROGRESS, SINGLE_GUIDE_CARD_DESC } from '../../data/guide';
import { cardRecordOfModel, propRecord } from '../../data/items';
import { BATTLE_DROP_TYPE, GIFT_CONTENT_TYPE, PROP_SUBTYPE, PROP_TYPE } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { openAtOnce } from '../bag/opening';
import { propDesc } from '../bag/tipTexts';
import { CardGrid } from '../base/CardGrid';
import { showItem } from '../base/PropGrid';
import { ModelIntro } from '../guide/ModelIntro';
import { speak, wordsOf } from '../guide/voice';

/** Presents the prize for the first win on a stage, before the result. A new card is shown at work. */
export class FirstPassAwardForm extends BaseForm {
  static override prefabPath = FormPath.FIRST_PASS_AWARD_FORM;

  closeBtn!: Button;
  awardNode!: Node;
  awardCardNode!: Node;
  /** What the card does, in the words of its model. */
  modelDescNode!: Node;
  guestsNode!: Node;
  npcTalkLabel!: Label;

  /**
   * Taken from awardCardNode in loadForm, which therefore has to run before showCard uses it.
   */
  private intro!: ModelIntro;

  override loadForm(): void {
    onTap(this.closeBtn, () => this.onClickClose());
    this.intro = this.awardCardNode.getComponent(ModelIntro)!;
    bindPart(this.intro);
  }

  override async initForm(mapId: number, drop: BattleDropData | null): Promise<void> {
    // A drop of another kind, or one without a prop, leaves the page as it was laid out; the close
    // button still works.
    if (drop?.battleDropType !== BATTLE_DROP_TYPE.AWARD || !drop.propID) return;
    const card = soleCardOf(drop.propID);
    if (!card) return this.showProp(drop.propID);
    // The guide record needs the line that showCard returns, so the card is shown first. The gift
    // is opened whether or not there is a line, and the two requests do not wait for each other.
    const line = await this.showCard(card);
    const { MAP_AWARD_GUIDE } = BEGINNER_GUIDE_PROGRESS;
    // Opened at once, so that the player has the card even if he leaves the page now.
    const calls = [
      line && logicClient.ApiRecordBeginnerGuideData(MAP_AWARD_GUIDE, mapId, line),
      openAtOnce(MathUtil.hex2int(drop.propID)),
    ];
    await waits.soon(Promise.all(calls));
  }

  private showProp(propID: string): void {
    // For a prop that the config does not know, only the spoken words are left out.
    const prop = analysesPropConfig.getPropInfoByID(propID);
    this.guestsNode.active = true;
    showItem(this.awardNode, propRecord(propID));
    if (prop) this.npcTalkLabel.text = `恭喜你获得首次通关奖励[${prop.propName}],${propDesc(prop)}`;
  }

  /** @returns what is said about the card */
  private async showCard({ modelID, star }: CardContent): Promise<string> {
    CardGrid.create(this.awardNode).updateItem(cardRecordOfModel(modelID, star), 0);
    await this.intro.updateModelInfo(modelID);
    const model = analysesCardConfig.getModelInfoByID(modelID);
    // The page may have been closed during the wait above, and its labels must not be touched
    // then.
    if (!model || !this.isValid) return '';
    const introduction = wordsOf(SINGLE_GUIDE_CARD_DESC[modelID]);
    // A card without words of its own gets a sentence made of its star, name and description: with
    // star 3 it begins 首次通关奖励[3]星.
    const line = introduction || `首次通关奖励[${star}]星[${model.modelName}],${model.modelDesc}`;
    this.npcTalkLabel.text = line;
    // Without an introduction of its own, the card is presented by the same words.
    setShown(introduction !== '', this.modelDescNode);
    // Not awaited, so neither the text nor the opening of the gift is held up by the voice.
    if (introduction) void speak(this.node, modelID);
    return line;
  }

  /**
   * The page closes itself before the event goes out, so the two screens do not have to share the
   * view.
   */
  onClickClose(): void {
    this.close();
    EventListener.emit(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
  }
}
register('FirstPassAwardForm', FirstPassAwardForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FIRST_PASS_AWARD_FORM]: FirstPassAwardForm;
  }
}

/** The card in a gift that holds nothing else. */
function soleCardOf(propID: string): CardContent | null {
  const prop = analysesPropConfig.getPropInfoByID(propID);
  if (prop?.propType !== PROP_TYPE.PROP || prop.subType !== PROP_SUBTYPE.GIFT_BAG) return null;
  // Splits the first content from the rest. One card alone is returned; a card with something
  // beside it gives null, and so does a missing or empty list, where content is undefined.
  const [content, ...more] = analysesPropConfig.getGiftInfoByID(propID)?.arrGiftContentList ?? [];
  return content?.giftContentType === GIFT_CONTENT_TYPE.CARD && more.length === 0 ? content : null;
}
