/*
 * Checks how addresses are completed with a scheme and recognized as operations of the portal.
 */
import { leadsToOperation, withScheme } from './outside-address';

it.each([
  [' www.kerova.example/plan ', 'https://www.kerova.example/plan'],
  ['http://intranet/plan', 'http://intranet/plan'],
  ['mailto:help@kerova.example', 'mailto:help@kerova.example'],
])('completes the web address "%s"', (written, address) => {
  expect(withScheme(written)).toBe(address);
});

// The third row hides the folder behind an encoded "q" and a line break; the last merely begins
// with its name.
it.each([
  ['/portal/tqbws/mobileTaServer/saveHours', true],
  ['/portal/TQBWS/logout', true],
  ['/t%71b\nws/logout', true],
  ['/news/tqbwsa.png', false],
])('knows whether "%s" leads to an operation of the portal: %s', (address, expected) => {
  expect(leadsToOperation(address)).toBe(expected);
});
