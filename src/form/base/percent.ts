/** A chance in hundredths of a percent as it is shown: at most two decimals, and no zeros at the end. */
export const percent = (hundredths: number): string => `${Number((hundredths / 100).toFixed(2))}%`;
