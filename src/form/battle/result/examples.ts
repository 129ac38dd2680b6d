import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { propServerData } from '../../../data/propServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_TYPE, MAP_TYPE } from '../../../define';
import { FormPath } from '../../../define/constant';
import type { Examples } from '../../../gallery/examples';
import { openBattle } from '../../../gallery/openBattle';
import type { BattleGameResultData } from '../../../protocols/records';

const MAP_ID = 10102;

const someProps = () => Object.keys(propServerData.getPropDataList()).map(Number).slice(0, 11);

async function showResult(changes: Partial<BattleGameResultData>): Promise<void> {
  await openBattle(MAP_ID);
  const drops = someProps().map((propsId, i) => [MathUtil.dec2hex(propsId), 1 + ((5 * i) % 9)]);
  const result: BattleGameResultData = {
    ...{ resultType: BATTLE_RESULT_TYPE.SUCCESS, battleType: BATTLE_TYPE.PASS, mapType: MAP_TYPE.BASE, mapId: MAP_ID },
    ...{ passStar: 2, passTime: 125, coin: 2400, exp: 360, battleScoreRatio: 100, honor: 10, deltaPoint: 0 },
    distDropPropCount: Object.fromEntries(drops),
    ...changes,
  };
  await formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, result, { mapId: MAP_ID, mapStar: 1, passTime: 200 });
}

export default {
  BattleGameOverForm: () => {
    roleServerData.upRoleLevel = 0;
    return showResult({});
  },
  'BattleGameOverForm.bare': () => showResult({ passStar: 3, distDropPropCount: {} }),
  'BattleGameOverForm.lost': () => showResult({ resultType: BATTLE_RESULT_TYPE.FAILED }),
  'BattleGameOverForm.match': () => showResult({ resultType: BATTLE_RESULT_TYPE.DRAW, battleType: BATTLE_TYPE.MATCH }),
  BattleGamePauseForm: async () =>
    formMgr.openFormPath(FormPath.BATTLE_GAME_PAUSE_FORM, (await openBattle(MAP_ID)).mapInfo),
} satisfies Examples;
