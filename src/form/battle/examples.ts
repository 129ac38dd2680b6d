import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { formMgr } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_DROP_TYPE, GAME_PROP_ID, MATCH_CAMP_GROUP, MATCH_TYPE, TEAM_STATUS } from '../../define';
import { FormPath } from '../../define/constant';
import { timers } from '../../engine';
import type { Examples } from '../../gallery/examples';
import { openBattle } from '../../gallery/openBattle';
import type { TeamData } from '../../protocols/records';
import { vector } from '../../scene/battle/model/records';
import { onClickStartBattle } from './hud/start';

const MAP_ID = 10102;

/** The player as the captain of three others, of whom the first is ready. */
function joinTeam(): void {
  const uin = roleServerData.getCurrentUin();
  const arrTeamStatusList = ['小灶王', '锅铲侠', '八宝粥里的莲子', '汤圆'].map((name, i) => ({
    ...{
      uin: uin + i,
      name,
      level: 36 - 7 * i,
      equipIds: [],
      logicGroupId: 0,
      isCaptain: i === 0,
      isStartBattle: i < 2,
    },
    ...{ status: 0, campGroup: MATCH_CAMP_GROUP.NONE, pvpLevel: 0, battleResultType: 0, finished: 0, total: 0 },
  }));
  const team: TeamData = {
    ...{ teamId: 1, matchType: MATCH_TYPE.NONE, status: TEAM_STATUS.IDLE, mapId: MAP_ID, arrTeamStatusList },
    ...{ captainUin: uin, captainName: '小灶王', playerCount: 4, speedValue: 1, maxSpeedValue: 2 },
  };
  battleServerData.setTeamData(team);
}

/** A running battle with a prize and a card on the ground. */
async function openRunningBattle(): Promise<void> {
  const { hud, battle } = await openBattle(MAP_ID);
  await timers.delay(100);
  await onClickStartBattle(hud);
  const modelID = analysesChapterConfig.getMapInfoById(MAP_ID)?.arrRecommendCardList[0]?.cardID;
  const { AWARD, CARD } = BATTLE_DROP_TYPE;
  const propID = GAME_PROP_ID.BATTLE_SLOT;
  battle.drops.addBattleDropData({ battleDropType: AWARD, probability: 0, propID, propCount: 1 }, vector(300, -120));
  battle.drops.addBattleDropData({ battleDropType: CARD, probability: 0, modelID, star: 5 }, vector(480, 0));
}

export default {
  BattleForm: () => openBattle(MAP_ID),
  'BattleForm.running': openRunningBattle,
  'BattleForm.team': () => {
    joinTeam();
    return openBattle(MAP_ID);
  },
  BattleWaitStartForm: () => formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM),
  'BattleWaitStartForm.team': () => {
    joinTeam();
    return formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
  },
} satisfies Examples;
