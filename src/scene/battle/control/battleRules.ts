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
import { MINI_POWERS, type Powers, WAVE_POWERS } from '../rules/gemPowers';
import { placeMatchCard } from '../rules/match';
import { MATCH_PLACEMENT, type PlacementRule, WAVE_PLACEMENT } from '../rules/placement';
import { hideAvatar, knockOut } from '../rules/removal';
import type { BattleBaseControl } from './BattleBaseControl';

type Act = (battle: BattleBaseControl, model: EntityModel) => void;

/** How the kinds of battle differ, apart from the steps of their frames. */
export interface BattleRules {
  /** Sent with every event about models. Matches have the same value as ordinary battles. */
  battleType: BATTLE_TYPE;
  /** Which models may stand where. The first rule that returns a code decides; without rules everything is allowed. */
  placement: readonly PlacementRule[];
  /** What gems do without being used by the player. */
  powers: Powers;

  /** A card over open air dies unless a sky card carries it. */
  skyCardsNeedPlate: boolean;
  /** Models of type SPECIAL are removed when they are far to the right of the map. */
  specialsLeaveMap: boolean;
  /** Whether platforms and other ground act. */
  gridsAct: boolean;
  /** Ground models in a map's data are placed as models. Otherwise they only say how a platform looks. */
  placesGround: boolean;
  /** Hot oil removes what stands in its cell. */
  magmaEvicts: boolean;
  /** A super weapon is also bound to the avatar as a second model, on which its gems act. */
  bindsSuperWeapons: boolean;
  /** Copies that join with the next frame already count for the price of the next copy. */
  countsWaitingCards: boolean;

  /** Places a new copy of a card that the attribute RELIEF brings back. */
  revive: (battle: BattleBaseControl, card: EntityModel) => EntityModel | null;
  /** What happens to a beaten avatar. */
  onEquipDeath: Act;
  /** What happens after a model was removed, such as drops and entries in the battle's record. */
  onRemoved: readonly Act[];
}

export const WAVE_RULES: BattleRules = {
  battleType: BATTLE_TYPE.PASS,
  placement: WAVE_PLACEMENT,
  powers: WAVE_POWERS,
  skyCardsNeedPlate: true,
  specialsLeaveMap: true,
  gridsAct: true,
  placesGround: false,
  magmaEvicts: false,
  bindsSuperWeapons: false,
  countsWaitingCards: true,
  revive: (battle, card) => {
    const { x, y } = card.position;
    // Who fights alone keeps the card's own stars: he finds it again in the next stage.
    const values = battle.isShared ? card.battleCardData : card.ownCardData;
    return placeCard(battle, values!, x, y).entityModel;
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
