/*
 * Sets up sample screens of a match for the gallery: the battle form, the waiting form, and the
 * waiting form when overdue. Each begins with a pretended double match. The battle form also gets
 * an opened battle beneath it and a small scene object, and is filled by hand once it is open.
 */
import { hide, show } from '../../../components/base';
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { formMgr } from '../../../core/formMgr';
import { BATTLE_STATE, MATCH_TYPE } from '../../../define';
import { FormPath } from '../../../define/client';
import type { Examples } from '../../../gallery/examples';
import { openBattle } from '../../../gallery/openBattle';
import { pretendTeam } from '../../../gallery/pretendTeam';
import type { TeamData } from '../../../protocols/records';
import { MatchLogicControl } from '../../../scene/battle/control/MatchLogicControl';
import { BattleCardMenuModel } from '../../../scene/battle/model/BattleCardMenuModel';
import { battleOutside } from '../../../scene/battle/scenes/battleOutside';

const MAP_ID = 30103;
const FOODS = ['0x11130014', '0x11140014', '0x11150010', '0x11130050'];
const MICE = ['0x00000011', '0x0000000c', '0x0000000e', '0x00000004'];
const FIRE = 275;

function twoAgainstTwo(): TeamData {
  const team = pretendTeam();
  team.matchType = MATCH_TYPE.DOUBLE_MATCH;
  // Camps alternate along the list: members 0 and 2 are in camp 0, member 1 is in camp 1. Levels
  // count up from 1.
  for (const [i, member] of team.arrTeamStatusList.entries())
    Object.assign(member, { campGroup: i % 2, pvpLevel: i + 1 });
  return team;
}

const handOf = (modelIDs: string[]) =>
  modelIDs.map((modelID) => {
    const slot = new BattleCardMenuModel(analysesCardConfig.getBattleCardData(modelID, 3)!);
    // The same fire goes to the form's frame below, so cards and form agree.
    slot.updateBattleGridFrame(FIRE);
    return slot;
  });

export default {
  BattleMatchForm: async () => {
    const field = await openBattle(MAP_ID);
    field.hud.close();
    hide(field.node.child('BattleFireGrid'));
    const matchLogicControl = new MatchLogicControl(battleOutside);
    matchLogicControl.setBattleStatus(BATTLE_STATE.PLAYING);
    // With `hasBegun` true and the match undecided, leaving this duel asks about giving up.
    const scene = { isValid: true, hasBegun: true, isOnField: () => false, hideReach: () => {}, matchLogicControl };
    const map = analysesChapterConfig.getMapInfoById(MAP_ID)!;
    const hud = (await formMgr.openFormPath(FormPath.BATTLE_MATCH_FORM, map, scene, twoAgainstTwo()))!;
    hud.initBattleCardMenuData(handOf(FOODS), handOf(MICE));
    hud.updateBattleTime(0, 7230);
    hud.updateTowerCount(2, 1, 14, 27);
    hud.updateBattleMatchFormFrame(FIRE, BATTLE_STATE.PLAYING);
  },
  MatchWaitStartForm: () => {
    // The form is opened without a team, so this call matters only for what it leaves behind.
    twoAgainstTwo();
    return formMgr.openFormPath(FormPath.MATCH_WAIT_START_FORM);
  },
  'MatchWaitStartForm.overdue': async () => {
    twoAgainstTwo();
    // Shows the overdue part at once, without any waiting.
    show((await formMgr.openFormPath(FormPath.MATCH_WAIT_START_FORM))!.overdueNode);
  },
} satisfies Examples;
