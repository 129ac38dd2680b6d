/** The field that a player leaves is there in the next stage, and not in the next run. */
import { expect, onTestFinished, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { layouts } from '../../sandbox/logic/layouts';
import { ROLE_BASE_ID } from '../../src/define';
import { closeBattle } from '../../src/gallery/openBattle';
import { enterBattle } from '../play/battle';
import { openAs } from '../play/openAs';

const { CHALLENGE_INDEX, FUSION_PASS_INDEX } = ROLE_BASE_ID;

test.each([
  ['an endless run', 'challenge', CHALLENGE_INDEX, 150001, 150002],
  ['a season of the islands', 'chapter 231', FUSION_PASS_INDEX, 2623101, 2623102],
])(
  '%s begins on an empty field, also at a server that keeps the last one',
  async (_, saved, counter, first, second) => {
    onTestFinished(closeBattle);
    const left = { row: 1, column: 2, modelID: FOOD_IDS.stove, level: 0 };
    const fieldOn = async (mapId: number, lastWon: number) => {
      const me = await openAs('demo', (player) => {
        player.values[counter] = lastWon;
        layouts(player)[saved] = { surplusFireValue: 2345, arrBattleGridDataList: [left] };
      });
      const { battle } = await enterBattle(me, mapId);
      return { fire: battle.surplusFireValue, cells: battle.arrBattleGridDataList.length };
    };
    expect({ first: await fieldOn(first, 0), second: await fieldOn(second, 1) }).toEqual({
      first: { fire: expect.any(Number), cells: 0 },
      second: { fire: 2345, cells: 1 },
    });
  },
);
