/** Battles at operators whose hall or tables lack what ours have. */
import { expect, test } from 'vitest';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GAME_CODE, MAP_TYPE } from '../../src/define';
import { fetchMapEnemies } from '../../src/scene/battle/scenes/loadBattleMap';
import { openAs, type Session } from '../play/openAs';

const WAVES = 'hall/map/GetMapEnemyInfo';

test.each<[string, (me: Session) => void]>([
  ['knows no such map', (me) => me.line.refuse(WAVES, GAME_CODE.MAP_NOT_EXIST)],
  ['does not know the call', (me) => me.line.fail(WAVES)],
  ['answers with nothing', (me) => me.line.reply(WAVES, { code: GAME_CODE.SUCCESS })],
  [
    'answers with an empty record',
    (me) => me.line.reply(WAVES, { code: GAME_CODE.SUCCESS, mapEnemyInfo: {} as never }),
  ],
])("at a hall that %s, maps are fought with the client's own waves, also by a team", async (_, spoil) => {
  const me = await openAs('demo');
  const types = [MAP_TYPE.CHALLENGE, MAP_TYPE.FOUR_PASS, MAP_TYPE.VOLCANO, MAP_TYPE.SNOW, MAP_TYPE.FUSION];
  for (const type of types) {
    const { mapId } = Object.values(analysesChapterConfig.distMapInfos).find(({ mapType }) => mapType === type)!;
    for (const isShared of [false, true]) {
      delete analysesChapterConfig.distMapEnemyInfos[mapId];
      spoil(me);
      await me.finish(fetchMapEnemies(mapId, isShared));
      expect(analysesChapterConfig.getMapEnemyIDList(mapId).length).toBeGreaterThan(0);
    }
  }
  expect(me.faults()).toEqual([]);
});
