/** What stays known of a login until the player is in the game. */
interface Login {
  /** When the hall has let the player in, by the device's date. */
  readonly since: number;
  /** Whether it has replaced a login that the game's server had refused. */
  readonly isRenewed: boolean;
}

export interface LoggingIn {
  readonly at: 'loggingIn';
  readonly isRenewed: boolean;
  /** Resolves when the player is admitted, or has been told why not. */
  ended: Promise<void>;
}

/** Where the player stands, in the order in which he gets on. */
type State =
  /** Nobody has logged in yet. */
  | { readonly at: 'outside' }
  /** The game's server has refused a login that the hall had taken. */
  | { readonly at: 'turnedAway' }
  /** The hall checks who he is, and ends his other logins. */
  | LoggingIn
  /** He can press the start button. */
  | (Login & { readonly at: 'admitted' })
  /** He has pressed it, and is being connected with the game's server. */
  | (Login & { readonly at: 'entering' })
  /** The server has still to let him in, and to send his role's data. */
  | (Login & { readonly at: 'awaitingRole' })
  /** The data is there, and the town is being loaded. */
  | (Login & { readonly at: 'arriving' });

type StateAt<At extends State['at']> = Extract<State, { at: At }>;

/** Thrown in place of what comes of a state that the player has left. Nobody needs to hear of it. */
export class StateLeft extends Error {}

/**
 * How far the player has come between the opened page and the town. What takes time belongs to the state in which it has
 * begun, and ends with it: the player may have chosen another account meanwhile.
 */
export class LoginProgress {
  /** The player's account, if he is here because another login with the same account has ended his session. */
  lostAccountId: string | null = null;
  private current: State = { at: 'outside' };
  private onLeave: (() => void)[] = [];

  get state(): State {
    return this.current;
  }

  /** Whether the player has pressed the start button, and nothing has stopped him since. */
  get isOnWay(): boolean {
    return ['entering', 'awaitingRole', 'arriving'].includes(this.current.at);
  }

  /** Waits for work that belongs to a state. Throws a `StateLeft` as soon as the player leaves that. */
  during<T>(state: State, work: Promise<T>): Promise<T> {
    return new Promise((resolve, reject) => {
      const leave = () => reject(new StateLeft());
      if (this.current === state) this.onLeave.push(leave);
      else leave();
      work.then(resolve, reject);
    });
  }

  /** From anywhere to "outside": the screen opens. */
  begin(lostAccountId: string | null): void {
    this.lostAccountId = lostAccountId;
    this.go({ at: 'outside' });
  }

  /** From anywhere to "loggingIn", and to "outside" if `run` ends without `admit`. */
  logIn(run: (login: LoggingIn) => Promise<void>): Promise<void> {
    const isRenewed = this.current.at === 'turnedAway';
    const login = this.go<LoggingIn>({ at: 'loggingIn', isRenewed, ended: Promise.resolve() });
    login.ended = run(login).finally(() => this.current === login && this.go({ at: 'outside' }));
    return login.ended;
  }

  /** From "loggingIn" to "admitted". */
  admit({ isRenewed }: LoggingIn, since: number): void {
    this.go({ at: 'admitted', since, isRenewed });
  }

  /** From "admitted" to "entering". Null elsewhere: there is no login yet, or he has pressed the button before. */
  enter(): StateAt<'entering'> | null {
    return this.current.at === 'admitted' ? this.go({ ...this.current, at: 'entering' }) : null;
  }

  /** From "entering" to "awaitingRole". */
  awaitRole(entry: StateAt<'entering'>): StateAt<'awaitingRole'> {
    return this.go({ ...entry, at: 'awaitingRole' });
  }

  /** From "awaitingRole" to "arriving", or from "admitted" if the data comes late. Elsewhere it isn't this player's. */
  arrive(): StateAt<'arriving'> | null {
    const { current } = this;
    const isOwn = current.at === 'awaitingRole' || current.at === 'admitted';
    return isOwn ? this.go({ ...current, at: 'arriving' }) : null;
  }

  /** Back to "admitted" from wherever the start button has led. */
  stop(): void {
    if (this.isOnWay) this.go({ ...(this.current as StateAt<'entering'>), at: 'admitted' });
  }

  /**
   * From "entering" or "awaitingRole" to "turnedAway", where a new login may help. If this was such a login already, the
   * player is outside, and the result is false.
   */
  turnAway(): boolean {
    const mayHelp = 'since' in this.current && !this.current.isRenewed;
    this.go({ at: mayHelp ? 'turnedAway' : 'outside' });
    return mayHelp;
  }

  private go<Next extends State>(next: Next): Next {
    this.current = next;
    for (const leave of this.onLeave.splice(0)) leave();
    return next;
  }
}
