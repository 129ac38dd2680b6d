/** The steps of the beginner guide in the campaign's screens. */
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { CHECK_GUIDE_DATA_TYPE as CHECK, type GuideMissInfo, guideData, MISS_CLICK_FORM } from '../../data/guide';
import { FormPath } from '../../define/client';
import { Label, type Node } from '../../engine';

const BEFORE_BATTLE = -1;
const PROMPT_DELAY = 0.2;

export const hasRedDot = (formPath: string) => Object.keys(baseData.distRedDotDataList[formPath] ?? {}).length > 0;

/** Whether the guide's last step is about this stage. */
export const isGuidedStage = ({ mapId }: MapInfo) =>
  guideData.checkOf(guideData.currentRow, CHECK.MAP)?.mapId === mapId;

/** The guide's next step, if it has to be shown before a battle begins. */
export function stepBeforeBattle(): GuideMissInfo | undefined {
  const { nextRow } = guideData;
  return guideData.checkOf(nextRow, CHECK.MAP)?.currentWaveCount === BEFORE_BATTLE ? nextRow : undefined;
}

/** Points at the button for star awards, if the last stage has unlocked them and one can be claimed. */
export function promptStarAward(button: Node): void {
  const path = FormPath.STAR_AWARD_FORM;
  const isAboutIt = ({ formPath }: { formPath?: string }) => formPath === path;
  if (!hasRedDot(path) || !guideData.getCurrentFormOpenData().some(isAboutIt)) return;
  // The guide only accepts a tap on this button, so the screen that the button opens has to exist.
  if (!formMgr.hasForm(path)) return;
  button.after(PROMPT_DELAY, () => {
    // Points at the lower part of the button, where its words are.
    guideData.registerTarget(path, button.findComponent(Label)!.node);
    return guideData.show(MISS_CLICK_FORM.find(isAboutIt));
  });
}
