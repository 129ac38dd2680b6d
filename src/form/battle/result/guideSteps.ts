/** What the beginner guide has to say after a stage. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import {
  CHECK_GUIDE_DATA_STATUS,
  CHECK_GUIDE_DATA_TYPE,
  DIST_GUIDE_MISS_LIST,
  type GuideMissInfo,
  guideData,
  SINGLE_GUIDE_BATTLE_CARD_LIST,
} from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_PROP_ID, MAP_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import { type Node, tween } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleGameResultData } from '../../../protocols/records';

const TALK_AFTER_SECONDS = 1.6;

export async function runGuideSteps(result: BattleGameResultData, isFirstWin: boolean): Promise<void> {
  await endFirstBattle(result);
  if (isFirstWin && result.resultType === BATTLE_RESULT_TYPE.SUCCESS) await announceFeatures(result.mapId);
  await suggestName(result);
}

/**
 * Most of the guide's talks lead straight to the town, so the player first gets time to see the stars and the awards.
 * The guide's overlay takes all touches from the beginning. The buttons that it covers fade in together with it.
 */
export function fadeTalkIn(...exits: Node[]): void {
  const overlay = formMgr.getComponentByUid(FormPath.BEGINNER_GUIDE_FORM);
  if (!overlay?.node.active) return;
  // The overlay's button lies where the player expects the one for the next stage. It must not be tapped unseen.
  const cover = overlay.waitNode;
  cover.active = true;
  tween(overlay.node)
    .delay(TALK_AFTER_SECONDS)
    .call(() => (cover.active = false))
    .start();
  for (const node of [overlay.node, ...exits]) {
    node.opacity = 0;
    tween(node).delay(TALK_AFTER_SECONDS).to(0.3, { opacity: 255 }).start();
  }
}

/** The condition of a guide row, if this result meets it. */
function metCheck(row: GuideMissInfo | undefined, { mapId, resultType }: BattleGameResultData) {
  const check = guideData.checkOf(row, CHECK_GUIDE_DATA_TYPE.GAME_OVER);
  return check?.mapId === mapId && check.battleResult === resultType ? check : null;
}

async function endFirstBattle(result: BattleGameResultData): Promise<void> {
  // The last row is shown even if the battle has ended before some earlier step.
  const row = guideData.isFirstBattleGuide ? DIST_GUIDE_MISS_LIST.at(-1) : undefined;
  const check = metCheck(row, result);
  if (check?.checkDataStatus !== CHECK_GUIDE_DATA_STATUS.SYSTEM) return;
  await guideData.show(row);
  // Not awaited: on a slow server the player would wait for his stars. The town makes the call again if it was lost.
  void logicClient.ApiUpdateBeginnerGuideProgress(check.updateProgress);
}

/**
 * Decides by the map, since the player's progress may arrive after the result. A map in the editor opens no feature.
 */
async function announceFeatures(mapId: number): Promise<void> {
  const map = analysesChapterConfig.getMapInfoById(mapId);
  if (map?.mapType !== MAP_TYPE.BASE || battleServerData.isMapTest) return;
  const features = guideData.getFormOpenDataAt({ chapterId: map.chapterId, chapterIndex: map.index });
  if (features.length > 0) await guideData.show(features);
}

async function suggestName(result: BattleGameResultData): Promise<void> {
  const row = SINGLE_GUIDE_BATTLE_CARD_LIST[GAME_PROP_ID.ROLE_CHANGE_NAME];
  const role = roleServerData.getRoleData();
  if (metCheck(row, result) && role?.roleName === String(role?.uin)) await guideData.show(row);
}
