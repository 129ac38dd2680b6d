import { hide, show } from '../../../components/base';
import type { MapInfo } from '../../../config/records/chapter';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { battleServerData } from '../../../data/battleServerData';
import { CHECK_GUIDE_DATA_TYPE, guideData, SINGLE_GUIDE_BATTLE_CARD_LIST } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { MAP_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { instantiate, type Node, type Point, tween } from '../../../engine';
import type { BattleForm } from '../BattleForm';
import { cardIn } from './Slots';

const HANDED_OVER = { '0x00000000': 'battleBagBtn', '0x00040001': 'shovelBtn', '0x12310051': 'speedValueBtn' } as const;
const BUTTON_HOLE = { width: 100, height: 100 };
const FLIGHT_SECONDS = 0.5;
/** For so long after the guide has closed, a tap may still be meant for its button. */
const LATE_TAP_SECONDS = 1;

/** Whether a battle on this map is the player's very first one, also if he has skipped the guide. */
export const isVeryFirstBattle = ({ mapId, mapType, chapterId, index }: MapInfo): boolean =>
  mapType === MAP_TYPE.BASE && chapterId === 1 && index === 1 && !battleServerData.hasWonMap(mapId);

/** What the beginner guide needs of the HUD: things to point at, and buttons that it gives to the player one by one. */
export class GuideHooks {
  /** The buttons that the guide hands over in this battle, under the keys of its rows. */
  private readonly distOpenPropNodes = new Map<string, Node>();

  private secondsSinceTalk = Number.POSITIVE_INFINITY;

  constructor(private readonly hud: BattleForm) {}

  /** Whether the guide has just closed. What lies under its buttons takes no taps then. */
  get hasJustSpoken(): boolean {
    return this.secondsSinceTalk < LATE_TAP_SECONDS;
  }

  update(dt: number): void {
    const isSpeaking = formMgr.checkFormIsShowing(FormPath.BEGINNER_GUIDE_FORM);
    this.secondsSinceTalk = isSpeaking ? 0 : this.secondsSinceTalk + dt;
  }

  /** Whether this is the first stage, and the guide leads through it. */
  get isLeading(): boolean {
    const { chapterId, index } = this.hud.mapInfo;
    return guideData.isFirstBattleGuide && chapterId === 1 && index === 1;
  }

  /** Tells the guide where the buttons are that it hands over in this battle. */
  setGuidePropData(): void {
    for (const [key, field] of Object.entries(HANDED_OVER)) {
      if (!this.lessonOf(key)) continue;
      const { node } = this.hud[field];
      guideData.registerTarget(key, node, BUTTON_HOLE);
      this.distOpenPropNodes.set(key, node);
    }
  }

  /** Tells the guide where the start button and the cards of the deck are. */
  updateBeginnerGuideData(): void {
    guideData.registerTarget('START_BATTLE', this.hud.startBattleBtn.node);
    for (const cell of this.hud.slots.cellsWithCard)
      guideData.registerTarget(MathUtil.dec2hex(cardIn(cell)!.cardId), cell.node);
  }

  onWave(wave: number): void {
    const lessons = [...this.distOpenPropNodes.keys()].map((key) => this.lessonOf(key));
    void guideData.show(lessons.find((lesson) => lesson?.wave === wave)?.row);
  }

  onCardChosen(): void {
    if (guideData.waitsForCardChoice(this.hud.mapInfo.mapId)) void guideData.show(guideData.nextRow);
  }

  /** The button flies from the place where the guide has shown it to its own, and can be used from then on. */
  battleFlyNode(key: string, from: Point): void {
    const button = this.distOpenPropNodes.get(key);
    if (!button) return;
    const { node } = this.hud;
    const copy = instantiate(button);
    node.addChild(copy);
    copy.worldPosition = from;
    show(copy);
    hide(button);
    const land = () => {
      copy.destroy();
      show(button);
    };
    tween(copy).to(FLIGHT_SECONDS, node.toLocal(button.worldPosition), 'quadInOut').call(land).start();
  }

  /** The guide's row about a button and the wave at which it is due. Null if it is not for this battle or player. */
  private lessonOf(key: string) {
    const row = SINGLE_GUIDE_BATTLE_CARD_LIST[key];
    const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.ENTITY_WAVE);
    const isMeant =
      check?.mapId === this.hud.mapInfo.mapId && check.guideProgress === roleServerData.beginnerGuideProgress;
    return isMeant ? { row, wave: check.wave } : null;
  }
}
