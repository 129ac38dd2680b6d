// `npm start`: installs and starts all that the game needs on this machine, and prints the address to open.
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
