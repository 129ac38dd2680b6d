import type { GAME_CODE } from '../../define';
import type { ApiRoute, Req } from '../../protocols';
import type { ChangingName, Whole } from '../../protocols/calls';
import type { News } from './news';

/** What follows from a call, for what the messages about it don't tell in time. */
export interface Consequence<R extends ApiRoute> {
  /**
   * Whether the player pays, or gives something up. After a lost reply, the next tap then only reminds him that the call
   * may have worked.
   */
  readonly spends: boolean | ((request: Req<R>) => boolean);
  /**
   * For what the next tap would pay another price for, use up or replace as long as its message is on the way. Called
   * before the call; the function that it returns says whether the player knows it by now. The button rests until then.
   * `changeOf` makes such functions.
   */
  readonly tells?: (request: Req<R>) => (reply: Whole<R>) => boolean;
  /**
   * What the player learns from the success itself, or from a refusal that says that it was done before (`doneBefore`): as
   * the messages about it, without those that he has heard. What no message tells is stored.
   */
  // biome-ignore lint/suspicious/noConfusingVoidType: a row that stores something returns nothing.
  readonly learns?: (request: Req<R>, reply: Whole<R>) => readonly News[] | void;
  /** Refusals that say that what the player wants is so already, perhaps by an earlier call whose reply was lost. */
  readonly doneBefore?: readonly GAME_CODE[];
}

/** By route. */
export type Consequences = { readonly [R in ApiRoute]?: Consequence<R> };

/**
 * A row for each call of an area that changes something: `Rows<'card'>` for those of `src/protocols/logic/card.ts`. What a
 * row has to say: docs/how-to/server-call.md, "A paid call".
 */
export type Rows<Area extends string> = {
  readonly [N in ChangingName<`logic/${Area}`>]: Consequence<`logic/${Area}/${N}` & ApiRoute>;
};
