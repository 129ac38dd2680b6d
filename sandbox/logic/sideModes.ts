/** The trial ruins, the sea god and the magic tower. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { checkSeaGodScript } from '../../src/config/seaGodRules';
import { CHAPTER_ID, GAME_CODE, GAME_PROP_ID, MAP_TYPE, ROLE_BASE_ID, SEA_GOD_PASS_COUNT } from '../../src/define';
import { ALL_STARS } from '../../src/define/battle';
import type { Player } from '../Player';
import { onSeed } from '../serve';
import { ladder, starAwardOf, withAwards, withFullStarAward } from './modeRules';
import { onMode } from './modes';

/**
 * Registers the rules of three map types with the mode registry and sets where new players start
 * in the sea god mode. There, a stored map id names the one stage that may be entered; full-star
 * wins raise a counter, and enough of them move the id on. The tower builds on the shared ladder
 * but has its own award for wins and sweeps.
 */
const { SEA_GOD_MAP_ID, SEA_GOD_PASS_COUNT: SEA_WINS, MAGIC_TOWER_CHAPTER_INDEX, VIP } = ROLE_BASE_ID;
const DEMO_SEA_WINS = 7;

const seaStage = (index: number) =>
  analysesChapterConfig.getMapInfoByIndex(MAP_TYPE.SEA_GOD, CHAPTER_ID.SEA_GOD, index);

onMode(MAP_TYPE.HERO_COPY, { result: withFullStarAward });

onMode(MAP_TYPE.SEA_GOD, {
  refusal: (player, { mapId }) => (mapId === player.value(SEA_GOD_MAP_ID) ? undefined : GAME_CODE.NEED_MORE_CONDITION),
  // The third star is for keeping the stage's own rules. Without it a win brings only the first award, the crystals.
  result(player, map, usual, report) {
    const rules = analysesActivityConfig.getSeaGodRuleById(map.mapId)?.arrSeaGodScriptList ?? [];
    // Keeping the rules gives full stars however many the battle earned; breaking them turns 3
    // into 2, while 1 stays 1.
    const stars = checkSeaGodScript(rules, report) ? ALL_STARS : Math.min(usual.passStar, ALL_STARS - 1);
    // A lost battle keeps its 0 stars even if the rules were kept. An end of undefined makes slice
    // return the whole list.
    return withAwards(
      player,
      { ...usual, passStar: usual.passStar && stars },
      starAwardOf(map).slice(0, stars === ALL_STARS ? undefined : 1),
    );
  },
  settle(player, { index }, { passStar }) {
    if (passStar < ALL_STARS) return;
    const wins = Math.min(SEA_GOD_PASS_COUNT, player.value(SEA_WINS) + 1);
    // After the last stage there is no next map, so the id stays and the counter rests at its cap.
    const next = wins === SEA_GOD_PASS_COUNT && seaStage(index + 1);
    player.setValues(next ? { [SEA_GOD_MAP_ID]: next.mapId, [SEA_WINS]: 0 } : { [SEA_WINS]: wins });
  },
});

/** The award for any win on a floor, with the prestige that the VIP level adds. */
function towerAward(player: Player, map: MapInfo): AwardPropInfo[] {
  const propCount = analysesRoleConfig.getRoleVipInfoByExp(player.value(VIP))?.passMagicPrestigeCount ?? 0;
  // The prestige entry is added even with a count of 0, so this list is never empty and sweeps
  // don't refuse the floor for lacking an award.
  return [...starAwardOf(map), { propID: GAME_PROP_ID.PRESTIGE, propCount }];
}

onMode(MAP_TYPE.MAGIC_TOWER, {
  ...ladder(MAP_TYPE.MAGIC_TOWER, MAGIC_TOWER_CHAPTER_INDEX, [3, 3, 2]),
  // Must follow the spread to take precedence over a result from the ladder.
  result: (player, map, usual) => withAwards(player, usual, towerAward(player, map)),
  sweepAward: towerAward,
});

onSeed((player, kind) => {
  const first = seaStage(1);
  if (!first) return;
  player.values[SEA_GOD_MAP_ID] = first.mapId;
  if (kind !== 'demo') return;
  player.values[SEA_WINS] = DEMO_SEA_WINS;
  player.award([{ propID: GAME_PROP_ID.PRESTIGE, propCount: 150 }]);
  // Seven times the first stage's award, matching the seven wins set above.
  player.award(starAwardOf(first), DEMO_SEA_WINS);
});
