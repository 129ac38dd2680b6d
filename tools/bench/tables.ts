/*
 * Reads the packed configuration from the built content, which must exist already, and gives the
 * median time of 30 loads.
 */
import { readFileSync } from 'node:fs';
import { AnalysesConfig } from '../../src/config/analysesConfig';
import { root } from '../setup.mjs';
import { median, ms, type Row } from './measure';

/** Times how long it takes to unpack the game's tables and make them ready to be read. */
export async function tables(): Promise<Row[]> {
  const folder = `${root}/.cache/public/content/`;
  const { files } = JSON.parse(readFileSync(`${folder}manifest.json`, 'utf8'));
  const packed = readFileSync(`${folder}${files['config/game/data'].url}`);
  const times: number[] = [];
  for (let i = 0; i < 30; i++) {
    // A new object for each round, so that none starts with the tables of the round before.
    // `loadBytes` hands over bytes read earlier, which keeps the disk out of the time.
    const config = new AnalysesConfig();
    config.source = { loadBytes: async () => packed, loadJson: async () => ({}) };
    const begun = performance.now();
    if (!(await config.loadWxGameZipAssets())) throw new Error('the packed configuration did not load');
    times.push(performance.now() - begun);
  }
  return [{ what: `inflate and index the configuration (${packed.length} bytes)`, ours: ms(median(times)) }];
}
