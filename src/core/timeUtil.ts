const DAY = 86400;

/** The device clock in whole seconds. */
const getTimestamp = () => Math.floor(Date.now() / 1000);

/** `time` in whole seconds (the device clock when it is 0), moved by some days. */
const systemTime = (days = 0, time = 0) => Math.floor(time || getTimestamp()) + days * DAY;

export const TimeUtil = { getTimestamp, systemTime };
