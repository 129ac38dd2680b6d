/**
 * Servers restart with new tables. So at the login and after a lost line the client compares its own with the hall's, and
 * loads those that have changed. All players of a battle must compute alike: new tables wait for its end, and the next
 * battle for them.
 */
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import { analysesConfig } from '../config/analysesConfig';
import { formMgr } from '../core/formMgr';
import { screensWithWork } from '../core/leavingPage';
import { baseData } from '../data/baseData';
import { battleServerData } from '../data/battleServerData';
import { FORM_TYPE } from '../define/client';
import { http } from './HttpUtil';

let isDue = false;
/** Whether the hall may have other waves for the maps that the client knows: its list of tables doesn't name them. */
let areWavesOld = false;
let loading = Promise.resolve(true);

/** An errand for the login, and for when the line to the logic server is back. */
export function compareTables(): Promise<boolean> {
  isDue = baseData.isUpdateConfig;
  return loadIfDue();
}

/** Called when a battle has ended, and before one begins, which then asks for its map's waves. */
export async function loadNewTables(): Promise<void> {
  await loadIfDue();
  if (areWavesOld) analysesChapterConfig.distMapEnemyInfos = {};
  areWavesOld = false;
}

function loadIfDue(): Promise<boolean> {
  if (isDue && !battleServerData.battleCurrentMapId) {
    isDue = false;
    loading = load();
  }
  return loading;
}

/** Resolves to whether all have come. An answer may be lost: then they are still due. */
async function load(): Promise<boolean> {
  const changed = await http.ApiGetGameConfigUniqueIdList();
  if (changed?.length) closeScreens();
  areWavesOld ||= changed !== null;
  const isWhole = changed !== null && !analysesConfig.isBehind;
  isDue ||= !isWhole;
  return isWhole;
}

/** They show old prices, and rows that may have moved. What the player would lose stays open. */
function closeScreens(): void {
  const kept = screensWithWork();
  for (const [path, { formType }] of [...formMgr.allForms])
    if (formType === FORM_TYPE.UI_POP_UP && !kept.includes(path)) formMgr.closeFormPath(path);
}
