/** How long a test waits for one thing to be seen. Only what never comes takes that long, however busy the machine. */
export const PATIENCE_MS = 180_000;
