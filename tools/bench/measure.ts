/** One result of the bench: a figure, what it is compared with, and the highest ratio of the two. */
export interface Row {
  what: string;
  ours: string;
  /** What the figure is compared with, measured in the same run. */
  beside?: string;
  ratio?: number;
  limit?: number;
}

/** Median time of a call in ms, after warming up. */
export function timeOf(call: () => unknown, rounds = 200): number {
  const times: number[] = [];
  for (let i = 0; i < rounds * 1.5; i++) {
    const begun = performance.now();
    call();
    times.push(performance.now() - begun);
  }
  return median(times.slice(rounds / 2));
}

export const median = (times: readonly number[]): number => [...times].sort((a, b) => a - b)[times.length >> 1] ?? 0;

export const ms = (time: number): string => `${time.toFixed(time < 1 ? 3 : 1)} ms`;

export const compare = (what: string, ours: number, other: string, theirs: number, limit?: number): Row => ({
  what,
  ours: ms(ours),
  beside: `${other} ${ms(theirs)}`,
  ratio: ours / theirs,
  limit,
});
