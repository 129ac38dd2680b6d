/** An average player on his first stages. `npm run campaign` lets many go the whole way, with this same file. */
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { MAP_TYPE } from '../../src/define';
import type { Habit } from '../../tools/battles/average';
import { replaceFile } from '../../tools/files.mjs';
import { Campaign, type RunLog } from './Campaign';

const MODES: Record<string, MAP_TYPE> = { base: MAP_TYPE.BASE, nightmare: MAP_TYPE.NIGHTMARE, hell: MAP_TYPE.HELL };
const LONG = 3_600_000;

/** Players as "average 1,slow 1", and modes with the number of their first stages, such as "base,nightmare:10". */
const { CAMPAIGN_PLAYERS = 'average 1', CAMPAIGN_MODES = 'base:6', CAMPAIGN_REPORTS, CAMPAIGN_COMPARES } = process.env;

const maps = () =>
  CAMPAIGN_MODES.split(',').flatMap((told) => {
    const [mode, most] = told.split(':');
    const mapType = MODES[mode!]!;
    return analysesChapterConfig
      .getChapterInfoByType(mapType)
      .flatMap(({ chapterId }) => analysesChapterConfig.getMapInfoByType(mapType, chapterId))
      .slice(0, most ? Number(most) : undefined);
  });

/** `npm run campaign` may read the report at any moment. */
function report(player: string, log: RunLog): void {
  if (CAMPAIGN_REPORTS) replaceFile(join(CAMPAIGN_REPORTS, `${player}.json`), JSON.stringify(log));
}

test.each(CAMPAIGN_PLAYERS.split(','))(
  'the player %s gets through the campaign, and nothing that the client offers him is refused',
  async (player) => {
    const [habit, seed] = player.split(' ') as [Habit, string];
    const tell = (log: RunLog) => report(player, log);
    const { stages, faults } = await new Campaign(habit, Number(seed), tell, !!CAMPAIGN_COMPARES).run(maps);
    expect(faults).toEqual([]);
    expect(stages.filter((stage) => !stage.isWon)).toEqual([]);
  },
  LONG,
);
