export const root: string;
export function ensurePackages(): void;
export function ensureBrowser(): string;
