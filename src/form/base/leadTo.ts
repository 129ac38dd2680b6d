/** The one way from a screen to that of another feature. */
import type { BaseForm } from '../../components/base';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr, type Place } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { FEATURE_LEVELS, FEATURE_OF, guideData, unlockStage } from '../../data/guide';
import { guildServerData } from '../../data/guildServerData';
import { roleLevel } from '../../data/roleServerData';
import { MAP_TYPE } from '../../define';
import { FORM_TYPE, FormPath } from '../../define/constant';
import { baseTips } from '../tips/messageBox';
import { slideTips } from '../tips/slideTips';

/** The chapter map has a button for it from the first stage on. */
const ANNOUNCED_ONLY = FormPath.STAR_AWARD_FORM;

/**
 * Leads the player to a screen, on the tab that `args` name, and sees to it that he sees it. False when he stays where
 * he is, and knows why: a battle and its result are left by their own ways, and a feature may still be locked.
 *
 *     await leadTo(FormPath.SHOP_FROM, MONTH_CARD_TAB);
 */
export async function leadTo(...place: Place): Promise<boolean> {
  const feature = FEATURE_OF[place[0]] ?? place[0];
  const level = FEATURE_LEVELS[feature] ?? 0;
  if (battleServerData.battleCurrentMapId) slideTips.addTips('离开战斗后才能前往');
  else if (!guideData.isFormOpen(feature) && feature !== ANNOUNCED_ONLY) tellWhatUnlocks(feature);
  else if (roleLevel() < level) void baseTips.openView(`角色等级达到${level}级开放`);
  else return bringTo(...place);
  return false;
}
baseData.services.leadTo = leadTo;

/** The same for whoever may go there in any case: because he was invited, or comes from there. */
export async function bringTo(...[path, ...args]: Place): Promise<boolean> {
  if (path === FormPath.GUILD_FORM && !guildServerData.getGuildData()) return bringTo(FormPath.GUILD_RANK_FORM);
  for (const screen of screensInFrontOf(path)) if (!(await screen.leave())) return false;
  const open = shownForm(path);
  if (!open) return (await formMgr.openFormPath(path, ...args)) !== null;
  if (args.length > 0) await open.turnTo(...(args as never[]));
  return true;
}

/** Known before a screen is loaded. All others that players are led to are pop-ups. */
const LAYERS: Partial<Record<string, FORM_TYPE>> = {
  [FormPath.MARRY_FORM]: FORM_TYPE.UI_FULL_SCREEN,
  [FormPath.CHAPTER_FORM]: FORM_TYPE.UI_FIXED,
};

const shownForm = (path: string): BaseForm | undefined =>
  formMgr.checkFormIsShowing(path) ? formMgr.getComponentByUid(path) : undefined;

/** What hides it, or would if it were open, the foremost first. The message box and the currencies belong to no place. */
function screensInFrontOf(path: string): BaseForm[] {
  const layer = LAYERS[path] ?? FORM_TYPE.UI_POP_UP;
  const index = shownForm(path)?.node.index ?? Number.POSITIVE_INFINITY;
  return [...formMgr.allForms.values()]
    .filter(({ formType, node }) => node.active && formType <= FORM_TYPE.UI_POP_UP && formType >= layer)
    .filter(({ formType, node }) => formType > layer || node.index > index)
    .sort((a, b) => b.formType - a.formType || b.node.index - a.node.index);
}

/** Names the stage that opens a locked screen; by its numbers where the tables lack it. */
function tellWhatUnlocks(path: string): void {
  const { chapterId, chapterIndex } = unlockStage(guideData.getCheckFormOpenDataByPath(path)!);
  const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
  const map = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.BASE, chapterId, chapterIndex);
  const stage = chapter && map ? `${chapter.chapterName} ${map.mapName}` : `第${chapterId}章 第${chapterIndex}关`;
  void baseTips.openView(`通关:${stage}开放`);
}
