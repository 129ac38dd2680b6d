/** "0x" and eight lower-case hex digits: the text form of a model id. 0 names no model. */
const dec2hex = (id: number, width = 8) => (id ? `0x${id.toString(16).padStart(width, '0')}` : '0x00000000');

/** The number of a model id, with or without "0x". */
const hex2int = (text: string) => Number.parseInt(text.replace('0x', ''), 16);

/** Name of a star badge: the DECIMAL digits of the star level behind "0x". */
const getStarLevelID = (level: number) => `0x${String(level).padStart(8, '0')}`;

const randomDigits = () => Math.random().toString(36).slice(2, 8).padEnd(6, '0');

/** A random text of twelve digits and lower-case letters. */
const generateUniqueID = () => randomDigits() + randomDigits();

export const MathUtil = { dec2hex, hex2int, getStarLevelID, generateUniqueID };
