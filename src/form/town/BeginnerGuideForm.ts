import { bindPart, onTap, setPicture } from '../../components/base';
import { Unseen } from '../../components/kit';
import { EventListener } from '../../core/EventListener';
import {
  GUIDE_OPERATION_TYPE as BUTTON,
  CHECK_GUIDE_DATA_TYPE,
  DIST_GUIDE_MISS_LIST,
  GUIDE_MASK_TYPE,
  GUIDE_STATUE,
  GUIDE_TYPE,
  type GuideMissInfo,
  guideData,
  MISS_CLICK_FORM,
  MISS_GUIDE_STEP,
  MISS_GUIDE_TYPE,
  MISS_HELP_DATA,
  openedText,
  SINGLE_GUIDE_BATTLE_CARD_LIST,
} from '../../data/guide';
import { GUIDE_BATTLE_STATUS } from '../../define';
import { BATTLE_EVENT } from '../../define/battle';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, Node, register, Sprite, WebView } from '../../engine';
import { GuideDialog } from '../guide/GuideDialog';
import { SPEAKER } from '../guide/look';
import { ModelIntro } from '../guide/ModelIntro';
import { OVERLAY_OPERATIONS } from '../guide/operations';
import { Spotlight } from '../guide/Spotlight';
import { speak } from '../guide/voice';

const GIFT_STARS = 5;
const ICON_SIDE = { titled: 96, alone: 150 };

const isPointing = ({ guideType }: GuideMissInfo) => guideType === GUIDE_TYPE.CLICK || guideType === GUIDE_TYPE.FINGER;
const isExplanation = ({ guideType }: GuideMissInfo) => guideType === GUIDE_TYPE.CARD || guideType === GUIDE_TYPE.PROP;
const tellBattle = (status: GUIDE_BATTLE_STATUS) =>
  EventListener.emit(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS, status);

/**
 * Shows one step of the guide over all other screens. It does not know the next step: the player taps the real button
 * through a hole in the dark cover, and the screen of that button shows the next step by `guideData.show`.
 */
export class BeginnerGuideForm extends GuideDialog {
  static override prefabPath = FormPath.BEGINNER_GUIDE_FORM;
  protected override readonly operations = OVERLAY_OPERATIONS;

  skipBattleGuideBtn!: Button;
  openFormNode!: Node;
  openFormLabel!: Label;
  addFormNode!: Node;
  webViewNode!: Node;

  currentGuideStep: number = MISS_GUIDE_STEP.GUIDE_STEP_NONE;
  /** New features that this screen has announced. The town gets them afterwards, to show their buttons. */
  arrGuideMissInfoList: readonly GuideMissInfo[] = [];

  private spotlight!: Spotlight;
  private intro!: ModelIntro;
  /** The row of the guide for which the battle is paused. */
  private holder: GuideMissInfo | null = null;
  /** Explanations that came while another row was shown. They are shown after it, since no explanation comes twice. */
  private readonly waiting: GuideMissInfo[] = [];

  override loadForm(): void {
    this.spotlight = this.node.findComponent(Spotlight)!;
    this.intro = this.node.findComponent(ModelIntro)!;
    bindPart(this.spotlight);
    bindPart(this.intro);
    onTap(this.closeBtn, () => this.onClickClose());
    onTap(this.goToBtn, () => this.onClickGoto());
    onTap(this.nextTalkBtn, () => this.run(BUTTON.NEXT_STEP));
    onTap(this.skipGuideBtn, () => this.skip(BUTTON.SKIP_GUIDE));
    onTap(this.skipBattleGuideBtn, () => this.skip(BUTTON.SKIP_BATTLE));
  }

  /** Lets a paused battle go on, in whatever way this screen was closed. */
  override hideForm(): void {
    if (this.holder) tellBattle(GUIDE_BATTLE_STATUS.NONE);
    this.holder = null;
    this.waiting.length = 0;
    this.intro?.hide();
  }

