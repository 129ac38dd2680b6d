/**
 * Gives TypeScript tools the types of `setup.mjs`, which is plain JavaScript: changed signatures
 * there must be repeated here.
 */
export const root: string;
export function giveUp(sentence: string): never;

interface Machine {
  os: string;
  cpu: string;
  libc: string;
}
interface Package {
  version?: string;
  optional?: boolean;
  os?: string[];
  cpu?: string[];
  libc?: string[];
}
/**
 * An optional package without `os` never counts as missing, and the entry with the empty path is
 * skipped.
 */
export function hasAll(wanted: Record<string, Package>, installed: Record<string, Package>, here?: Machine): boolean;

export function ensurePackages(): void;
export function findBrowser(env?: Record<string, string | undefined>, platform?: string): string | undefined;
/**
 * Throws when no browser is found even after trying to install one, whereas `findBrowser` returns
 * undefined.
 */
export function ensureBrowser(): string;
