/*
 * Types the plain JavaScript file helpers for TypeScript callers; both work synchronously.
 */
import type { WriteFileOptions } from 'node:fs';

export function filesIn(folder: string): string[];
export function replaceFile(path: string, data: string | Uint8Array, options?: WriteFileOptions): void;
