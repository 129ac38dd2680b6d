/** What a mouse is made of, and the behaviours that several mice share. All mice walk to the left. */
import { MODEL_TYPE } from '../../../../src/define';
import type { ActionData, ExecuteScriptData, ModelData } from '../../../../src/protocols/records';
import type { Noise } from '../noises';
import {
  action,
  atFrame,
  attack,
  type Binding,
  beaten,
  change,
  die,
  finished,
  meetsCard,
  SEES,
  sound,
  touch,
  walking,
  when,
} from '../scripts';

export interface Mouse {
  desc: string;
  hp: number;
  /** Hit points that a bite takes. */
  bite: number;
  /** Fire that the mouse costs in matches between players. */
  cost: number;
  /** Hit points of the helmet, which go before the mouse's own. For the drummer, what each beat heals. */
  shield?: number;
  /** Seconds between two special deeds. */
  every?: number;
  attribute?: number;
  actions: ActionData[];
  behaviour?: Partial<ModelData>;
}

export const [WALK, BITE, DIE] = [0, 1, 2];
/** The actions walk, bite and die of a mouse that has lost what it carried. */
export const BARE = { walk: 10, bite: 11, die: 12, form: 2 };

export const orDie = when([beaten], [change(DIE)]);
export const HUNGRY = { collisionStatus: SEES.cards };

export const dying = (actionID = DIE, form = 1, noises: Noise[] = ['squeak', 'peep']) =>
  action(actionID, `DIE${form}`, 15, [when([atFrame(0)], [sound(...noises)]), when([finished], [die])], {
    isDieStatus: 1,
  });

interface Gait {
  speed: number;
  /** Logic frames of a bite. */
  chew?: number;
  /** The numbers of the actions "walk", "bite" and "die". */
  walk?: number;
  bite?: number;
  die?: number;
  /** The number behind the names of the animations, such as 2 in "WALK2". */
  form?: number;
  more?: Partial<ActionData>;
  /** More scripts for walking and biting. */
  also?: Binding[];
  /** More scripts for walking alone. */
  onTheWay?: Binding[];
}

/** Walks until it meets a food, bites until that is gone, and runs away when it is beaten. */
export function eating({
  speed,
  chew = 12,
  walk = WALK,
  bite = BITE,
  die = DIE,
  form = 1,
  more,
  also = [],
  onTheWay = [],
}: Gait) {
  const always = [when([beaten], [change(die)]), ...also];
  const chewing = [when([finished], [attack(MODEL_TYPE.CARD), change(bite)]), when([meetsCard], [], [change(walk)])];
  return [
    action(walk, `WALK${form}`, 16, [...always, ...onTheWay, when([meetsCard], [change(bite)])], {
      ...HUNGRY,
      ...walking(speed),
      ...more,
    }),
    action(bite, `ATTACK${form}`, chew, [...always, ...chewing], { ...HUNGRY, ...more }),
    dying(die, form),
  ];
}

/** Stands still for an action and does something in its middle. */
export const deed = (actionID: number, frames: number, effects: ExecuteScriptData[], next: number, name = 'ATTACK1') =>
  action(
    actionID,
    name,
    frames,
    [orDie, when([atFrame(Math.floor(frames / 2))], effects), when([finished], [change(next)])],
    HUNGRY,
  );

/** The mouse stands left of that column's right edge. */
export const reached = (column: number) =>
  touch('onScriptCheckMovePosition', { column: column + 1, addColumn: 0, direction: 0 });
