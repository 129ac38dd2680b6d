/** The recorded files of the music. `npm run music` writes this table. */
export interface Recording {
  /** The part of the file that is repeated without a gap, in seconds; null for a piece that is played once. */
  loop: readonly [from: number, to: number] | null;
  /** A hash of the notes from which the file was made. */
  notes: string;
  /** A hash of the file itself. */
  file: string;
}

export const recordings: Record<string, Recording> = {
  town: { loop: [0.1, 94.18], notes: '49609a3cf6cb', file: '68e80e8d4d30' },
  day: { loop: [0.1, 94.948], notes: '7d9fdca34719', file: '47afe60d9270' },
  water: { loop: [0.1, 77.284], notes: '3533554428e7', file: '6f4eb6acf281' },
  night: { loop: [0.1, 93.988], notes: 'd85a07918a3d', file: '23ad4cb99ed7' },
  boss: { loop: [0.1, 85.86], notes: 'b928bf2e49fa', file: '68cc45c805bc' },
  match: { loop: [0.1, 76.836], notes: '19ef50593afa', file: 'adb4b9f044a7' },
  oven: { loop: [0.1, 77.54], notes: 'a20a2e8ed172', file: '6004aaa460ea' },
  frost: { loop: [0.1, 72.82], notes: 'f29a54872ea8', file: 'e65975942d24' },
  tea: { loop: [0.1, 89.956], notes: 'daee565525f6', file: '2c9519d97090' },
  harvest: { loop: [0.1, 80.068], notes: '27b1227ac732', file: 'a50646361329' },
  feast: { loop: [0.1, 78.724], notes: '9588ff6d08fa', file: '0fc41cff1140' },
  ruins: { loop: [0.1, 80.164], notes: '5565d12d10b7', file: 'cf6be45243a8' },
  won: { loop: null, notes: '2fa8fc6c2bd1', file: '3fad3d771b7d' },
  lost: { loop: null, notes: 'f998335623c3', file: '8b91f4ec35f1' },
};
