/** Leads players from one feature's screen to the screen of another feature. */
import type { BaseForm } from '../components/base';
import { formMgr, type Place } from '../core/formMgr';
import { battleServerData } from '../data/battleServerData';
import { guideData } from '../data/guide';
import { guildServerData } from '../data/guildServerData';
import { FORM_TYPE, FormPath } from '../define/client';
import { slideTips } from './slideTips';

/**
 * Leads the player to the screen of a feature, and closes what would hide it. Returns false if he can't go there now,
 * because he is in a battle or hasn't unlocked the feature yet. Most screens that show already come to the front as they
 * are.
 *
 *     await leadTo(FormPath.COMPOSE_FORM, COMPOSE_TYPE.UPGRADE);
 */
export async function leadTo(...place: Place): Promise<boolean> {
  return !isHeldByBattle() && guideData.isFormOpen(place[0]) && bringTo(...place);
}

/** Whether the player has to leave his battle before he can go anywhere. He is then told so. */
export function isHeldByBattle(): boolean {
  const isFighting = battleServerData.battleCurrentMapId !== 0;
  if (isFighting) slideTips.addTips('离开战斗后才能前往');
  return isFighting;
}

/** Like `leadTo`, but without its checks. */
export async function bringTo(...[path, ...args]: Place): Promise<boolean> {
  if (path === FormPath.GUILD_FORM && !guildServerData.getGuildData()) return bringTo(FormPath.GUILD_RANK_FORM);
  for (const screen of screensInFrontOf(path)) if (!(await screen.leave())) return false;
  return (await formMgr.openFormPath(path, ...args)) !== null;
}

/** The layers of the screens that pop-ups hide. They are needed before the screen itself is loaded. */
const LAYERS: Partial<Record<string, FORM_TYPE>> = {
  [FormPath.MARRY_FORM]: FORM_TYPE.UI_FULL_SCREEN,
  [FormPath.CHAPTER_FORM]: FORM_TYPE.UI_FIXED,
};

/**
 * The screens that hide `path`, or would hide it if it were open, the foremost first. The message box and the currency
 * bar aren't among them, since they lie above any screen.
 */
function screensInFrontOf(path: string): BaseForm[] {
  const layer = LAYERS[path] ?? FORM_TYPE.UI_POP_UP;
  return [...formMgr.allForms.values()]
    .filter(({ formType, node }) => node.active && formType <= FORM_TYPE.UI_POP_UP && formType > layer)
    .sort((a, b) => b.formType - a.formType || b.node.index - a.node.index);
}
