import type { GAME_CODE } from '../../define';
import type { ApiRoute, MsgRoute, Req, Res } from '../../protocols';
import type { ChangingName, NameOf, Whole } from '../../protocols/calls';
import type { Errand } from '../Errands';
import type { LogicClient } from '../LogicClient';
import type { News } from './news';

/** By field of a reply: its value where the server has left it out. */
export type Fillings<R extends ApiRoute> = { readonly [F in keyof Whole<R>]?: (reply: Whole<R>) => Res<R>[F] };

/** What follows from a call, and how the player learns of it. The test servers take their liberties from the same rows. */
export interface Consequence<R extends ApiRoute> {
  /**
   * Whether the player pays, or gives something up. After a lost reply, the next tap then only reminds him that the call
   * may have worked.
   */
  readonly spends: boolean | ((request: Req<R>) => boolean);
  /** For calls that pay, and that the game itself may make twice at a time with the same request. */
  readonly sideBySide?: boolean;
  /**
   * For what only messages tell, perhaps later than the reply, while the next tap would pay its price, use it up or
   * replace it. Called before the call; the function that it returns says whether the player knows it by now. The button
   * rests until then. `changeOf` makes such functions.
   */
  readonly tells?: (request: Req<R>) => (reply: Whole<R>) => boolean;
  /**
   * The fields that a server may leave out of a good reply, since messages tell the same, or it follows from the
   * request. Called before the call, so that it can note what the client knows then; the values are asked for when the
   * player has been told everything else.
   */
  readonly fills?: (request: Req<R>) => Fillings<R>;
  /** Further fields that a server may leave out: no screen reads them, and `learns` and `fetches` do without them. */
  readonly unsaid?: readonly (keyof Res<R>)[];
  /** The messages that a server may send only to the others: `learns` or `fetches` make up for them. */
  readonly untold?: readonly NameOf<MsgRoute>[];
  /**
   * What the player then learns from the success itself, or from a refusal that says that it was done before
   * (`doneBefore`): as the messages that were left out, without those that he has heard. What no message tells is stored.
   */
  // biome-ignore lint/suspicious/noConfusingVoidType: a row that stores something returns nothing.
  readonly learns?: (request: Req<R>, reply: Whole<R>) => readonly News[] | void;
  /** What has to be fetched after a success, since neither the reply nor a message tells it. */
  readonly fetches?: (request: Req<R>, reply: Whole<R>) => Errand<LogicClient> | undefined;
  /** What is fetched when nobody knows whether the call has worked: after a lost reply, or a refusal with this code. */
  readonly inDoubt?: (refusal?: GAME_CODE) => Errand<LogicClient> | undefined;
  /** Refusals that say that what the player wants is so already, perhaps by an earlier call whose reply was lost. */
  readonly doneBefore?: readonly GAME_CODE[];
}

/** By route. */
export type Consequences = { readonly [R in ApiRoute]?: Consequence<R> };

/**
 * A row for each call of an area that changes something: `Rows<'card'>` for those of `src/protocols/logic/card.ts`. What a
 * row has to say: docs/how-to/server-call.md, "What follows from a call".
 */
export type Rows<Area extends string> = {
  readonly [N in ChangingName<`logic/${Area}`>]: Consequence<`logic/${Area}/${N}` & ApiRoute>;
};
