import type { BATTLE_TYPE } from '../../../define';
import type { BATTLE_EVENT } from '../../../define/battle';
import type { ModelData } from '../../../protocols/records';
import type { BattleDropModel } from '../model/BattleDropModel';
import type { EntityModel } from '../model/EntityModel';

/** What a battle announces. Entity events name the kind of battle, so that a screen takes only its own. */
export interface BattleEvents {
  ADD_ENTITY_VIEW: [model: EntityModel, battleType: BATTLE_TYPE];
  ADD_BATTLE_PLAYER_VIEW: [model: EntityModel, battleType: BATTLE_TYPE];
  REMOVE_ENTITY_VIEW: [model: EntityModel, battleType: BATTLE_TYPE];
  REMOVE_ALL_ENTITY_VIEW: [battleType: BATTLE_TYPE | 0];
  ADD_BATTLE_DROP_PROP_VIEW: [drop: BattleDropModel];
  REMOVE_BATTLE_DROP_PROP_VIEW: [drop: BattleDropModel];
  ADD_ENTITY_GEM_TITLE: [baseGemID: string];
  SHOW_DIE_CARD_COUNT: [count: number];
  UPDATE_BATTLE_ENEMY_WAVE: [
    waveCount: number,
    waveIndex: number,
    groupIndex: number,
    groupCount: number,
    currentUin: number,
  ];
  CLEAR_MENU_CARD_CD_TIME: [modelIDs: Map<number, string>, modelData: ModelData];
  FLY_MATCH_TOWER: [tower: EntityModel, camp: number];
}

/** Names that the client's event table knows. */
export type BattleEventName = keyof BattleEvents & keyof typeof BATTLE_EVENT;

/**
 * The way out of a battle, and the only one beside the fields that screens read. Listeners answer by commands between
 * two ticks, never from within the call.
 */
export type BattleEmit = <Name extends BattleEventName>(name: Name, ...args: BattleEvents[Name]) => void;

type OnTheScreen = { [Name in BattleEventName as (typeof BATTLE_EVENT)[Name]]: BattleEvents[Name] };

declare module '../../../core/events' {
  interface Events extends OnTheScreen {}
}
