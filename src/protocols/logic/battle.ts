/*
 * Defines the calls around a battle: fetching the player's battle data, storing the chosen cards
 * and the grid, reporting the end and collecting automatic awards. The grid of a chapter is read
 * with one call and written with another, both under the same `chapterId`.
 */
import { code } from '../fields';
import {
  BattleCardData,
  BattleCardInfo,
  BattleGameOverData,
  BattleGameResultData,
  BattleGridData,
  BattlePlayerData,
  CardData,
  PropData,
} from '../records';
import { any, api, f, list, mapByText, num, opt, orNull, text } from '../schema';

/**
 * `battlePlayerData` can be missing or null, so callers must handle both. The cards beside it are
 * a map with text keys, not a list. `SaveChapterBattleGridDataList` also sends
 * `arrMoveGridDataList`, whose elements are `any`: the schema says nothing of their shape, and the
 * call that reads the grid does not return them.
 */
export const battle = {
  GetBattleAutoAwardDataList: api(492, [f('mapId', num)], [code, opt('arrBattleAwardDataList', list(PropData))]),
  GetBattlePlayerData: api(
    223,
    [f('uin', num), f('mapId', num), f('arrBattleCardInfoList', list(BattleCardInfo))],
    [
      code,
      opt('battlePlayerData', orNull(BattlePlayerData)),
      opt('distBattleCardData', mapByText(BattleCardData)),
      opt('passUniqueId', text),
    ],
  ),
  GetBattleRecordCardUniqueIdList: api(224, [], [code, opt('arrBattleRecordCardUniqueIdList', list(text))]),
  GetChapterBattleGridDataList: api(
    556,
    [f('chapterId', num)],
    [code, opt('surplusFireValue', num), opt('arrBattleGridDataList', list(BattleGridData))],
  ),
  ReceiveBattleAutoAwardList: api(
    493,
    [f('mapId', num), f('useCount', num)],
    [code, opt('arrBattleAwardDataList', list(PropData))],
  ),
  SaveBattleSelectCardDataList: api(225, [f('mapId', num), f('arrBattleSelectCardDataList', list(CardData))], [code]),
  SaveChapterBattleGridDataList: api(
    557,
    [
      f('chapterId', num),
      f('surplusFireValue', num),
      f('arrBattleGridDataList', list(BattleGridData)),
      f('arrMoveGridDataList', list(any())),
    ],
    [code],
  ),
  SendBattleGameOver: api(
    226,
    [f('uin', num), f('battleGameOverData', BattleGameOverData)],
    [code, opt('battleGameResultData', BattleGameResultData)],
  ),
};