  /** Shows one row of the guide, or the features that a stage has opened. */
  override async updateGuideForm(shown: GuideMissInfo | readonly GuideMissInfo[]): Promise<void> {
    const features = 'id' in shown ? [] : shown;
    const row = 'id' in shown ? shown : shown[0];
    // If this screen has closed in the same frame, a battle that it pauses now would never go on.
    if (!row || !this.isValid || !this.takeTurn(row)) return;
    this.currentGuideStep = row.guideStep;
    // The taps that led to this row must not count as failed ones: these would end the row and leave the battle paused.
    this.spotlight.letGo();
    if (!(await this.arriveAt(row))) return;
    this.updateGuideMissInfo(row);
    if (features.length > 0) this.updateFormGuideInfo(features);
  }

  /** Finds a row in one of the guide's tables, by its step, id or page (`value`) or by its screen, and shows it. */
  override async updateForm(
    table: MISS_GUIDE_TYPE,
    value: number | readonly GuideMissInfo[],
    formPath = '',
  ): Promise<void> {
    const shown =
      typeof value !== 'number'
        ? value
        : {
            [MISS_GUIDE_TYPE.BASE_STEP]: guideData.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST[value] : undefined,
            [MISS_GUIDE_TYPE.SINGLE]: Object.values(SINGLE_GUIDE_BATTLE_CARD_LIST).find(({ id }) => id === value),
            [MISS_GUIDE_TYPE.HELP]: MISS_HELP_DATA[value],
            [MISS_GUIDE_TYPE.CLICK]: MISS_CLICK_FORM.find((row) => row.formPath === formPath),
          }[table as number];
    if (shown && shown !== this.guideMissInfo) await this.updateGuideForm(shown);
  }

  /**
   * Pauses the battle at once if the row needs that, so that the row's subject is still there when the row appears.
   * Returns false if the row has to wait for the one that is shown.
   */
  private takeTurn(row: GuideMissInfo): boolean {
    const { holder } = this;
    const explanation = holder && holder !== row && [row, holder].find(isExplanation);
    if (explanation) this.waiting.push(explanation);
    if (explanation === row) return false;
    this.holder = row.beginnerGuideBattleStatus ? row : null;
    if (row.beginnerGuideBattleStatus) tellBattle(row.beginnerGuideBattleStatus);
    return true;
  }

  // ---------------------------------------------------------------- drawing

  protected override get buttons(): [BUTTON, Button | null][] {
    return [...super.buttons, [BUTTON.SKIP_BATTLE, this.skipBattleGuideBtn]];
  }

  updateGuideMissInfo(row: GuideMissInfo): void {
    this.takePlace(row);
    // Only the first talk comes up by itself. The player's own taps lead to all others.
    const unseen = this.node.findComponent(Unseen)!;
    if (this.guideMissInfo || isPointing(row)) unseen.end();
    else unseen.begin();
    this.showWords(row);
    this.showExhibits(row);
    if (!isPointing(row)) this.spotlight.cover(row.maskType !== GUIDE_MASK_TYPE.NONE);
    else if (this.spotlight.pointAt(row)) this.talkBottomNode.active = false;
    else {
      if (!guideData.targetOf(row)?.worldPos) void baseTips.openView('找不到目标');
      this.giveUp();
      return;
    }
    this.placeSpeaker(isPointing(row) && this.spotlight.maskNode.x < 0);
    // The speaker hides while the row points at her own figure in the town.
    this.npcNode.active = row.targetNodeID !== FormPath.BEGINNER_GUIDE_FORM;
    if (row.voice ?? !isPointing(row)) void speak(this.node, row.id);
    if (row.beginnerGuideBattleStatus !== undefined) tellBattle(row.beginnerGuideBattleStatus);
    for (const operation of this.operationsOf(BUTTON.NONE)) this.execGuideActionFunction(operation);
    handOverTarget(row);
  }

  /**
   * Puts a talk in front of all screens. A row that points at a target comes directly in front of the target's screen:
   * if another pop-up covers that screen, it then lies in front of the guide, where the player can close it.
   */
  private takePlace(row: GuideMissInfo): void {
    const layer = this.node.parent!;
    layer.addChild(this.node);
    if (!isPointing(row)) return;
    const target = guideData.targetOf(row)?.node;
    this.node.setIndex(layer.children.findIndex((screen) => target && screen.isAncestorOf(target)) + 1);
  }

