/** The files beside the notes. `npm run music` writes this table. */
export interface Recording {
  /** The seconds between which the file goes round without a gap; null for what is played once. */
  loop: readonly [from: number, to: number] | null;
  /** Hashes of the notes that it was made from, and of the file itself. */
  notes: string;
  file: string;
}

export const recordings: Record<string, Recording> = {
  town: { loop: [0.1, 84.772], notes: 'faddb2958bf4', file: '514c1369b6b5' },
  day: { loop: [0.1, 80.356], notes: '4a367dd618d8', file: 'b9e89a5947cc' },
  water: { loop: [0.1, 77.284], notes: 'c5555cd60a14', file: '25010757f585' },
  night: { loop: [0.1, 93.988], notes: '9c6b9c171800', file: 'cc6205de93a4' },
  boss: { loop: [0.1, 85.86], notes: '5b453f86fff7', file: 'a3804db14152' },
  match: { loop: [0.1, 76.836], notes: '19e7ecc7ebf1', file: '2f44fe6eb1bc' },
};
