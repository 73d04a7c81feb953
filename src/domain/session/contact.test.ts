/*
 * Pins the limits of a support text: blank or "-1" is missing, 255 characters still pass.
 */
import { textFault } from './contact';

it.each([
  [undefined, 'missing'],
  ['  ', 'missing'],
  ['-1', 'missing'],
  ['x'.repeat(255), undefined],
  ['x'.repeat(256), 'tooLong'],
])('finds the fault of a text', (text, fault) => expect(textFault(text)).toBe(fault));