  /**
   * Ends a step whose target is missing, grey or out of reach, since the player could never complete it. If an earlier
   * step has paused the battle for this one, the battle goes on.
   */
  private giveUp(): void {
    guideData.currentGuideStatus = GUIDE_STATUE.NONE;
    tellBattle(GUIDE_BATTLE_STATUS.NONE);
    this.leave();
  }

  override update(): void {
    if (this.spotlight.isHopeless && !this.waitNode.active) this.giveUp();
  }

  /** Puts the speaker on the side away from the hole, and lets her look towards it. */
  private placeSpeaker(standsRight: boolean): void {
    const side = standsRight ? -1 : 1;
    this.npcNode.x = side * SPEAKER.at[0];
    this.npcNode.setScale(side * SPEAKER.scale[0], SPEAKER.scale[1]);
    this.npcNameLabel.text = 'zez';
  }

  private showExhibits({ arrCardIDList = [], modelID, icon, guideType, videoPath = '' }: GuideMissInfo): void {
    void this.showCards(arrCardIDList.map((id) => ({ modelID: id, star: GIFT_STARS })));
    if (modelID) void this.intro.updateModelInfo(modelID);
    else this.intro.hide();
    // Announced features stay visible when the same battle result leads to another talk.
    if (this.arrGuideMissInfoList.length === 0) this.showIcons(icon && guideType === GUIDE_TYPE.PROP ? [icon] : [], '');
    this.webViewNode.active = videoPath !== '';
    this.webViewNode.getComponent(WebView)!.url = videoPath;
  }

  private updateFormGuideInfo(features: readonly GuideMissInfo[]): void {
    this.arrGuideMissInfoList = features;
    const shown = features.filter(({ icon }) => icon);
    this.showIcons(
      shown.map(({ icon }) => icon!),
      openedText(shown),
    );
  }

  private showIcons(icons: readonly string[], title: string): void {
    this.openFormNode.active = icons.length > 0;
    this.openFormLabel.text = title;
    this.openFormLabel.node.active = title !== '';
    for (const node of [...this.addFormNode.children]) node.destroy();
    const side = title ? ICON_SIDE.titled : ICON_SIDE.alone;
    for (const icon of icons) {
      const node = new Node('OPEN_NODE');
      const sprite = node.addComponent(Sprite);
      sprite.customSize = true;
      node.setSize(side, side);
      this.addFormNode.addChild(node);
      void setPicture(sprite, icon);
    }
  }

  // ---------------------------------------------------------------- buttons

  private async onClickClose(): Promise<void> {
    const row = this.guideMissInfo;
    await this.waitFor(this.run(BUTTON.CLOSE));
    if (this.isValid && this.guideMissInfo === row) this.leave();
  }

  /**
   * If the operation returns false, this screen stays: nothing was opened, or the operation closes the screen itself.
   */
  private async onClickGoto(): Promise<void> {
    const [go] = this.operationsOf(BUTTON.GO_TO);
    const isDone = !go || (await this.execGuideActionFunction(go));
    if (isDone && this.isValid) this.close();
  }

  /** Shows the next waiting explanation, or closes the screen if there is none. */
  override leave(): true {
    const next = this.waiting.shift();
    if (next) {
      this.holder = null;
      void this.updateGuideForm(next);
    } else this.close();
    return true;
  }
}
register('BeginnerGuideForm', BeginnerGuideForm);

/**
 * After a row for which the battle has searched for a mouse: lets the next row point at the cell where the mouse was
 * found, and resets the search so that the battle can do it again.
 */
function handOverTarget(row: GuideMissInfo): void {
  const search = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.MAP_GRID_ENEMY);
  const next = DIST_GUIDE_MISS_LIST[guideData.nextGuideStep];
  if (!search?.nextTargetNodeID || !next || !isPointing(next)) return;
  guideData.stateOf(next).targetNodeID = search.nextTargetNodeID;
  search.execStatus = 0;
}

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BEGINNER_GUIDE_FORM]: BeginnerGuideForm;
  }
}
