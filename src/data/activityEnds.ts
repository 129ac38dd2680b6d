/** Activities, sales and privileges without an end: the servers send 0 for it. */
import type { ActivityWindow } from '../config/analysesActivityConfig';
import { DAY, dateText } from '../core/timeUtil';

/** Such times, and the ends of their days, go back to the server: these are the last that fit into 32 bits. */
const NO_END = 2 ** 31 - 1 - DAY;

/**
 * Gives a record this end in place of 0. All are stored so: whoever compares times needs no rule for what has no end, and
 * only texts ask whether it `hasEnd`.
 */
export function withEnd<T extends { endTime: number }>(record: T): T {
  if (record.endTime === 0) record.endTime = NO_END;
  return record;
}

export function withEnds<T extends { endTime: number }>(records: T[]): T[] {
  records.forEach(withEnd);
  return records;
}

export const hasEnd = (endTime: number): boolean => endTime > 0 && endTime < NO_END;

/** The end after its label; '' for what has none. */
export const endText = (label: string, endTime: number): string =>
  hasEnd(endTime) ? `${label}${dateText(endTime)}` : '';

/** From when to when: "2026-03-01 00:00:00起" without an end, and "长期" without a beginning either. */
export function spanOf({ beginTime, endTime }: ActivityWindow, joint = '-', format?: string): string {
  const [begin, end] = [beginTime, endTime].map((time) => dateText(time, format));
  if (hasEnd(endTime)) return `${begin}${joint}${end}`;
  return begin ? `${begin}起` : '长期';
}
