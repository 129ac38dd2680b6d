/** The files beside the strokes. `npm run effects` writes this table. */
interface Recording {
  /** Hashes of the strokes that it was made from, and of the file itself. */
  strokes: string;
  /**
   * Twelve hex digits, like `strokes`. The pair is kept apart so that a change in the written
   * strokes and a change in the recorded file can each be told by its own hash.
   */
  file: string;
}

/**
 * Keyed by the name of the effect: plain names such as `button_click`, or `effect/` with a number,
 * which need quotes because of the slash. Each name stands here once, and a name that isn't listed
 * yields undefined, so a lookup has to allow for that. The order carries no meaning: `effect/4101`
 * comes before `effect/2001`. Since the table is written by the command, change the strokes and
 * run it again rather than editing a hash by hand. A hash typed in here would no longer describe
 * the strokes or the file it stands for.
 */
export const recordings: Record<string, Recording> = {
  button_click: { strokes: '1200cf89de87', file: '9ed741c158a1' },
  menu_up: { strokes: '859df880c48e', file: '519480ad6ed8' },
  door_open: { strokes: '3abe5cafb4bc', file: '0984adb9f3e7' },
  tap_chest_01: { strokes: '26c4c2e6847b', file: '54ab810fa400' },
  upgrade_success: { strokes: 'b752a728a42c', file: '1bdb137d8660' },
  upgrade_fail: { strokes: 'e7f7df0479bd', file: '37460c48bca0' },
  compose_success: { strokes: '57f7f8e1a646', file: 'f15f04353ba4' },
  compose_fail: { strokes: '02f21115dbbd', file: '9065bb81a3ab' },
  up_level: { strokes: 'e81c16d9cc22', file: '7bf5db5d0d9b' },
  'effect/1002': { strokes: '753108483325', file: '7954729b24fe' },
  'effect/1003': { strokes: '6673aa7af2b8', file: '5a5e7ec7726e' },
  'effect/1006': { strokes: 'ecfea530e454', file: '5f5cafb0822e' },
  'effect/2117': { strokes: '30d56b8650b5', file: '4b2fd13a8b6e' },
  'effect/2118': { strokes: '3729ac305f89', file: '25851e7dfad1' },
  'effect/3009': { strokes: '75738e03a373', file: '7d22d1e29c4e' },
  'effect/4101': { strokes: '01b9aab53753', file: '768b6ed3ba77' },
  'effect/2001': { strokes: 'dbe3bdaf8c52', file: 'c1cd7d028cb3' },
  'effect/2002': { strokes: 'a31b5dca6ee1', file: 'fcf89c57d1bb' },
  'effect/2003': { strokes: '423eaffa9091', file: '4c5d7e772ba8' },
  'effect/2004': { strokes: '42717d595325', file: '25c7ad54527c' },
  'effect/2101': { strokes: '95142fc67d66', file: '813fc0e8bdef' },
  'effect/2102': { strokes: '08b0e33312fd', file: '611ffee1e24e' },
  'effect/2103': { strokes: '84da5e966392', file: '5c7857a753df' },
  'effect/2104': { strokes: '299cccdccb36', file: '1839824f59d0' },
  'effect/3001': { strokes: '7195f694d31f', file: 'db2cf1d52543' },
  'effect/3002': { strokes: '88fe06d5c5a0', file: '8578f9c106d3' },
  'effect/3003': { strokes: '85c379949a61', file: '396c32e1b09b' },
  'effect/3004': { strokes: '04a0ce459f17', file: '62cd9a9c3539' },
  'effect/3005': { strokes: '2b519e8fed90', file: '1e987f87601e' },
  'effect/3006': { strokes: 'a7e5070cc4a3', file: 'ee3f5c2a43f1' },
  'effect/3007': { strokes: '72710192d269', file: '637aa2dc1eed' },
  'effect/3008': { strokes: '6df56d194f6f', file: '46b715d521b6' },
  'effect/4001': { strokes: '6b51403f3b9d', file: '7fa506ed4906' },
  'effect/4002': { strokes: '28e7f9f5a511', file: 'a4a84868e3b7' },
  'effect/4003': { strokes: 'dafb68ebb5b3', file: 'aea2c8b492fb' },
  'effect/4004': { strokes: '917d133aa39e', file: 'a862b9cbd1b9' },
};
