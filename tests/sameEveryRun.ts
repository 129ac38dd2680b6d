/**
 * Each test gets the same random numbers and the same date in every run, however busy the machine: its name is the
 * seed. DICE=7 gives other numbers, and with DATE=2026-02-28T23:50 all tests begin at that time.
 */
import { beforeEach, vi } from 'vitest';
import { hash } from './play/moods';
import { nameOfTest } from './play/nameOfTest';
import { dice } from './scenes/dice';

const { DICE = '', DATE = '2025-01-01T12:00' } = process.env;

function begin(): void {
  // A test that spies on `Math.random` gets this function back when its spies are restored.
  Math.random = dice(1 + (hash(DICE + nameOfTest()) % 1_000_000_007));
  vi.setSystemTime(new Date(DATE));
}

// The same holds for what a file prepares before its first test.
begin();
beforeEach(begin);
