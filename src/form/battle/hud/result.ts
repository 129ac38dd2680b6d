/** The end of a battle: its report to the server, and what is kept for the next one. */
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, DIST_CHAPTER_GRID_MAP_TYPE, GAME_CODE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { FormPath } from '../../../define/constant';
import { isValid, timers } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type {
  BattleGameOverData,
  BattleGameResultData,
  BattleGridData,
  CardData,
  MapData,
} from '../../../protocols/records';
import { clearSelection } from '../../../scene/battle/scenes/battleInput';
import { rememberDeck } from '../../base/decks';
import type { BattleForm } from '../BattleForm';
import { askToUploadAgain, askToUploadOrLeave, tellRefusedResult, uploadResult } from '../uploadResult';
import { getBattleMenuCardDataList } from './deck';
import { hasCardBag } from './deckRules';
import { leaveWithoutResult, onClickLeaveBattle } from './leave';

const [MAX_FAILURES, RETRY_MS] = [3, 3000];

export interface BattleEnd {
  record: BattleGameOverData;
  /** The cards left on the field, and the avatar's place. */
  grids: BattleGridData[];
  avatar: { row: number; column: number } | null | undefined;
  /** Uses left of each card in the hand, by unique id. */
  counts: ReadonlyMap<string, number>;
  /** The player's best on this map before this battle. */
  mapData: MapData | undefined;
  /** Of the login in which it was fought: only a login brings another one. */
  connection: typeof logicClient.wsClient;
}

export async function showBattleGameOver(
  form: BattleForm,
  record: BattleGameOverData,
  grids: BattleGridData[] = [],
  avatar: BattleEnd['avatar'] = null,
  counts: BattleEnd['counts'] = new Map(),
): Promise<void> {
  clearSelection();
  record.teamData = battleServerData.getTeamData() ?? record.teamData;
  const mapData = battleServerData.getMapDataById(record.mapId);
  if (form.battleGameResultData) announce(form.battleGameResultData, mapData);
  else await sendResult(form, { record, grids, avatar, counts, mapData, connection: logicClient.wsClient });
}

function announce(result: BattleGameResultData, mapData: MapData | undefined): void {
  EventListener.emit(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA, result, mapData);
}

async function sendResult(form: BattleForm, end: BattleEnd): Promise<void> {
  const { record, mapData } = end;
  const deck = getBattleMenuCardDataList(form);
  form.unsentResult = null;
  form.isSendingResult = true;
  const reply = await uploadResult(record);
  form.isSendingResult = false;
  if (!reply) return offerToSendAgain(form, end);

  const { code, battleGameResultData: result } = reply;
  if (code !== GAME_CODE.SUCCESS || !result) {
    form.unsentResult = end;
    return tellRefusedResult(code, ...waysOn(form, end));
  }
  form.battleGameResultData = result;
  if (isValid(form)) announce(result, mapData);
  battleServerData.handover = handOver(end, result, hasCardBag(form.mapInfo) ? deck : null);
  await battleServerData.handover;
}

/** @param deck null for one that the map has brought along: it must not take the place of the player's own */
async function handOver(end: BattleEnd, result: BattleGameResultData, deck: CardData[] | null): Promise<void> {
  const { mapId, teamData } = end.record;
  // An editor's test begins on an empty field, which must not take the place of his own either.
  const isOwnField = !teamData && !battleServerData.isMapTest && result.battleType === BATTLE_TYPE.PASS;
  if (deck) {
    rememberDeck(deck.map(({ uniqueId }) => uniqueId));
    await save(end, () => logicClient.ApiSaveBattleRecordCardUniqueIdList(mapId, deck));
  }
  if (isOwnField) await saveField(end, result);
}

/** From a result that no server has taken: to send it again, or to leave without it. */
const waysOn = (form: BattleForm, end: BattleEnd) =>
  [() => sendResult(form, end), () => isValid(form) && leaveWithoutResult(form)] as const;

export function onClickLeave(form: BattleForm): unknown {
  const { unsentResult } = form;
  return unsentResult ? askToUploadOrLeave(...waysOn(form, unsentResult)) : onClickLeaveBattle(form);
}

/** A player who puts the question off is asked anew at his next touch on the field. */
export function offerToSendAgain(form: BattleForm, end: BattleEnd): void {
  form.unsentResult = end;
  askToUploadAgain(() => sendResult(form, end));
}

/** For a player whose result screen has failed to come. The prize of a first pass comes before it, and leads on to it. */
export function showResultAgain(form: BattleForm): void {
  const prize = FormPath.FIRST_PASS_AWARD_FORM;
  const isPrizeDue =
    form.battleAwardNode.active || formMgr.checkFormIsLoading(prize) || formMgr.checkFormIsShowing(prize);
  if (!isPrizeDue) EventListener.emit(BATTLE_EVENT.SHOW_GAME_OVER_FORM);
}

/** Some kinds of maps carry the field over to their next stage. */
async function saveField(end: BattleEnd, result: BattleGameResultData): Promise<void> {
  const { record, grids, avatar, counts } = end;
  const map = analysesChapterConfig.getMapInfoById(record.mapId);
  if (!map) return;
  const { mapType, chapterId } = map;
  const fire = record.surplusFireValue;
  if (mapType === MAP_TYPE.GUILD_EXPEDITION)
    await save(end, () => logicClient.ApiSaveGuildExpeditionCardList(chapterId, fire, grids));
  if (result.resultType !== BATTLE_RESULT_TYPE.SUCCESS) return;

  if (mapType === MAP_TYPE.CHALLENGE) {
    const cards = cardServerData.getBattleSelectCardDataList();
    // One that is gone was not in the hand. Its heir may come later.
    for (const card of cards) card.cardCount = counts.get(card.uniqueId) ?? card.cardCount;
    await save(end, () => logicClient.ApiSaveChallengeSelectCardUidList(cards));
    await save(end, () => logicClient.ApiSaveChallengeBattleCardList(fire, withAvatar(grids, avatar)));
  } else if (mapType in DIST_CHAPTER_GRID_MAP_TYPE) {
    const keptFire = mapType === MAP_TYPE.FUSION ? fire : 0;
    const cells = withAvatar(grids, avatar);
    await save(end, () => logicClient.ApiSaveChapterBattleGridDataList(chapterId, keptFire, cells, []));
  }
}

/**
 * Each record is a whole one, so it may go again when nobody knows what has become of it. By the next login the role may
 * have played elsewhere, or be another.
 */
async function save({ connection }: BattleEnd, send: () => Promise<{ isSucc: boolean }>): Promise<void> {
  let failures = 0;
  while (failures < MAX_FAILURES && connection === logicClient.wsClient) {
    if ((await send()).isSucc) return;
    // A line that is away says nothing of the server.
    if (logicClient.connected) failures++;
    await new Promise<void>((resolve) => timers.after(RETRY_MS, resolve));
  }
}

/** The avatar stands among the cards under the player's number. */
function withAvatar(grids: readonly BattleGridData[], avatar: BattleEnd['avatar']): BattleGridData[] {
  const uin = String(roleServerData.getCurrentUin());
  const place = { row: avatar?.row ?? 0, column: avatar?.column ?? 0, modelID: avatar ? uin : '', level: 0 };
  return [...grids.filter(({ modelID }) => modelID !== uin), place];
}
