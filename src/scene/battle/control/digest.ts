import { MODEL_TYPE } from '../../../define';
import type { EntityModel } from '../model/EntityModel';
import type { Battle } from './BattleBaseControl';

/** Mixes numbers and texts into 64 bits; a number counts to its last bit. */
class Mixer {
  private low = 0x811c9dc5;
  private high = 0x1b873593;
  private readonly number = new Float64Array(1);
  private readonly words = new Uint32Array(this.number.buffer);

  add(value: unknown): void {
    if (typeof value === 'string') for (let i = 0; i < value.length; i++) this.mix(value.charCodeAt(i));
    else if (typeof value === 'object') for (const part of Object.values(value ?? {})) this.add(part);
    else {
      // Adding 0 turns -0 into 0, so that both give the same digest.
      this.number[0] = Number(value) + 0;
      this.mix(this.words[0]!);
      this.mix(this.words[1]!);
    }
  }

  private mix(word: number): void {
    this.low = Math.imul(this.low ^ word, 0x01000193);
    this.high = Math.imul(this.high ^ (word + (this.low >>> 15)), 0x85ebca6b);
  }

  toString(): string {
    return [this.high, this.low].map((half) => (half >>> 0).toString(16).padStart(8, '0')).join('');
  }
}

/**
 * A short text that is the same for battles in the same state, as far as all clients share it: without fires, hands and
 * drops, without what only views use, and without camps, which the two sides of a match name differently.
 */
export function digestOf(battle: Battle): string {
  const { lists, grid, hash, random, battleState, battleGameFrames } = battle;
  const mixer = new Mixer();
  mixer.add([battleState, battleGameFrames, random.battleIndex, random.randomRowIndex]);
  const { arrMapGridStatusList, arrMapFixedMouseCountList, arrSmogStatusList, arrMoveGridDataList } = grid;
  mixer.add([arrMapGridStatusList, arrMapFixedMouseCountList, arrSmogStatusList, arrMoveGridDataList]);
  mixer.add(hash.distMapHashList.flat(2).map((model) => model?.modelData.modelID ?? 0));
  mixer.add(battle.getSharedCourse());
  mixer.add(battle.getBattlePlayerModelList().map((player) => player.arrBattleGemModelList));
  for (const list of lists.all) {
    if (list === lists.arrFireModelList) continue;
    mixer.add(list.length);
    for (const model of list) addModel(mixer, model);
  }
  for (const queue of [lists.arrDelayAddModelList, lists.arrDelayDeleteModelList]) {
    for (const model of queue) if (model.modelType !== MODEL_TYPE.FIRE) addModel(mixer, model);
  }
  return mixer.toString();
}

function addModel(mixer: Mixer, model: EntityModel): void {
  const { isChangeScreen, ...state } = model.battleState;
  mixer.add([model.modelData.modelID, model.row, model.column, model.position, model.posZ, model.currentRotation]);
  mixer.add([model.actionData?.actionID, model.actionRunTime, model.modelRunTime, model.magnetizeTime]);
  mixer.add([model.battleData, state, model.battleMoveState]);
  for (const part of model.arrBindEntityModelList) addModel(mixer, part);
}
