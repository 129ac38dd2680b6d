/** The list of those who might join, between the panel's strip and its buttons. */
export const CANDIDATES = { size: [888, 406], at: [0, -23] } as const;
