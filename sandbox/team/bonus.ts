import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GAME_PROP_ID, MATCH_TYPE } from '../../src/define';
import type { BattleGameOverData, BattleGameResultData } from '../../src/protocols/records';
import { today } from '../logic/daily';
import type { Player } from '../Player';

const DOUBLED_BATTLES = 5;
const GOLD_PER_BATTLE = 10;

/** Extra pay for a stage won in a team: double drops in the first battles of a day, a share of gold in later ones. */
export function withTeamBonus(
  player: Player,
  result: BattleGameResultData,
  report: BattleGameOverData,
): BattleGameResultData {
  if (report.teamData?.matchType !== MATCH_TYPE.NONE || !result.passStar) return result;
  const drops = { ...result.distDropPropCount };
  const prizes = analysesChapterConfig.getMapInfoById(result.mapId)?.arrFirstPassPropList ?? [];
  const isRepeatable = (propID: string) => !prizes.some((prize) => prize.propID === propID);
  const gold = Math.ceil((GOLD_PER_BATTLE * result.battleScoreRatio) / 100);
  if (today(player).teamCount < DOUBLED_BATTLES)
    for (const propID of Object.keys(drops).filter(isRepeatable)) drops[propID]! *= 2;
  else if (gold) drops[GAME_PROP_ID.BROKEN_GOLD] = gold;
  return { ...result, distDropPropCount: drops };
}
