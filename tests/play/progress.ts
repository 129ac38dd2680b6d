import { passMaps, starsUpTo } from '../../sandbox/logic/map';
import type { Player } from '../../sandbox/Player';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { MAP_TYPE, ROLE_BASE_ID } from '../../src/define';

/** Makes this stage the last that a player has passed in the main line: `openAs('demo', after(1, 9))`. */
export const after = (chapter: number, index: number) => (player: Player) => {
  for (const mapId of player.maps.keys()) {
    if (analysesChapterConfig.getMapInfoById(mapId)?.mapType === MAP_TYPE.BASE) player.maps.delete(mapId);
  }
  Object.assign(player.values, { [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 0 });
  passMaps(player, MAP_TYPE.BASE, starsUpTo(chapter, index));
};
