/** Where the beginner guide leads through the campaign's screens. */
import type { MapInfo } from '../../config/records/chapter';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { CHECK_GUIDE_DATA_TYPE as CHECK, type GuideMissInfo, guideData, MISS_CLICK_FORM } from '../../data/guide';
import { FormPath } from '../../define/constant';
import { Label, type Node } from '../../engine';

const BEFORE_BATTLE = -1;
const PROMPT_DELAY = 0.2;

export const hasRedDot = (formPath: string) => Object.keys(baseData.distRedDotDataList[formPath] ?? {}).length > 0;

/** Whether the step that was shown last is about this stage. */
export const isGuidedStage = ({ mapId }: MapInfo) =>
  guideData.checkOf(guideData.currentRow, CHECK.MAP)?.mapId === mapId;

/** The next step, if it is one of those on the way to the first battle. */
export function stepBeforeBattle(): GuideMissInfo | undefined {
  const { nextRow } = guideData;
  return guideData.checkOf(nextRow, CHECK.MAP)?.currentWaveCount === BEFORE_BATTLE ? nextRow : undefined;
}

/** Points at the star awards, when the stage passed last has opened them and one is to be had. */
export function promptStarAward(button: Node): void {
  const path = FormPath.STAR_AWARD_FORM;
  const isAboutIt = ({ formPath }: { formPath?: string }) => formPath === path;
  if (!hasRedDot(path) || !guideData.getCurrentFormOpenData().some(isAboutIt)) return;
  // The prompt lets only a tap on the button through, so there must be a screen behind it.
  if (!formMgr.hasForm(path)) return;
  button.after(PROMPT_DELAY, () => {
    // The hole stands on the button's foot, where its words are.
    guideData.registerTarget(path, button.findComponent(Label)!.node);
    return guideData.show(MISS_CLICK_FORM.find(isAboutIt));
  });
}
