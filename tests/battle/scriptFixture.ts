import { describe, it } from 'vitest';
import { EXECUTE_SCRIPT_TYPE, MODEL_TYPE, TOUCH_SCRIPT_TYPE } from '../../src/define';
import { fixed } from '../../src/define/fixed';
import type { ExecuteScripts, ModelData, TouchScriptData, TouchScripts } from '../../src/protocols/records';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { onCheckTouchScriptList, onExecuteScriptList } from '../../src/scene/battle/script/dispatch';
import { action, cube, MICE, modelData, mouseData, PlainBattle } from './fixture';

const { CARD, ENEMY, BULLET } = MODEL_TYPE;

/** Data of a model that looks for all others within `reach` pixels in its lane, and has three actions. */
export const seer = (data: Partial<ModelData> = {}, reach = 1000): Partial<ModelData> => ({
  arrActionList: [0, 1, 2].map((id) =>
    action(id, { collisionStatus: (1 << CARD) | (1 << ENEMY) | (1 << BULLET), speedXParaValue: id * 100 }),
  ),
  arrAttackCollisionCubes: [cube([-reach, -20, 0], [reach, 20, 60]), cube([-70, -70, 0], [70, 70, 60])],
  ...data,
});

/** Whether a condition holds. Parameters that are not given have the editor's defaults. */
export function holds<Name extends keyof TouchScripts>(
  battle: PlainBattle,
  model: EntityModel,
  name: Name,
  params: Partial<TouchScripts[Name]> = {},
): boolean {
  battle.targets.initCollision();
  const record = fixed.getBattleTouchScriptByType({ scriptType: TOUCH_SCRIPT_TYPE[name] });
  return onCheckTouchScriptList(battle, model, [{ ...record, ...params } as TouchScriptData]);
}

/**
 * Runs an effect. Parameters that are not given have the editor's defaults.
 * @returns whether the effect keeps the later scripts of the action from running in this frame
 */
export function run<Name extends keyof ExecuteScripts>(
  battle: PlainBattle,
  model: EntityModel,
  name: Name,
  params: Partial<ExecuteScripts[Name]> = {},
): boolean {
  battle.targets.initCollision();
  const record = fixed.getBattleExecuteScriptByType({ scriptType: EXECUTE_SCRIPT_TYPE[name] });
  return onExecuteScriptList(battle, model, [{ ...record, ...params } as never]);
}

/** Models that were made and have not joined the battle yet. */
export const made = (battle: PlainBattle) => battle.lists.arrDelayAddModelList;

export const placeOf = ({ position, posZ }: EntityModel) => [position.x, position.y, posZ];

export const cellOf = ({ column, row }: EntityModel) => [column, row];

export const mouse = (battle: PlainBattle, column: number, row: number, data: Partial<ModelData> = {}) =>
  battle.add(mouseData(data), column, row, MICE);

export const card = (battle: PlainBattle, column: number, row: number, data: Partial<ModelData> = {}) =>
  battle.add(modelData(data), column, row);

/** How far and how high a model goes until its scripted move ends. */
export function flightOf(model: EntityModel): { frames: number; way: number[] } {
  const [x, y, z] = placeOf(model);
  let frames = 0;
  while (model.battleMoveState.moveTime > 0 && frames < 10_000) {
    model.onMove();
    frames++;
  }
  const [endX, endY, endZ] = placeOf(model);
  return { frames, way: [endX! - x!, endY! - y!, endZ! - z!].map((part) => Math.round(part * 1000) / 1000 + 0) };
}

type Tests<Effects> = { [Name in keyof Effects]: (battle: PlainBattle, model: EntityModel) => void };

/** Runs each test with a new battle and a card in cell (3, 1) that sees its lane. */
export function testAll<Effects>(title: string, tests: Tests<Effects>): void {
  describe(title, () => {
    for (const [name, test] of Object.entries<Tests<Effects>[keyof Effects]>(tests)) {
      it(name, () => {
        const battle = new PlainBattle();
        test(battle, card(battle, 3, 1, seer()));
      });
    }
  });
}
