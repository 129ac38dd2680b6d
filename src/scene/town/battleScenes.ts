/** Which scene serves which battle. The scenes' code is loaded with the first battle, not with the town. */
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { battleServerData } from '../../data/battleServerData';
import { propServerData } from '../../data/propServerData';
import { MATCH_TYPE, SCENE_BATTLE_TYPE } from '../../define';
import type { ComponentClass } from '../../engine';
import type { BattleBaseScene } from '../battle/scenes/BattleBaseScene';

export type SceneLoader = () => Promise<ComponentClass<BattleBaseScene>>;

const MAX_PROP_ENTRIES = 500;

const single: SceneLoader = async () => (await import('../battle/scenes/BattleSingleScene')).BattleSingleScene;
const team: SceneLoader = async () => (await import('../battle/scenes/BattleTeamScene')).BattleTeamScene;
const match: SceneLoader = async () => (await import('../battle/scenes/BattleMatchScene')).BattleMatchScene;
const editor: SceneLoader = async () => (await import('../battle/editor/EditorBattleScene')).EditorBattleScene;

const TEAM_SCENES: Record<number, SceneLoader | undefined> = {
  [MATCH_TYPE.NONE]: team,
  [MATCH_TYPE.FOUR_PASS]: team,
  [MATCH_TYPE.SINGLE_MATCH]: match,
  [MATCH_TYPE.DOUBLE_MATCH]: match,
};

const SCENES: Partial<Record<SCENE_BATTLE_TYPE, () => SceneLoader | undefined>> = {
  [SCENE_BATTLE_TYPE.SINGLE]: () => single,
  [SCENE_BATTLE_TYPE.TEAM]: () => TEAM_SCENES[battleServerData.getTeamData()?.matchType ?? -1],
};

/**
 * Why a player whose bag is too full can't go into any battle; '' if it isn't. Used-up props take no room, though a server
 * may go on listing them with the count 0: nobody could clear them away.
 */
export function fullBagText(): string {
  const usedUp = Object.values(propServerData.getPropDataList()).filter((left) => left <= 0);
  const count = propServerData.getPropBagCount() - usedUp.length;
  if (count <= MAX_PROP_ENTRIES) return '';
  return `背包道具不足,战斗获取物品可能会丢失,请先清理背包,总道具数量${count},不能超过500个`;
}

/** Returns what loads the scene of a battle, or a message that tells why the player can't go there. */
export function sceneFor(type: SCENE_BATTLE_TYPE, mapId: number): { load: SceneLoader } | { refusal: string } {
  const refusal = fullBagText();
  if (refusal) return { refusal };
  // The editor asks the hall for maps that the tables lack.
  if (type === SCENE_BATTLE_TYPE.EDITOR) return { load: editor };
  if (!analysesChapterConfig.getMapInfoById(mapId)) return { refusal: `找不到关卡 ${mapId}，无法进入战斗` };
  const load = SCENES[type]?.();
  if (load) return { load };
  return { refusal: type === SCENE_BATTLE_TYPE.TEAM ? '队伍已解散，无法进入战斗' : '暂时无法进入这种战斗' };
}
