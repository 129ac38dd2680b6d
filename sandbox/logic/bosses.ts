/** Elite stages, which a chapter's stars open, and golems, which take a ticket. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { MathUtil } from '../../src/core/mathUtil';
import { ELITE_OPEN_STARS, GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import type { Player } from '../Player';
import { openToFounders } from './campaign';
import { withAwards } from './modeRules';
import { type Mode, onMode } from './modes';

/** Every win pays the award for its number of stars, in elite stages and against golems. */
const withStarAward: Mode['result'] = (player, { mapId }, usual) =>
  withAwards(player, usual, analysesChapterConfig.getMapPassAwardById(mapId, usual.passStar)?.arrPropAwardList ?? []);

/**
 * A stage that the player has no record of counts as 0 stars, so a chapter can be summed before it
 * is finished.
 */
const starsIn = (player: Player, chapterId: number) =>
  [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL]
    .flatMap((mapType) => analysesChapterConfig.getMapInfoByType(mapType, chapterId))
    .reduce((stars, { mapId }) => stars + (player.maps.get(mapId)?.mapStar ?? 0), 0);

// The spread brings in both `refusal` and `teamRefusal`. The stars are asked of a lone fighter or
// a team's founder, not of those whom a team takes along to this map.
onMode(MAP_TYPE.ELITE, {
  ...openToFounders((player, { chapterId }) =>
    starsIn(player, chapterId) >= ELITE_OPEN_STARS ? undefined : GAME_CODE.ELITE_NOT_OPEN,
  ),
  result: withStarAward,
  settle(player, _map, { passStar }) {
    // A lost battle has 0 stars and leaves the daily count as it is.
    if (passStar) player.changeValues({ [ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT]: 1 });
  },
});

const ticketOf = ({ mapId }: MapInfo) =>
  MathUtil.hex2int(analysesChapterConfig.getDemonicPassByMapId(mapId)?.propID ?? '0x0');

onMode(MAP_TYPE.DEMONIC, {
  // The ticket is only looked for here. `settle` takes it after a win, so a defeat doesn't use it
  // up.
  refusal: (player, map) => (player.propCount(ticketOf(map)) ? undefined : GAME_CODE.PROP_NOT_ENOUGH),
  result: withStarAward,
  settle(player, map, { passStar }) {
    if (passStar) player.takeProp(ticketOf(map), 1);
  },
});
