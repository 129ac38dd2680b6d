import { fileURLToPath } from 'node:url';
import { bundle } from '../olderSyntax';
import { MICE } from './fullField';
import { ms, type Row } from './measure';

const BULLETS = 800;
/** Milliseconds that a logic frame may take at speed 5. */
const BUDGET = 1000 / 75;

/** Builds the battle as players get it. Under this tool's loader constants are calls, which nearly doubles a frame. */
async function buildField(): Promise<typeof import('./fullField')> {
  const code = await bundle(fileURLToPath(new URL('./fullField.ts', import.meta.url)));
  return import(`data:text/javascript,${encodeURIComponent(code)}`);
}

/** Times a battle with every cell taken, and again with half the bullets, which shows how the cost grows. */
export async function battleFrame(): Promise<Row[]> {
  const { measureField } = await buildField();
  return [BULLETS, BULLETS / 2].map((bullets) => {
    const cost = measureField(bullets);
    return {
      what: `a battle frame: 273 cards, ${MICE} mice, ${bullets} bullets`,
      ours: `${ms(cost.median)}, 99 % within ${ms(cost.p99)}, ${(cost.heapPerThousandFrames / 2 ** 20).toFixed(1)} MB of garbage in 1,000`,
      beside: `a frame at speed 5 has ${ms(BUDGET)}`,
      ratio: cost.median / BUDGET,
      limit: 0.1,
    };
  });
}
