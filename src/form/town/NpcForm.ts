import { onTap, SkeletonView, show } from '../../components/base';
import { analysesAwardConfig } from '../../config/analysesAwardConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import {
  BEGINNER_GUIDE_PROGRESS,
  GUIDE_OPERATION_TYPE as BUTTON,
  CHECK_GUIDE_DATA_TYPE,
  DIST_NPC_TALK_LIST,
  GUIDE_STATUE,
  type GuideMissInfo,
  guideData,
} from '../../data/guide';
import { type ItemRecord, propRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, DATA_TYPE, GAME_CODE, GAME_PROP_ID } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { patiently } from '../../net/patiently';
import { codeOf, refusalAsReply, succeeded } from '../../net/success';
import { scenePath } from '../base/figurePaths';
import { fillItems } from '../base/PropGrid';
import { GuideDialog } from '../guide/GuideDialog';
import { TALK_OPERATIONS } from '../guide/operations';
import { speak } from '../guide/voice';

const APPRENTICE = '0x60000001';

const isCard = ({ dataType }: ItemRecord) => dataType === DATA_TYPE.CARD;

/** A talk with a townsperson. A new player is sent from one person to the next, and gets his first cards here. */
export class NpcForm extends GuideDialog {
  static override prefabPath = FormPath.NPC_FORM;
  protected override readonly operations = TALK_OPERATIONS;

  awardBtn!: Button;
  awardPropNode!: Node;
  propSlotsNode!: Node;
  guideMissNode!: Node;

  arrNpcTalkDataList: readonly GuideMissInfo[] = [];
  private gifts: readonly ItemRecord[] = [];

  override loadForm(): void {
    onTap(this.closeBtn, () => this.runAndClose(BUTTON.CLOSE));
    onTap(this.goToBtn, () => this.runAndClose(BUTTON.GO_TO));
    onTap(this.awardBtn, () => this.run(BUTTON.AWARD));
    onTap(this.nextTalkBtn, () => this.onClickNextTalk());
    onTap(this.skipGuideBtn, () => this.skip(BUTTON.SKIP_GUIDE));
  }

  /**
   * Begins a talk. A person without a line for the player's progress in the guide says his line for after the guide.
   */
  override async updateForm(assetName: string, step: number): Promise<void> {
    this.arrNpcTalkDataList = DIST_NPC_TALK_LIST[assetName] ?? [];
    const line =
      this.lineAt(step, roleServerData.beginnerGuideProgress) ?? this.lineAt(step, BEGINNER_GUIDE_PROGRESS.END_GUIDE);
    if (!line) {
      this.talkBottomNode.active = true;
      return;
    }
    void showFigure(this.npcNode, assetName);
    await this.updateTalkData(line);
  }

  /**
   * Goes to another step of the current talk, even if the player's progress in the guide has changed since it began.
   */
  async goToStep(step: number): Promise<void> {
    const line = this.lineAt(step, this.guideMissInfo!.guideProgress);
    if (line) await this.updateTalkData(line);
  }

  private lineAt(step: number, progress: number): GuideMissInfo | undefined {
    return this.arrNpcTalkDataList.find((line) => line.guideStep === step && line.guideProgress === progress);
  }

  private async updateTalkData(line: GuideMissInfo): Promise<void> {
    if (!(await this.arriveAt(line))) return;
    this.showWords(line);
    this.npcNameLabel.text = line.npcName;
    this.showAward();
    void speak(this.node, line.id);
    await this.run(BUTTON.NONE);
  }

  private async runAndClose(kind: BUTTON): Promise<void> {
    await this.waitFor(this.run(kind));
    if (this.isValid) this.close();
  }

  private onClickNextTalk(): Promise<unknown> {
    return this.award ? this.goToStep(this.award.nextStep) : this.run(BUTTON.NEXT_STEP);
  }

  showGuideMissNpc(npcId: string): Promise<void> {
    return showFigure(this.guideMissNode, npcId);
  }

  // ---------------------------------------------------------------- the award

  private get award() {
    return guideData.checkOf(this.guideMissInfo, CHECK_GUIDE_DATA_TYPE.AWARD);
  }

  /** Offers the award of the current line. A player who took it on an earlier visit only gets the button to go on. */
  private showAward(): void {
    const { award } = this;
    const isOffered = award !== null && !roleServerData.checkBeginnerGuideAward(award.awardIndex);
    this.awardBtn.node.active = isOffered;
    this.awardPropNode.active = isOffered;
    if (isOffered) void fillItems(this.propSlotsNode, itemsOfAward(award.awardIndex));
    else if (award) this.nextTalkBtn.node.active = true;
  }

  async getGuideAward({ awardIndex, nextStep }: { awardIndex: number; nextStep: number }): Promise<void> {
    const reply = refusalAsReply(await this.waitFor(patiently(logicClient.ApiGetBeginnerGuideAward(awardIndex))));
    if (!this.isValid) return;
    guideData.currentGuideStatus = GUIDE_STATUE.NONE;
    // The reply to an earlier tap was lost.
    if (codeOf(reply) === GAME_CODE.AWARD_HAS_AWARDED) return this.goToStep(nextStep);
    if (!succeeded(reply)) {
      // Only who is refused can leave: without the cards, the town shows a beginner no way on.
      if (reply.isSucc) show(this.closeBtn);
      // The award may have arrived although the reply was lost.
      this.showAward();
      return;
    }
    this.awardPropNode.active = false;
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
    this.gifts = reply.res.arrGiftDataList;
    void this.showGuideAwardCard();
    await this.goToStep(nextStep);
  }

  /** The cards that the player was given in this talk. */
  showGuideAwardCard(): Promise<void> {
    return this.showCards(
      this.gifts
        .filter(isCard)
        .map(({ cardId = 0, level = 0 }) => ({ modelID: MathUtil.dec2hex(cardId), star: level })),
    );
  }
}
register('NpcForm', NpcForm);

async function showFigure(node: Node, assetName: string): Promise<void> {
  const figure = node.getComponent(SkeletonView)!;
  if (await figure.load(scenePath(assetName))) figure.loop(assetName === APPRENTICE ? 'IDLE2' : 'IDLE1');
}

/** The items in an award. A gift shows its content; of the system's own gift, only the cards are shown. */
function itemsOfAward(awardIndex: number): ItemRecord[] {
  const award = analysesAwardConfig.getBeginnerGuideAwardByIndex(awardIndex);
  if (!award) return [];
  const gift = analysesPropConfig.getGiftInfoByID(award.propID);
  if (!gift) return [propRecord(award.propID, award.propCount)];
  const items = analysesPropConfig.dealGiftData(0, gift, 1, systemTimeMgr.systemTime);
  return award.propID === GAME_PROP_ID.SYSTEM_GIFT_ID ? items.filter(isCard) : items;
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.NPC_FORM]: NpcForm;
  }
}
