/** After a login, the home screen has the device to itself for so long. */
export const HOME_FIRST_MS = 1000;
