import { num, row } from '../columns';

/** The values of one level of an attribute, as of cards and equipment. */
export const AttrLevel = row({ attrLevel: num, value1: num, value2: num });
