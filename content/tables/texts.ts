/** Texts of the screens, of result codes, and of the help pages. */
import type { HelpInfo } from '../../src/config/records/game';

export const labels: Record<string, string> = {};
export const codes: Record<number, string> = {};
export const agreements: Record<string, { desc: string }[]> = { protocol: [], privacy: [] };
export const help: Record<number, HelpInfo[]> = {};
