/** How far an order for real money is, from the moment at which the host is asked for the money. */
export type OrderState =
  /** The host has not said yet whether the player has paid. */
  | 'open'
  /** The host has the money. */
  | 'paid'
  /** The player may have paid, but the hall server has not credited that so far. */
  | 'doubted'
  /** The bill has arrived. This is stored because the list of bills is emptied every day or month. */
  | 'billed';

/** What happens to an order. `close`: the host has answered, and so an order that is still open is not paid. */
export type Step = 'place' | 'pay' | 'doubt' | 'bill' | 'close';

/** Where each step leads from each state, and from "none", when nobody waits for the order. Other steps change nothing. */
const STEPS: Record<OrderState | 'none', Partial<Record<Step, OrderState | 'none'>>> = {
  none: { place: 'open', pay: 'paid', doubt: 'doubted' },
  open: { pay: 'paid', doubt: 'doubted', bill: 'billed', close: 'none' },
  paid: { doubt: 'doubted', bill: 'billed' },
  doubted: { pay: 'paid', bill: 'billed' },
  billed: {},
};

export const stateAfter = (step: Step, state: OrderState | 'none' = 'none') => STEPS[state][step] ?? state;

/** An order as devices store it. */
export interface StoredOrder {
  tag: string;
  /**
   * When the host was asked or the money was taken: seconds of the server's clock, since the device's may be wrong or
   * be set back. Missing until the next login if that clock was not known then: the order does not grow older meanwhile.
   */
  since?: number;
  state: OrderState;
  /** True if the bill will have a tag of the app's own, written by a clock that nobody knows. */
  isTagUnknown?: boolean;
}
