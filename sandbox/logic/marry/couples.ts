/** Who is married to whom, and what couples have: their trial, their rankings and their weekly awards. */
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import type { MapInfo } from '../../../src/config/records/chapter';
import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_ID,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  GAME_CODE,
  MAP_TYPE,
  ROLE_BASE_ID,
  TOTAL_RANK_TYPE,
} from '../../../src/define';
import type { RankData } from '../../../src/protocols/records';
import { crowdOf, ranking } from '../../crowd';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import type { World } from '../../World';
import { measure, renewAwards } from '../award';
import { onNewWeek } from '../daily';
import { sendMail } from '../mail/post';
import { starAwardOf, withAwards } from '../modeRules';
import { onMode } from '../modes';
import { roomRoleOf } from '../role';

const { MARRY_LOVE_UIN, MARRY_LOVE_POINT, MARRY_HOT_LOVE_POINT } = ROLE_BASE_ID;

const LOVE_PER_STAGE = 100;
/** By how many points each couple of the crowd leads over the next one. */
const CROWD_STEP = { [MARRY_LOVE_POINT]: 520, [MARRY_HOT_LOVE_POINT]: 130 };

/** The player's husband or wife. The crowd is married in pairs. Only the mate of a resident remembers the wedding. */
export function mateOf(player: Player): Player | undefined {
  const { accounts } = player.world;
  if (!player.isInvented) return accounts.findPlayer(player.value(MARRY_LOVE_UIN));
  const crowd = crowdOf(player.world);
  if (crowd.includes(player)) return crowd[crowd.indexOf(player) ^ 1];
  return accounts.players.find((other) => other.value(MARRY_LOVE_UIN) === player.uin);
}

// ---------------------------------------------------------------- rankings

/** Lists each couple once, under the partner with the lower number. */
export function coupleRanking(world: World, counter: keyof typeof CROWD_STEP): RankData[] {
  const crowd = crowdOf(world);
  const isListed = (player: Player) => player.uin < (mateOf(player)?.uin ?? 0);
  const ranks = ranking(world, {
    rankType: TOTAL_RANK_TYPE.LOVE,
    reached: (player) => (isListed(player) ? player.value(counter) : 0),
    crowd: (player) => (isListed(player) ? (CROWD_STEP[counter] * (crowd.length - crowd.indexOf(player))) / 2 : 0),
  });
  return ranks.map((rank) => {
    const player = world.accounts.findPlayer(rank.uin)!;
    const mate = mateOf(player)!;
    return { ...rank, mateUin: mate.uin, arrRoomRoleDataList: [player, mate].map(roomRoleOf) };
  });
}

serve('logic/rank/GetWeeklyHotPointRankDataList', (_request, { world }) => ({
  code: GAME_CODE.SUCCESS,
  arrRankDataList: coupleRanking(world, MARRY_HOT_LOVE_POINT),
}));

measure(AWARD_VERIFY_TYPE.HOT_LOVE_POINT, (player) => player.value(MARRY_HOT_LOVE_POINT));

/** Uses the player's own points, since his mate's may already have been reset for the new week. */
function payWeek(player: Player, points: number): void {
  const place = 1 + coupleRanking(player.world, MARRY_HOT_LOVE_POINT).filter(({ value }) => value > points).length;
  const tier = analysesActivityConfig
    .getActivityInfoByActivityIndex(ACTIVITY_ID.LOVE_RANK, 0)
    ?.arrActivityAwardInfoList.find(
      ({ verifyAwardValues }) => place <= (verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.END_RANK] ?? 0),
    );
  if (!tier) return;
  const text = `上周你们的热恋值是${points}，排在第${place}名。`;
  sendMail(player, { subject: '热恋排行奖励', text, props: tier.arrAwardPropInfoList });
}

onNewWeek((player) => {
  const points = player.value(MARRY_HOT_LOVE_POINT);
  if (points) payWeek(player, points);
  player.setValues({ [MARRY_HOT_LOVE_POINT]: 0 });
  renewAwards(player, AWARD_TYPE.HOT_LOVE_POINT);
});

// ---------------------------------------------------------------- the trial

function refusal(player: Player, { mapId }: MapInfo): GAME_CODE | undefined {
  if (!mateOf(player)) return GAME_CODE.MARRY_IS_NOT_MARRY;
  const needed = analysesGameConfig.getLovePassMapInfoList().find(({ lovePassMapId }) => lovePassMapId === mapId);
  const level = analysesGameConfig.getLoveLevelInfoByPoint(player.value(MARRY_LOVE_POINT))?.loveLevel ?? 0;
  return level < (needed?.passLoveLevel ?? 0) ? GAME_CODE.NEED_LOVE_LEVEL_UP : undefined;
}

onMode(MAP_TYPE.COUPLE_COPY, {
  refusal,
  teamRefusal(player, map, [founder]) {
    if (!founder) return refusal(player, map);
    return mateOf(founder) === player ? undefined : GAME_CODE.NEED_IS_SAME_MARRY;
  },
  companion: (player) => (mateOf(player)?.isInvented ? mateOf(player) : undefined),
  result: (player, map, usual) => withAwards(player, usual, starAwardOf(map)),
  /** Love points are only given if the two fought together. Each reports the battle, and gets his own. */
  settle(player, { index }, { passStar }, { teamData }) {
    if (!passStar || !teamData?.arrTeamStatusList.some(({ uin }) => uin === mateOf(player)?.uin)) return;
    const love = LOVE_PER_STAGE * index;
    player.changeValues({ [MARRY_LOVE_POINT]: love, [MARRY_HOT_LOVE_POINT]: love });
  },
});
