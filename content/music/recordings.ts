/** The files beside the notes. `npm run music` writes this table. */
export interface Recording {
  /** The seconds between which the file goes round without a gap; null for what is played once. */
  loop: readonly [from: number, to: number] | null;
  /** Hashes of the notes that it was made from, and of the file itself. */
  notes: string;
  file: string;
}

export const recordings: Record<string, Recording> = {
  town: { loop: [0.1, 94.18], notes: '49609a3cf6cb', file: '68e80e8d4d30' },
  day: { loop: [0.1, 94.948], notes: '0ac944a0590d', file: 'd8d5f9bb9acb' },
  water: { loop: [0.1, 77.284], notes: '0d723444f341', file: '226fac9f4068' },
  night: { loop: [0.1, 93.988], notes: 'd85a07918a3d', file: '23ad4cb99ed7' },
  boss: { loop: [0.1, 85.86], notes: '9671e9c85532', file: '1faafa7cbd43' },
  match: { loop: [0.1, 76.836], notes: '19ef50593afa', file: 'adb4b9f044a7' },
  oven: { loop: [0.1, 77.54], notes: '690ca679b00e', file: '87dde33d7ff4' },
  frost: { loop: [0.1, 72.82], notes: 'f29a54872ea8', file: 'e65975942d24' },
  tea: { loop: [0.1, 89.956], notes: 'daee565525f6', file: '2c9519d97090' },
  harvest: { loop: [0.1, 80.068], notes: 'f919b8789253', file: '5a3d6b376c65' },
  feast: { loop: [0.1, 78.724], notes: '9588ff6d08fa', file: '0fc41cff1140' },
  ruins: { loop: [0.1, 80.164], notes: '5565d12d10b7', file: 'cf6be45243a8' },
  won: { loop: null, notes: '449c2e29e40b', file: 'd3a47e1bf71a' },
  lost: { loop: null, notes: '5e33ffa26469', file: '9330b47b3035' },
};
