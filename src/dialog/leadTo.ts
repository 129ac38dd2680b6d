/** Leads players from one feature's screen to the screen of another feature. */
import type { BaseForm } from '../components/base';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { formMgr, type Place } from '../core/formMgr';
import { battleServerData } from '../data/battleServerData';
import { FEATURE_LEVELS, FEATURE_OF, guideData, unlockStage } from '../data/guide';
import { guildServerData } from '../data/guildServerData';
import { roleLevel } from '../data/roleServerData';
import { MAP_TYPE } from '../define';
import { FORM_TYPE, FormPath } from '../define/client';
import { baseTips } from './messageBox';
import { slideTips } from './slideTips';

/** This screen opens even while it is locked, since the chapter map has a button for it from the first stage on. */
const ANNOUNCED_ONLY = FormPath.STAR_AWARD_FORM;

/** The level that opens the feature of a screen, and whether the stage that opens it is won. */
function doorOf(path: string): { feature: string; isUnlocked: boolean; level: number } {
  const feature = FEATURE_OF[path] ?? path;
  const isUnlocked = guideData.isFormOpen(feature) || feature === ANNOUNCED_ONLY;
  return { feature, isUnlocked, level: FEATURE_LEVELS[feature] ?? 0 };
}

/** Whether `leadTo` would let the player in, apart from battles. */
export function isOpenToPlayer(path: string): boolean {
  const { isUnlocked, level } = doorOf(path);
  return isUnlocked && roleLevel() >= level;
}

/**
 * Leads the player to a screen, on the tab that `args` name, and closes what would hide it. Returns false if the player
 * can't go there now, because he is in a battle or the feature is locked; he is then told why.
 *
 *     await leadTo(FormPath.SHOP_FROM, MONTH_CARD_TAB);
 */
export async function leadTo(...place: Place): Promise<boolean> {
  const { feature, isUnlocked, level } = doorOf(place[0]);
  if (battleServerData.battleCurrentMapId) slideTips.addTips('离开战斗后才能前往');
  else if (!isUnlocked) tellWhatUnlocks(feature);
  else if (roleLevel() < level) void baseTips.openView(`角色等级达到${level}级开放`);
  else return bringTo(...place);
  return false;
}

/** Like `leadTo`, but without its checks: for players who were invited to the screen, or who came from there. */
export async function bringTo(...[path, ...args]: Place): Promise<boolean> {
  if (path === FormPath.GUILD_FORM && !guildServerData.getGuildData()) return bringTo(FormPath.GUILD_RANK_FORM);
  for (const screen of screensInFrontOf(path)) if (!(await screen.leave())) return false;
  const open = shownForm(path);
  if (!open) return (await formMgr.openFormPath(path, ...args)) !== null;
  if (args.length > 0) await open.turnTo(...(args as never[]));
  return true;
}

/** The layers of screens that aren't pop-ups. They are needed before the screen itself is loaded. */
const LAYERS: Partial<Record<string, FORM_TYPE>> = {
  [FormPath.MARRY_FORM]: FORM_TYPE.UI_FULL_SCREEN,
  [FormPath.CHAPTER_FORM]: FORM_TYPE.UI_FIXED,
};

const shownForm = (path: string): BaseForm | undefined =>
  formMgr.checkFormIsShowing(path) ? formMgr.getComponentByUid(path) : undefined;

/**
 * The screens that hide `path`, or would hide it if it were open, the foremost first. The message box and the currency
 * bar aren't among them, since they lie above any screen.
 */
function screensInFrontOf(path: string): BaseForm[] {
  const layer = LAYERS[path] ?? FORM_TYPE.UI_POP_UP;
  const index = shownForm(path)?.node.index ?? Number.POSITIVE_INFINITY;
  return [...formMgr.allForms.values()]
    .filter(({ formType, node }) => node.active && formType <= FORM_TYPE.UI_POP_UP && formType >= layer)
    .filter(({ formType, node }) => formType > layer || node.index > index)
    .sort((a, b) => b.formType - a.formType || b.node.index - a.node.index);
}

/** Tells the player which stage opens a locked screen. A stage that the tables don't have is named by its numbers. */
function tellWhatUnlocks(path: string): void {
  const { chapterId, chapterIndex } = unlockStage(guideData.getCheckFormOpenDataByPath(path)!);
  const chapter = analysesChapterConfig.getChapterInfoById(chapterId);
  const map = analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.BASE, chapterId, chapterIndex);
  const stage = chapter && map ? `${chapter.chapterName} ${map.mapName}` : `第${chapterId}章 第${chapterIndex}关`;
  void baseTips.openView(`通关:${stage}开放`);
}
