/**
 * In which order a server sends the reply of a call and the messages of what it has changed. Real servers promise no
 * order, so each test meets one of three.
 */
import type { Frames } from '../../src/net/rpc/frames';

/**
 * The messages of a call come before its reply, after it, or "shuffled": before it, with their kinds in another order,
 * and followed by those that the stand-in server usually sends after the reply.
 */
export const MOODS = ['before', 'after', 'shuffled'] as const;
export type Mood = (typeof MOODS)[number];

interface Held {
  route: string;
  send(): void;
}

/** The same text always gives the same number. */
export const hash = (text: string) =>
  [...text].reduce((sum, letter) => Math.imul(sum ^ letter.charCodeAt(0), 0x01000193) >>> 0, 0x811c9dc5);

/** How a server says no: by a code in a good reply, or by failing the call. */
export const REFUSALS = ['code', 'failure'] as const;
export type Refusal = (typeof REFUSALS)[number];

/** What a server tells by itself when a player's line is back: nothing, or all his lists again. */
export const AFTER_LOSS = ['silent', 'repeats'] as const;

/** What a variable of the environment asks for, or else what the name of the test chooses, so that a failure repeats. */
export function choose<T extends string>(variable: string, choices: readonly T[], test: string): T {
  const asked = process.env[variable];
  if (!asked) return choices[hash(test) % choices.length]!;
  const choice = choices.find((one) => one === asked);
  if (!choice) throw new Error(`${variable}=${asked} is unknown. There are ${choices.join(', ')}.`);
  return choice;
}

/** With MOOD=after, all tests meet that mood. */
export const moodFor = (test: string): Mood => choose('MOOD', MOODS, test);
/** With REFUSAL=failure, all tests meet that refusal. */
export const refusalFor = (test: string): Refusal => choose('REFUSAL', REFUSALS, test);
/** With AFTER_LOSS=silent, all tests meet such a server. */
export const isSilentFor = (test: string): boolean => choose('AFTER_LOSS', AFTER_LOSS, test) === 'silent';

/** Holds back the messages that a server sends on one connection during a call, until the reply goes out. */
export class Answering {
  private openCalls = 0;
  private held: Held[] = [];

  constructor(
    private readonly frames: Frames,
    private readonly mood: () => Mood,
    /** Delays a step until everything has gone out that the server is sending right now. */
    private readonly postpone: (step: () => void) => void,
  ) {}

  begin(): void {
    this.openCalls += 1;
  }

  /** Takes a frame of the server. `send` passes it on to the client. */
  pass(frame: Uint8Array, send: () => void): void {
    const mood = this.mood();
    const isHeld = mood !== 'before' && this.openCalls > 0;
    const read = isHeld ? this.frames.readServer(frame) : null;
    if (read?.kind === 'message') this.held.push({ route: read.service.name, send });
    else if (read?.kind === 'reply') this.release(mood, send);
    else send();
  }

  private release(mood: Mood, reply: () => void): void {
    const { held } = this;
    this.openCalls -= 1;
    this.held = [];
    if (mood === 'after') reply();
    // Sorting keeps messages of one kind in their order.
    else held.sort((one, other) => hash(one.route) - hash(other.route));
    for (const { send } of held) send();
    if (mood === 'shuffled') this.postpone(reply);
  }
}
