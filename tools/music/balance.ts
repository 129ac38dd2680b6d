/** How loud each part of a piece is against the whole: `npx tsx tools/music/balance.ts town`. */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type PieceName, pieces } from '../../content/music';
import type { Piece } from '../../content/music/piece';
import { writeMidi } from './midi';
import { loudnessOf, synthesise } from './render';

/** The piece with only one of its parts. */
function solo(piece: Piece, part: string): Piece {
  // For `drums` no name in the band matches, so the band becomes empty and only the sections'
  // drums remain. For another part, the drums are emptied in copies of the sections; the piece
  // itself stays as it is.
  const band = Object.fromEntries(Object.entries(piece.band).filter(([name]) => name === part));
  if (part === 'drums') return { ...piece, band };
  const silent = Object.entries(piece.sections).map(([name, section]) => [name, { ...section, drums: {} }]);
  return { ...piece, band, sections: Object.fromEntries(silent) };
}

async function loudness(piece: Piece): Promise<number> {
  // The parts are rendered at the same time under the same file names, so each call needs a folder
  // of its own.
  const folder = mkdtempSync(join(tmpdir(), 'balance-'));
  try {
    const [midi, wave] = [join(folder, 'part.mid'), join(folder, 'part.wav')];
    writeFileSync(midi, writeMidi(piece));
    await synthesise(midi, wave);
    // Without `await` here, `finally` would delete the folder while the recording is still being
    // measured.
    return await loudnessOf(wave);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

for (const name of process.argv.slice(2) as PieceName[]) {
  const piece: Piece = pieces[name];
  const whole = await loudness(piece);
  const parts = await Promise.all(
    [...Object.keys(piece.band), 'drums'].map(async (part) => {
      // Both values are in LUFS: a part at -22.5 in a piece at -16 prints as -6.5.
      const difference = (await loudness(solo(piece, part))) - whole;
      return `${part} ${difference.toFixed(1)}`;
    }),
  );
  console.log(`${name}: ${parts.join(', ')}`);
}
