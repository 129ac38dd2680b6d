/** Battlefields that are carried from one stage to the next. */
import { TimeUtil } from '../../src/core/timeUtil';
import { CHAPTER_ID, GAME_CODE } from '../../src/define';
import { MAP_HASH_COUNT, MAP_MAX_COLUMN_COUNT, MAP_MAX_ROW_COUNT } from '../../src/define/battle';
import type { BattleGridData } from '../../src/protocols/records';
import { kept } from '../kept';
import type { Player } from '../Player';
import { serve } from '../serve';
import { hasWonLast, lastBegun } from './battle';

const { SUCCESS, INVALID_PARAM } = GAME_CODE;
const MAX_CELLS = MAP_HASH_COUNT * MAP_MAX_COLUMN_COUNT * MAP_MAX_ROW_COUNT;

interface Layout {
  surplusFireValue: number;
  arrBattleGridDataList: BattleGridData[];
}

/** The saved fields by name: "chapter 1", "expedition 3" or "challenge". */
export const layouts = kept('layouts', (): Record<string, Layout> => ({}));

const load = (player: Player, name: string) => ({
  code: SUCCESS,
  ...(layouts(player)[name] ?? { surplusFireValue: 0, arrBattleGridDataList: [] }),
});

function save(player: Player, name: string, { surplusFireValue, arrBattleGridDataList }: Layout): GAME_CODE {
  if (!Number.isFinite(surplusFireValue) || arrBattleGridDataList.length > MAX_CELLS) return INVALID_PARAM;
  layouts(player)[name] = { surplusFireValue: Math.max(0, surplusFireValue), arrBattleGridDataList };
  return SUCCESS;
}

serve('logic/battle/GetChapterBattleGridDataList', ({ chapterId }, player) => load(player, `chapter ${chapterId}`));
/** The field of an island that was begun in the last season is not saved into the new one. */
serve('logic/battle/SaveChapterBattleGridDataList', (layout, player) => {
  const isOver = lastBegun(player) < TimeUtil.getMonthFirstTime(player.world.now());
  return layout.chapterId === CHAPTER_ID.FUSION && isOver
    ? SUCCESS
    : save(player, `chapter ${layout.chapterId}`, layout);
});

serve('logic/game/GetGuildExpeditionCardList', ({ chapterId }, player) => load(player, `expedition ${chapterId}`));
/** Clients save the field after every battle. After a lost one the old field stays, to try again with it. */
serve('logic/game/SaveGuildExpeditionCardList', (layout, player) =>
  hasWonLast(player) ? save(player, `expedition ${layout.chapterId}`, layout) : SUCCESS,
);

serve('logic/game/GetChallengeBattleCardList', (_request, player) => load(player, 'challenge'));
serve('logic/game/SaveChallengeBattleCardList', (layout, player) => save(player, 'challenge', layout));
