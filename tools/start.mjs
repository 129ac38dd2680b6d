// `npm start`: everything that the game needs on this machine, from a bare checkout to one address to open.
import { ensurePackages } from './setup.mjs';

try {
  ensurePackages();
  const { register } = await import('tsx/esm/api');
  register();
  await import('./serve.ts');
} catch (error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}
