/**
 * Text keys that code puts together while it runs: what stands before the variable piece, and what can follow it.
 * Where a table of whole keys in the code reads as well, write that instead: then nothing is needed here.
 */
export const builtKeys: Record<string, readonly string[]> = {
  'common.': [
    ...['error', 'warn', 'wait', 'exit', 'ok', 'am', 'pm'],
    ...['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'],
    ...['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'],
    ...['january', 'february', 'march', 'april', 'may', 'june'],
    ...['july', 'august', 'september', 'october', 'november', 'december'],
  ],
};
