/** The two seconds of a sound between which it repeats. */
export type LoopMarks = readonly [from: number, to: number];

/** The position in a sound that plays. It is computed from the clock, so that late timers do no harm. */
export class Playhead {
  private place: number;
  /** The time on the clock when the sound started to play; null while it stands still. */
  private since: number | null = null;
  private marks: LoopMarks | null = null;

  /** @param clock in seconds */
  constructor(
    from: number,
    private readonly clock: () => number,
  ) {
    this.place = from;
  }

  get seconds(): number {
    return this.inLoop(this.place + (this.since === null ? 0 : this.clock() - this.since));
  }

  set seconds(seconds: number) {
    this.place = this.inLoop(seconds);
    if (this.since !== null) this.since = this.clock();
  }

  get loop(): LoopMarks | null {
    return this.marks;
  }

  set loop(marks: LoopMarks | null) {
    const { seconds } = this;
    this.marks = marks;
    this.seconds = seconds;
  }

  run(): void {
    this.since ??= this.clock();
  }

  halt(): void {
    this.place = this.seconds;
    this.since = null;
  }

  private inLoop(seconds: number): number {
    if (!this.marks) return seconds;
    const [from, to] = this.marks;
    return seconds < to ? Math.max(from, seconds) : from + ((seconds - from) % (to - from));
  }
}
