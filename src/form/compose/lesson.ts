/** The beginner's lesson in the compose house: he taps a card, then the button, and is praised. */
import { BEGINNER_GUIDE_PROGRESS, DIST_COMPOSE_GUIDE_LIST, guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import type { Button, Node } from '../../engine';

const CARD = 'TARGET_COMPOSE_CARD';
const BUTTON = 'TARGET_COMPOSE_BTN';

const nextRows = () => DIST_COMPOSE_GUIDE_LIST.filter(({ guideStep }) => guideStep === guideData.nextGuideStep);

/** Begins the lesson with the cell of a card that the player can afford to raise. Without one, it has to wait. */
export async function beginLesson(affordable: Node | undefined): Promise<void> {
  guideData.hide();
  forgetLessonCard();
  const progress = roleServerData.beginnerGuideProgress;
  if (progress !== BEGINNER_GUIDE_PROGRESS.BEGIN_COMPOSE_GUIDE || !affordable) return;
  guideData.registerTarget(CARD, affordable);
  await guideData.show(DIST_COMPOSE_GUIDE_LIST.find(({ guideProgress }) => guideProgress === progress));
}

/** Points at the button. Called when the player has chosen a card. */
export function pointAtLevelUp(button: Button): void {
  if (!guideData.distGuideNodeDataList[CARD]) return;
  guideData.registerTarget(BUTTON, button.node);
  if (button.interactable) void guideData.show(nextRows()[0]);
  else abandonLesson();
}

export function forgetLessonCard(): void {
  guideData.distGuideNodeDataList[CARD] = null;
}

/** Called when the level of a card has risen. Players in the lesson are praised for it. */
export function endLesson(): Promise<void> {
  const isPupil = Boolean(guideData.distGuideNodeDataList[CARD]);
  const progress = roleServerData.beginnerGuideProgress;
  forgetLessonCard();
  return guideData.show(nextRows().find(({ guideProgress }) => isPupil || guideProgress === progress));
}

/** Ends the lesson if the button is grey or has failed, because the guide lets the player tap nothing else. */
export function abandonLesson(): void {
  if (guideData.distGuideNodeDataList[CARD]) guideData.hide();
  forgetLessonCard();
}
