/** Background work waits this long after a login, so that the home screen appears first. */
export const BACKGROUND_DELAY_MS = 1000;
