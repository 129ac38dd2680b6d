import type { BATTLE_TYPE } from '../../../define';
import type { BATTLE_EVENT } from '../../../define/battle';
import type { ModelData } from '../../../protocols/records';
import type { BattleDropModel } from '../model/BattleDropModel';
import type { ShownModel } from '../model/EntityModel';

/** The events of a battle. Events about models name the kind of battle, so that a screen can ignore other battles. */
export interface BattleEvents {
  ADD_ENTITY_VIEW: [model: ShownModel, battleType: BATTLE_TYPE];
  ADD_BATTLE_PLAYER_VIEW: [model: ShownModel, battleType: BATTLE_TYPE];
  REMOVE_ENTITY_VIEW: [model: ShownModel, battleType: BATTLE_TYPE];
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
  /** Spare: nobody listens. */
  CLEAR_MENU_CARD_CD_TIME: [modelIDs: Map<number, string>, modelData: ModelData];
  /** Spare: nobody listens. */
  FLY_MATCH_TOWER: [tower: ShownModel, camp: number];
}

/** Names of battle events that are also in the client's event table. */
export type BattleEventName = keyof BattleEvents & keyof typeof BATTLE_EVENT;

/**
 * Sends an event. Screens learn of a battle only by these and by the fields that they read. Listeners must not change
 * the battle during the call: they send it commands between two ticks.
 */
export type BattleEmit = <Name extends BattleEventName>(name: Name, ...args: BattleEvents[Name]) => void;

type OnTheScreen = { [Name in BattleEventName as (typeof BATTLE_EVENT)[Name]]: BattleEvents[Name] };

declare module '../../../core/events' {
  interface Events extends OnTheScreen {}
}
