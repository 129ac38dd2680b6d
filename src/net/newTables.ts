/**
 * Servers restart with new tables. So after a lost line the client compares its own with the hall's, once, and loads those
 * that have changed. All players of a battle must compute alike: new tables wait for its end, and the next battle for them.
 */
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { formMgr } from '../core/formMgr';
import { screensWithWork } from '../core/leavingPage';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { FORM_TYPE } from '../define/client';
import { http } from './HttpUtil';

let isDue = false;
/** Resolves to whether the hall has answered. */
let loading = Promise.resolve(true);

/** An errand for when the line to the logic server is back. */
export function compareTables(): Promise<boolean> {
  isDue = baseData.isUpdateConfig;
  return loadNewTables();
}

/** Called when a battle has ended, and before one begins. */
export function loadNewTables(): Promise<boolean> {
  if (isDue && !battleServerData.battleCurrentMapId) {
    isDue = false;
    loading = load();
  }
  return loading;
}

/** Without an answer, they are still due. The hall doesn't list the waves of maps, so that battles ask for these anew. */
async function load(): Promise<boolean> {
  const changed = await http.ApiGetGameConfigUniqueIdList();
  if (changed) analysesChapterConfig.distMapEnemyInfos = {};
  else isDue = true;
  if (changed?.length) closeScreens();
  return changed !== null;
}

/** They show old prices, and rows that may have moved. What the player would lose stays open. */
function closeScreens(): void {
  const kept = screensWithWork();
  for (const [path, { formType }] of [...formMgr.allForms])
    if (formType === FORM_TYPE.UI_POP_UP && !kept.includes(path)) formMgr.closeFormPath(path);
}
