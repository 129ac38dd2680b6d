/*
 * Fuzzes the codec and demands no faults, and over 300 readable results.
 */
import { expect, it } from 'vitest';
import { fuzzCodec } from '../../tools/fuzzCodec';

it('survives damaged frames and records', () => {
  const report = fuzzCodec(3000, 5);
  expect(report.faults).toEqual([]);
  expect(report.readable).toBeGreaterThan(300);
});
