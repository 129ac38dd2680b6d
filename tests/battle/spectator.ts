/** Battles of the demo's own cards and mice, as a spectator follows them. */
import { expect } from 'vitest';
import {
  FIGHTER_IDS,
  type FighterName,
  FOOD_IDS,
  type FoodName,
  MOUSE_IDS,
  type MouseName,
  THINGS,
  type ThingName,
} from '../../content/cast';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import { MODEL_CAMP } from '../../src/define';
import type { BattleBaseControl } from '../../src/scene/battle/control/BattleBaseControl';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { newPlayer } from '../../tools/battles/players';
import { runLogicFrame, startBattle } from '../../tools/battles/stage';

/** Logic frames in a second. */
const SECOND = 15;

/**
 * Keeps no state besides the battle, so what it finds is read afresh on each call and changes as
 * frames are run.
 */
export class Field {
  constructor(readonly battle: BattleBaseControl) {}

  /**
   * Fighters are looked up first, and a name that is also among the things is taken as a fighter.
   */
  all(name: FighterName | Exclude<ThingName, FighterName>): EntityModel[] {
    return this.withID(name in FIGHTER_IDS ? FIGHTER_IDS[name as FighterName] : THINGS[name as ThingName].modelID);
  }

  withID(id: string): EntityModel[] {
    return this.battle.lists.all.flat().filter(({ modelData }) => modelData.modelID === id);
  }

  /**
   * Gives undefined when nothing of that name is in the lists, despite the type, so wait for a
   * model before asking for it.
   */
  one(name: Parameters<Field['all']>[0]): EntityModel {
    return this.all(name)[0]!;
  }

  /** Plays on until something is seen, and fails when it never is. */
  until(isSeen: () => unknown, seconds = 60): void {
    // Looks before each frame, so something already visible costs no time. The default allows 60 *
    // 15 = 900 frames.
    for (let frame = 0; frame < seconds * SECOND && !isSeen(); frame++) runLogicFrame(this.battle);
    expect(isSeen(), `never seen: ${isSeen}`).toBeTruthy();
  }

  /**
   * A broken number of frames is rounded up: half a second gives 7.5 and runs 8.
   */
  wait(seconds: number): void {
    for (let frame = 0; frame < seconds * SECOND; frame++) runLogicFrame(this.battle);
  }
}

/**
 * Turns negative when healing has lifted the hit points above the full value.
 */
export const loss = ({ battleData }: EntityModel) => battleData.fullHp - battleData.hp;

/** A stage whose mice stay away, unless they are wanted. */
export function stage(mapId: number, { withMice = false, star = 10, player = newPlayer(1, { star }) } = {}) {
  const battle = startBattle(mapId, [player]);
  // Replaces the method on this one battle, so no wave ever advances. Mice placed with meet still
  // come, as they bypass the waves.
  if (!withMice) battle.enemyWaveControl.updateWaveFrame = () => {};
  const put = (food: FoodName, column: number, row: number) => {
    const { x, y } = battle.grid.getGridPos(column, row);
    // The food is taken from the cards of player 1, so a player passed in must have that number
    // and own the card.
    return battle.addBattleEntityModel(battle.getBattleCardDataByID(1, FOOD_IDS[food])!, x, y);
  };
  /** A mouse that is there at once. */
  const meet = (mouse: MouseName, column: number, row: number): EntityModel => {
    const modelID = MOUSE_IDS[mouse];
    const place = battle.grid.getMapFixedPosition(column, row);
    const card = analysesCardConfig.getBattleCardData(modelID, 0);
    const model = battle.initEntityModel(modelID, place, column, row, MODEL_CAMP.SYSTEM, card)!;
    battle.lists.delayAddEntityModel(model);
    return model;
  };
  return { field: new Field(battle), put, meet };
}
