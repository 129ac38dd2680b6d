/** The bits of a model's `attribute`. */
import { fixed } from '../../../define/fixed';

export const attributeNames = (bits: number): string =>
  fixed.arrModelAttrData
    .filter(({ attribute }) => attribute & bits)
    .map(({ desc }) => desc)
    .join('|');

export const attributeDigits = (bits: number): string => (bits >>> 0).toString(2).padStart(32, '0');

/** Switches one attribute on or off. The row without a bit (0) switches all of them off. */
export const toggleAttribute = (bits: number, attribute: number): number => (attribute ? bits ^ attribute : 0);
