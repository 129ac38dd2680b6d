/** The best results on the maps. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { onSeed, serve } from '../serve';

/** Maps of the first chapter that were passed with three stars. */
const PASSED = { fresh: 0, demo: 2, demo2: 1 };
const PASS_SECONDS = 90;

onSeed((player, kind) => {
  const passed = analysesChapterConfig.getMapInfoByType(MAP_TYPE.BASE, 1).slice(0, PASSED[kind]);
  for (const { mapId } of passed) player.maps.set(mapId, { mapId, mapStar: 3, passTime: PASS_SECONDS });
  player.values[ROLE_BASE_ID.COPY_CHAPTER] = 1;
  player.values[ROLE_BASE_ID.COPY_CHAPTER_INDEX] = passed.length;
});

serve('logic/map/GetMapDataByUin', ({ uin }, player) => ({
  code: GAME_CODE.SUCCESS,
  distMapDatas: Object.fromEntries(player.world.accounts.findPlayer(uin)?.maps ?? []),
}));
