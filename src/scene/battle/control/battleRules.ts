import { BATTLE_TYPE } from '../../../define';

/** Where the kinds of battle differ, beside the steps of their frames. */
export interface BattleRules {
  /** Goes with every entity event; matches share the screens' number of ordinary battles. */
  battleType: BATTLE_TYPE;
  /** A card over open air dies unless a sky card carries it. */
  skyCardsNeedPlate: boolean;
  /** Special models are removed far right of the map, as skills are. */
  specialsLeaveMap: boolean;
  /** Whether platforms and other ground act. */
  gridsAct: boolean;
}

export const PASS_RULES: BattleRules = {
  battleType: BATTLE_TYPE.PASS,
  skyCardsNeedPlate: true,
  specialsLeaveMap: true,
  gridsAct: true,
};

export const MATCH_RULES: BattleRules = {
  battleType: BATTLE_TYPE.PASS,
  skyCardsNeedPlate: false,
  specialsLeaveMap: false,
  gridsAct: false,
};

export const MINI_RULES: BattleRules = {
  battleType: BATTLE_TYPE.MIN,
  skyCardsNeedPlate: false,
  specialsLeaveMap: false,
  gridsAct: true,
};
