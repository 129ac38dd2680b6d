/** Seconds of a sound between which it goes round. */
export type LoopMarks = readonly [from: number, to: number];

/** Where a sound has come to. It needs no notice of each round, so that no late timer moves it from its place. */
export class Playhead {
  private place: number;
  /** Null while it stands. */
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
