/** Where the HUD lets the beginner guide in: what it may point at, and the buttons that it hands over. */
import { hide, show } from '../../../components/base';
import { MathUtil } from '../../../core/mathUtil';
import { CHECK_GUIDE_DATA_TYPE, guideData, SINGLE_GUIDE_BATTLE_CARD_LIST } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { instantiate, type Point, tween } from '../../../engine';
import type { BattleForm } from '../BattleForm';
import { cardIn } from './slots';

const HANDED_OVER = { '0x00000000': 'battleBagBtn', '0x00040001': 'shovelBtn', '0x12310051': 'speedValueBtn' } as const;
const BUTTON_HOLE = { width: 100, height: 100 };
const FLIGHT_SECONDS = 0.5;

/** The first stage, while the guide leads through it. */
export const isGuidedBattle = ({ mapInfo }: BattleForm): boolean =>
  guideData.isFirstBattleGuide && mapInfo.chapterId === 1 && mapInfo.index === 1;

/** The guide's row for a button, with its wave, when it is meant for this battle and this player. */
function lessonOf(form: BattleForm, key: string) {
  const row = SINGLE_GUIDE_BATTLE_CARD_LIST[key];
  const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.ENTITY_WAVE);
  const isMeant = check?.mapId === form.mapInfo.mapId && check.guideProgress === roleServerData.beginnerGuideProgress;
  return isMeant ? { row, wave: check.wave } : null;
}

export function setGuidePropData(form: BattleForm): void {
  for (const [key, field] of Object.entries(HANDED_OVER)) {
    if (!lessonOf(form, key)) continue;
    const { node } = form[field];
    guideData.registerTarget(key, node, BUTTON_HOLE);
    form.distOpenPropNodes.set(key, node);
  }
}

export function updateBeginnerGuideData(form: BattleForm): void {
  guideData.registerTarget('START_BATTLE', form.startBattleBtn.node);
  for (const cell of form.arrBattleMenuCardGridList) {
    const card = cardIn(cell);
    if (card) guideData.registerTarget(MathUtil.dec2hex(card.cardId), cell.node);
  }
}

export function checkWaveGuide(form: BattleForm, wave: number): void {
  const lessons = [...form.distOpenPropNodes.keys()].map((key) => lessonOf(form, key));
  void guideData.show(lessons.find((lesson) => lesson?.wave === wave)?.row);
}

export function guideAfterChoosingCard(form: BattleForm): void {
  if (guideData.waitsForCardChoice(form.mapInfo.mapId)) void guideData.show(guideData.nextRow);
}

/** A button flies from where the guide has shown it to its place, and works from then on. */
export function battleFlyNode(form: BattleForm, key: string, from: Point): void {
  const button = form.distOpenPropNodes.get(key);
  if (!button) return;
  const copy = instantiate(button);
  form.node.addChild(copy);
  copy.worldPosition = from;
  show(copy);
  hide(button);
  const land = () => {
    copy.destroy();
    show(button);
  };
  tween(copy).to(FLIGHT_SECONDS, form.node.toLocal(button.worldPosition), 'quadInOut').call(land).start();
}
