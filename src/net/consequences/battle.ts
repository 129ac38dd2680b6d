/*
 * Tells which battle calls cost the player something, and passes on what he wins as news once a
 * battle is over.
 */
import type { Rows } from './consequence';
import { newsOfWin } from './wins';

export const battle: Rows<'battle'> = {
  GetBattlePlayerData: { spends: false },
  ReceiveBattleAutoAwardList: { spends: true },
  SaveBattleSelectCardDataList: { spends: false },
  SaveChapterBattleGridDataList: { spends: false },
  SendBattleGameOver: {
    spends: false,
    // A reply without result data gives no news.
    learns: (_request, { battleGameResultData }) => (battleGameResultData ? newsOfWin(battleGameResultData) : []),
  },
};
