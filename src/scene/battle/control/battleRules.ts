import { BATTLE_TYPE } from '../../../define';
import type { EntityModel } from '../model/EntityModel';
import { placeCard } from '../rules/cards';
import {
  announceClearedCooldowns,
  clearCooldowns,
  countKill,
  dropPrizes,
  recordDeadCard,
  showDeadCards,
} from '../rules/farewells';
import { MINI_POWERS, PASS_POWERS, type Powers } from '../rules/gemPowers';
import { placeMatchCard } from '../rules/match';
import { MATCH_PLACEMENT, PASS_PLACEMENT, type PlacementRule } from '../rules/placement';
import { hideAvatar, knockOut } from '../rules/removal';
import type { BattleBaseControl } from './BattleBaseControl';

type Act = (battle: BattleBaseControl, model: EntityModel) => void;

/** Where the kinds of battle differ, beside the steps of their frames. */
export interface BattleRules {
  /** Goes with every entity event; matches share the screens' number of ordinary battles. */
  battleType: BATTLE_TYPE;
  /** Who may stand where. The first rule that answers decides; without rules everybody may. */
  placement: readonly PlacementRule[];
  /** What gems do by themselves. */
  powers: Powers;

  /** A card over open air dies unless a sky card carries it. */
  skyCardsNeedPlate: boolean;
  /** Special models are removed far right of the map, as skills are. */
  specialsLeaveMap: boolean;
  /** Whether platforms and other ground act. */
  gridsAct: boolean;
  /** The ground that a map's data names becomes a model of its own, not the look of a platform. */
  placesGround: boolean;
  /** Hot oil takes the place of what stands in its cell. */
  magmaEvicts: boolean;
  /** Super weapons also go with the avatar, who hands them their gems. */
  bindsSuperWeapons: boolean;
  /** A copy counts for the price of the next one before it has joined the field. */
  countsWaitingCards: boolean;

  /** Places the copy of a card that comes back. */
  revive: (battle: BattleBaseControl, card: EntityModel) => EntityModel | null;
  /** What becomes of a beaten avatar. */
  onEquipDeath: Act;
  /** What is written down of each model that goes, and what it leaves behind. */
  onRemoved: readonly Act[];
}

export const PASS_RULES: BattleRules = {
  battleType: BATTLE_TYPE.PASS,
  placement: PASS_PLACEMENT,
  powers: PASS_POWERS,
  skyCardsNeedPlate: true,
  specialsLeaveMap: true,
  gridsAct: true,
  placesGround: false,
  magmaEvicts: false,
  bindsSuperWeapons: false,
  countsWaitingCards: true,
  revive: (battle, card) => {
    const { x, y } = card.position;
    return placeCard(battle, card.ownCardData!, x, y).entityModel;
  },
  onEquipDeath: () => {},
  onRemoved: [dropPrizes, countKill, recordDeadCard, showDeadCards, clearCooldowns],
};

export const MATCH_RULES: BattleRules = {
  battleType: BATTLE_TYPE.PASS,
  placement: MATCH_PLACEMENT,
  powers: {},
  skyCardsNeedPlate: false,
  specialsLeaveMap: false,
  gridsAct: false,
  placesGround: false,
  magmaEvicts: true,
  bindsSuperWeapons: false,
  countsWaitingCards: false,
  revive: (battle, card) => {
    const { x, y } = battle.grid.getGridPos(card.column, card.row);
    return placeMatchCard(battle, card.battleCardData!.uin, card.battleCardData!, x, y).entityModel;
  },
  onEquipDeath: knockOut,
  onRemoved: [countKill, recordDeadCard, announceClearedCooldowns],
};

export const MINI_RULES: BattleRules = {
  battleType: BATTLE_TYPE.MIN,
  placement: [],
  powers: MINI_POWERS,
  skyCardsNeedPlate: false,
  specialsLeaveMap: false,
  gridsAct: true,
  placesGround: true,
  magmaEvicts: true,
  bindsSuperWeapons: true,
  countsWaitingCards: true,
  revive: () => null,
  onEquipDeath: hideAvatar,
  onRemoved: [],
};
