/** The stages of the campaign open one after another. */
import type { MapInfo } from '../../src/config/records/chapter';
import { isMapOpen } from '../../src/config/stageProgress';
import { GAME_CODE, MAP_TYPE } from '../../src/define';
import type { Player } from '../Player';
import { lobbyOf } from '../team/lobby';
import { type Mode, onMode } from './modes';

/** For maps that must be open to whoever fights alone or founds a team. Others may join, however far they have come. */
export const openToFounders = (
  refusal: (player: Player, map: MapInfo) => GAME_CODE | undefined,
): Pick<Mode, 'refusal' | 'teamRefusal'> => ({
  refusal(player, map) {
    const isTakenAlong = lobbyOf(player.world).teamOf(player)?.data.mapId === map.mapId;
    return isTakenAlong ? undefined : refusal(player, map);
  },
  teamRefusal: (player, map, members) => (members.length ? undefined : refusal(player, map)),
});

const stages = openToFounders((player, map) =>
  isMapOpen(map, (baseId) => player.value(baseId)) ? undefined : GAME_CODE.CHAPTER_PROGRESS_INVALID,
);
for (const mapType of [MAP_TYPE.BASE, MAP_TYPE.NIGHTMARE, MAP_TYPE.HELL]) onMode(mapType, stages);
