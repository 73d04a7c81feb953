import { appState } from './app-state';
import * as dates from './dates';
import * as optionLists from './option-lists';
import * as records from './records';

/**
 * The state of the process with the helpers that every screen uses. It brings the date library along, so what runs
 * before the login imports `appState` and the small modules instead.
 */
export const Utils = Object.assign(appState, { ...dates, ...optionLists, ...records });
