// What `npm start` runs, for machines and scripts that have no npm at hand: `node tools/start.mjs --port 5290`.
import { start } from './run.cjs';

start('tools/serve.ts', process.argv.slice(2));
