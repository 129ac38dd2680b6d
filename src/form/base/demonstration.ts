/** Shows a card, a mouse or a piece of equipment at work in a small battle. */
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import { roleServerData } from '../../data/roleServerData';
import { EQUIP_POS_TYPE, PLAYER_BASE_EQUIP_ID, ROLE_GANDER_TYPE } from '../../define';
import { Node } from '../../engine';
import { http } from '../../net/HttpUtil';
import type { BattlePlayerData } from '../../protocols/records';
import { BattleMiniScene } from '../../scene/battle/scenes/BattleMiniScene';

export const EQUIPMENT_MAP_ID = 990214;

/** The small battle in `holder`, which the first call creates. */
export function miniSceneIn(holder: Node): BattleMiniScene {
  const earlier = holder.findComponent(BattleMiniScene);
  if (earlier) return earlier;
  const node = new Node('battleMiniScene');
  holder.addChild(node);
  return node.addComponent(BattleMiniScene);
}

/** Takes a model's data from the hall server, also for later battles. Ignores replies about other models. */
export async function refreshModelData({ modelID, modelType }: ModelInfo): Promise<void> {
  const data = await http.ApiGetModelData(modelID, modelType);
  if (data?.modelID === modelID && data.arrActionList?.length) analysesCardConfig.setModelData(data);
}

/** The player of a small battle. He wears a beginner's outfit, except for the given costume or main weapon. */
export function initEquipData({ modelID, pos }: Pick<ModelInfo, 'modelID' | 'pos'>): BattlePlayerData {
  const { BOY, GIRL, MAIN_WEAPON } = PLAYER_BASE_EQUIP_ID;
  const ownCostume = roleServerData.getRoleData()?.sirdarId === ROLE_GANDER_TYPE.BOY ? BOY : GIRL;
  const costume = pos === EQUIP_POS_TYPE.COSTUME ? modelID : ownCostume;
  const weapon = pos === EQUIP_POS_TYPE.MAIN_WEAPON ? modelID : MAIN_WEAPON;
  return {
    uin: roleServerData.getCurrentUin(),
    level: 0,
    teamId: 0,
    campGroup: 0,
    costumeEquipID: costume,
    distEquipGems: { [costume]: [], [weapon]: [] },
    distBattleAttrs: {},
  };
}
