/*
 * Maps example names to functions that open the result, pause, level-up and award screens with
 * made-up data. The result examples go through one helper, which opens a battle and then lays a
 * few changes over a default win. Where a screen isn't handed its data as an argument, the example
 * writes it into the shared player data first, so those writes must stay ahead of the call that
 * opens the form.
 */
import { hide } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { propRecord } from '../../../data/items';
import { propServerData } from '../../../data/propServerData';
import { roleServerData } from '../../../data/roleServerData';
import {
  BATTLE_DROP_TYPE,
  BATTLE_RESULT_TYPE,
  BATTLE_TYPE,
  GAME_PROP_ID,
  MAP_TYPE,
  ROLE_PRIVILEGE_TYPE,
} from '../../../define';
import { FormPath } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { openBattle } from '../../../gallery/openBattle';
import type { BattleGameResultData } from '../../../protocols/records';

const { AWARD, EQUIP } = BATTLE_DROP_TYPE;
const MAP_ID = 10102;
/**
 * Worse than the default result in both respects: 1 star against 2, and a time of 200 against 125.
 */
const EARLIER = { mapId: MAP_ID, mapStar: 1, passTime: 200 };
/** The furthest stage of the gallery's player: it opens several features. */
const NEWEST_MAP_ID = 10109;
const NEW_LEVEL = 37;
const CARD_GIFT = '0x20002002';
const WEAPONS = ['0x14110100', '0x14110b00'];

const someProps = () => Object.keys(propServerData.getPropDataList()).map(Number).slice(0, 11);

async function showResult(changes: Partial<BattleGameResultData>, isFirstWin = false): Promise<void> {
  // The battle has to be open before its card bag can be hidden and the result laid over it.
  hide((await openBattle(MAP_ID)).hud.battleCardBagNode);
  // The counts run 1, 6, 2, 7, 3, 8, 4, 9, 5 and then repeat, so neighbours differ and none is
  // zero.
  const drops = someProps().map((propsId, i) => [MathUtil.dec2hex(propsId), 1 + ((5 * i) % 9)]);
  // The changes are spread last and replace whole fields: an empty `distDropPropCount` removes all
  // drops instead of merging with them.
  const result: BattleGameResultData = {
    resultType: BATTLE_RESULT_TYPE.SUCCESS,
    battleType: BATTLE_TYPE.PASS,
    mapType: MAP_TYPE.BASE,
    mapId: MAP_ID,
    passStar: 2,
    passTime: 125,
    coin: 2400,
    exp: 360,
    battleScoreRatio: 100,
    honor: 10,
    deltaPoint: 0,
    distDropPropCount: Object.fromEntries(drops),
    ...changes,
  };
  // A first win is told apart by the absence of an earlier record, not by a field of the result.
  await formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, result, isFirstWin ? undefined : EARLIER);
}

const showFirstPrize = (propID: string) =>
  formMgr.openFormPath(FormPath.FIRST_PASS_AWARD_FORM, MAP_ID, { battleDropType: AWARD, probability: 0, propID });

export default {
  BattleGameOverForm: () => {
    // The result carries no level, so the new one goes into the role data.
    roleServerData.updateCurrentRoleLevel(NEW_LEVEL);
    return showResult({});
  },
  'BattleGameOverForm.bare': () => showResult({ passStar: 3, distDropPropCount: {} }),
  'BattleGameOverForm.opens': () => showResult({ mapId: NEWEST_MAP_ID }, true),
  'BattleGameOverForm.lost': () => showResult({ resultType: BATTLE_RESULT_TYPE.FAILED }),
  'BattleGameOverForm.match': () => showResult({ resultType: BATTLE_RESULT_TYPE.DRAW, battleType: BATTLE_TYPE.MATCH }),
  BattleGamePauseForm: async () =>
    formMgr.openFormPath(FormPath.BATTLE_GAME_PAUSE_FORM, (await openBattle(MAP_ID)).mapInfo),
  RoleLevelUpForm: () => {
    roleServerData.updateCurrentRoleLevel(NEW_LEVEL);
    return formMgr.openFormPath(FormPath.ROLE_LEVELUP_FORM);
  },
  FirstPassAwardForm: () => showFirstPrize(CARD_GIFT),
  'FirstPassAwardForm.prop': () => showFirstPrize(GAME_PROP_ID.BATTLE_SLOT),
  BattleDropAwardForm: () => {
    // Counted from the current system time, so it lies ahead whenever the example is opened.
    const privilegeTime = systemTimeMgr.systemTime + 3661;
    roleServerData.setRolePrivilegeDataList([
      { privilegeType: ROLE_PRIVILEGE_TYPE.DOUBLE_EXP, value: 2, privilegeTime },
    ]);
    const drops = someProps().map((propsId, i) => propRecord(MathUtil.dec2hex(propsId), 1 + (i % 4)));
    return formMgr.openFormPath(FormPath.BATTLE_DROP_AWARD_FORM, drops, '本局获取奖励道具');
  },
  BattleDropEquipForm: () => {
    const arrBattleDropDataList = WEAPONS.map((modelID) => ({ battleDropType: EQUIP, probability: 0, modelID }));
    return formMgr.openFormPath(FormPath.BATTLE_DROP_EQUIP_FORM, { battleDropType: EQUIP, arrBattleDropDataList });
  },
} satisfies Examples;
