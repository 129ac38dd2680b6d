import { bindPart, onTap, setPicture, show } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { battleServerData } from '../../data/battleServerData';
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
import { FormPath } from '../../define/constant';
import { type Button, type Label, Node, register, Sprite, WebView } from '../../engine';
import { GuideDialog } from '../guide/GuideDialog';
import { SPEAKER } from '../guide/look';
import { ModelIntro } from '../guide/ModelIntro';
import { OVERLAY_OPERATIONS } from '../guide/operations';
import { Spotlight } from '../guide/Spotlight';
import { speak } from '../guide/voice';
import { baseTips } from '../tips/messageBox';

const GIFT_STARS = 5;
const ICON_SIDE = { titled: 96, alone: 150 };

const isPointing = ({ guideType }: GuideMissInfo) => guideType === GUIDE_TYPE.CLICK || guideType === GUIDE_TYPE.FINGER;
const isExplanation = ({ guideType }: GuideMissInfo) => guideType === GUIDE_TYPE.CARD || guideType === GUIDE_TYPE.PROP;
const tellBattle = (status: GUIDE_BATTLE_STATUS) =>
  EventListener.emit(BATTLE_EVENT.BEGINNER_GUIDE_BATTLE_STATUS, status);

/**
 * Shows one step of the guide over whatever is open. It does not own their order, and passes no touch on: the player
 * taps the real thing through the hole, and that thing's screen shows the next step, by `guideData.show`.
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
  /** The features that were announced, for the town to hand out. */
  arrGuideMissInfoList: readonly GuideMissInfo[] = [];

  private spotlight!: Spotlight;
  private intro!: ModelIntro;
  /** The row for which the battle stands still. */
  private holder: GuideMissInfo | null = null;
  /** Explanations that fell due together with another row; each is due only once. */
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

  /** However it closes, no battle is left standing. */
  override hideForm(): void {
    if (this.holder) tellBattle(GUIDE_BATTLE_STATUS.NONE);
    this.intro?.hide();
  }

  /** One row, or the features that a stage has opened. */
  override async updateGuideForm(shown: GuideMissInfo | readonly GuideMissInfo[]): Promise<void> {
    const features = 'id' in shown ? [] : shown;
    const row = 'id' in shown ? shown : shown[0];
    // It may have closed in the very frame in which the row was asked for, and nobody would let go of the battle again.
    if (!row || !this.isValid || !this.takeTurn(row)) return;
    this.currentGuideStep = row.guideStep;
    // Taps that brought this row about must not end it, and leave a battle held that nobody leads on.
    this.spotlight.letGo();
    if (!(await this.arriveAt(row))) return;
    this.updateGuideMissInfo(row);
    if (features.length > 0) this.updateFormGuideInfo(features);
  }

  /** A row by its table and its step, id, page or screen. */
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

  /** A battle is held at once, so that what the row is about is still there when the row appears. */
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
    // She cannot be in two places when the player is told to tap her.
    this.npcNode.active = row.targetNodeID !== FormPath.BEGINNER_GUIDE_FORM;
    if (row.voice ?? !isPointing(row)) void speak(this.node, row.id);
    if (row.beginnerGuideBattleStatus !== undefined) tellBattle(row.beginnerGuideBattleStatus);
    for (const operation of this.operationsOf(BUTTON.NONE)) this.execGuideActionFunction(operation);
    handOverTarget(row);
  }

  /**
   * A talk comes to the very front. A hole lies right before its target's screen: other pop-ups would block it from
   * behind, while in front of it the player can close them.
   */
  private takePlace(row: GuideMissInfo): void {
    const layer = this.node.parent!;
    layer.addChild(this.node);
    if (!isPointing(row)) return;
    const target = guideData.targetOf(row)?.node;
    this.node.setIndex(layer.children.findIndex((screen) => target && screen.isAncestorOf(target)) + 1);
  }

  /**
   * Nothing could end a step whose target is missing, grey or out of reach. Then the player is free, and so is a battle that
   * an earlier step has held for this one.
   */
  private giveUp(): void {
    guideData.currentGuideStatus = GUIDE_STATUE.NONE;
    tellBattle(GUIDE_BATTLE_STATUS.NONE);
    this.leave();
  }

  override update(): void {
    if (this.spotlight.isHopeless && !this.waitNode.active) this.giveUp();
  }

  /** She keeps out of the way of the hole, and looks towards it. */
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
    // New features stay in sight when the same result brings another talk.
    if (this.arrGuideMissInfoList.length === 0) this.showIcons(icon && guideType === GUIDE_TYPE.PROP ? [icon] : [], '');
    this.webViewNode.active = videoPath !== '';
    this.webViewNode.getComponent(WebView)!.url = videoPath;
  }

  private updateFormGuideInfo(features: readonly GuideMissInfo[]): void {
    this.arrGuideMissInfoList = features;
    // Who does not go there lets the run of battles behind it go on.
    if (battleServerData.autoRun) show(this.closeBtn);
    this.showIcons(
      features.map(({ icon }) => icon!),
      openedText(features),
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

  /** An operation that yields false leaves the closing to others, or has opened nothing. */
  private async onClickGoto(): Promise<void> {
    const [go] = this.operationsOf(BUTTON.GO_TO);
    const isDone = !go || (await this.execGuideActionFunction(go));
    if (isDone && this.isValid) this.close();
  }

  /** On to the explanation that waits, or back to the game. */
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

/** The step after the search for a mouse points at the cell where it was found, and the battle may search again. */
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
