/**
 * Each test meets the same chances and the same noon in every run, however busy the machine: its name throws the dice.
 * DICE=7 throws others, and DATE=2026-02-28T23:50 has all tests begin there.
 */
import { beforeEach, vi } from 'vitest';
import { hash } from './play/moods';
import { nameOfTest } from './play/nameOfTest';
import { dice } from './scenes/dice';

const { DICE = '', DATE = '2025-01-01T12:00' } = process.env;

function begin(): void {
  // Spies of a test lie over these dice, and leave them when they are restored.
  Math.random = dice(1 + (hash(DICE + nameOfTest()) % 1_000_000_007));
  vi.setSystemTime(new Date(DATE));
}

// What a file prepares before its first test depends on nothing else either.
begin();
beforeEach(begin);
