/*
 * Reads and presets how far a player is in the guide, and walks him through it until a given move
 * is due or a condition holds.
 */
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { ROLE_BASE_ID } from '../../../src/define';
import { game } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { type Move, nextMove } from '../../play/beginner';
import type { Session } from '../../play/openAs';

const LONGEST_ROAD = 1500;

export const progressOf = ({ player }: Session) => player.value(ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS);
export const atProgress = (progress: number) => (player: Player) =>
  player.setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: progress });

/** Plays as a beginner until `goal` is the reason for the next move. Returns the ids of the guide's rows on the way. */
export async function followUntil(me: Session, goal: Move['reason'] | (() => boolean)): Promise<number[]> {
  const met: number[] = [];
  for (let turn = 0; turn < LONGEST_ROAD; turn++) {
    const move = nextMove({ game, formMgr });
    // The goal is checked before the tap, so the move that meets it is still to be made when this
    // returns.
    if (typeof goal === 'function' ? goal() : move?.reason === goal) return met;
    // A row stays up for several turns, so its id is noted only when it differs from the last one.
    if (typeof move?.reason === 'number' && met.at(-1) !== move.reason) met.push(move.reason);
    if (move) tap(move.at);
    await me.wait();
  }
  throw new Error(`Stuck after the rows ${met}, seeing: ${me.texts().join(' | ')}`);
}
